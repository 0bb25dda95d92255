#pragma once
#include "core/game.hpp"
#include "engine/draw/color.hpp"
#include "resources/minis/parts_layout.hpp"
#include <map>

/// Makes one sheet of a character's and those of what it wears: parts of the same name are laid over one another.
class ImageCompositor : public Component {
public:
    static constexpr int COMPOSIT_MARGINE = 10; ///< clear pixels round each part
    static constexpr int COMPOSIT_IMAGE_WIDTH = 2048;

    bool isCompositing = false;
    std::shared_ptr<engine::Texture> compositTex; ///< none when no layout had a part
    PartsLayout compositJsonUvDataDic;

    /// The later layout lies above. It takes as many frames as it needs.
    Routine compositeImage(std::vector<PartsLayout> layouts);

    /// These pictures over one another, middle on middle, with the margin round the largest.
    engine::Image getCompositeImage(const std::vector<PartsData>& entries);
    /// A block of the image, with the margin round it. What lies outside the image is clear.
    static engine::Image clippingTexture(const engine::Image& image, int x, int y, int width, int height);
    static void drawFrame(engine::Image&, engine::Color, int width);
    static void fillTexture(engine::Image&, engine::Color);

private:
    const engine::Image& pixelsOf(const std::shared_ptr<engine::Texture>&);

    /// While it works: reading a texture may mean decoding its file.
    std::map<std::shared_ptr<engine::Texture>, engine::Image> _pixels;
};
