#pragma once
#include "engine/ui/slider.hpp"
#include "engine/world.hpp"
#include <cmath>
#include <optional>

namespace engine {

class UIPanel;

/// Moves what its panel shows through the panel's clip. It stands beside a `UIPanel`, and begins with the beginning.
///
/// A touch on anything inside drags it. Let go, it glides on, and from beyond its end it comes back. Its object moves,
/// and the panel's clip as far the other way: `clipOffset` tells how far it has scrolled. Disabled, only code moves it.
class UIScrollView : public Component {
public:
    static void describe(Describe<UIScrollView>);

    enum class Axes { Both, Horizontal, Vertical };
    Axes axes() const { return _axes; }
    void setAxes(Axes axes) { _axes = axes; }
    /// How far it glides: 35 is usual; with 0 it stops where it is let go.
    void setMomentum(float amount) { _momentum = amount; }
    /// Which part of the content is seen first, and where content stands that is smaller than the clip: 0.5,1 is the
    /// middle of its top. It is 0,1, the upper left, unless it was set.
    void setContentPivot(Vec2 pivot) { _pivot = pivot; }
    /// Can it be dragged when all of it is to be seen?
    void setDragsAlways(bool always) { _dragsAlways = always; }
    /// Do its ends hold it? Not those of a strip without end.
    void setBounded(bool bounded) { _bounded = bounded; }
    /// How much is seen, when its panel doesn't clip.
    void setViewSize(Vec2 size) { _viewSize = size; }
    void setBars(UISlider* vertical, UISlider* horizontal = nullptr);

    /// Shows the beginning, at once.
    void resetPosition();
    /// Begins there instead of at its beginning, as far as its content reaches.
    void startAt(Vec2 position);
    /// By so much, at once, wherever that leads.
    void moveBy(Vec2);
    /// Back to where nothing is seen beyond its ends: at once, or gliding.
    void restrict(bool atOnce = true);
    /// Glides until its object stands there.
    void glideTo(Vec2 position);

    bool held() const { return _held; }
    /// It was moved, by whomever.
    Subject<> moved;
    /// The player let it go after a drag; so fast it is, in units a second. A handler may send it elsewhere.
    Subject<Vec2> released;
    /// It has come to rest.
    Subject<> settled;
    /// The wheel was turned by so many lines. Whoever hears it moves the list in its place.
    Subject<float> wheeled;

    void onCreate() override;
    void onEnable() override;
    void onStart() override;
    void onDisable() override;

protected:
    friend class Pointer;
    /// Can it be dragged that way?
    bool moves(Vec2 way);
    /// A finger lies on it. True when that stopped it, as he could see.
    bool grab();
    void drag(Vec2 step);
    /// `glides` false: it was a click, and no flick.
    void letGo(bool glides);
    void wheel(float lines);

private:
    /// Along one axis: where its object may stand, where it is drawn to, and how fast it is.
    struct Axis {
        float least = -INFINITY, most = INFINITY;
        std::optional<float> target;
        float speed = 0;
        float seen = 1; ///< share of the content
    };
    UIPanel& clipper() const;
    Vec2 position() const;
    void findRange();
    bool step(Axis&, float& at, float seconds) const;
    void go();
    void step(double seconds);
    void showBars();
    void followBars();

    Axes _axes = Axes::Vertical;
    float _momentum = 35;
    Vec2 _pivot{0, 1}, _viewSize;
    bool _dragsAlways = false, _bounded = true, _held = false, _dragged = false;
    bool _placed = false; ///< it was told where to begin
    Handle<UISlider> _verticalBar, _horizontalBar;
    Axis _x, _y;
    Vec2 _last; ///< where it was in the last frame, while it is held
    Subscription _motion, _first;
    std::unique_ptr<Scope> _following; ///< what it hears of its bars
};

inline bool readText(std::string_view text, UIScrollView::Axes& axes) {
    return readName(text, {"both", "horizontal", "vertical"}, axes);
}

} // namespace engine
