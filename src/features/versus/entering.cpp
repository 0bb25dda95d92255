#include "features/versus/entering.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/battle_entry.hpp"
#include "engine/play/tween.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/screens.hpp"

void enterVersusBattle(bool isDalvoraBattle) {
    auto entry = std::make_shared<Competition_Data>();
    entry->BTType = BattleType::PvP;
    entry->IsDalvoraBattle = isDalvoraBattle;
    BattleEntry::Save(entry);
}

Routine chooseHeroForMatch(Handle<TQUIContentBase> page, Ref<UIPageCharacterSelect_Sender> choice) {
    // The pages that follow add the ending of the picture that they want.
    constexpr std::string_view ending = "_BATTLE";
    for (std::size_t at; (at = choice->DalvoraBGName.find(ending)) != std::string::npos;)
        choice->DalvoraBGName.erase(at, ending.size());

    enterVersusBattle(!choice->IsFrendBattle);
    if (!co_await loadResult<API_pvp_endGame::result>(forcedEnd)) co_return;
    co_await whenFree(page);
    page->ContentRoot->PageOpen(choice->RES_ID, {.stack = true, .sender = choice});
}

Task<Ref<API_pvp_joinWait::result>> waitForGuest(int room) {
    using Joined = API_pvp_joinWait::result;
    return answerOf(IObservableExtensions::ConditionalRetry(
        callOf<Joined>({{"b_id", room}}), [](const Ref<Joined>& is) { return is->uid > 0 || is->errorCd; },
        [](const Ref<Joined>& is) { return is->polling; }));
}

Routine fadeThroughBlack(Handle<UIWidget> veil, Handle<Object> view, bool isShown) {
    constexpr float time = 0.5f;
    engine::Tween::begin(veil->object(), "alpha", time, 1.f);
    co_await seconds(time);
    view->setActive(isShown);
    engine::Tween::begin(veil->object(), "alpha", time, 0.f);
    co_await seconds(time);
}

void setNavigationBackHome() {
    auto navi = AppGNaviStaticParam::Instance();
    navi->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::HERO);
    if (TQUISystemManager::Instance()->CurrentSceneName() == SCREEN_LIST::MYPAGE)
        navi->SetBackButton_BackPage();
    else
        navi->SetBackButton_ScreenMoveTarget(SCREEN_LIST::MYPAGE);
}
