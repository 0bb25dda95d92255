#include "engine/draw/texture.hpp"
#include "engine/draw/gl.hpp"
#include "engine/draw/ready_picture.hpp"
#include <algorithm>
#include <bit>
#include <cstring>
#include <filesystem>
#include <utility>

namespace engine {

bool Texture::halves = false;

std::shared_ptr<Texture> Texture::load(const std::string& path, float scale) {
    std::shared_ptr<Texture> texture;
    if (auto ready = ReadyPicture::of(path, halves)) { // its pixels are read when they are shown
        texture = std::make_shared<Texture>(Image());
        texture->_width = ready->width, texture->_height = ready->height, texture->_solid = ready->solid;
    } else if (Image pixels = Image::read(path)) {
        texture = std::make_shared<Texture>(std::move(pixels));
    } else {
        return nullptr;
    }
    texture->_name = std::filesystem::path(path).stem(), texture->_path = path, texture->_scale = scale;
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

// Two channels of a pixel at once, with room between them.
constexpr std::uint32_t channels = 0x00ff00ff;
static std::uint32_t load(const std::uint8_t* at) {
    std::uint32_t pixel;
    std::memcpy(&pixel, at, 4);
    return pixel;
}

/// What blending needs: a clear pixel must not shine through in its colour.
static void premultiply(std::vector<std::uint8_t>& pixels) {
    for (auto p = pixels.data(), end = p + pixels.size(); p != end; p += 4) {
        if (p[3] == 255) continue;
        auto scaled = [alpha = p[3]](std::uint32_t pair) {
            pair = pair * alpha + 0x00800080;
            return (pair + (pair >> 8 & channels)) >> 8 & channels; // by 255, rounded
        };
        std::uint32_t pixel = load(p), all = scaled(pixel & channels) | scaled((pixel >> 8 & 0xff) | 0xff0000) << 8;
        std::memcpy(p, &all, 4);
    }
}

/// The same picture at half its size, in the same memory.
static void halve(std::vector<std::uint8_t>& pixels, int& width, int& height) {
    int right = width > 1 ? 4 : 0, below = height > 1 ? width * 4 : 0, from = width * 4;
    width = std::max(1, width / 2), height = std::max(1, height / 2);
    auto to = pixels.data();
    for (int y = 0; y < height; ++y) {
        const std::uint8_t* a = pixels.data() + std::size_t(2 * y) * from;
        for (int x = 0; x < width; ++x, a += 8, to += 4) {
            std::uint32_t p[] = {load(a), load(a + right), load(a + below), load(a + below + right)};
            auto mean = [&](int shift) {
                std::uint32_t sum = 0x00020002;
                for (auto pixel : p) sum += pixel >> shift & channels;
                return sum >> 2 & channels;
            };
            std::uint32_t all = mean(0) | mean(8) << 8;
            std::memcpy(to, &all, 4);
        }
    }
}

namespace {

/// A texture on its way to the card, with two smaller sizes. They are made here: the driver's own way is slow in
/// software, and differs from phone to phone.
class Upload {
public:
    /// Room for all sizes is taken at once, or the driver would move the first when the second comes.
    Upload(int width, int height)
        : id(makeTexture(0, 0, GL_RGBA, nullptr)), _width(width), _height(height),
          _levels(std::min(3, int(std::bit_width(unsigned(std::max(width, height)))))) {
        glTexStorage2D(GL_TEXTURE_2D, _levels, GL_RGBA8, width, height);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    }

    /// Uses up these premultiplied pixels.
    void add(Band& band) const {
        int width = _width, rows = band.rows;
        for (int level = 0; level < _levels && band.top >> level < std::max(1, _height >> level); ++level) {
            if (level) halve(band.pixels, width, rows);
            glTexSubImage2D(GL_TEXTURE_2D, level, 0, band.top >> level, width, rows, GL_RGBA, GL_UNSIGNED_BYTE,
                            band.pixels.data());
        }
    }

    const unsigned id;

private:
    int _width, _height, _levels;
};

} // namespace

unsigned Texture::id() const {
    if (_card) return _card.id;
    const bool onFile = !_path.empty(); // then there is no need to keep them here too
    if (auto ready = onFile ? ReadyPicture::of(_path, halves) : std::nullopt) {
        const Upload upload(ready->width / ready->shrunk, ready->height / ready->shrunk);
        if (ready->read([&](Band& band) { upload.add(band); })) {
            _card = upload.id;
            return upload.id;
        }
        glDeleteTextures(1, &upload.id);
    }
    if (!_pixels) _pixels = read();
    Band all{onFile ? std::exchange(_pixels, {}).pixels : _pixels.pixels, 0, _height};
    int width = _width;
    if (!_solid) premultiply(all.pixels);
    if (onFile && halves) halve(all.pixels, width, all.rows);
    const Upload upload(width, all.rows);
    upload.add(all);
    _card = upload.id;
    return upload.id;
}

} // namespace engine
