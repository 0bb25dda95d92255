#include "battle/skills/effect_table.hpp"
#include <array>

namespace Skill {

/// Filled by the kinds themselves before `main`, and only read from then on.
static std::array<MakeEntity, 101>& table() {
    static std::array<MakeEntity, 101> DIV_TABLE{};
    return DIV_TABLE;
}

void enterEffect(MGDef::SKILL::SKILL_EFFECT_DIV div, MakeEntity make) { table().at(std::size_t(div)) = make; }

EntityRef getParsedEffectInfo(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info) {
    auto kind = info ? std::size_t(info->SKILL_EFFECT_DIV) : 0;
    MakeEntity make = kind < table().size() ? table()[kind] : nullptr;
    return make ? make(owner, info) : nullptr;
}

} // namespace Skill
