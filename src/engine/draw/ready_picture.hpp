#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// A picture as the graphics card takes it, at half its size or whole. It lies near the picture's own file, as
/// ready/NAME.half or ready/NAME.whole, and is read many times as fast: `docs/drawing.md` tells its form.
struct ReadyPicture {
    /// The one for this picture file, or none.
    static std::optional<ReadyPicture> of(const std::string& picture, bool halved);

    std::string path;
    int width, height; ///< of the whole picture
    bool solid;
    int shrunk; ///< 2 for a half, else 1

    /// Puts its pixels, premultiplied, at the beginning of `to`, which grows when it must. False, and a line in the
    /// log, when they can't be read.
    bool read(std::vector<std::uint8_t>& to) const;
};

} // namespace engine
