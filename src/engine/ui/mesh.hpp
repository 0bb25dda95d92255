// Nothing uses it yet.
#pragma once
#include "engine/draw/blend.hpp"
#include "engine/draw/model.hpp"
#include "engine/draw/texture.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// One part of a model, on a `UIStage`: `+ UIMesh model=floor part=top texture=stone`.
///
/// It is ordered like any widget, as a whole. Its faces are seen from their front only, the later above the earlier:
/// that is right for any shape without hollows.
class UIMesh : public UIWidget {
public:
    static void describe(Describe<UIMesh>);

    /// It repeats. Without one the faces have the widget's colour alone.
    void setTexture(std::shared_ptr<Texture> texture) { set(_texture, std::move(texture)); }
    /// Added to each corner's place in the texture.
    void setUvOffset(Vec2 offset) { set(_uvOffset, offset); }
    void setBlend(Blend blend) { set(_blend, blend); }

    void onWritten() override;
    void draw(Painter&) override;

private:
    std::shared_ptr<Model> _model;
    std::string _part;
    std::shared_ptr<Texture> _texture;
    Vec2 _uvOffset;
    Blend _blend = Blend::Over;
    const Model::Part* _triangles = nullptr;
};

} // namespace engine
