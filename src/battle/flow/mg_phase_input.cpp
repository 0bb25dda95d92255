#include "battle/flow/battle_context.hpp"
#include "battle/flow/phases.hpp"

using engine::Routine;

Routine MGPhase_Input(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    auto& input = battle.TurnInputData;
    battle.View().SetSpeedIconList(info.GetBattleSpeedListCloneAliveOnly(), false);
    battle.View().SwitchUIButton(true);
    battle.StageInfo.UpdateFieldDic();
    info.TimerReset();
    co_await engine::until([&] {
        battle.View().Input(input);
        info.UpdateTimerCount();
        return input.IsPlayerInputEnd() || info.getTimerRate() <= 0;
    });
    battle.View().SwitchUIButton(false);
    battle.InputDataList.push_back(input);
}
