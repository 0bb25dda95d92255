#include "battle/skills/status_error.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"
#include "battle/skills/skill_code_0040.hpp"
#include "battle/skills/skill_utility.hpp"
#include "core/word_list.hpp"
#include "engine/log.hpp"
#include <fmt/format.h>

using namespace MGDef::SKILL;

namespace StatusError {

namespace {

/// What an ailment that hurts shows each time.
struct Tick {
    const char *effect, *sound, *log;
};
const Tick POISON{"RES_ID_EF3004", "RES_ID_SE_BATTLE_STATE_POISON_DAMAGE", WORD_LIST::MAIN_GAME_LOG_POISON_DAMAGE};
const Tick POISON2{"RES_ID_EF3004", "RES_ID_SE_BATTLE_STATE_POISON_DAMAGE", WORD_LIST::MAIN_GAME_LOG_POISON2_DAMAGE};
const Tick BURN{"RES_ID_EF3008", "RES_ID_SE_BATTLE_STATE_BURN_DAMAGE", WORD_LIST::MAIN_GAME_LOG_BURN_DAMAGE};

/// The ailments by their codes, from 1 on.
constexpr struct Ailment {
    bool MGChrParam::* flag;
    const char* giveSound;
    const Tick* tick = nullptr;
} AILMENTS[] = {
    {&MGChrParam::POISON_FLG, "RES_ID_SE_BATTLE_STATE_POISON", &POISON},
    {&MGChrParam::POISON_FLG, "RES_ID_SE_BATTLE_STATE_POISON", &POISON2},
    {&MGChrParam::BURN_FLG, "RES_ID_SE_BATTLE_STATE_BURN", &BURN},
    {&MGChrParam::PALSY_FLG, "RES_ID_SE_BATTLE_STATE_INABILITY_ATTACK"},
    {&MGChrParam::NUMBNESS_FLG, "RES_ID_SE_BATTLE_BUFF_RESTRAINT"},
    {&MGChrParam::SLEEP_FLG, "RES_ID_SE_BATTLE_STATE_SLEEP"},
    {&MGChrParam::STONE_FLG, "RES_ID_SE_BATTLE_STATE_STONE"},
    {&MGChrParam::SLOW_FLG, "RES_ID_SE_BATTLE_BUFF_ABILITYDOWN"},
};

const Ailment* ailment(STATUSERROR_CODE code) {
    return code >= STATUSERROR_CODE::POISON && code <= STATUSERROR_CODE::SLOW ? &AILMENTS[int(code) - 1] : nullptr;
}

} // namespace

EntityBase::EntityBase(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info)
    : Skill::EntityBase(owner, info), _dbmaster(owner.Battle().Master.ailment(info->PARAM_1)),
      _statusErrorDiv(STATUSERROR_CODE(info->PARAM_1)) {
    if (!_dbmaster) engine::logError(fmt::format("no row says what ailment {} forbids", info->PARAM_1));
}

bool EntityBase::isEnable(STATUSERROR_EFFECT effect) const {
    using Row = applidata::SKILL_ERROR_STATUS_MST;
    static constexpr int Row::* COLUMNS[] = {
        &Row::ENABLE_ATTACK, &Row::ENABLE_CROSSFIRE, &Row::SUFFER_DAMAGE, &Row::SUFFER_GUARDIAN, &Row::SUFFER_CROSSFIRE,
        &Row::MOVE,          &Row::MOVE_FORCED,      &Row::MOVE_EXCHANGE, &Row::CURE_DAMAGE,     &Row::CURE_MOVE};
    if (!_dbmaster) return effect < STATUSERROR_EFFECT::ERASE_DAMAGE;
    return (*_dbmaster).*COLUMNS[int(effect)] == 0;
}

Skill::EntityBase::ENDTIMING_MODE EntityBase::EndMode() const {
    auto* kind = ailment(_statusErrorDiv);
    return kind && kind->tick ? ENDTIMING_MODE::EXECUTE : ENDTIMING_MODE::CONTINUES;
}

void EntityBase::AffectParam(MGChrParam& unit) {
    if (auto* kind = ailment(_statusErrorDiv)) unit.*kind->flag = true;
}

engine::Routine EntityBase::ExecuteAction(ChrList) {
    auto& battle = Battle();
    MGChrParam& unit = Owner();
    const Tick& tick = *ailment(_statusErrorDiv)->tick;
    unit.playEffect(tick.effect);
    battle.PlaySound(tick.sound);
    int damage = unit.isShieldNow() ? SkillCode0040::shieldDamage(unit) : _info->ADD_DAMAGE;
    if (!unit.checkStatusErrorEffect(STATUSERROR_EFFECT::SUFFER_DAMAGE)) damage = 0;
    unit.ReceiveDamage(damage, MGDef::ATTRIBUTE_IMPACT::NORMAL);
    unit.CreateDamageText(damage, MGDef::ATTRIBUTE_IMPACT::NORMAL);
    if (damage > 0) {
        battle.LogManager.AddBattleLog(&unit, nullptr, formatText(tick.log, damage), LOG_TYPE::ATTACK);
        battle.PhaseManager.SetSkillRequest(TIMING_CODE::NOW_SUFFER_DAMAGE, unit, {});
    }
    co_await battle.WaitTime(0.4);
}

void give(MGChrParam& target, STATUSERROR_CODE code, int endCount) {
    auto* kind = ailment(code);
    if (!kind) return;
    auto& battle = target.Battle();
    battle.PlaySound(kind->giveSound);
    auto record = SkillUtility::getSkillEffectInfoFromApplidataDB(battle.Master, effectRow(int(code)));
    record->END_COUNT = endCount;
    record->PARAM_1 = int(code);
    target.AddStatusErrorClone(Skill::makeEntity<EntityBase>(target, record));
}

} // namespace StatusError
