#pragma once
#include "engine/ui/widget.hpp"

namespace engine {

/// Which way a bar grows.
enum class Fill { Right, Left, Up, Down };
inline bool readText(std::string_view text, Fill& fill) {
    return readName(text, {"right", "left", "up", "down"}, fill);
}

/// Shows a value from 0 to 1: by how much there is of its foreground, and where its thumb stands. Any part may be
/// missing. `Tween::begin(bar->object(), "value", 0.4f, 0.7f, Ease::OutCubic)` fills it with a motion.
class UIProgressBar : public Component {
public:
    static void describe(Describe<UIProgressBar>);

    float value() const { return _value; }
    /// Tells nobody.
    void setValue(float);

    /// The foreground as it stands now is a full one.
    void setParts(UIWidget* foreground, UIWidget* background = nullptr, UIWidget* thumb = nullptr);
    void setFill(Fill);

    void onCreate() override { show(); }
    void onWritten() override { show(); }

protected:
    virtual void show() { show(0, _value, _value); }
    void show(float from, float to, float thumb);
    void setShown(bool);

    /// The value that stands at a point of the page.
    float valueAt(Vec2 page) const;

private:
    Rect track() const;

    float _value = 0;
    Fill _fill = Fill::Right;
    Handle<UIWidget> _foreground, _background, _thumb;
    mutable Rect _track; ///< the full foreground, seen from the object above it
};

} // namespace engine
