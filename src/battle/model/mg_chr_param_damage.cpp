/*
 * Works out what a hit costs, takes it off a unit's HP and sets off the reactions to it.
 * CalcuDamage only computes. ReceiveDamage ends ailments, passes the number on to DamageHp, which
 * lowers the HP and reserves a death, and then moves the view. CreateSkillDamage instead wraps its
 * damage in a skill record and requests it from the phase manager.
 */
#include "battle/flow/battle_context.hpp"
#include "battle/skills/skill_code_0042.hpp"

using namespace MGDef;
using enum SKILL::SKILL_EFFECT_DIV;

ATTRIBUTE_IMPACT MGChrParam::CheckCompatibility(const MGChrParam& attacker, const MGChrParam& defender) {
    int own = int(attacker.Type()), other = int(defender.Type());
    // 1 beats 2, 2 beats 3, and the remainder closes the circle: for 3, 3 % 3 + 1 is 1. Values
    // outside 1 to 3 count as NORMAL.
    if (own < 1 || own > 3 || other < 1 || other > 3 || own == other) return ATTRIBUTE_IMPACT::NORMAL;
    // Each beats the next one of the circle.
    return own % 3 + 1 == other ? ATTRIBUTE_IMPACT::STRONG : ATTRIBUTE_IMPACT::WEAK;
}

int MGChrParam::CalcuDamage(const MGChrParam& attacker, const MGChrParam& defender, int plus) {
    auto& field = *attacker._battle.Record().fieldInfo;
    // The impact's enum value gives the sign: STRONG (0) makes 1, NORMAL (1) makes 0, WEAK (2)
    // makes -1. The field therefore multiplies a malus too, while the two skills below touch only
    // a bonus.
    int bonus = 1 - int(CheckCompatibility(attacker, defender));
    if (FIELD_EFFECT(field.FIELD_TYPE) == FIELD_EFFECT::ATTRIBUTE_UP) bonus *= field.FIELD_TYPE_VALUE;
    if (bonus > 0 && attacker.isEntity(CODE0045_WEAK_ATTACK_UP)) bonus *= 2;
    if (bonus > 0 && defender.isEntity(CODE0046_WEAK_DAMAGE_UP)) bonus *= 2;
    int damage = plus + bonus + attacker.ATK();
    if (auto* limit = defender.GetSelectEntity<SkillCode0042::Entity>(CODE0042_DAMAGE_REDUCE))
        damage = std::min(damage, limit->DamageLimit());
    // The floor comes after the skill's limit, so even a limit of 0 lets 1 point through.
    return std::max(damage, 1);
}

void MGChrParam::ReceiveDamage(int damage, ATTRIBUTE_IMPACT weak, bool isOverall, bool isGuardianOrCrossFile) {
    if (damage > 0) {
        deleteTriggerStatusError(STATUSERROR_EFFECT::ERASE_DAMAGE);
        PlayVoice(CHARA_VOICE::DAMAGE);
    }
    // Without damage only the HP stay as they are; voice, motions and ended ailments are the same.
    if (!_battle.BattleInfo.IsNoDamage) DamageHp(damage, weak);

    auto& view = _battle.View();
    if (isGuardianOrCrossFile) {
        view.setMotion(FIELD_MOTION::DAMAGE_L);
        _battle.StageInfo.setDamage(_fieldNumber, _isEnemy, isOverall);
    } else if (!_isEnemy && weak != ATTRIBUTE_IMPACT::WEAK) {
        view.setMotion(weak == ATTRIBUTE_IMPACT::STRONG ? FIELD_MOTION::DAMAGE : FIELD_MOTION::DAMAGE_S);
    }
    view.setMiniCharaStatus(_isEnemy, MASCOT_STATUS::DAMAGE);
}

void MGChrParam::DamageHp(int damage, ATTRIBUTE_IMPACT weak) {
    // -1 only plays an effect; like every value up to 0 it leaves before the HP change.
    if (damage == -1) playEffect("RES_ID_EF3003");
    if (damage > 0) {
        if (isShieldNow()) playEffect("RES_ID_EF2011");
        // Indexed by ATTRIBUTE_IMPACT, so the order must stay that of STRONG, NORMAL, WEAK.
        static constexpr CHARA3D_MOTION REACTIONS[] = {CHARA3D_MOTION::GOOD_DAMAGE, CHARA3D_MOTION::DAMAGE,
                                                       CHARA3D_MOTION::BAD_DAMAGE};
        setMotionStatus(REACTIONS[int(weak)]);
    }
    if (damage <= 0) return;
    _hpNow = std::max(_hpNow - damage, 0);
    // A unit that already counts as dead keeps its state, so a further hit does not reserve its
    // death again.
    if (_hpNow == 0 && !IsDead()) _deadStatus = UNIT_DEAD_STATE::DEAD_RESERVE;
    updateRenderObjectParamater();
}

void MGChrParam::RecoveryHp(int value) {
    // The text gets the full value, even where the maximum cuts the gain: 8 of 10 HP plus 5 gives
    // 10, but 5 is passed on.
    _battle.View().CreateRecoveryText(*this, value);
    _hpNow = std::min(_hpNow + value, _hpMax);
    updateRenderObjectParamater();
}

void MGChrParam::CreateSkillDamage(MGChrParam& target, int damage, bool isDead) {
    auto record = std::make_shared<API_common::skillInfo>();
    if (isDead) {
        record->SKILL_DIV = int(SKILL::SKILL_DIV::ABILITY);
        record->START_TIMING_DIV = int(SKILL::TIMING_CODE::NOW_DEAD);
    }
    auto& effect = record->SKILL_EFFECT_INFO.add();
    effect.SKILL_EFFECT_DIV = int(CODE0011_DAMAGE_DEAL);
    effect.ADD_DAMAGE = damage;
    effect.DAMAGE_RATIO = 100;
    effect.HIT_COUNT = 1;
    effect.SKILL_TARGET_INFO = std::make_shared<API_common::skillTargetInfo>();
    effect.SKILL_TARGET_INFO->TARGET_DIV = int(SKILL::TARGET_DIV::TARGET_UNIT);
    effect.SKILL_TARGET_INFO->TARGET_COUNT = 1;
    auto& phases = _battle.PhaseManager;
    phases.SetCreateRequest(phases.CurrentQueID(), *this, std::make_shared<Skill::ParsedSkillMasterBase>(*this, record),
                            {&target}, isDead);
}
