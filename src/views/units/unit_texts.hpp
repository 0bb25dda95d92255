#pragma once
#include "core/records/common.hpp"
#include "core/word_list.hpp"

class ParsedData_ServantStatic;

/// "【雪】ホムラヅノ" is "ホムラヅノ".
std::string withoutTitle(const std::string& name);
/// The same name with its title on a line of its own.
std::string withTitleAbove(std::string name);

/// What a servant costs under the hero that he was last given, with the sign and the colour of their affinity.
std::string affinityCostText(const ParsedData_ServantStatic&);

/// What a player passes on about a unit, with the secret that unit/getShareInfo tells of it.
std::string getShareWord(const API_common::charaInfo&, const std::string& secret);

/// The signs of the three values, in the common atlas.
inline constexpr const char *ATK_ICON_SPRITE_NAME = "CommonUI_deco_08", *HP_ICON_SPRITE_NAME = "CommonUI_deco_09",
                            *SPD_ICON_SPRITE_NAME = "CommonUI_deco_10";
