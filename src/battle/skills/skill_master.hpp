#pragma once
#include "battle/skills/entity_base.hpp"
#include <optional>

namespace Skill {

class ParsedSkillMasterBase;
using SkillRef = std::shared_ptr<ParsedSkillMasterBase>;

/// One skill of one unit: when it may start, and what it then does.
class ParsedSkillMasterBase {
public:
    /// `isDalvoraSkill`: a rule of this battle that every unit carries.
    ParsedSkillMasterBase(MGChrParam& owner, Ref<API_common::skillInfo> record, bool isDalvoraSkill = false);

    int Code() const { return _record->SKILL_GROUP_CODE; }
    const Text& Name() const { return _record->SKILL_NAME; }
    const Text& GetDetailText() const { return _record->SKILL_DETAIL; }
    MGDef::SKILL::SKILL_DIV Div() const { return _masterDiv; }
    MGDef::SKILL::TIMING_CODE StartTiming() const { return _execTiming; }
    MGDef::SKILL::SKILL_CONDITIONS_DIV ConditionsDiv() const;
    /// Whom it starts for. Without one it starts for its own unit only.
    const std::optional<TargetFilter>& StartFilter() const { return _startTarget; }
    int MaxChargeCount() const { return _record->CHARGE_COUNT; }
    bool IsDalvoraSkill() const { return _isDalvoraSkill; }

    /// Has it started as often as it may?
    bool isCountOver() const { return !_isEternity && _startCount == 0; }
    void DecrementStartCount();

    /// Its effects for one run, in order.
    std::vector<EntityRef> GetEntityList() const;
    /// The first effect as it was read; none for a skill without any.
    const EntityBase* FirstEntity() const { return _effectList.empty() ? nullptr : _effectList[0].get(); }

private:
    Ref<API_common::skillInfo> _record;
    MGDef::SKILL::SKILL_DIV _masterDiv;
    MGDef::SKILL::TIMING_CODE _execTiming;
    bool _isDalvoraSkill, _isEternity;
    int _startCount;
    std::optional<TargetFilter> _startTarget;
    std::vector<EntityRef> _effectList;
};

} // namespace Skill
