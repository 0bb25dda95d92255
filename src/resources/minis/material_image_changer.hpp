#pragma once
#include "core/game.hpp"
#include "engine/draw/texture.hpp"

class SpriteFigure;

/// Gives the figure on or below its object another first sheet, however its parts blend. Further sheets stay.
class materialImageChanger : public Component {
public:
    /// Nothing happens without a figure or a texture.
    void ChangeMaterial(std::shared_ptr<engine::Texture> texture);
    /// A texture with the same pixels, to paint on.
    static std::shared_ptr<engine::Texture> duplicateMaterialImage(const engine::Texture& sheet);

    std::shared_ptr<engine::Texture> replaceImage;
    Handle<SpriteFigure> root;
};
