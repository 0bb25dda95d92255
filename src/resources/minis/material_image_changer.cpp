/*
 * Puts a texture on a figure as its sheet 0, looking the figure up anew at each change and
 * remembering both in its fields.
 */
#include "resources/minis/material_image_changer.hpp"
#include "resources/minis/sprite_figure.hpp"

COMPONENT(materialImageChanger)

void materialImageChanger::ChangeMaterial(std::shared_ptr<engine::Texture> texture) {
    replaceImage = std::move(texture);
    root = SpriteFigure::Find(*object());
    if (root && replaceImage) root->setSheet(0, replaceImage);
}

std::shared_ptr<engine::Texture> materialImageChanger::duplicateMaterialImage(const engine::Texture& sheet) {
    return std::make_shared<engine::Texture>(sheet.read(), sheet.name());
}
