#include "battle/view/end/mg_phase_battle_end.hpp"
#include "app/tutorial/app_novice_mission_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "app/unsent_stage_end.hpp"
#include "battle/view/end/quest_continue.hpp"
#include "battle/view/end/result_show.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_net_work.hpp"
#include "core/records/common.hpp"
#include "core/word_list.hpp"
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "pages/calls/declined.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "services/ov_client.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "ui/ui_screen_result.hpp"

using MGDef::RESULT;
using MGDef::RESULT_TYPE;
using enum MGNetWork::API_SEND;

namespace {

MGNetWork& net() { return *MGManager::Part<MGNetWork>().operator->(); }
Handle<TQUIContentBase> page() { return MGManager::Page<TQUIContentBase>(); }
void goHome() { TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE); }
void track(int score, int gameType) {
    orvanta_analytics::OVClient::GetInstance().PlayGameEvent(score, gameType, false);
}

bool isWon(const BattleContext& battle) { return battle.BattleInfo.GetResult() == RESULT::WIN; }
bool isInvalid(const BattleContext& battle) { return battle.BattleInfo.ForceBattleResult() == RESULT_TYPE::FORCE_DROW; }

void freeze(BattleContext& battle) {
    auto& view = battle.View();
    for (bool isEnemy : {false, true}) view.DestroyTagetEffect(isEnemy);
    TQAudioManager::Stop("RES_ID_SE_BATTLE_UI_ASSAULTGAUGE_MAX_FLAME_LOOP");
    battle.BattleInfo.IsForceNoTouch = true;
    MGManager::Page<UIPageMainGame>()->DeleteSkillDetail();
    // The end may have cut a choice or a wait short.
    view.SwitchPlayerInputIcon(false);
    view.SwitchReserveInput(false);
    view.InitPanelColor();
    view.CrossfireCancel();
    view.HuntCancel();
    view.SwitchUIButton(false);
    view.SwitchWaitText(false);
}

/// A log or a menu that was left open would keep the end's own dialogs waiting.
Routine closeDialogs() {
    auto& pages = MGManager::ContentManager();
    while (true) {
        co_await whenIdle(&pages);
        if (pages.IsCurrent(*page().operator->())) break;
        pages.BackPage();
        co_await nextFrame();
    }
}

// ---- versus

Routine checkEnd(BattleContext& battle) {
    const auto check = net().SendDataRequest(battle, CHECK_END_BATTLE);
    const double late = battle.frames().time + 3;
    co_await until([&] { return !check || battle.frames().time > late; });
    if (!check) co_return;
    battle.View().SwitchWaitText(true, WORD_LIST::MAIN_GAME_BATTLE_CONFIRMATION);
    co_await engine::Running(check);
    battle.View().SwitchWaitText(false);
}

Routine offerReport(BattleContext& battle) {
    if (!co_await UIPageCommon_YesNoDialogAddSub::ask(
            page(), WORD_LIST::MAIN_GAME_BATTLE_INJUSTICE_TITLE, WORD_LIST::MAIN_GAME_BATTLE_INJUSTICE_MESSAGE1,
            WORD_LIST::MAIN_GAME_BATTLE_INJUSTICE_MESSAGE2, WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO))
        co_return;
    co_await net().SendDataRequest(battle, REPORT_BATTLE);
    if (const auto said = net().ReportResult()->ErrorInfo)
        co_await notice(page(), said->errorTitle, said->errorMessage);
}

// ---- where it leads

void CallResultScreen(const BattleContext& battle) {
    auto& entry = battle.BattleData;
    auto result = std::make_shared<UIScreenResult::Sender>();
    result->stageID = entry.AreaID;
    result->isWin = isWon(battle);
    result->resignFlg = !result->isWin;
    result->_battleType = entry.BTType;
    result->endGameResultData = net().PVPEndGameResult();
    result->isDalvoraBattle = entry.IsDalvoraBattle;
    result->battleId = entry.BTID;
    result->_stageMakerResultData = net().StageMakerEndResult();
    if (entry.BTType == BattleType::StageMaker) result->title = battle.Record().areaInfo->QUEST_AREA_NAME;
    TQUISystemManager::setScreenChange(UIScreenResult::RES_ID, {.sender = result});
}

