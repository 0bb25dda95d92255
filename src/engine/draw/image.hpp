#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Pixels in memory: rows from the top, each pixel red, green, blue and alpha, not premultiplied.
struct Image {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    Image() = default;
    /// A clear one.
    Image(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height * 4) {}

    explicit operator bool() const { return width > 0; }
    std::uint8_t* at(int x, int y) { return &pixels[(std::size_t(y) * width + x) * 4]; }
    const std::uint8_t* at(int x, int y) const { return &pixels[(std::size_t(y) * width + x) * 4]; }

    /// Puts another's pixels in place of these, its upper left at x, y. What lies outside is left out.
    void paste(int x, int y, const Image& other);

    /// A PNG or JPEG file. None, and a line in the log that names it, when it can't be read.
    static Image read(const std::string& path);
    /// The same from the file's bytes. None, and `error` says why.
    static Image decode(std::string_view bytes, std::string& error);

    /// The bytes of a PNG file. Throws `std::runtime_error` for an empty picture.
    std::string png() const;
    /// As such a file. False, and a line in the log, when it can't be written.
    bool write(const std::string& path) const;
};

} // namespace engine
