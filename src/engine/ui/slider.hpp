#pragma once
#include "engine/ui/event.hpp"
#include "engine/ui/progress_bar.hpp"
#include "engine/ui/touchable.hpp"

namespace engine {

/// A value that the player sets: a touch anywhere on it moves the thumb there.
class UISlider : public UIProgressBar, public UITouchable {
public:
    static void describe(Describe<UISlider>);

    /// The player moved it.
    UIEvent<UISlider> changed;

    /// How many values it can have, 0: any.
    int steps() const { return _steps; }

    void onCreate() override;
    void onPress(bool down) override;
    void onDrag(Vec2 step) override;
    bool keepsDrags() const override { return true; }

    /// For whoever scrolls a list with it: which share of it is to be seen. All of it: no need for a bar.
    virtual void setSeen(float share) { setShown(share < 1); }

protected:
    /// The player wants this value.
    virtual void choose(float value);

private:
    int _steps = 0;
};

} // namespace engine
