#pragma once
#include "engine/ui/widget.hpp"
#include <deque>

namespace engine {

/// A ribbon along the way that its object went. It fades towards its end.
class UITrail : public UIWidget {
public:
    static void describe(Describe<UITrail>);

    /// How many seconds of the way are seen.
    float time() const { return _time; }
    void setTime(float seconds) { set(_time, seconds); }
    /// How wide it is at its object, and at its end.
    float startWidth() const { return _startWidth; }
    float endWidth() const { return _endWidth; }
    void setWidths(float start, float end) { set(_startWidth, start), set(_endWidth, end); }

    void onUpdate() override;
    void draw(Painter&) override;

private:
    struct Step {
        Vec3 place; ///< in the tree's space
        double when;
    };
    float _time = 0.5f, _startWidth = 8, _endWidth = 0;
    std::deque<Step> _way;
};

} // namespace engine
