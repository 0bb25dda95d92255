#include "battle/skills/target_filter.hpp"
#include "battle/flow/battle_context.hpp"

using namespace MGDef;

namespace Skill {

TargetFilter::TargetFilter(const Ref<API_common::skillTargetInfo>& record) {
    if (!record) return;
    TargetDIV = SKILL::TARGET_DIV(record->TARGET_DIV);
    TargetCount = record->TARGET_COUNT;
    RangeDIV = TARGET_RANGE(record->TARGET_AREA_DIV);
    SortDIV = SKILL::SORT_DIV(record->SORT_DIV);
    for (auto& type : record->UNIT_TYPE_GROUP_INFO)
        if (type) TriveCodeList.push_back(type->UNIT_TYPE_CODE);
    ExtentionDIV = SKILL::EXTENTION_VALUE(record->EXTENTION_VALUE);
    StatusErrorCode = SKILL::STATUSERROR_CODE(record->STATUS_ERROR_CODE);
    AttributeCode = ATTRIBUTE(record->ATTRIBUTE_CODE);
}

bool TargetFilter::isMatch(const MGChrParam& unit) const {
    return (TriveCodeList.empty() || isTriveCodeMatch(unit)) &&
           (AttributeCode == ATTRIBUTE::NONE || AttributeCode == unit.Type()) &&
           (StatusErrorCode == SKILL::STATUSERROR_CODE::NONE || unit.isStatusError(StatusErrorCode)) &&
           (ExtentionDIV == SKILL::EXTENTION_VALUE::NONE || isExtentionValueMatch(unit));
}

bool TargetFilter::isTriveCodeMatch(const MGChrParam& unit) const {
    auto& record = unit.UnitData();
    for (int type : TriveCodeList)
        if (type == record.UNIT_TYPE_1 || type == record.UNIT_TYPE_2 || type == record.UNIT_TYPE_3) return true;
    return false;
}

bool TargetFilter::isExtentionValueMatch(const MGChrParam& unit) const {
    bool moved = unit.DeckID() == unit.Battle().TurnInputData.Id(unit.IsEnemy());
    switch (ExtentionDIV) {
    case SKILL::EXTENTION_VALUE::AWAKE: return unit.IsAwake();
    case SKILL::EXTENTION_VALUE::MOVED: return moved;
    case SKILL::EXTENTION_VALUE::NO_MOVE: return !moved;
    case SKILL::EXTENTION_VALUE::SEALED: return unit.isShieldNow();
    default: return false;
    }
}

} // namespace Skill
