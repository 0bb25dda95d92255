#pragma once
#include "engine/ui/double_click.hpp"
#include "engine/ui/event.hpp"
#include "engine/ui/touchable.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// On or off, shown by a mark. Of a group one is on: turning it on turns the others off.
class UIToggle : public Component, public UITouchable {
public:
    static void describe(Describe<UIToggle>);

    bool value() const { return _value; }
    /// Tells nobody, unlike the player's touch.
    void setValue(bool);

    /// The player's touch changed it, or turned another of its group on.
    UIEvent<UIToggle> changed;
    /// The one whose change is being told now.
    static UIToggle* current() { return UIEvent<UIToggle>::teller(); }

    void onCreate() override;
    void onWritten() override { show(); }
    void onClick() override;
    bool takesClick() const override;

private:
    void show();
    std::vector<Handle<UIToggle>> others() const;

    bool _value = false;
    int _group = 0; ///< 0: none
    bool _canBeNone = false;
    Handle<UIWidget> _mark;
    DoubleClick _clicks;
};

} // namespace engine
