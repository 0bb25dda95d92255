/*
 * Lists the missions, counts down to the day's end and fetches rewards. fetchList is the one place
 * that takes in a list: it sets the secret mission, the sorted rows and the target time, and
 * UIUpdate then draws the countdown from these and starts renew when the time is up. _fetching and
 * _renewing keep the routines apart: while a reward or a renewal is being fetched, buttons do
 * nothing, and no renewal starts during a fetch. A fetched reward leads to a fresh list first and
 * to the dialog after it.
 */
#include "app/account_manager.hpp"
#include "core/util/sent_date.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/home/home_senders.hpp"
#include "features/home/missions/ui_object_mission_cell.hpp"
#include "features/home/missions/ui_page_mission_dialog.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "features/versus/doors/ui_page_common_profile.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/screens.hpp"
#include <algorithm>

/// His missions, the nearest first, under today's secret one and the time that is left for it. When that is up, the
/// list is fetched anew.
class UIPageMission_Main : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMission_Main_Sender;
    static void describe(Describe<UIPageMission_Main>);

protected:
    Routine UIInit() override;
    void UIUpdate() override;
    void UIButtonClicked(UIButton&) override;

private:
    Routine fetchList(bool isRefresh);
    Routine renew();
    Routine OnClickReward(Ref<Mission>);
    void OnClickMove(const Mission&);

    Handle<UIListView> _scrollRoot;
    Handle<UIObjectMissionCell> _secretCell;
    Handle<UILabel> _labelTimeLimit, _labelClearTitle, _labelClearTime;

    // May be null when the server names no secret mission; UIUpdate then hides its cell and shows
    // the text for nothing.
    Ref<Mission> _secret;
    std::optional<double> _targetDate; ///< the day's end by the device's clock
    // _fetching bars the buttons. _renewing lasts longer, as it also covers the pause after a
    // renewal.
    engine::Running _fetching, _renewing;
};
using Page = UIPageMission_Main;
COMPONENT(UIPageMission_Main)

void Page::describe(Describe<Page> d) {
    d.field("_scrollRoot", &Page::_scrollRoot)
        .field("_secretCell", &Page::_secretCell)
        .field("_labelTimeLimit", &Page::_labelTimeLimit)
        .field("_labelClearTitle", &Page::_labelClearTitle)
        .field("_labelClearTime", &Page::_labelClearTime);
}

Routine Page::UIInit() {
    co_await fetchList(false);
    co_await _scrollRoot->Shown();
}

Routine Page::fetchList(bool isRefresh) {
    using Missions = API_mission_getMissionList::result;
    const auto list = isRefresh ? co_await refreshed<Missions>() : co_await loadResult<Missions>();
    // A failed call leaves the former list, secret mission and target time as they were.
    if (!list) co_return;
    _secret = list->secret_mission_info;
    if (_secret) _secretCell->SetValue(_secret);

    // Fewest steps left first, and of those the larger goal; what is done goes to the end.
    auto& missions = list->mission_list.items();
    // Sorted in place, so it has to come before the scroll list gets the records. Example: 3 of 5
    // and 8 of 10 both leave 2, so the goal of 10 comes first; a finished one whose reward still
    // waits leaves 0 and stands above both. Equal ones keep the server's order.
    std::ranges::stable_sort(missions, {}, [](auto& mission) {
        return std::tuple(mission->CLEAR_FLG == RECEIVED, mission->COUNT - mission->USER_COUNT, -mission->COUNT);
    });
    _scrollRoot->Update(list->mission_list);

    const auto waits = [](const Ref<Mission>& mission) { return mission && mission->CLEAR_FLG == NOT_RECEIVE; };
    // Tells the opener how many rewards wait to be fetched. The secret mission isn't in the list
    // and adds 1 or 0: two waiting in the list and a waiting secret one make 3.
    if (auto sender = GetSenderObject<Sender>(); sender && sender->UpdateCallback)
        sender->UpdateCallback(int(std::ranges::count_if(missions, waits)) + waits(_secret));

    // The device's clock may be set differently: only the span counts.
    const auto border = sentDate(list->border_date), current = sentDate(list->current_date);
    // Cleared first, so that a date that can't be read gives no countdown rather than the old one.
    _targetDate.reset();
    // With the border at 24:00 and the server's now at 22:30, the target lies 5400 seconds after
    // the device's present time, whatever that clock says.
    if (border && current) _targetDate = engine::realTime(frames()) + border->utcTime() - current->utcTime();
}

