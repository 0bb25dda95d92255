/*
 * Merges the parts of several layouts into one new sheet and one layout. `compositeImage` takes
 * the names in the order in which they first appear, cuts or blends a picture for each, has
 * `shelve` find the places and pastes them there. The pictures carry their clear margin all the
 * way, and only the boxes in the finished layout leave it out. Sheets that were read are kept in
 * `_pixels` until the last picture is cut.
 */
#include "resources/minis/image_compositor.hpp"
#include "resources/minis/time_slice.hpp"
#include <algorithm>
#include <bit>
#include <cmath>

using engine::Image;

COMPONENT(ImageCompositor)

namespace {

constexpr int margin = ImageCompositor::COMPOSIT_MARGINE;

// The whole image is pasted shifted, so the box may begin outside it: with x at -6 the image
// starts in column 6, and the columns before it stay clear.
Image block(const Image& image, PartsData::Box box) {
    Image cut(box.width, box.height);
    cut.paste(-box.x, -box.y, image);
    return cut;
}

/// Lays one pixel over another.
void over(std::uint8_t* below, const std::uint8_t* above) {
    // Colours aren't multiplied by alpha, hence the division. Red 100 with alpha 51 over an opaque
    // 200 gives 0.2 * 100 + 0.8 * 200 = 180. Where both are clear, alpha is 0 and nothing may be
    // divided by it.
    const float a = above[3] / 255.f, rest = (1 - a) * below[3] / 255.f, alpha = a + rest;
    for (int i = 0; i < 3; ++i) below[i] = alpha > 0 ? std::lround((above[i] * a + below[i] * rest) / alpha) : 0;
    below[3] = std::lround(alpha * 255);
}

/// Finds each picture its place, row by row, and gives a clear sheet on which all fit.
Image shelve(PartsLayout& parts, const std::vector<Image>& pictures) {
    int x = 0, y = 0, right = 0, bottom = 0;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const int width = pictures[i].width, height = pictures[i].height;
        // At x = 2000 a picture 47 wide still fits, and one 48 wide starts a new row below the
        // lowest picture so far. One wider than the limit gets a row of its own, and the sheet
        // grows with it.
        if (x + width >= ImageCompositor::COMPOSIT_IMAGE_WIDTH) x = 0, y = bottom;
        parts[i].second.uv = {x, y, width, height};
        x += width, right = std::max(right, x), bottom = std::max(bottom, y + height);
    }
    // The next power of two that leaves at least one pixel free: 255 gives 256, but 256 gives 512.
    return Image(std::bit_ceil(unsigned(right + 1)), std::bit_ceil(unsigned(bottom + 1)));
}

} // namespace

Routine ImageCompositor::compositeImage(std::vector<PartsLayout> layouts) {
    isCompositing = true, compositTex = nullptr, compositJsonUvDataDic = {};
    TimeSlice slice;
    PartsLayout parts;
    std::vector<Image> pictures;
    for (auto& layout : layouts)
        for (auto& [name, first] : layout) {
            // An earlier layout had this name, and its picture already holds the entries of the
            // later ones.
            if (parts.find(name)) continue;
            std::vector<PartsData> entries;
            for (auto& other : layouts)
                if (auto entry = other.find(name)) entries.push_back(*entry);
            auto [x, y, width, height] = first.uv;
            pictures.push_back(entries.size() == 1 ? clippingTexture(pixelsOf(first.tex), x, y, width, height)
                                                   : getCompositeImage(entries));
            // `parts` and `pictures` grow together: the same index means the same part.
            parts.push_back({name, {}});
            co_await slice.CheckPoint();
        }
    _pixels.clear();

    if (!parts.empty()) {
        Image sheet = shelve(parts, pictures);
        for (std::size_t i = 0; i < parts.size(); ++i) {
            auto& uv = parts[i].second.uv;
            sheet.paste(uv.x, uv.y, pictures[i]);
            // Pasting needs the box with its margin, so it shrinks only now: 140 by 180 at 0, 0
            // becomes 120 by 160 at 10, 10.
            uv = {uv.x + margin, uv.y + margin, uv.width - 2 * margin, uv.height - 2 * margin};
            co_await slice.CheckPoint();
        }
        compositTex = std::make_shared<engine::Texture>(std::move(sheet));
        for (auto& [name, part] : parts) part.tex = compositTex;
        compositJsonUvDataDic = std::move(parts);
    }
    isCompositing = false;
}

const Image& ImageCompositor::pixelsOf(const std::shared_ptr<engine::Texture>& texture) {
    // A missing texture gets an empty image. References into a map outlast later insertions.
    auto [known, isNew] = _pixels.try_emplace(texture);
    if (isNew && texture) known->second = texture->read();
    return known->second;
}

Image ImageCompositor::getCompositeImage(const std::vector<PartsData>& entries) {
    int width = 0, height = 0;
    for (auto& entry : entries) width = std::max(width, entry.uv.width), height = std::max(height, entry.uv.height);
    Image all(width + 2 * margin, height + 2 * margin);
    for (auto& entry : entries) {
        const Image picture = block(pixelsOf(entry.tex), entry.uv);
        // Where the middles can't meet, it lies half a pixel to the left and below.
        const int left = (all.width - picture.width) / 2, top = (all.height - picture.height + 1) / 2;
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x) over(all.at(left + x, top + y), picture.at(x, y));
    }
    // `compositeImage` still needs the pixels for its next parts; a call from elsewhere doesn't.
    if (!isCompositing) _pixels.clear();
    return all;
}

Image ImageCompositor::clippingTexture(const Image& image, int x, int y, int width, int height) {
    Image cut = block(image, {x - margin, y - margin, width + 2 * margin, height + 2 * margin});
    // The wider cut may have caught neighbours on the sheet, so its border is cleared.
    drawFrame(cut, {0, 0, 0, 0}, margin);
    return cut;
}

void ImageCompositor::drawFrame(Image& image, engine::Color color, int width) {
    Image across(image.width, width), upright(width, image.height);
    fillTexture(across, color), fillTexture(upright, color);
    image.paste(0, 0, across), image.paste(0, image.height - width, across);
    image.paste(0, 0, upright), image.paste(image.width - width, 0, upright);
}

void ImageCompositor::fillTexture(Image& image, engine::Color color) {
    auto byte = [](float share) { return std::uint8_t(std::lround(std::clamp(share, 0.f, 1.f) * 255)); };
    const std::uint8_t pixel[] = {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
    for (std::size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = pixel[i % 4];
}
