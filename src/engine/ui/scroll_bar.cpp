#include "engine/ui/scroll_bar.hpp"
#include <algorithm>

namespace engine {

COMPONENT(UIScrollBar)

void UIScrollBar::describe(Describe<UIScrollBar> d) { d.base<UISlider>(); }

void UIScrollBar::setSeen(float share) {
    if (share == _seen) return;
    _seen = share;
    show();
}

void UIScrollBar::show() {
    float from = value() * (1 - _seen);
    setShown(_seen < 1);
    if (_seen < 1) UIProgressBar::show(from, from + _seen, value());
}

/// The finger takes the seen part by its middle.
void UIScrollBar::choose(float at) {
    if (_seen < 1) UISlider::choose(std::clamp((at - _seen / 2) / (1 - _seen), 0.f, 1.f));
}

} // namespace engine
