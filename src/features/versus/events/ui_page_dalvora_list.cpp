/*
 * Loads the ranked events, shows them as a strip of cards and opens an event's own page when its
 * card is tapped. `UIInit` fills `_dalvoraInfoList`, from which the strip is built and which goes
 * along to the opened page. When goods have changed, the idle check starts `renew`, which writes
 * new values into the same records, so the strip needn't be built again. The back button and the
 * dialog about cost both leave through `leave`.
 */
#include "features/versus/doors/ui_page_dalvora_list.hpp"
#include "engine/ui/button.hpp"
#include "features/home/doors/home_grade.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "features/versus/entering.hpp"
#include "features/versus/events/ui_object_dalvora_list_view.hpp"
#include "features/versus/events/ui_page_dalvora_detail.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/api_error_code_check.hpp"
#include "ui/button_sounds.hpp"
#include "ui/dialogs/ui_page_common_item_list.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "views/menu/ui_page_strip_base.hpp"
#include <algorithm>

/// The ranked events, as a strip of cards. Each leads to its own page.
class UIPageDalvoraList : public UIPageStripBase {
public:
    using Sender = UIPageDalvoraList_Sender;
    static void describe(Describe<UIPageDalvoraList> d) {
        d.field("_dalvoraListView", &UIPageDalvoraList::_dalvoraListView);
    }

private:
    Routine UIInit() override;
    Routine cardsFlyIn() override { return _dalvoraListView->Open(); }
    Routine cardsFlyOut() override { return _dalvoraListView->Close(); }
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    void GNaviSetting() override { showBarsBackHome(Bars::HERO); }

    Routine leave();
    Routine renew();

    Handle<UIObject_DalvoraListView> _dalvoraListView;
    List<DalvoraInfo> _dalvoraInfoList;
    List<API_common::talkInfo> _tipsTalkList;
    Ref<API_common::deliveryInfo> _deliveryInfo;
    SeenMark<GoodsChanged> _goods;
};
COMPONENT(UIPageDalvoraList)

using Page = UIPageDalvoraList;

Routine Page::UIInit() {
    // Requested before the server is asked, so that the card can load during that call. The wait
    // for it comes further down.
    Loader().Request(UIObject_DalvoraCell::RES_ID);
    engine::Running menuOpens;
    // The menu opens while the data loads, and the last line of this method waits for it. Without
    // a sender there is no menu to open and `menuOpens` stays empty.
    if (const auto sender = GetSenderObject<Sender>())
        menuOpens = run(openMenuCell(sender->MenuView, UIObject_MyPageMenuView::MENU_CELL_TYPE::PVP));

    // Comes before the request, not after it: goods that change while the answer is on its way
    // still count as new in the idle check.
    _goods.HasNew(*ContentRoot);
    const auto answer = co_await loadResult<API_pvp_getDalvoraList::result>();
    if (!answer) throw Declined(); // maintenance
    for (auto& event : answer->dalvoraList) _dalvoraInfoList.add(DalvoraInfoMapper::ToDalvoraInfo(*event));
    _tipsTalkList = answer->talkList;
    _deliveryInfo = answer->deliveryInfo;
    // The dialog calls back later, when the page may be gone. The handle tells whether it still
    // exists, and `leave` is started only then.
    API_ErrorCodeCheck::DoOnCostOverOpenDialog(answer->errorCd, [page = Handle(this)] {
        if (page) page->run(page->leave());
    });

    co_await Loader().LoadWait();
    const auto cell = Loader().Get(UIObject_DalvoraCell::RES_ID);
    if (!cell) throw std::runtime_error("the events' cards can't be made");
    _dalvoraListView->SetUp(*cell, _dalvoraInfoList);
    co_await menuOpens;
}

Routine Page::leave() {
    co_await whenFree(this);
    // Over the home screen it is enough to close this page. From another scene the screen itself
    // has to change.
    if (TQUISystemManager::Instance()->CurrentSceneName() == SCREEN_LIST::MYPAGE)
        Close();
    else
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
}

/// He has bought tickets. The cards don't tell of them, only the pages that they open.
Routine Page::renew() {
    const auto answer = co_await refreshed<API_pvp_getDalvoraList::result>();
    if (!answer) co_return;
    for (auto& record : answer->dalvoraList) {
        const auto event = DalvoraInfoMapper::ToDalvoraInfo(*record);
        const auto old = std::ranges::find(_dalvoraInfoList, event->DalvoraCode, &DalvoraInfo::DalvoraCode);
        // Overwrites the record itself and doesn't put a new one in its place, so whoever holds it
        // sees the new ticket count. An event that isn't in the list is passed over, since the
        // strip has no card for it.
        if (old != _dalvoraInfoList.end()) **old = *event;
    }
}

bool Page::OnStateIdle_OtherPageOpenCheck() {
    // The renewal runs on by itself. It opens no page, so it has no part in the result.
    if (_goods.HasNew(*ContentRoot)) run(renew());
    // The base class is asked only when no talk was played, so at most one of the two opens
    // something in a single check.
    return UIPageTalk_AppTalk::PlayFirst(_tipsTalkList, *ContentRoot) ||
           UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    playButtonSound(button, {.main = {"CellButton", "TicketViewButton", "btGradeView"}, .back = {"BackButton"}});
}

void Page::UIButtonClicked(UIButton& button) {
    using Items = UIPageCommon_ItemList;
    // A card is known by the event that it carries, the other buttons by their names.
    if (const auto event = itemOf<DalvoraInfo>(button)) {
        auto detail = std::make_shared<UIPageDalvoraDetail::Sender>();
        detail->DalvoraInfo = event;
        // The list goes along so that the event's page can tell when the cards have fallen behind
        // a newer answer.
        detail->DalvoraInfoList = _dalvoraInfoList;
        ContentRoot->PageOpen(UIPageDalvoraDetail::RES_ID, {.stack = true, .sender = detail});
    }
    if (button.name() == "BackButton") run(leave());
    if (button.name() == "TicketViewButton")
        Items::OpenDialog(*ContentRoot, Items::TAB_DIV::TICKET, Items::FilterDiv::PvPOnly);
    // Without delivery info there is nothing to show, and the button does nothing.
    if (button.name() == "btGradeView" && _deliveryInfo) {
        const auto grades = std::make_shared<UIPageMypageDialog_SuppliedProductInfo_Sender>(_deliveryInfo);
        ContentRoot->PageOpenOverFrame(grades->RES_ID, {.sender = grades});
    }
}
