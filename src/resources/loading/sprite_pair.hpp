#pragma once
#include "engine/ui/sprite.hpp"

/// A widget's picture: an atlas and a name in it.
struct SpritePair {
    std::shared_ptr<engine::Atlas> Atlas;
    std::string SpriteName;

    /// Shows it on the widget. False when it shows this picture already.
    bool SetSprite(engine::UISprite& widget) const {
        if (widget.atlas() == Atlas && widget.sprite() == SpriteName) return false;
        widget.setSprite(Atlas, SpriteName);
        return true;
    }
};

/// A picture of the stage: one of an atlas, or a texture that stands alone.
struct Sprite : SpritePair {
    std::shared_ptr<engine::Texture> Texture{}; ///< none when it lies in an atlas
};
