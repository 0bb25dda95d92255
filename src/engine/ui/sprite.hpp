#pragma once
#include "engine/ui/widget.hpp"

namespace engine {

struct Picture;

class UISprite : public UIWidget {
public:
    static void describe(Describe<UISprite> d);
    void draw(Painter&) override;
    void onWritten() override;
    std::string picture;
    std::vector<float> slice; ///< one for all, or left, right, top, foot
    bool adds = false;

private:
    const Picture* _picture = nullptr;
};

} // namespace engine