/// Unless he has chosen another screen in the shop.
void CallQuestSelect(const BattleContext& battle) {
    if (const auto wanted = page()->ContentRoot->Stack().get<std::string>(UIPageCommon_WebViewDialog::WANTED_SCREEN))
        return TQUISystemManager::setScreenChange(*wanted);
    showQuestMaps(battle.Record().openQuestMapDivGroup, battle.BattleData.MapCode);
}

Routine endQuest(BattleContext& battle) {
    using enum API_common_getGlobalInfo::BATTLE_STATUS;
    auto& info = battle.BattleInfo;
    const bool isBossKill = isWon(battle) && info.IsHaveHuntItem() && info.IsBossKill();
    if (!battle.Record().CONTINUE_DISABLED_FLG && (isBossKill || !isWon(battle))) {
        co_await closeDialogs();
        if (co_await QuestContinue::ContinueProgress(page(), battle.Record().continue_cost, isBossKill)) {
            battle.ClearSave();
            co_return QuestContinue::retry();
        }
    }
    co_await net().SendDataRequest(battle, END);
    battle.ClearSave();
    track(1, battle.Record().enableCaptureFlg + 2);
    switch (net().QuestEndGameResult()->quest_status) {
    case STATUS_QUEST_WAIT_NEXT: TQUISystemManager::setScreenChange(SCREEN_LIST::STAGE_PROGRESS); break;
    case STATUS_QUEST_PLACEMENT: TQUISystemManager::setScreenChange(SCREEN_LIST::ELECTION); break;
    case STATUS_QUEST_ALREADY_RESIGN: CallQuestSelect(battle); break;
    case STATUS_QUEST_REWARD: CallResultScreen(battle); break;
    default: goHome();
    }
}

void endNoviceMission(BattleContext& battle) {
    if (!isWon(battle)) return CallQuestSelect(battle);
    AppNoviceMissionManager::Instance()->CallNovicMissionAPI(AppNoviceMissionManager::STEP::RESULT,
                                                             battle.BattleData.AreaID, [fought = Handle(&battle)] {
                                                                 if (fought) CallResultScreen(*fought);
                                                             });
}

Routine endTrial(BattleContext& battle) {
    auto& screens = *page()->ContentRoot;
    if (isWon(battle)) co_return AppTutorialManager::Instance()->CallNextStep(screens);
    co_await UIPageTalk_AppTalk::PlayBefore("150002", &screens, SCREEN_LIST::QUEST);
}

Routine goOn(BattleContext& battle) {
    switch (battle.BattleData.BTType) {
    case BattleType::Quest: co_await endQuest(battle); break;
    case BattleType::PvP:
        if (isInvalid(battle)) co_return goHome();
        track(isWon(battle), 1);
        CallResultScreen(battle);
        break;
    case BattleType::StageMaker:
        co_await net().SendDataRequest(battle, END);
        UnsentStageEnd::forget();
        CallResultScreen(battle);
        break;
    case BattleType::Novice:
    case BattleType::Capture: endNoviceMission(battle); break;
    case BattleType::StrategistMastery: co_await endTrial(battle); break;
    case BattleType::Watching: co_await endWatching(battle); break;
    default: break;
    }
}

} // namespace

Routine MGPhase_BattleEnd(BattleContext& battle) {
    const bool isVersus = battle.BattleData.BTType == BattleType::PvP;
    if (battle.BattleData.BTType == BattleType::StageMaker) UnsentStageEnd::keep(battle);
    freeze(battle);
    if (!battle.Script()) co_await closeDialogs(); // a lesson's talk stays
    if (isVersus && !battle.BattleInfo.IsNPCBattle()) co_await checkEnd(battle);
    co_await ResultShow::CreateMessageObject(battle);
    if (isVersus && isInvalid(battle)) co_await offerReport(battle);
    if (isVersus) co_await net().SendDataRequest(battle, END);
    co_await ResultShow::SetEndText(battle);
    try {
        co_await goOn(battle);
    } catch (const Declined&) { // the title is on its way
    }
}

/// The menu and the battle's end may both come here: the applause is sent once.
Routine endWatching(BattleContext& battle) {
    battle.WatchManager->SetListApplause(battle.BattleInfo.TurnCount());
    if (!net().EndWatchResult()) co_await net().SendDataRequest(battle, END_WATCH);
    TQUISystemManager::setScreenChange(SCREEN_LIST::WATCHING);
}
