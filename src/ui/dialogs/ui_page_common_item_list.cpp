/*
 * Shows what the player holds, sorted into tabs. UIInit loads all tabs in one request and keeps
 * them in _tabs; showTab then builds the rows of the chosen one from there, so changing tabs asks
 * the server nothing. The shop button leads to the matching tab of the exchange and takes the
 * dialog's filter along.
 */
#include "ui/dialogs/ui_page_common_item_list.hpp"
#include "core/records/readings.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_object_common_ticket_cell.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/widgets/ui_common_object_tab_list4.hpp"

using Dialog = UIPageCommon_ItemList;
COMPONENT(UIPageCommon_ItemList)

/// Where the first tabs lead in the exchange.
static const struct TabLinkInfo {
    UIPageGem_Sender::TAB_LIST TargetTabDiv;
    const char* ButtonLabel;
} TAB_LINK[] = {{UIPageGem_Sender::TAB_LIST::GOLD, WORD_LIST::ITEM_LIST_TICKET_PURCHASE},
                {UIPageGem_Sender::TAB_LIST::OTHER_ITEM, WORD_LIST::ITEM_LIST_TICKET_EXCHANGE}};

void Dialog::describe(Describe<Dialog> d) {
    d.field("_tabListObject", &Dialog::_tabListObject)
        .field("_scrollRoot", &Dialog::_scrollRoot)
        .field("_otherTextLabel", &Dialog::_otherTextLabel)
        .field("_labelShopLink", &Dialog::_labelShopLink)
        .field("_btShop", &Dialog::_btShop);
}

bool Dialog::OpenDialog(TQUIContentManager& pages, TAB_DIV defaultDiv, FilterDiv filterDiv) {
    auto sender = std::make_shared<Sender>();
    sender->DefaultDiv = defaultDiv;
    sender->FilterDiv = filterDiv;
    return openDialogOrLog(pages, RES_ID_DIALOG, sender,
                           "UIPageCommon_ItemList.OpenDialog: ダイアログのオープンに失敗");
}

Routine Dialog::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    const auto held = co_await loadResult<API_user_getTicketList::result>({{"filter_div", int(sender->FilterDiv)}});
    // Without an answer _tabs stays empty, and the dialog comes up without titles or rows.
    if (held) _tabs = held->tabList;

    std::vector<std::string> titles;
    for (auto& tab : _tabs) {
        // The server counts tabs from 1, the tab list from 0. Numbers that the tab list has no
        // place for are passed over.
        const int number = tab->tabDiv - 1;
        if (number < 0 || number > UICommonObject_TabList4::TAB_4) continue;
        // Only ever grows, so the tabs may come in any order. If just tab 3 came, there would be
        // three titles, the first two empty.
        titles.resize(std::max<std::size_t>(titles.size(), number + 1));
        titles[number] = tab->tabName;
    }
    _tabListObject->SetUp(titles, int(sender->DefaultDiv));
    _tabListObject->get<UIGrid>()->reposition();
    showTab();
    co_await _scrollRoot->Shown();
}

void Dialog::showTab() {
    const int current = _tabListObject->Current();
    List<TicketViewCellInfo> rows;
    // Cleared first, as the chosen tab may have no record and would otherwise keep the text of the
    // one before.
    _otherTextLabel->setText("");
    for (auto& tab : _tabs) {
        // Records with the same number add their rows together, while the text of the last one
        // stands.
        if (tab->tabDiv != current + 1) continue;
        _otherTextLabel->setText(withLineBreaks(tab->otherText));
        for (auto& item : tab->itemList)
            rows.add(TicketViewCellInfo::Of(item->ITEM_NAME, item->FILE_PATH, item->OWNER_AMOUNT, item->UNIT_NAME));
    }
    _scrollRoot->Show(rows);

    // With two links, tabs 0 and 1 show the button and tab 2 hides it.
    const bool leadsOn = current < int(std::size(TAB_LINK));
    _btShop->setActive(leadsOn);
    if (leadsOn) _labelShopLink->setText(TAB_LINK[current].ButtonLabel);
}

void Dialog::UIButtonClicked(UIButton& button) {
    if (_tabListObject->Choose(button)) showTab();
    if (button.name() == "CloseButton") Close();
    if (button.name() == "ShopButton") goShopping();
}

// Relies on showTab having hidden the button where TAB_LINK has no entry, for the index is not
// checked here.
void Dialog::goShopping() {
    auto shop = std::make_shared<UIPageGem_Sender>(TAB_LINK[_tabListObject->Current()].TargetTabDiv);
    shop->LinkFilterDiv = NeedSenderObject<Sender>()->FilterDiv;
    ContentRoot->SwapPage(UIPageGem_Sender::RES_ID, {.overFrame = true, .sender = shop});
}
