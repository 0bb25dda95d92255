#include "ui/dialogs/ui_page_common_ticket_list.hpp"
#include "core/records/readings.hpp"
#include "core/records/user.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_object_common_ticket_cell.hpp"
#include "ui/lists/ui_list_view.hpp"

using Dialog = UIPageCommon_TicketList;
COMPONENT(UIPageCommon_TicketList)

void Dialog::describe(Describe<Dialog> d) {
    d.field("_titleLabel", &Dialog::_titleLabel)
        .field("_otherTextLabel", &Dialog::_otherTextLabel)
        .field("_scrollRoot", &Dialog::_scrollRoot);
}

bool Dialog::OpenDialog(TQUIContentManager& pages, FilterDiv filterDiv) {
    auto sender = std::make_shared<Sender>();
    sender->FilterDiv = filterDiv;
    return openDialogOrLog(pages, RES_ID_DIALOG, sender,
                           "UIPageCommon_TicketList.OpenDialog: ダイアログのオープンに失敗");
}

Routine Dialog::UIInit() {
    static const char* const titles[] = {WORD_LIST::TICKET_LIST_PASSESSION_TICKET,
                                         WORD_LIST::TICKET_LIST_PASSESSION_QUEST_TICKET,
                                         WORD_LIST::TICKET_LIST_PASSESSION_BATTLE_TICKET};
    if (auto sender = GetSenderObject<Sender>()) _filter = sender->FilterDiv;
    _titleLabel->setText(titles[int(_filter)]);
    co_await load();
}

Routine Dialog::load() {
    const auto held = co_await loadResult<API_user_getTicketList::result>({{"filter_div", int(_filter)}});
    if (!held) co_return;
    List<TicketViewCellInfo> rows;
    for (auto& ticket : held->ticketInfoList)
        rows.add(TicketViewCellInfo::Of(ticket->itemName, ticket->filePath, ticket->ownerCount, WORD_LIST::UNIT_SHEET));
    _otherTextLabel->setText(withLineBreaks(held->otherText));
    _scrollRoot->Update(rows);
    co_await _scrollRoot->Shown();
}

void Dialog::UIButtonClicked(UIButton& button) {
    if (button.name() == "CloseButton") Close();
    if (button.name() == "ShopButton") run(goShopping());
}

Routine Dialog::goShopping() {
    if (co_await dialog(this, UIPageGem_Sender::RES_ID,
                        std::make_shared<UIPageGem_Sender>(UIPageGem_Sender::TAB_LIST::GOLD)))
        co_await load(); // he may have bought some
}
