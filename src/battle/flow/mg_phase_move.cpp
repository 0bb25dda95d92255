#include "battle/flow/battle_context.hpp"
#include "battle/flow/phases.hpp"

using engine::Routine;
using enum MGDef::SKILL::TIMING_CODE;

/// Choices come from the other player or from a file. One that names no living unit or no panel is no move. Whether the
/// rules allowed it isn't asked: the other clients carry it out, so this one must.
static void dropImpossible(BattleContext& battle, bool isEnemy) {
    auto& input = battle.TurnInputData;
    auto isPanel = [](int panel) { return panel >= 0 && panel < 9; };
    auto* unit = battle.BattleInfo.getFieldChrParam(input.Id(isEnemy), isEnemy);
    if (!unit || unit->IsDead() || !isPanel(input.PanelID(isEnemy))) {
        input.Id(isEnemy) = 0;
        input.PanelID(isEnemy) = -1;
    }
    if (!isPanel(input.CrossFirePanel(isEnemy))) input.CrossFirePanel(isEnemy) = -1;
    if (!isPanel(input._huntPanel)) input._huntPanel = -1;
}

/// The question tells how this side's field stands after its move; the move itself comes with the answer.
static void askForChoices(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    auto& input = battle.TurnInputData;
    info.saveCharaFieldBackup(0);
    info.moveCharacter(input._playerId, false, input._playerPanelID, true);
    battle.Exchange().choiceWait(battle);
    info.restoreCharaFieldBackup(0);
    info.destroyCharaFieldBackup();
}

Routine MGPhase_Move(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    auto& input = battle.TurnInputData;
    const bool isVersus = battle.BattleData.BTType == BattleType::PvP;
    if (isVersus) battle.View().SwitchWaitText(true);
    if (isVersus && !info.IsNPCBattle()) {
        askForChoices(battle);
        co_await engine::until([&] { return input.IsEnemyInputEnd(); });
        if (input._cfPlayerToEnemyPanelID < 0) battle.View().DestroyTagetEffect(true);
    }
    if (info.IsNPCBattle()) { // it seems to think a little longer than the player
        const int longer = battle.StandaloneRandom.GetRangeNumber(0, 3);
        input.PlayerThinkTime = info.timeIsInfinity() ? 0 : int(info.TimerBase - info.getTimerCount());
        input.EnmThinkTime = input.PlayerThinkTime + longer;
        co_await battle.WaitTime(longer);
    }
    if (isVersus) battle.View().SwitchWaitText(false);
    battle.LogManager.CleanUpBattleLog();

    ChrList moved;
    for (bool isEnemy : {false, true}) {
        dropImpossible(battle, isEnemy);
        const int id = input.Id(isEnemy);
        info.moveCharacter(id, isEnemy, input.PanelID(isEnemy));
        info.updateRenderObjectPosition(isEnemy);
        if (id) moved.push_back(info.getFieldChrParam(id, isEnemy));
        int& waits = isEnemy ? info.EnemyWaitCount : info.PlayerWaitCount;
        waits = id ? 0 : waits + 1;
    }
    co_await engine::until([&] { return info.IsStandby(); });
    battle.PhaseManager.CheckSkill(NOW_MOVED, [&](auto& unit) { return contains(moved, &unit); });
    battle.PhaseManager.CheckSkill(NOW_NON_MOVED, [&](auto& unit) { return !contains(moved, &unit); });
    battle.StageInfo.UpdateFieldRideFlg();
    battle.View().InitPanelColor();
    if (info.IsNPCBattle()) battle.AddCreateNpcData();
}
