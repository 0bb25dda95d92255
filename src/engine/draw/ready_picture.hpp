#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// Whole rows of a picture, from a multiple of 4 on.
struct Band {
    std::vector<std::uint8_t> pixels;
    int top, rows;
};

/// A picture as the graphics card takes it, at half its size or whole. It lies near the picture's own file, as
/// ready/NAME.half or ready/NAME.whole, and is read many times as fast: `docs/drawing.md` tells its form.
struct ReadyPicture {
    /// The one for this picture file, or none.
    static std::optional<ReadyPicture> of(const std::string& picture, bool halved);

    std::string path;
    int width, height; ///< of the whole picture
    bool solid;
    int shrunk; ///< 2 for a half, else 1

    /// Hands over its pixels, premultiplied, a few rows at a time: fresh memory for all of them would cost more than
    /// the unpacking. False, and a line in the log, when they can't be read to their end.
    bool read(const std::function<void(Band&)>& take) const;
};

} // namespace engine
