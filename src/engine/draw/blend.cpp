#include "engine/draw/blend.hpp"
#include "engine/type.hpp"

namespace engine {

bool readText(std::string_view text, Blend& blend) {
    return readName(text, {"over", "add", "multiply", "subtract"}, blend);
}

} // namespace engine
