#pragma once
#include "battle/model/mg_def.hpp"
#include "battle/skills/mg_def_skill.hpp"
#include "core/records/common.hpp"
#include <vector>

class MGChrParam;

namespace Skill {

/// Which units a skill starts for, an effect acts on, or an amount follows from. `MGBattleInfo::GetTargetList` applies
/// it.
class TargetFilter {
public:
    TargetFilter() = default;
    /// An absent record asks for nothing in particular.
    explicit TargetFilter(const Ref<API_common::skillTargetInfo>& record);

    MGDef::SKILL::TARGET_DIV TargetDIV{};
    int TargetCount = 0; ///< at most so many; 0: all
    MGDef::TARGET_RANGE RangeDIV{};
    MGDef::SKILL::SORT_DIV SortDIV{};
    std::vector<int> TriveCodeList; ///< unit types; empty: any
    MGDef::SKILL::EXTENTION_VALUE ExtentionDIV{};
    MGDef::SKILL::STATUSERROR_CODE StatusErrorCode{};
    MGDef::ATTRIBUTE AttributeCode{};

    /// Does the unit meet every condition that is set: type, attribute, ailment and the extra one?
    bool isMatch(const MGChrParam&) const;

private:
    bool isTriveCodeMatch(const MGChrParam&) const;
    bool isExtentionValueMatch(const MGChrParam&) const;
};

} // namespace Skill
