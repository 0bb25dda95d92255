#include "battle/skills/skill_master.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef::SKILL;

namespace Skill {

ParsedSkillMasterBase::ParsedSkillMasterBase(MGChrParam& owner, Ref<API_common::skillInfo> record, bool isDalvoraSkill)
    : _record(std::move(record)), _masterDiv(SKILL_DIV(_record->SKILL_DIV)),
      _execTiming(TIMING_CODE(_record->START_TIMING_DIV)), _isDalvoraSkill(isDalvoraSkill),
      _isEternity(_record->START_COUNT == 0), _startCount(_record->START_COUNT) {
    if (_record->START_TARGET_INFO) _startTarget.emplace(_record->START_TARGET_INFO);
    for (auto& effect : _record->SKILL_EFFECT_INFO)
        if (EntityRef entity = getParsedEffectInfo(owner, effect)) _effectList.push_back(std::move(entity));
}

SKILL_CONDITIONS_DIV ParsedSkillMasterBase::ConditionsDiv() const {
    return SKILL_CONDITIONS_DIV(_record->REQUIRED_SITUATION_DIV);
}

void ParsedSkillMasterBase::DecrementStartCount() {
    if (!_isEternity) _startCount = std::max(0, _startCount - 1);
}

std::vector<EntityRef> ParsedSkillMasterBase::GetEntityList() const {
    std::vector<EntityRef> run;
    run.reserve(_effectList.size());
    for (auto& prototype : _effectList) run.push_back(prototype->Clone());
    return run;
}

} // namespace Skill
