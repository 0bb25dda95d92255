#include "battle/skills/status_error.hpp"
#include "battle/flow/battle_context.hpp"
#include "engine/log.hpp"
#include <fmt/format.h>

using namespace MGDef::SKILL;

namespace StatusError {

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

} // namespace StatusError
