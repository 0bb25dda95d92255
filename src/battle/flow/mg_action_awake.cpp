/*
 * Turns a living unit into its awakened form: once it stands by, the movie plays, and the change
 * itself falls within the awake motion.
 */
#include "battle/flow/actions.hpp"
#include "battle/flow/battle_context.hpp"
#include "core/word_list.hpp"

using namespace MGDef;

engine::Routine MGAction_Awake(MGChrParam& unit) {
    auto& battle = unit.Battle();
    if (unit.IsDead()) co_return;
    co_await engine::until([&] { return unit.IsStandby(); });
    battle.View().set3dCameraMotion(unit.FieldNumber(), unit.IsEnemy(), 42);
    co_await battle.WaitTime(0.3);
    unit.PlayVoice(CHARA_VOICE::AWAKE);
    co_await battle.View().PlayMovieAwake(unit);

    unit.setMotionStatus(CHARA3D_MOTION::AWAKE);
    co_await battle.Triggered(unit, ANIMATION_TRIGGER::AWAKE_CHANGE);
    // Waits for the motion's own trigger, so that the unit changes in the middle of the motion and
    // not before it starts.
    unit.ChangeAwakeUnit();
    co_await battle.Triggered(unit, ANIMATION_TRIGGER::AWAKE_END);
    battle.LogManager.AddBattleLog(&unit, nullptr, WORD_LIST::MAIN_GAME_LOG_AWAKE, LOG_TYPE::AWAKE);
    if (!unit.IsEnemy()) battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::AWAKE);
    co_await battle.WaitTime(0.2);
    battle.View().reset3dCameraMotion();
    co_await battle.WaitTime(0.4);
}
