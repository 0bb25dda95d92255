#pragma once
#include <string>
#include <utility>
#include <vector>

/// Numbers by numbers, as a field of a call carries them: {"0":1012,"1":1010}, in this order.
inline std::string numbersObject(const std::vector<std::pair<int, int>>& members) {
    std::string text;
    for (auto [key, value] : members)
        text += (text.empty() ? "\"" : ",\"") + std::to_string(key) + "\":" + std::to_string(value);
    return '{' + text + '}';
}
