#include "features/versus/doors/ui_page_free_battle_near_user_list.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/word_list.hpp"
#include "engine/io/location.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/versus/entering.hpp"
#include "features/versus/nearby/challenge_dialogs.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "services/adjust.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include <fmt/format.h>

using engine::Location;

/// Puts the player into the pool of those who look for a battle here, and lists the others. He challenges one, or is
/// challenged. Every way out but a match takes him out of the pool.
class UIPageFreeBattle_NearUserList : public UIPageAppBase {
public:
    using Sender = UIPageFreeBattle_NearUserList_Sender;
    static void describe(Describe<UIPageFreeBattle_NearUserList>);

private:
    Routine UIInit() override;
    Routine ShowUI() override { return _tweener->PlayAndEndWait("State99"); }
    Routine CloseUI() override;
    void UIOnDelete() override { leavePool(false); }
    void UIButtonClicked(UIButton&) override;
    void GNaviSetting() override;

    void UpdateList();
    Routine stayInPool();
    Task<std::optional<Location::Place>> GetLocation();
    Routine waitForChallenge(int interval);
    Routine negotiate(const char* dialogID, Ref<FreeBattleUserInfo> opponent, int room = 0);
    void OnMatchingSuccess();
    /// `insists`: a call that fails asks the player. Not when the screen goes: a failure may be why it does.
    void leavePool(bool insists);

    Handle<UIListView> _scrollRoot;
    Handle<UILabel> _deckTypeLabel;
    Handle<Tweener> _tweener;

    Ref<Sender> _sender;
    engine::Running _waiting, _negotiating;
    bool _isInPool = false;
};
COMPONENT(UIPageFreeBattle_NearUserList)

using Page = UIPageFreeBattle_NearUserList;

void Page::describe(Describe<Page> d) {
    d.field("_scrollRoot", &Page::_scrollRoot)
        .field("_deckTypeLabel", &Page::_deckTypeLabel)
        .field("_tweener", &Page::_tweener);
}

Routine Page::UIInit() {
    _sender = NeedSenderObject<Sender>();
    enterVersusBattle(false); // each stay is a battle of its own, also for whoever comes again
    _deckTypeLabel->setText(_sender->IsUseProvisionDeck ? WORD_LIST::FREE_BATTLE_CHALLENGE
                                                        : WORD_LIST::FREE_BATTLE_CUSTOMIZE);
    UpdateList();
    co_return;
}

Routine Page::CloseUI() {
    _waiting.stop();
    leavePool(true);
    return _tweener->PlayAndEndWait("State0");
}

void Page::GNaviSetting() { showBarsBackBelow(Bars::GENERAL); }

void Page::UIButtonClicked(UIButton& button) {
    if (_negotiating) return;
    if (button.name() == "UpdateButton") UpdateList();
    if (button.name() == "ChallengeButton") {
        _waiting.stop();
        _negotiating =
            run(negotiate(UIPageFreeBattle_ChallengerDialog::RES_ID_DIALOG, itemOf<FreeBattleUserInfo>(button)));
    }
    if (button.name() == "btInfo")
        run(notice(this, WORD_LIST::RESULT_NEAR_BATTLE_UI_MAIN_TIPS_TITLE,
                   WORD_LIST::RESULT_NEAR_BATTLE_UI_MAIN_TIPS_MSG));
}

void Page::UpdateList() {
    _waiting.stop();
    _waiting = run(stayInPool());
}

