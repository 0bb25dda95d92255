// Where each side's choice of a turn comes from.
#include "battle/flow/battle_context.hpp"
#include "battle/flow/phases.hpp"

using engine::Routine;

/// In a tutorial: the one choice that it waits for, however long it takes.
static Routine scriptedChoice(BattleContext& battle, const BattleInput& script) {
    co_await engine::until([&] {
        InputData choice;
        battle.Page().Input(choice);
        const bool isAimed = (script.IsCressfireEnable() && script.isSameTargetPanel(choice._cfPlayerToEnemyPanelID)) ||
                             (script.IsCaptureEnable() && script.isSameTargetPanel(choice._huntPanel));
        if (isAimed) battle.TurnInputData = choice;
        return isAimed || script.setBattleUnitMove(battle, choice._playerId, choice._playerPanelID);
    });
    battle.Page().AcceptInput(battle.TurnInputData);
    script.setEnemyUnitMove(battle);
}

/// For a spectator: what the players chose, in the time that they took.
static Routine watchedChoice(BattleContext& battle) {
    auto& view = battle.View();
    auto& watching = *battle.WatchManager;
    const int turn = battle.BattleInfo.TurnCount();
    for (bool isEnemy : {false, true}) view.SetThinkingSprite(isEnemy, false);
    const bool isLive = !watching.IsCount(turn);
    if (isLive) {
        battle.Exchange().getBattleLog(battle);
        co_await engine::until([&] { return watching.IsCount(turn); });
        view.SetWatchingRealtime();
    }
    const double begin = battle.Seconds();
    for (bool isEnemy : {false, true}) watching.getData(turn, isEnemy).applytData(battle, isEnemy);
    bool isReady[2] = {};
    co_await engine::until([&] {
        battle.BattleInfo.UpdateTimerCount();
        for (bool isEnemy : {false, true}) {
            const bool isThinking = !isLive && !watching.IsTimeSkip() && battle.IsShown() &&
                                    battle.Seconds() - begin < watching.getData(turn, isEnemy)._thinkTime;
            if (isThinking || isReady[isEnemy]) continue;
            isReady[isEnemy] = true;
            view.SetThinkingSprite(isEnemy, true);
        }
        return isReady[0] && isReady[1];
    });
}

static void replayedChoice(BattleContext& battle) {
    auto& turn = battle.SaveManager().GetInputData();
    battle.BattleInfo.SetReserveOrder(turn.reserve, false);
    battle.TurnInputData = turn.input;
}

/// The computer's choice for a side.
static void computersChoice(BattleContext& battle, bool isEnemy) {
    auto& input = battle.TurnInputData;
    const auto choice = battle.AIManager.MoveCalculation(isEnemy);
    if (choice.IsCrossFire)
        input.CrossFirePanel(isEnemy) = choice.CrossFireIndex;
    else if (choice.DeckID != 0)
        input.Id(isEnemy) = choice.DeckID, input.PanelID(isEnemy) = choice.PanelIndex;
    else
        input.NoMove(isEnemy) = true;
}

static bool isAgainstComputer(const BattleContext& battle) {
    switch (battle.BattleData.BTType) {
    case BattleType::Quest:
    case BattleType::StageMaker:
    case BattleType::Novice:
    case BattleType::StrategistMastery: return true;
    default: return battle.BattleInfo.IsNPCBattle();
    }
}

static Routine playersChoice(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    auto& input = battle.TurnInputData;
    auto isLeft = [](const auto& item) { return item && item->COUNT > 0; };
    co_await engine::until([&] {
        if (battle.Page().IsAuto()) {
            computersChoice(battle, false);
        } else {
            battle.Page().Input(input);
            if (input._huntPanel != -1 && !isLeft(info.GetHuntItemInfo(input._huntItemID))) input._huntPanel = -1;
            if (input.IsPlayerInputEnd()) battle.Page().AcceptInput(input);
        }
        info.UpdateTimerCount();
        return input.IsPlayerInputEnd() || info.getTimerRate() <= 0;
    });
}

Routine MGPhase_Input(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    auto& input = battle.TurnInputData;
    auto& view = battle.View();
    ChrList bySpeed = info.BattleSpeedList();
    MGBattleInfo::ReSortList_SpeedOrder(bySpeed, true);
    view.SetSpeedIconList(bySpeed, false);
    view.InitPanelColor();
    view.SwitchUIButton(true);
    view.SwitchReserveInput(true);
    view.SwitchPlayerInputIcon(true);
    battle.StageInfo.UpdateFieldDic();
    info.TimerReset();

    if (battle.Script())
        co_await scriptedChoice(battle, *battle.Script());
    else if (battle.WatchManager)
        co_await watchedChoice(battle);
    else if (battle.IsReplay())
        replayedChoice(battle);
    else {
        if (isAgainstComputer(battle)) computersChoice(battle, true);
        co_await playersChoice(battle);
    }

    if (input._cfPlayerToEnemyPanelID >= 0) view.CreateTagetEffect(input._cfPlayerToEnemyPanelID, true);
    if (input._huntPanel >= 0 && input._huntCharacterID == 0) view.CreateTagetEffect(input._huntPanel, true);
    view.SwitchReserveInput(false);
    view.SwitchPlayerInputIcon(false);
    view.InitPanelColor();
    view.CrossfireCancel();
    view.HuntCancel();
    view.SwitchUIButton(false);
    battle.InputDataList.push_back({input, info.ReserveOrder(false)});
    battle.Save();
}
