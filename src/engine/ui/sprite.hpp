#pragma once
#include "engine/draw/atlas.hpp"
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

    /// Adds its light to what lies below.
    void setAdds(bool adds) { set(_adds, adds); }

    void onWritten() override;
    void draw(Painter&) override;

protected:
    Vec2 ownSize() const override;

private:
    std::shared_ptr<Atlas> _atlas;
    std::string _sprite;
    bool _adds = false;
    const Picture* _picture = nullptr;
};

} // namespace engine
