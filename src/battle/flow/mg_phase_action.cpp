// The phases in which units act.
#include "battle/flow/battle_context.hpp"
#include "battle/flow/phases.hpp"

using namespace MGDef;
using engine::Routine;
using SKILL::SKILL_DIV;
using enum SKILL::TIMING_CODE;

// Items are put on the field first, then each living unit takes the effect of its own, fastest
// first.
Routine MGPhase_ItemPickup(BattleContext& battle) {
    battle.StageInfo.ReflectionFieldItem();
    for (MGChrParam* unit : battle.BattleInfo.GetBattleSpeedListCloneAliveOnly()) unit->ExecuteItemEffect();
    // Before the items act: a speed item counts from the next turn on.
    battle.BattleInfo.UpdateSpeedOrderList(false);
    // Nothing is awaited here; this statement is what makes the function a coroutine.
    co_return;
}

// Only places requests; the awakening itself is done by `MGAction_Awake`.
Routine MGPhase_Awake(BattleContext& battle) {
    for (MGChrParam* unit : battle.BattleInfo.BattleSpeedList())
        if (unit->GetCheckAwake()) battle.PhaseManager.SetAwakeRequest(*unit);
    co_return;
}

Routine MGPhase_Capture(BattleContext& battle) {
    if (battle.TurnInputData._huntPanel != -1) battle.PhaseManager.SetHuntRequest();
    co_return;
}

/// The sides in the order in which they act together: the fastest unit's first.
static std::initializer_list<bool> sides(const ChrList& speedList) {
    // An `initializer_list` does not own its elements. Being static, these outlive the call, so
    // the returned list stays valid.
    static constexpr std::initializer_list<bool> PLAYER_FIRST{false, true}, ENEMY_FIRST{true, false};
    return !speedList.empty() && speedList[0]->IsEnemy() ? ENEMY_FIRST : PLAYER_FIRST;
}

Routine MGPhase_CrossFire(BattleContext& battle) {
    auto& phases = battle.PhaseManager;
    const ChrList units = battle.BattleInfo.GetBattleSpeedListCloneAliveOnly();
    if (units.empty()) co_return;
    // The order is settled once: if the first crossfire kills the fastest unit of the other side,
    // that side still has its turn.
    for (bool isEnemy : sides(units)) {
        if (battle.TurnInputData.CrossFirePanel(isEnemy) == -1) continue;
        auto isOwn = [=](const MGChrParam& unit) { return unit.IsEnemy() == isEnemy; };
        phases.CheckSkill(STEP_BEFORE_PLAYER_CROSS_FIRE, isOwn);
        phases.SetCrossfireRequest(isEnemy);
        phases.CheckSkill(STEP_AFTER_PLAYER_CROSS_FIRE, isOwn);
        // Waits until this side's skills and crossfire are done, so that the other side acts on
        // the result.
        co_await phases.CheckActionEnd();
    }
}

Routine MGPhase_Attack(BattleContext& battle) {
    auto& input = battle.TurnInputData;
    // A side that used its crossfire this turn does not attack, and neither does the player's side
    // when it threw a capture item. The enemy still attacks in that case.
    auto isAttacking = [&](const MGChrParam& unit) {
        return !unit.IsDead() && input.CrossFirePanel(unit.IsEnemy()) == -1 &&
               (unit.IsEnemy() || input._huntPanel == -1);
    };
    ChrList units = battle.BattleInfo.BattleSpeedList();
    battle.View().SetSpeedIconList(units, false);
    while (!units.empty()) {
        // Asked when the unit's turn comes, not in advance: one that was killed by a faster unit
        // is passed over. Its icon is still removed from the order below.
        if (isAttacking(*units.front())) battle.PhaseManager.SetSkillRequest(SKILL_DIV::NONE, NONE, *units.front(), {});
        co_await battle.PhaseManager.CheckActionEnd();
        battle.View().SetSpeedIconList(units, true);
        units.erase(units.begin());
    }
    battle.View().SetSpeedIconList(units, true);
}

/// A side whose field is fully painted calls its guardian.
static void requestGuardian(BattleContext& battle, bool isEnemy) {
    if (!battle.StageInfo.GetAllRideFlg(isEnemy)) return;
    auto& phases = battle.PhaseManager;
    auto isOwn = [=](const MGChrParam& unit) { return unit.IsEnemy() == isEnemy; };
    phases.CheckSkill(STEP_BEFORE_PLAYER_GUARDIAN, isOwn);
    // Without a holder or a guardian skill no guardian is called, but the skills before and after
    // the step are checked all the same.
    if (auto* holder = battle.BattleInfo.GetHaveGuardianInfoParam(isEnemy))
        if (auto* skill = holder->GetSelectSkill(SKILL_DIV::GUARDIAN)) phases.SetGuardianRequest(*holder, *skill);
    phases.CheckSkill(STEP_AFTER_PLAYER_GUARDIAN, isOwn);
}

Routine MGPhase_Guardian(BattleContext& battle) {
    for (bool isEnemy : sides(battle.BattleInfo.BattleSpeedList())) {
        // The second side's field is looked at only when the first side's guardian is done, so
        // panels changed by its effects already count.
        requestGuardian(battle, isEnemy);
        co_await battle.PhaseManager.CheckActionEnd();
    }
}
