#pragma once
#include <string_view>

namespace engine {

/// How a picture meets what lies below it.
enum class Blend {
    Over,     ///< covers it as far as its alpha says
    Add,      ///< adds its light
    Multiply, ///< tints it
    Subtract, ///< takes its light away
};

/// "over", "add", "multiply" or "subtract".
bool readText(std::string_view, Blend&);

} // namespace engine
