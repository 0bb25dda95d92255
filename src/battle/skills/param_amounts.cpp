#include "battle/skills/param_amounts.hpp"
#include "core/util/tenths.hpp"
#include <fmt/format.h>

std::string ParamAmounts::Text(char sign) const {
    std::string text;
    auto add = [&](const char* name, int amount, auto&& value) {
        if (amount > 0) text += fmt::format("{}{}{}{}", text.empty() ? "" : "\n", name, sign, value);
    };
    add("HP", hp, hp);
    add("ATK", atk, atk);
    add("SPD", spd, shortTenthsText(spd));
    return text;
}
