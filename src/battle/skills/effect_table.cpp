#include "battle/skills/effect_table.hpp"
#include <map>

namespace Skill {

/// Filled by the kinds themselves before `main`, and only read from then on.
static std::map<int, MakeEntity>& table() {
    static std::map<int, MakeEntity> DIV_TABLE;
    return DIV_TABLE;
}

void enterEffect(MGDef::SKILL::SKILL_EFFECT_DIV div, MakeEntity make) { table()[int(div)] = make; }

EntityRef getParsedEffectInfo(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info) {
    const auto kind = table().find(info ? info->SKILL_EFFECT_DIV : 0);
    return kind == table().end() ? nullptr : kind->second(owner, info);
}

} // namespace Skill
