/*
 * Writes the amounts above 0 as lines of text, HP first, then attack and speed.
 */
#include "battle/skills/param_amounts.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include <fmt/format.h>

std::string ParamAmounts::Text(char sign) const {
    std::string text;
    // `amount` decides whether a line appears; `value` is what gets printed, so speed is tested in
    // tenths but shown converted.
    auto add = [&](const char* name, int amount, auto&& value) {
        if (amount > 0) text += fmt::format("{}{}{}{}", text.empty() ? "" : "\n", name, sign, value);
    };
    add(WORD_LIST::MAIN_GAME_MAX_HP, hp, hp);
    add(WORD_LIST::MAIN_GAME_ATK, atk, atk);
    add(WORD_LIST::MAIN_GAME_SPD, spd, shortTenthsText(spd));
    return text;
}
