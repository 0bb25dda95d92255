#pragma once
#include "engine/ui/slider.hpp"

namespace engine {

/// Shows which part of a list there is to see. `UIScrollView` moves it, and follows it when the player does.
class UIScrollBar : public UISlider {
public:
    static void describe(Describe<UIScrollBar>);

    /// The share of the content that is to be seen. All of it: no bar.
    void setSeen(float share);

protected:
    void show() override;
    void choose(float value) override;

private:
    float _seen = 1;
};

} // namespace engine
