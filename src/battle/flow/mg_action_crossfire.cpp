/*
 * Carries out one side's crossfire on the panel it chose. `MGAction_Crossfire` finds the target
 * and the units able to join, settles hit or miss with its points and movies, and hands a target
 * to `attackExecute`. That lets the units strike one after another, each through `attack`, and
 * requests the skills that answer to damage. Skills that answer to the crossfire as a whole are
 * requested last, for the acting side's living units.
 */
#include "battle/flow/actions.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/skill_code_0010.hpp"
#include "battle/skills/skill_code_0040.hpp"
#include "core/word_list.hpp"

using namespace MGDef;
using engine::Routine;
using enum SKILL::SKILL_EFFECT_DIV;
using SKILL::STATUSERROR_EFFECT;
using SKILL::TIMING_CODE;

/// One unit hits the target. Returns the damage.
static int attack(MGChrParam& unit, MGChrParam& target) {
    auto& battle = unit.Battle();
    const bool isShield = target.isShieldNow();
    int damage;
    // A shield takes the blow and sets the damage itself. A unit that ignores shields deals its
    // normal damage instead and removes the shield.
    if (isShield && !unit.getShieldIgnoreFlg()) {
        battle.PlaySound("RES_ID_SE_BATTLE_BUFF_SHIELD_DAMAGE");
        damage = SkillCode0040::shieldDamage(target);
    } else {
        damage = MGChrParam::CalcuDamage(unit, target, 0);
        if (isShield) {
            target.playEffect("RES_ID_EF2021");
            target.DeleteSelectEntity(CODE0040_SET_SHIELD);
        }
    }
    // A target that cannot suffer crossfire takes 0. This comes before `suckDamage`, which
    // therefore works with the final figure, doubling included: 40 becomes 80, 0 stays 0.
    if (!target.checkStatusErrorEffect(STATUSERROR_EFFECT::SUFFER_CROSSFIRE)) damage = 0;
    if (battle.BattleInfo.GetCrossFireTwice()) damage *= 2;
    SkillCode0010::suckDamage(unit, damage);
    auto weak = MGChrParam::CheckCompatibility(unit, target);
    target.ReceiveDamage(damage, weak, false, true);
    // The text shows a normal impact whenever a shield was up at the start, even a broken one;
    // `ReceiveDamage` still gets the real compatibility.
    target.CreateDamageText(damage, isShield ? ATTRIBUTE_IMPACT::NORMAL : weak);
    target.playEffect("RES_ID_EF5015");
    battle.PlaySound("RES_ID_SE_1000");
    battle.PlayAttributeSound(unit, target);
    return damage;
}

// The list is taken by value because the routine is suspended between hits and needs its own copy.
// The target's death does not end the loop: the remaining units strike too.
static Routine attackExecute(BattleContext& battle, ChrList units, MGChrParam& target) {
    auto& phases = battle.PhaseManager;
    bool isFirst = true;
    for (MGChrParam* unit : units) {
        if (unit->IsDead()) continue;
        unit->playEffect("RES_ID_EF1011");
        unit->setMotionStatus(unit->IsEnemy() ? CHARA3D_MOTION::ENEMY_ATTACK : CHARA3D_MOTION::PLAYER_ATTACK);
        co_await battle.Triggered(*unit, ANIMATION_TRIGGER::ATTACK_HIT);
        const int damage = attack(*unit, target);
        if (damage > 0) {
            const int id = phases.CurrentQueID();
            phases.SetSkillRequest(TIMING_CODE::NOW_DEAL_DAMAGE, *unit, {&target}, id);
            battle.LogManager.AddBattleLog(
                unit, &target, formatText(WORD_LIST::MAIN_GAME_LOG_CROSSFIRE, target.UnitData().ITEM_NAME, damage),
                LOG_TYPE::CROSSFIRE);
            // The target's own reactions are requested for the first striking unit only. If that
            // one deals 0 and the second 50, they are not requested at all, while the second unit
            // still gets its `NOW_DEAL_DAMAGE`.
            if (isFirst)
                for (auto timing : {TIMING_CODE::NOW_SUFFER_CROSS_FIRE_DAMAGE, TIMING_CODE::NOW_SUFFER_DAMAGE})
                    phases.SetSkillRequest(timing, target, {unit}, id);
        }
        isFirst = false; // whatever the first hit dealt
        co_await battle.Triggered(*unit, ANIMATION_TRIGGER::ATTACK_END);
        unit->setMotionStatus(CHARA3D_MOTION::IDLE);
    }
    if (target.IsEnemy() && target.HpNow() < 1) {
        battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::ASSAULT_KILL);
        if (target.IsHero()) battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::ASSAULT_HERO_KILL);
    }
    co_await battle.WaitTime(0.5);
}

