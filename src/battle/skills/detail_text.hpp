#pragma once
#include "battle/skills/mg_def_skill.hpp"
#include <string_view>

/// The words that a battle shows for effects, ailments and forced moves. Empty for a code without a word.
namespace MGDef::SKILL::DetailText {

std::string_view getStatusErrorTypeWard(STATUSERROR_CODE);
std::string_view getForceMoveTypeStrWard(FORCE_MOVE_TYPE);
std::string_view getSkillDetailStrWard(SKILL_EFFECT_DIV);

} // namespace MGDef::SKILL::DetailText
