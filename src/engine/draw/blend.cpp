#include "engine/draw/blend.hpp"
#include <algorithm>

namespace engine {

bool readText(std::string_view text, Blend& blend) {
    constexpr std::string_view names[] = {"over", "add", "multiply", "subtract"};
    auto found = std::find(std::begin(names), std::end(names), text);
    if (found == std::end(names)) return false;
    return blend = Blend(found - names), true;
}

} // namespace engine
