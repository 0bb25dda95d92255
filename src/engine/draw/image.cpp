#include "engine/draw/ahead.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <SDL2/SDL_image.h>
#include <algorithm>
#include <memory>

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

bool Image::write(const std::string& path) const {
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width, height, 32,
                                                       width * 4, SDL_PIXELFORMAT_RGBA32),
                    SDL_FreeSurface);
    if (surface && IMG_SavePNG(surface.get(), path.c_str()) == 0) return true;
    logError(path + ": can't be written: " + SDL_GetError());
    return false;
}

} // namespace engine
