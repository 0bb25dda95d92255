#include "engine/draw/image.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <SDL2/SDL_image.h>
#include <algorithm>
#include <memory>

namespace engine {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

static Image take(SDL_RWops* file, const std::string& name) {
    Surface rgba(file ? IMG_Load_RW(file, true) : nullptr, SDL_FreeSurface);
    if (rgba && rgba->format->format != SDL_PIXELFORMAT_RGBA32)
        rgba.reset(SDL_ConvertSurfaceFormat(rgba.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!rgba) {
        logError(name + ": can't be read as a picture: " + SDL_GetError());
        return {};
    }
    Image image(rgba->w, rgba->h);
    for (int y = 0; y < image.height; ++y) {
        auto row = static_cast<std::uint8_t*>(rgba->pixels) + std::size_t(y) * rgba->pitch;
        std::copy(row, row + image.width * 4, image.at(0, y));
    }
    return image;
}

void Image::paste(int x, int y, const Image& other) {
    int left = std::max(0, x), right = std::min(width, x + other.width);
    for (int row = std::max(0, y); row < std::min(height, y + other.height) && left < right; ++row)
        std::copy_n(other.at(left - x, row - y), (right - left) * 4, at(left, row));
}

Image Image::read(const std::string& path) {
    try {
        const std::string bytes = files::read(path);
        return decode(bytes.data(), bytes.size(), path);
    } catch (const std::exception& e) {
        logError(e.what());
        return {};
    }
}

Image Image::decode(const void* data, std::size_t size, const std::string& name) {
    return take(SDL_RWFromConstMem(data, int(size)), name);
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
