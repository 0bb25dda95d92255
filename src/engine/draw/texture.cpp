#include "engine/draw/texture.hpp"
#include "engine/draw/gl.hpp"
#include <filesystem>
#include <utility>

namespace engine {

bool Texture::halves = false;

std::shared_ptr<Texture> Texture::load(const std::string& path, float scale) {
    Image pixels = Image::read(path);
    if (!pixels) return nullptr;
    auto texture = std::make_shared<Texture>(std::move(pixels), std::filesystem::path(path).stem());
    texture->_path = path, texture->_scale = scale;
    return texture;
}

static bool isSolid(const Image& image) {
    for (std::size_t i = 3; i < image.pixels.size(); i += 4)
        if (image.pixels[i] < 255) return false;
    return true;
}

Texture::Texture(Image pixels, std::string name)
    : _name(std::move(name)), _width(pixels.width), _height(pixels.height), _solid(isSolid(pixels)),
      _pixels(std::move(pixels)) {}

Texture::~Texture() {
    if (_card) glDeleteTextures(1, &_card.id);
}

Image Texture::read() const {
    if (_pixels) return _pixels;
    Image file = Image::read(_path);
    return file.width == _width && file.height == _height ? file : Image(_width, _height); // its file may have gone
}

void Texture::write(int x, int y, const Image& block) {
    if (!_pixels) _pixels = read();
    _path.clear(); // from now on, only memory has them
    _pixels.paste(x, y, block), _solid = isSolid(_pixels);
    if (_card) glDeleteTextures(1, &_card.id), _card = {};
}

/// What blending needs: a clear pixel must not shine through in its colour.
static void premultiply(std::vector<std::uint8_t>& pixels) {
    for (auto p = pixels.data(), end = p + pixels.size(); p != end; p += 4)
        for (int k = 0; k < 3; ++k) p[k] = (p[k] * p[3] + 127) / 255;
}

static std::vector<std::uint8_t> halved(const std::vector<std::uint8_t>& from, int width, int height) {
    int halfWidth = std::max(1, width / 2), halfHeight = std::max(1, height / 2);
    std::vector<std::uint8_t> half(std::size_t(halfWidth) * halfHeight * 4);
    auto to = half.data();
    for (int y = 0; y < halfHeight; ++y) {
        auto a = &from[std::size_t(2 * y) * width * 4], b = a + (2 * y + 1 < height ? width * 4 : 0);
        int right = width > 1 ? 4 : 0;
        for (int x = 0; x < halfWidth; ++x, a += 8, b += 8, to += 4)
            for (int k = 0; k < 4; ++k) to[k] = (a[k] + a[k + right] + b[k] + b[k + right] + 2) / 4;
    }
    return half;
}

unsigned Texture::id() const {
    if (_card) return _card.id;
    if (!_pixels) _pixels = read();
    bool onFile = !_path.empty(); // then there is no need to keep them here too
    auto pixels = onFile ? std::exchange(_pixels, {}).pixels : _pixels.pixels;
    int width = _width, height = _height;
    auto halve = [&] {
        pixels = halved(pixels, width, height), width = std::max(1, width / 2), height = std::max(1, height / 2);
    };
    if (!_solid) premultiply(pixels);
    if (onFile && halves) halve();
    _card = makeTexture(width, height, GL_RGBA, pixels.data());
    // Two half-sizes, made here: the driver's own way is slow in software, and differs from phone to phone.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 2);
    for (int level = 1; level <= 2; ++level) {
        halve();
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    }
    return _card.id;
}

} // namespace engine
