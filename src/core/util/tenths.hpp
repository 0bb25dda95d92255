#pragma once
#include <cstdlib>
#include <string>

/// A number that travels in tenths, as ratings do: 1234 is "123.4".
inline std::string tenthsText(int tenths) {
    return (tenths < 0 ? "-" : "") + std::to_string(std::abs(tenths / 10)) + "." +
           std::to_string(std::abs(tenths % 10));
}

/// The same without a ".0": 1230 is "123".
inline std::string shortTenthsText(int tenths) {
    return tenths % 10 ? tenthsText(tenths) : std::to_string(tenths / 10);
}
