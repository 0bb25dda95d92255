#pragma once
#include "engine/ui/slider.hpp"

namespace engine {

/// A slider whose foreground is the part of a list that is to be seen. `UIScrollView` moves it, and follows it when the
/// player does.
class UIScrollBar : public UISlider {
public:
    static void describe(Describe<UIScrollBar>);

    void setSeen(float share) override;

protected:
    void show() override;
    void choose(float value) override;

private:
    float _seen = 1;
};

} // namespace engine
