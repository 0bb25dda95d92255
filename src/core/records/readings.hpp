#pragma once
#include "core/records/common.hpp"

// What the plain form of some records doesn't offer by itself.

namespace API_common {

/// The numbered fields of a battle log as lists: `log.*POSITION_CODE[panel]`, panels 0 to 8; `log.*RESERVE_CODE[slot]`,
/// slots 0 to 5.
inline constexpr int battleLog::* POSITION_CODE[] = {
    &battleLog::POSITION_CODE_0, &battleLog::POSITION_CODE_1, &battleLog::POSITION_CODE_2,
    &battleLog::POSITION_CODE_3, &battleLog::POSITION_CODE_4, &battleLog::POSITION_CODE_5,
    &battleLog::POSITION_CODE_6, &battleLog::POSITION_CODE_7, &battleLog::POSITION_CODE_8,
};
inline constexpr int battleLog::* RESERVE_CODE[] = {
    &battleLog::RESERVE_CODE_1, &battleLog::RESERVE_CODE_2, &battleLog::RESERVE_CODE_3,
    &battleLog::RESERVE_CODE_4, &battleLog::RESERVE_CODE_5, &battleLog::RESERVE_CODE_6,
};

/// A copy whose numbers, texts, guardian and lists can be changed without touching the unit. The skills, levels and
/// skins in the lists are still the same. `records::clone` shares nothing.
Ref<charaInfo> Clone(const charaInfo& unit);
/// The same for an obtained unit and its skin.
Ref<getUnitResult> Clone(const getUnitResult& obtained);

} // namespace API_common

/// A text of a present, an address, a field or a tip: the server writes a line break in it as "\n", two signs.
Text withLineBreaks(Text text);
