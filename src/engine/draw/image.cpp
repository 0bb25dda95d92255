#include "engine/draw/ahead.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <SDL2/SDL_image.h>
#include <algorithm>
#include <memory>
#include <stdexcept>

namespace engine {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Image Image::decode(std::string_view bytes, std::string& error) {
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
