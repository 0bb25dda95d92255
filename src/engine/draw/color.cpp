#include "engine/draw/color.hpp"
#include <charconv>

namespace engine {

bool readText(std::string_view text, Color& color) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
    unsigned value[4] = {0, 0, 0, 255};
    for (std::size_t i = 1; i < text.size(); i += 2) {
        auto digits = text.data() + i;
        if (std::from_chars(digits, digits + 2, value[i / 2], 16).ptr != digits + 2) return false;
    }
    color = {value[0] / 255.f, value[1] / 255.f, value[2] / 255.f, value[3] / 255.f};
    return true;
}

} // namespace engine
