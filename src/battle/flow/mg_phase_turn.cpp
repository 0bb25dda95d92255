// The frame of every turn: the battle's start, the entry of units, the turn's start and end.
#include "battle/flow/battle_context.hpp"
#include "battle/flow/phases.hpp"
#include "core/records/tutorial.hpp"

using namespace MGDef;
using engine::Routine;
using SKILL::SKILL_DIV;
using enum SKILL::TIMING_CODE;

/// A novice mission says what it asks for, and begins in the middle of a battle.
static Routine beginMission(BattleContext& battle, const API_tutorial_manageIntroQuest::result& mission) {
    co_await battle.View().BattleInfomation(mission.hintTitle, mission.hintMessage, battle.Record().areaInfo->TURN);
    auto& stage = battle.StageInfo;
    Panels painted[2];
    for (bool isEnemy : {false, true}) {
        if (isEnemy ? mission.enemyCrossFireGauge : mission.crossFireGauge)
            battle.BattleInfo.SetCrossFirePoint(MGCrossFirePoint::AVAILABLE_POINT, isEnemy);
        for (auto& panel : isEnemy ? mission.enemyPanelStatusList : mission.panelStatusList)
            if (panel->STATUS == 1) painted[isEnemy].add(panel->POSITION_CODE);
        for (auto& item : isEnemy ? mission.enemyItemPositionList : mission.itemPositionList)
            stage.DropFieldItem(item->ITEM_CODE, item->POSITION_CODE, isEnemy);
    }
    stage.updateFieldRideEvenOnceFlg(painted[0], painted[1], false);
}

Routine MGPhase_BattleStart(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    co_await battle.View().CreateStage(true);
    for (bool isEnemy : {false, true})
        for (MGChrParam* unit : info.Field(isEnemy)) {
            if (unit->IsDead()) continue;
            battle.View().CreateCharacterWork(*unit);
            battle.View().setActive(*unit, true);
            if (isEnemy) co_await battle.View().EnemyEntryEffect(*unit);
            co_await battle.WaitTime(0.4);
        }
    info.UpdateSpeedOrderList(true);
    battle.StageInfo.UpdateFieldDic();
    battle.StageInfo.UpdateFieldRideFlg();
    for (bool isEnemy : {false, true}) co_await battle.View().SetReserveIconList(isEnemy);

    battle.PlaySound("RES_ID_SE_BATTLE_CUTIN_BATTLE_START");
    switch (battle.BattleData.BTType) {
    case BattleType::Quest:
    case BattleType::StageMaker:
    case BattleType::StrategistMastery:
        if (battle.Record().areaInfo->WIN_DIV == int(VICTORY_CONDITIONS::HERO_KILL))
            co_await battle.View().PlayMovie(MOVIE_DIV::BATTLE_START);
        else
            co_await battle.View().PlayMovieExpSortie(battle.Record().quest_div);
        break;
    case BattleType::PvP:
        battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::OFFICIAL_GAME_JOIN);
        co_await battle.View().PlayMovie(MOVIE_DIV::BATTLE_START);
        break;
    case BattleType::Tutorial:
        if (battle.BattleData.CrossFireGauge > 0) info.SetCrossFirePoint(battle.BattleData.CrossFireGauge, false);
        break;
    case BattleType::Novice:
        if (battle.BattleData.NoviceInfo) co_await beginMission(battle, *battle.BattleData.NoviceInfo);
        break;
    default: break;
    }
}

Routine MGPhase_UnitSupplement(BattleContext& battle) {
    battle.BattleInfo.EntryNewCharacter();
    co_await battle.PhaseManager.CheckActionEnd();
    battle.BattleInfo.UpdateSpeedOrderList(true);
    for (auto timing : {PASSIVE, PASSIVE_OWNER_ALIVE, PLACEMENT, SUMMON})
        battle.PhaseManager.SetSkillRequest(SKILL_DIV::ABILITY, timing);
    for (MGChrParam* unit : battle.BattleInfo.GetBattleSpeedListCloneAliveOnly()) unit->CleanUpEntryStatus();
}

/// Has the area's turn limit been reached, with so many turns begun?
static void checkTurnLimit(BattleContext& battle, int turns) {
    const int limit = battle.Record().areaInfo->TURN;
    if (limit > 0 && turns > limit && !battle.BattleInfo.IsBattleEnd())
        battle.BattleInfo.SetForceResult(RESULT_TYPE::TURN_EXCESS);
}

Routine MGPhase_TurnStart(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    battle.TurnInputData = {};
    info.UpdateSpeedOrderList(true);
    if (info.IsNPCBattle() && info.TurnCount() == 0) battle.AddCreateNpcData();
    info.AddTurnCount();
    battle.View().ClearThinkingSprite();
    if (battle.BattleData.BTType == BattleType::PvP && !info.IsNPCBattle()) {
        info.IsEnemyStandby = false;
        battle.Exchange().turnWait(battle);
        const double begin = battle.frames().time;
        co_await engine::until([&] { return info.IsEnemyStandby || battle.frames().time - begin > 3; });
        if (!info.IsEnemyStandby) battle.View().SwitchWaitText(true);
        co_await engine::until([&] { return info.IsEnemyStandby; });
        battle.View().SwitchWaitText(false);
    }
    if (info.TurnCount() > 1) {
        battle.PlaySound("RES_ID_SE_BATTLE_CUTIN_TURN");
        co_await battle.View().PlayMovieTrun(info.TurnCount(), info.TurnCount() == battle.Record().areaInfo->TURN);
    }
    if (info.GetCrossFireFever()) info.SetMaxCrossFirePoint();
    if (battle.IsReplay()) {
        if (auto rate = battle.SaveManager().LoadingRate()) battle.Page().SetLoadingGauge(*rate);
        co_await engine::nextFrame(); // the gauge moves
    }
    battle.StageInfo.LotteryFieldItem();
    checkTurnLimit(battle, info.TurnCount());
}

Routine MGPhase_TurnEnd(BattleContext& battle) {
    battle.PhaseManager.CheckSkill(STEP_BEFORE_TURN_END);
    co_await battle.PhaseManager.CheckActionEnd();
    battle.BattleInfo.AddCrossFireTurnPoint();
    if (auto rank = battle.EvaluationManager.TakeAnimationName(); !rank.empty()) {
        battle.PlaySound("RES_ID_SE_UI_WINDOW");
        co_await battle.View().CreateBattleEvaluation(rank);
    }
    if (battle.IsReplay()) co_await battle.EndReplayedTurn();
    checkTurnLimit(battle, battle.BattleInfo.TurnCount() + 1);
    if (battle.WatchManager) battle.WatchManager->SetListApplause(battle.BattleInfo.TurnCount());
}
