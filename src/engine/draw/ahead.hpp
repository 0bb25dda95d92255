#pragma once
#include "engine/draw/image.hpp"
#include <optional>

namespace engine {

/// Picture files that are decoded in the background, until `Image::read` asks for them.
namespace ahead {

void begin(const std::string& path);
/// Is it decoded, or was it never begun?
bool done(const std::string& path);
/// Blocks until all are.
void awaitAll();

/// What became of it: none when it was never begun. Waits for it when it isn't done.
struct Decoded {
    Image image;
    std::string error; ///< why there is none
};
std::optional<Decoded> take(const std::string& path);

} // namespace ahead
} // namespace engine
