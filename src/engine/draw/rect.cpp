#include "engine/draw/rect.hpp"
#include <charconv>

namespace engine {

bool readText(std::string_view text, Rect& rect) {
    const char *at = text.data(), *end = at + text.size();
    for (float* side : {&rect.x, &rect.y, &rect.width, &rect.height}) {
        auto [next, error] = std::from_chars(at, end, *side);
        bool last = side == &rect.height;
        if (error != std::errc() || (last ? next != end : next == end || *next != ',')) return false;
        at = next + 1;
    }
    return true;
}

} // namespace engine