Routine MGAction_Crossfire(BattleContext& battle, bool isEnemy) {
    auto& info = battle.BattleInfo;
    const int panel = battle.TurnInputData.CrossFirePanel(isEnemy);
    auto mastery = [&](MASTERY_DIV div) { battle.MasteryManager.AddMasteryPoint(div); };
    if (!isEnemy) mastery(MASTERY_DIV::ASSAULT);
    // The panel lies on the other side's field. An empty panel or a dead unit leaves no target,
    // which counts as a miss.
    MGChrParam* target = info.getFieldChrParam(battle.StageInfo.getCharaID(panel, !isEnemy), !isEnemy);
    if (target && target->IsDead()) target = nullptr;

    ChrList units = info.GetBattleSpeedListCloneAliveOnly();
    std::erase_if(units, [&](MGChrParam* unit) { return unit->IsEnemy() != isEnemy; });
    if (!units.empty()) {
        // Filtered after the check for living units: a side that has some, but none able to
        // crossfire, still goes through the whole course and ends in a miss.
        std::erase_if(units, [](auto* unit) { return !unit->checkStatusErrorEffect(STATUSERROR_EFFECT::CROSSFIRE); });
        if (isEnemy) battle.View().CreateTagetEffect(panel, false);
        co_await battle.WaitTime(0.5);
        battle.View().setMiniCharaStatus(isEnemy, MASCOT_STATUS::SUMMON);
        for (MGChrParam* unit : units) unit->PlayVoice(CHARA_VOICE::CROSSFIRE);
        if (!units.empty()) co_await battle.View().PlayMovieCrossFire(isEnemy, units);

        const bool isHit = target && !units.empty();
        battle.View().setMiniCharaStatus(isEnemy, isHit ? MASCOT_STATUS::GOOD : MASCOT_STATUS::ANGRY);
        if (isEnemy)
            battle.EvaluationManager.AddEvaluationPoint(isHit ? BATTLE_EVALUATION::CROSSFIRE_RECEIVE
                                                              : BATTLE_EVALUATION::CROSSFIRE_AVOID);
        else if (isHit)
            battle.EvaluationManager.AddEvaluationPoint(BATTLE_EVALUATION::CROSSFIRE_HIT);
        // Mastery counts only what is good for the player: his own hit (false != true) or the
        // enemy's miss (true != false). His miss and the enemy's hit give nothing.
        if (isEnemy != isHit) mastery(isHit ? MASTERY_DIV::ASSAULT_HIT : MASTERY_DIV::ASSAULT_AVOID);
        co_await battle.View().PlayMovie(isHit ? MOVIE_DIV::CROSSFIRE_SUC : MOVIE_DIV::CROSSFIRE_FAIL);

        if (target) co_await attackExecute(battle, units, *target);
        auto timing =
            isHit ? TIMING_CODE::NOW_AFTER_PLAYER_CROSS_FIRE_SUCCESS : TIMING_CODE::NOW_AFTER_PLAYER_CROSS_FIRE_FAILURE;
        // The list is fetched anew, as the hits may have changed who is alive. It also holds units
        // that could not join the crossfire.
        for (MGChrParam* unit : info.GetBattleSpeedListCloneAliveOnly())
            if (unit->IsEnemy() == isEnemy)
                battle.PhaseManager.SetSkillRequest(timing, *unit, {}, battle.PhaseManager.CurrentQueID());
        if (battle.BattleData.BTType == BattleType::PvP && target && !isEnemy)
            battle.PlaySound(battle.StandaloneRandom.GetRangeNumber(1, 3) == 1 ? "RES_ID_SE_BATTLE_AUDIENCE_CHEER1"
                                                                               : "RES_ID_SE_BATTLE_AUDIENCE_CHEER2");
    }
    // Only a miss, or a side without able units, resets the points here.
    if (!target || units.empty()) info.ResetCrossFirePoint(isEnemy);
    battle.View().DestroyTagetEffect(!isEnemy);
}
