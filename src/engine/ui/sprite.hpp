#pragma once
#include "engine/draw/atlas.hpp"
#include "engine/draw/blend.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// A picture of an atlas. One that has slices keeps its corners when it is stretched.
class UISprite : public UIWidget {
public:
    static void describe(Describe<UISprite>);

    const std::shared_ptr<Atlas>& atlas() const { return _atlas; }
    /// The name of the picture that it shows now.
    const std::string& sprite() const { return _sprite; }

    /// Another picture, of another atlas or of none.
    void setSprite(std::shared_ptr<Atlas> atlas, std::string name);
    /// Another picture of the same atlas.
    void setSprite(std::string name) { setSprite(_atlas, std::move(name)); }

    void setBlend(Blend blend) { set(_blend, blend); }

    void onWritten() override;
    void draw(Painter&) override;

protected:
    Vec2 ownSize() const override;

private:
    std::shared_ptr<Atlas> _atlas;
    std::string _sprite;
    Blend _blend = Blend::Over;
    const Picture* _picture = nullptr;
};

} // namespace engine
