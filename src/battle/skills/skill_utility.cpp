#include "battle/skills/skill_utility.hpp"
#include "engine/log.hpp"
#include <fmt/format.h>

namespace SkillUtility {

/// None for code 0, which names no target.
static Ref<API_common::skillTargetInfo> target(IBattleMaster& master, int code) {
    return code ? getSkillTargetInfoFromApplidataDB(master, code) : nullptr;
}

Ref<API_common::skillInfo> getSkillInfoFromApplidataDB(IBattleMaster& master, int id) {
    auto skill = std::make_shared<API_common::skillInfo>();
    auto row = master.skill(id);
    if (!row) {
        engine::logError(fmt::format("AppliDataにないスキルを取得しようとしました：スキルID({})", id));
        return skill;
    }
    skill->SKILL_GROUP_CODE = row->ID;
    skill->SKILL_NAME = row->SKILL_NAME;
    skill->SKILL_DETAIL = row->SKILL_DETAIL;
    skill->SKILL_DIV = row->SKILL_DIV;
    skill->CHARGE_COUNT = row->CHARGE_COUNT;
    skill->START_TIMING_DIV = row->TIMING_DIV;
    skill->START_COUNT = row->START_COUNT;
    skill->START_TARGET_INFO = target(master, row->TARGET_CODE);
    for (int effect :
         {row->SKILL_EFFECT_0, row->SKILL_EFFECT_1, row->SKILL_EFFECT_2, row->SKILL_EFFECT_3, row->SKILL_EFFECT_4})
        if (effect) skill->SKILL_EFFECT_INFO.add(getSkillEffectInfoFromApplidataDB(master, effect));
    return skill;
}

Ref<API_common::skillEffectInfo> getSkillEffectInfoFromApplidataDB(IBattleMaster& master, int id) {
    auto effect = std::make_shared<API_common::skillEffectInfo>();
    auto row = master.effect(id);
    if (!row) {
        engine::logError(
            fmt::format("AppliDataにないスキルエフェクトを取得しようとしました：スキルエフェクトID({})", id));
        return effect;
    }
    effect->SKILL_EFFECT_CODE = row->ID;
    effect->SKILL_EFFECT_DIV = row->SKILL_EFFECT_DIV;
    effect->END_TIMING_DIV = row->END_TIMING_DIV;
    effect->END_COUNT = row->END_COUNT;
    effect->ADD_DAMAGE = row->ADD_DAMAGE;
    effect->DAMAGE_RATIO = row->DAMAGE_RATIO;
    effect->HIT_COUNT = row->HIT_COUNT;
    effect->SKILL_TARGET_INFO = target(master, row->SKILL_TARGET_CODE);
    effect->REFERENCE_TARGET_INFO = target(master, row->REFERENCE_TARGET_CODE);
    effect->PARAM_1 = row->PARAM_0;
    effect->PARAM_2 = row->PARAM_1;
    effect->PARAM_3 = row->PARAM_2;
    effect->PARAM_4 = row->PARAM_3;
    effect->PARAM_5 = row->PARAM_4;
    return effect;
}

Ref<API_common::skillTargetInfo> getSkillTargetInfoFromApplidataDB(IBattleMaster& master, int id) {
    auto target = std::make_shared<API_common::skillTargetInfo>();
    auto row = master.target(id);
    if (!row) {
        engine::logError(
            fmt::format("AppliDataにないターゲットインフォを取得しようとしました：ターゲットインフォID({})", id));
        return target;
    }
    target->SKILL_TARGET_CODE = row->ID;
    target->TARGET_DIV = row->TARGET_DIV;
    target->TARGET_COUNT = row->TARGET_COUNT;
    target->TARGET_AREA_DIV = row->TARGET_AREA_DIV;
    target->SORT_DIV = row->SORT_DIV;
    target->EXTENTION_VALUE = row->EXTENTION_VALUE;
    return target;
}

} // namespace SkillUtility
