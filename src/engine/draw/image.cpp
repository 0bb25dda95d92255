#include "engine/draw/ahead.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <SDL2/SDL_image.h>
#include <algorithm>
#include <memory>
#include <stdexcept>

namespace engine {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

namespace {

/// A number of the file, its first byte the highest.
long number(std::string_view bytes, std::size_t at, int size) {
    long n = 0;
    for (int i = 0; i < size; ++i) n = n << 8 | std::uint8_t(bytes[at + i]);
    return n;
}

/// Takes the size from a PNG file's head. False unless all its parts are there: the library doesn't notice the end, and
/// would read the last one again and again.
bool isPng(std::string_view bytes, long& width, long& height) {
    if (!bytes.starts_with("\x89PNG\r\n\x1a\n")) return false;
    for (std::size_t at = 8; at + 12 <= bytes.size(); at += 12 + number(bytes, at, 4)) {
        if (at == 8 || bytes.substr(at + 4, 4) != "IEND") continue;
        width = number(bytes, 16, 4), height = number(bytes, 20, 4);
        return true;
    }
    return false;
}

bool isJpeg(std::string_view bytes, long& width, long& height) {
    if (!bytes.starts_with("\xff\xd8")) return false;
    for (std::size_t at = 2; at + 9 <= bytes.size(); at += 2 + number(bytes, at + 2, 2)) {
        const long part = number(bytes, at, 2); // one of these begins the picture itself
        if (part < 0xffc0 || part > 0xffcf || part == 0xffc4 || part == 0xffc8 || part == 0xffcc) continue;
        height = number(bytes, at + 5, 2), width = number(bytes, at + 7, 2);
        return true;
    }
    return false;
}

/// The library takes many formats, and makes room for whatever size a file claims. None, or why it shan't have it.
std::string refusal(std::string_view bytes) {
    constexpr long longestSide = 16384, mostPixels = 8192 * 8192;
    long width = 0, height = 0;
    if (!isPng(bytes, width, height) && !isJpeg(bytes, width, height))
        return "it is neither a PNG nor a JPEG file, or was cut short";
    if (std::max(width, height) > longestSide || width * height > mostPixels) return "it is too large";
    return {};
}

} // namespace

Image Image::decode(std::string_view bytes, std::string& error) {
    if (error = refusal(bytes); !error.empty()) return {};
    Surface rgba(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), true), SDL_FreeSurface);
    if (rgba && rgba->format->format != SDL_PIXELFORMAT_RGBA32)
        rgba.reset(SDL_ConvertSurfaceFormat(rgba.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!rgba) return error = SDL_GetError(), Image();
    Image image;
    image.width = rgba->w, image.height = rgba->h;
    image.pixels.reserve(std::size_t(rgba->w) * rgba->h * 4);
    for (int y = 0; y < image.height; ++y) {
        auto row = static_cast<const std::uint8_t*>(rgba->pixels) + std::size_t(y) * rgba->pitch;
        image.pixels.insert(image.pixels.end(), row, row + image.width * 4);
    }
    return image;
}

Image Image::read(const std::string& path) {
    try {
        auto decoded = ahead::take(path);
        if (!decoded) decoded.emplace(), decoded->image = decode(files::read(path), decoded->error);
        if (!decoded->image) logError(path + ": can't be read as a picture: " + decoded->error);
        return std::move(decoded->image);
    } catch (const std::exception& e) {
        logError(e.what());
        return {};
    }
}

void Image::paste(int x, int y, const Image& other) {
    int left = std::max(0, x), right = std::min(width, x + other.width);
    for (int row = std::max(0, y); row < std::min(height, y + other.height) && left < right; ++row)
        std::copy_n(other.at(left - x, row - y), (right - left) * 4, at(left, row));
}

std::string Image::png() const {
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width, height, 32,
                                                       width * 4, SDL_PIXELFORMAT_RGBA32),
                    SDL_FreeSurface);
    std::string bytes;
    SDL_RWops to{};
    to.hidden.unknown.data1 = &bytes;
    to.write = [](SDL_RWops* to, const void* items, std::size_t size, std::size_t count) {
        static_cast<std::string*>(to->hidden.unknown.data1)->append(static_cast<const char*>(items), size * count);
        return count;
    };
    if (!*this) throw std::runtime_error("the picture is empty");
    if (!surface || IMG_SavePNG_RW(surface.get(), &to, false)) throw std::runtime_error(SDL_GetError());
    return bytes;
}

bool Image::write(const std::string& path) const {
    try {
        files::write(path, png());
        return true;
    } catch (const std::exception& e) {
        logError(path + ": can't be written: " + e.what());
        return false;
    }
}

} // namespace engine
