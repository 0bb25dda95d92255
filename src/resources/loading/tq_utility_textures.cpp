/*
 * Makes new textures from others, pixel by pixel in main memory, and takes pictures of the screen.
 * Both ways of combining read their textures in list order onto one canvas, so later ones lie over
 * or are combined with what earlier ones left there. One aligns them at the bottom left and lets
 * the caller mix the colours; the other scales each to fit, centres it and blends by alpha.
 * Colours are floats from 0 to 1 on the way and bytes in the images.
 */
#include "core/util/tq_utility.hpp"
#include "engine/draw/color.hpp"
#include "engine/draw/texture.hpp"
#include <algorithm>
#include <stdexcept>

using engine::Color;
using engine::Image;
using engine::Texture;

namespace {

Color colorAt(const Image& image, int x, int y) {
    auto p = image.at(x, y);
    return {p[0] / 255.f, p[1] / 255.f, p[2] / 255.f, p[3] / 255.f};
}
// The clamp comes before the cast because a float outside the byte's range has no defined
// conversion. Adding 0.5 rounds: 0.5 becomes 127.5, then 128.
void setColor(Image& image, int x, int y, Color c) {
    const float parts[] = {c.r, c.g, c.b, c.a};
    for (int i = 0; i < 4; ++i) image.at(x, y)[i] = std::uint8_t(std::clamp(parts[i], 0.f, 1.f) * 255 + 0.5f);
}

// The colours are not premultiplied, so the weighted sum is divided by the resulting alpha. White
// at alpha 0.5 over opaque black: rest is 0.5, a is 1, and each channel becomes 0.5. With both
// alphas 0 there is nothing to divide by.
Color over(Color below, Color c) {
    const float rest = below.a * (1 - c.a), a = c.a + rest;
    if (a <= 0) return {0, 0, 0, 0};
    auto mix = [&](float low, float high) { return (high * c.a + low * rest) / a; };
    return {mix(below.r, c.r), mix(below.g, c.g), mix(below.b, c.b), a};
}

// Width and height are sought separately: 100x40 and 60x80 need a canvas of 100x80.
Image canvasFor(const TQUtility::Textures& textures) {
    if (textures.empty()) throw std::invalid_argument("there are no textures to combine");
    int width = 0, height = 0;
    for (auto& t : textures) width = std::max(width, t->width()), height = std::max(height, t->height());
    return Image(width, height);
}

} // namespace

std::shared_ptr<Texture> TQUtility::combineTextureFromPixelOverride(
    const std::function<Color(Color below, Color)>& combine, const Textures& textures) {
    Image canvas = canvasFor(textures);
    for (auto& texture : textures) {
        const Image from = texture->read();
        // Moves a lower image to the bottom edge: 40 rows on a canvas of 80 begin at row 40. x is
        // not moved, so it stays at the left.
        const int down = canvas.height - from.height; // images begin at the top
        for (int y = 0; y < from.height; ++y)
            for (int x = 0; x < from.width; ++x)
                setColor(canvas, x, y + down, combine(colorAt(canvas, x, y + down), colorAt(from, x, y)));
    }
    return std::make_shared<Texture>(std::move(canvas));
}

std::shared_ptr<Texture> TQUtility::combineTextureFromRenderTexture(const Textures& textures) {
    Image canvas = canvasFor(textures);
    for (auto& texture : textures) {
        const Image from = texture->read();
        // The smaller ratio keeps the proportions and the image inside. 50x20 on 100x80 has ratios
        // 2 and 4, so it becomes 100x40 at left 0, top 20.
        const float scale = std::min(float(canvas.width) / from.width, float(canvas.height) / from.height);
        const int width = int(from.width * scale), height = int(from.height * scale);
        const int left = (canvas.width - width) / 2, top = (canvas.height - height) / 2;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                // Takes the nearest source pixel by whole division. As x stays below width, the
                // result stays below from.width: 50 pixels drawn 100 wide give 99 * 50 / 100 = 49.
                const Color c = colorAt(from, x * from.width / width, y * from.height / height);
                setColor(canvas, left + x, top + y, over(colorAt(canvas, left + x, top + y), c));
            }
    }
    return std::make_shared<Texture>(std::move(canvas));
}

// Waits for the end of the frame before reading. `readScreen` is a hook that may be unset, and
// then the stream fails.
static Routine capture(engine::Out<std::shared_ptr<Texture>> out) {
    co_await engine::frameEnd();
    if (!TQUtility::readScreen) throw std::runtime_error("there is no screen to read");
    Image screen = TQUtility::readScreen();
    // Rows count from the top, so this is the bottom left pixel.
    if (screen) setColor(screen, 0, screen.height - 1, {1, 1, 1, 1});
    out(std::make_shared<Texture>(std::move(screen)));
}

Observable<std::shared_ptr<Texture>> TQUtility::CaptureScreenshot() {
    return engine::stream<std::shared_ptr<Texture>>(capture);
}