Routine Page::stayInPool() {
    co_await whenFree(this);
    const bool isAllowed = engine::location()->allowed();
    std::optional<Location::Place> place;
    if (isAllowed) place = co_await GetLocation();
    if (!place) {
        co_await notice(this, WORD_LIST::FREE_BATTLE_LOCATION_INFORMATION_ERROR_TITLE,
                        isAllowed ? WORD_LIST::FREE_BATTLE_LOCATION_INFORMATION_ERROR_MESSAGE2
                                  : WORD_LIST::FREE_BATTLE_LOCATION_INFORMATION_ERROR_MESSAGE1);
        co_return Close();
    }

    _isInPool = true;
    co_await loadResult<API_pvp_setLocation::result>(
        {{"lat", fmt::format("{:.7g}", place->latitude)},
         {"lon", fmt::format("{:.7g}", place->longitude)},
         {"deck_div", _sender->IsUseProvisionDeck ? API_pvp_startGame::LentDecks : API_pvp_startGame::OwnDecks}});
    const auto pool = co_await loadResult<API_pvp_getLocationPoolUserList::result>();
    if (!pool) co_return;
    List<FreeBattleUserInfo> players;
    for (auto& user : pool->user_list)
        players.add(FreeBattleUserInfoMapper::ToFreeBattleUserInfo(*user, _sender->ItemCode));
    _scrollRoot->Show(players);
    co_await waitForChallenge(std::max(pool->polling, 1));
}

Task<std::optional<Location::Place>> Page::GetLocation() {
    /// The device searches as long as this lives, however that ends.
    struct Search {
        Location& device = *engine::location();
        Search() { device.start(); }
        ~Search() { device.stop(); }
    } search;
    const AppWWWManager::Loading loading;
    for (int waits = 120; waits > 0; --waits) {
        if (search.device.state() == Location::State::Found) co_return search.device.place();
        if (search.device.state() != Location::State::Searching) break;
        co_await seconds(1);
    }
    co_return std::nullopt;
}

Routine Page::waitForChallenge(int interval) {
    for (;; co_await seconds(interval)) {
        const auto pool = co_await answerOf(callOf<API_pvp_getLocationPoolStatus::result>());
        if (pool->status != API_pvp_setLocationPoolStatus::Challenged || !pool->challengerInfo) continue;
        if (!IsTouchEnable()) continue; // a dialog lies above: once it has gone, the challenge may have too
        const auto challenger =
            FreeBattleUserInfoMapper::ToFreeBattleUserInfo(*pool->challengerInfo, _sender->ItemCode);
        _negotiating =
            run(negotiate(UIPageFreeBattle_ChallengeResponseDialog::RES_ID_DIALOG, challenger, pool->battle_id));
        co_return;
    }
}

Routine Page::negotiate(const char* dialogID, Ref<FreeBattleUserInfo> opponent, int room) {
    auto challenge = std::make_shared<ChallengeDialog::Sender>();
    challenge->Terms = _sender;
    challenge->Opponent = opponent;
    challenge->BattleID = room;
    co_await dialog(this, dialogID, challenge);
    challenge->IsMatched ? OnMatchingSuccess() : UpdateList();
}

void Page::OnMatchingSuccess() {
    _isInPool = false;
    if (AppTutorialManager::Instance()->IsTutorialEnd()) Adjust::tqTrackEvent(Adjust::ADJUST_EVENT_PVP_FREE);
    TQUISystemManager::setScreenChange(SCREEN_LIST::ELECTION);
}

/// It outlives the page. But it concerns the stay that he has left, and ends when he enters another battle.
static Routine withdraw(bool insists) {
    const auto isOver = [left = BattleEntry::GetData()] { return BattleEntry::GetData() != left; };
    const auto send = [&](auto call) -> Routine {
        for (bool failed = true; failed && !isOver();) {
            failed = false;
            try {
                co_await call;
            } catch (const CallAPIException& error) {
                failed = insists && !isOver();
                if (failed) IObservableExtensions::logRetry(error.what());
            }
            if (failed) co_await askToRetry(WORD_LIST::NETWORK_ERROR_MESSAGE);
        }
    };
    co_await send(callOf<API_pvp_setLocationPoolStatus::result>(outOfPool()));
    co_await send(callOf<API_pvp_endGame::result>(forcedEnd()));
}

void Page::leavePool(bool insists) {
    if (std::exchange(_isInPool, false) && AppWWWManager::Instance()) AppWWWManager::Instance()->run(withdraw(insists));
}
