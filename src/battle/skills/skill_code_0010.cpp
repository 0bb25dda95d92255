/*
 * Carries out attacks hit by hit. A unit's attack chooses its targets, waits for the animation and
 * passes each hit through shield, ailment, reflection and guts before the target loses HP;
 * afterwards it requests the skills that react. A guardian's attack takes a shorter path with
 * shield and ailment only. Both share the damage calculation, and the virtual questions let a
 * derived class leave out the steps meant for the normal kind of attack.
 */
#include "battle/skills/skill_code_0010.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"
#include "battle/skills/skill_code_0040.hpp"
#include "battle/skills/skill_code_0043.hpp"
#include "battle/skills/skill_code_0052.hpp"
#include "core/word_list.hpp"

using namespace MGDef;
using enum SKILL::SKILL_EFFECT_DIV;
using SKILL::STATUSERROR_EFFECT;
using SKILL::TIMING_CODE;

namespace SkillCode0010 {

static const Skill::Effect<Entity> kind(CODE0010_ATTACK);

/// No record needs more hits; each one takes time to show.
static constexpr int MAX_HIT_COUNT = 99;

engine::Routine Entity::ExecuteAction(ChrList targets) {
    if (IsGuardian())
        co_await GuardianAttack(std::move(targets));
    else
        co_await UnitAttack(std::move(targets));
}

int Entity::GetDamageParam(const MGChrParam& target) const {
    return MGChrParam::CalcuDamage(Owner(), target, _info->ADD_DAMAGE);
}

engine::Routine Entity::UnitAttack(ChrList given) {
    auto& battle = Battle();
    MGChrParam& owner = Owner();
    const bool isAttack = IsCode0010Attack();
    // An ailment that forbids attacking stops this kind only; fixed damage goes ahead regardless.
    if (isAttack && !owner.checkStatusErrorEffect(STATUSERROR_EFFECT::ATTACK)) co_return;

    int hitCount = _info->HIT_COUNT;
    // A changed count replaces the record's instead of adding to it: HIT_COUNT 1 with
    // `ChangeAtkCount` 3 makes 3 hits, while 0 leaves the 1.
    if (isAttack && owner.ChangeAtkCount >= 1) hitCount = owner.ChangeAtkCount;
    hitCount = std::min(hitCount, MAX_HIT_COUNT);
    Skill::TargetFilter filter =
        isAttack && owner.CHANGE_TARGET_FILTER ? *owner.CHANGE_TARGET_FILTER : AttachTargetFilter();
    ChrList targets = battle.BattleInfo.GetTargetList(filter, owner, given, true);
    // Leaves before any motion, voice or effect starts, so a unit without a target stays still.
    // Only the normal kind is scored for it.
    if (hitCount < 1 || targets.empty()) {
        if (isAttack)
            battle.EvaluationManager.AddEvaluationPoint(owner.IsEnemy() ? BATTLE_EVALUATION::ATTACK_AVOID
                                                                        : BATTLE_EVALUATION::ATTACK_NOHIT);
        co_return;
    }

    owner.setMotionStatus(owner.IsEnemy() ? CHARA3D_MOTION::ENEMY_ATTACK : CHARA3D_MOTION::PLAYER_ATTACK);
    owner.playEffect(owner.IsEnemy() ? "RES_ID_EF0998" : "RES_ID_EF0997");
    owner.PlayVoice(CHARA_VOICE::ATTACK);
    const bool isMultiple = targets.size() > 1;
    co_await battle.Triggered(owner, ANIMATION_TRIGGER::ATTACK_HIT);
    // Against several targets the whole animation plays first and the hits then land without
    // pauses between them. Against a single target the hits start at ATTACK_HIT, and the end of
    // the animation is awaited after them.
    if (isMultiple) co_await battle.Triggered(owner, ANIMATION_TRIGGER::ATTACK_END);

    // An attack through a column meets the front row first, and a shield there stops it.
    const bool isColumn = isAttack && filter.RangeDIV == TARGET_RANGE::SAME_COLUMN;
    // Compares field numbers without their sign, so 2 comes before 5 and -2 before -5.
    if (isColumn)
        QuickSort(targets, [](auto* a, auto* b) { return std::abs(a->FieldNumber()) - std::abs(b->FieldNumber()); });

    bool isProtected = false;
    for (MGChrParam* target : targets) {
        // The list was made before the waits above, so a target may have died in the meantime.
        if (target->IsDead()) continue;
        // `isProtected` still holds the result of the previous target's last hit. If its first hit
        // met a shield and its second did not, the attack goes on to the next row.
        if (isColumn && isProtected) break;
        if (!owner.EffectFilePath().empty()) battle.PlaySound("RES_ID_SE_" + owner.EffectFilePath() + "_MOTION");
        if (!isMultiple) co_await battle.View().CreateEffect(owner, *target);
        if (owner.HpNow() < 1) battle.PlaySound("RES_ID_SE_BATTLE_ABILITY_FALLCOUNTER");
        battle.View().CreateAttributeEffect(owner, *target);
        battle.PlayAttributeSound(owner, *target);

        int damage = 0; // the last hit counts for the log and for what reacts to it
        for (int hit = 0; hit < hitCount; ++hit) {
            damage = Hit(*target, hitCount > 1, isProtected);
            if (!isMultiple) co_await battle.WaitTime(0.2);
        }
        if (!isMultiple) co_await battle.WaitTime(0.3);
        const Text& name = target->UnitData().ITEM_NAME;
        battle.LogManager.AddBattleLog(&owner, target,
                                       isAttack
                                           ? formatText(WORD_LIST::MAIN_GAME_LOG_ATTACK_DAMAGE, name, damage)
                                           : formatText(WORD_LIST::MAIN_GAME_LOG_ATTACK_FIXED_DAMAGE, name, damage),
                                       LOG_TYPE::ATTACK);
        if (damage > 0) RaiseDamage(*target, targets);
    }
    // With several targets ATTACK_END has already been awaited, so only a short pause remains.
    if (isMultiple)
        co_await battle.WaitTime(0.5);
    else
        co_await battle.TriggeredWithin(owner, ANIMATION_TRIGGER::ATTACK_END, 1);
    owner.setMotionStatus(CHARA3D_MOTION::IDLE);
}

int Entity::Hit(MGChrParam& target, bool isMulti, bool& isProtected) {
    const bool isAttack = IsCode0010Attack();
    int damage = GetDamageParam(target);
    // The shield comes first because it replaces the damage; the later steps work on what it
    // leaves.
    isProtected = RefShieldDamage(target, damage);
    if (!target.checkStatusErrorEffect(STATUSERROR_EFFECT::SUFFER_DAMAGE)) damage = 0;
    if (isAttack) {
        // Reflection must precede guts: it sets the damage to 0, so a reflected hit can't use up
        // guts as well.
        RefReflectDamage(target, damage);
        RefGutsDamage(target, damage);
    }
    // Uses the damage after all reductions, so a reflected hit gives the attacker nothing to
    // recover.
    suckDamage(Owner(), damage);

    auto weak = MGChrParam::CheckCompatibility(Owner(), target);
    target.ReceiveDamage(damage, weak);
    // The mark for a strong or weak attribute is shown only for a normal attack that no shield
    // took.
    target.CreateDamageText(damage, isAttack && !isProtected ? weak : ATTRIBUTE_IMPACT::NORMAL, isMulti);
    // Runs once per hit, even if the damage came down to 0.
    if (isAttack) Battle().BattleInfo.AddCrossFireDamagePoint(target.IsEnemy());
    return damage;
}

bool Entity::RefShieldDamage(MGChrParam& target, int& damage) {
    if (!IsShieldHitAttack() || !target.isShieldNow()) return false;
    // An attacker that ignores shields removes the shield and keeps its full damage. The result is
    // false, so an attack through a column isn't stopped here.
    if (IsCode0010Attack() && Owner().getShieldIgnoreFlg()) {
        target.playEffect("RES_ID_EF2021");
        target.DeleteSelectEntity(CODE0040_SET_SHIELD);
        return false;
    }
    Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_SHIELD_DAMAGE");
    damage = SkillCode0040::shieldDamage(target);
    return true;
}

void Entity::RefReflectDamage(MGChrParam& target, int& damage) {
    auto* reflection = target.GetSelectEntity<SkillCode0043::Entity>(CODE0043_DAMAGE_REFLECTION);
    if (!reflection) return;
    // Must come before `damage` is cleared, since it passes the amount on. The last argument tells
    // whether the hit would have felled the target: HP 30 and damage 30 leave 0, so it is true.
    target.CreateSkillDamage(Owner(), damage, target.HpNow() - damage < 1);
    reflection->decrementReflectCount();
    damage = 0;
}

void Entity::RefGutsDamage(MGChrParam& target, int& damage) {
    auto* guts = target.GetSelectEntity<SkillCode0052::Entity>(CODE0052_GUTS);
    // Guts step in only for a hit that would fell a unit with more than 1 HP. With HP 50 and
    // damage 80 the hit becomes 49 and 1 HP remains; at 1 HP nothing holds the unit up any more.
    if (!guts || target.HpNow() <= 1 || damage < target.HpNow()) return;
    damage = target.HpNow() - 1;
    target.playEffect("RES_ID_EF2016");
    guts->decrementGutsCount();
}

void suckDamage(MGChrParam& unit, int damage) {
    if (!unit.isEntity(CODE0044_DAMAGE_SUCK)) return;
    unit.RecoveryHp(damage);
    unit.playEffect("RES_ID_EF2003");
    unit.Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_HEAL");
}

void Entity::RaiseDamage(MGChrParam& target, const ChrList& targets) {
    auto& phases = Battle().PhaseManager;
    MGChrParam& owner = Owner();
    const bool isAttack = IsCode0010Attack();
    // Each request names the unit whose skills may react, then the units handed to them: the
    // target for the dealer, the attacker for the sufferer. Fixed damage raises just the two
    // general timings, NOW_DEAL_DAMAGE and NOW_SUFFER_DAMAGE.
    if (isAttack) {
        phases.SetSkillRequest(TIMING_CODE::NOW_ATTACK_EXECUTE, owner, targets);
        phases.SetSkillRequest(TIMING_CODE::NOW_DAMAGE_EXECUTE, target, {&owner});
        auto weak = MGChrParam::CheckCompatibility(owner, target);
        if (owner.IsEnemy())
            Battle().EvaluationManager.AddReceiveHitPoint(weak);
        else
            Battle().EvaluationManager.AddAttackHitPoint(weak);
        phases.SetSkillRequest(TIMING_CODE::NOW_DEAL_ATTACK_DAMAGE, owner, {&target});
    }
    phases.SetSkillRequest(TIMING_CODE::NOW_DEAL_DAMAGE, owner, {&target});
    if (isAttack) phases.SetSkillRequest(TIMING_CODE::NOW_SUFFER_ATTACK_DAMAGE, target, {&owner});
    phases.SetSkillRequest(TIMING_CODE::NOW_SUFFER_DAMAGE, target, {&owner});
}

engine::Routine Entity::GuardianAttack(ChrList given) {
    auto& battle = Battle();
    auto& phases = battle.PhaseManager;
    const int hitCount = std::min(_info->HIT_COUNT, MAX_HIT_COUNT);
    ChrList targets = GetTargets(given);
    // Keeps the last hit on each target, because the numbers are shown together once all hits are
    // done.
    std::vector<int> damages(targets.size());
    bool isTold = false;
    for (std::size_t i = 0; i < targets.size(); ++i)
        for (int hit = 0; hit < hitCount; ++hit) {
            MGChrParam& target = *targets[i];
            int damage = GetDamageParam(target);
            RefShieldDamage(target, damage);
            if (!target.checkStatusErrorEffect(STATUSERROR_EFFECT::SUFFER_DAMAGE)) damage = 0;
            if (damage > 0) {
                // The first hit that does damage tells the living units of the guardian's side;
                // the flag keeps later hits and targets from telling them again. The suffering
                // side is told at each such hit.
                if (!std::exchange(isTold, true))
                    for (MGChrParam* unit : battle.BattleInfo.Field(Owner().IsEnemy()))
                        if (!unit->IsDead()) phases.SetSkillRequest(TIMING_CODE::NOW_DEAL_GUARDIAN_DAMAGE, *unit, {});
                phases.SetSkillRequest(TIMING_CODE::NOW_SUFFER_GUARDIAN_DAMAGE, target, {});
                phases.SetSkillRequest(TIMING_CODE::NOW_SUFFER_DAMAGE, target, {});
            }
            damages[i] = damage;
            target.ReceiveDamage(damage, ATTRIBUTE_IMPACT::NORMAL, false, true);
            if (IsCode0010Attack()) battle.BattleInfo.AddCrossFireDamagePoint(target.IsEnemy());
            co_await battle.WaitTime(0.4);
        }
    // Without this check a record with no hits would show a 0 on each target.
    if (hitCount > 0)
        for (std::size_t i = 0; i < targets.size(); ++i)
            targets[i]->CreateDamageText(damages[i], ATTRIBUTE_IMPACT::NORMAL, hitCount > 1);
}

} // namespace SkillCode0010