void Page::UIUpdate() {
    const double left = _targetDate ? *_targetDate - engine::realTime(frames()) : 0;
    // The comparison takes in RECEIVED and each value above it, so the order of the enum's values
    // matters here.
    const bool runs = left > 0, found = _secret && _secret->CLEAR_FLG >= RECEIVED;
    // 5400 seconds left give 1 and 30. In the last minute both are 0 although the time still runs.
    const int hours = int(left / 3600), minutes = int(left / 60) % 60;
    // Without a target time an unfound secret mission stays in sight, with "--:--" for the time.
    // Once a known time has run out it is hidden until the new list brings another.
    _secretCell->object()->setActive(_secret && !found && (runs || !_targetDate));
    _labelTimeLimit->setText(runs && !found ? formatText(WORD_LIST::MISSION_UI_TIME_LIMIT, hours, minutes) : "--:--");
    // Three cases: no secret mission at all, one already found while the day lasts, which
    // announces the next, and otherwise no title.
    _labelClearTitle->setText(!_secret        ? WORD_LIST::MISSION_UI_NOTHING
                              : runs && found ? WORD_LIST::MISSION_UI_NEXT_MISSION
                                              : "");
    _labelClearTime->setText(runs && found ? formatText(WORD_LIST::MISSION_UI_CLEAR_TIME, hours, minutes) : "");
    // A renewal that fails leaves the old target in the past, so this condition holds again once
    // _renewing has ended, and the fetch is tried anew.
    if (_targetDate && !runs && !_renewing && !_fetching && IsTouchEnable()) _renewing = run(renew());
}

Routine Page::renew() {
    // Kept in _fetching so that the buttons are barred during the call, but not during the pause
    // that follows.
    _fetching = run(fetchList(true));
    co_await _fetching;
    co_await seconds(10); // the server may still name the old day
}

void Page::UIButtonClicked(UIButton& button) {
    // Holds for closing and the profile as well. For the reward it prevents a second claim while
    // the first is under way.
    if (_fetching) return;
    if (button.name() == "btnClose") Close();
    if (button.name() == "btProfile") openProfile(*ContentRoot, AccountManager::Instance().getUserId());
    if (button.name() == "btnReward") _fetching = run(OnClickReward(itemOf<Mission>(button)));
    if (button.name() == "btnMove") OnClickMove(*itemOf<Mission>(button));
}

void Page::OnClickMove(const Mission& mission) {
    constexpr const char* screens[] = {SCREEN_LIST::MYPAGE, SCREEN_LIST::QUEST, SCREEN_LIST::DALVORA,
                                       SCREEN_LIST::FREE_BATTLE, SCREEN_LIST::HEROES};
    // The cast turns a negative number into a very large one, so the single comparison rejects
    // both -1 and 5; such a mission leads nowhere.
    if (std::size_t(mission.MISSION_PAGE_DIV) < std::size(screens))
        TQUISystemManager::setScreenChange(screens[mission.MISSION_PAGE_DIV], {.isForceSamePage = true});
}

// The Ref is held by value: fetchList replaces the list while this routine waits, and the
// mission's texts are still needed for the dialog afterwards.
Routine Page::OnClickReward(Ref<Mission> mission) {
    const auto got =
        co_await loadResult<API_mission_getMissionReward::result>({{"mission_code", mission->MISSION_CODE}});
    if (!got) co_return;
    ContentRoot->Stack().set(GoodsChanged{});
    // Comes before the check of successFlg, so the list is brought up to date even when the server
    // gave no reward.
    co_await fetchList(true);
    if (got->successFlg != 1 || !got->itemInfo) co_return;
    mission->CLEAR_FLG = RECEIVED; // should the old list still be there
    _scrollRoot->Refresh();

    auto reward = std::make_shared<UIPageMission_Dialog::Sender>();
    reward->SECRET_FLG = mission->RANDOM_FLG != 0;
    reward->MISSION_NAME = reward->SECRET_FLG ? mission->DETAIL : mission->TITLE;
    reward->REWARD_NAME = got->itemInfo->ITEM_NAME;
    reward->REWARD_FILE_PATH = got->itemInfo->FILE_PATH;
    reward->REWARD_AMOUNT = got->itemInfo->AMOUNT;
    co_await whenFree(this);
    ContentRoot->PageOpenOverFrame(UIPageMission_Dialog::RES_ID, {.sender = reward});
}
