#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// A picture at half its size, as the graphics card takes it. It lies near the picture's own file, as half/NAME.half,
/// and is read many times as fast: `docs/drawing.md` tells its form.
struct HalfPicture {
    /// The one for this picture file, or none.
    static std::optional<HalfPicture> of(const std::string& picture);

    std::string path;
    int width, height; ///< of the whole picture
    bool solid;

    /// Puts its pixels, premultiplied, at the beginning of `to`, which grows when it must. False, and a line in the
    /// log, when they can't be read.
    bool read(std::vector<std::uint8_t>& to) const;
};

} // namespace engine
