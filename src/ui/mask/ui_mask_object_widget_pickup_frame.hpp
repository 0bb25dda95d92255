#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "engine/ui/widget.hpp"

class Tweener;

/// The tutorial's "look here": a frame of light round a widget, with the rest of the page in the shade.
///
///                a tap inside          a tap beside it
///     neither    goes through          goes through
///     input      is told by `isInput`  is swallowed
///     mask       goes through          is swallowed
class UIMaskObject_WidgetPickupFrame : public TQCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UIMaskObject_WidgetPickupFrame";
    static void describe(Describe<UIMaskObject_WidgetPickupFrame>);

    /// Follows this widget from now on.
    void SetTargetWidget(engine::UIWidget& widget, bool isInput, bool isMask);
    /// Lies on a box, whose middle counts from the frame's parent.
    void SetTargetPosition(Vec2 position, Vec2 size, bool isInput, bool isMask);
    /// Stays where it is, and waits for a new tap.
    void ReUse(bool isInput, bool isMask);
    /// Lets all taps through, fades and goes.
    void Delete();

    /// Was it tapped since it was set?
    bool isInput() const { return _isInputed; }
    /// The name of the widget that it follows, or empty.
    std::string focusName() const { return _targetWidget ? _targetWidget->name() : ""; }

protected:
    void onStart() override;

private:
    void OnTouchButton();
    void follow();
    void resize(Vec2 size);
    Routine hide();

    Handle<engine::UIWidget> _myWidget, _targetWidget;
    std::vector<Handle<engine::UIWidget>> _shades; ///< above, below, left, right
    Handle<Object> _hand;                          ///< there when a tap is asked for
    Handle<Tweener> _tweener;                      ///< "Show" and "Hide"
    bool _isInputed = false;
};
