/*
 * Builds gestures from the listener's press and drag streams. Each round waits for a press, goes
 * on with a timer or a drag, and starts over through repeat() when it has ended. share() lets
 * several subscribers use one running chain. The streams are copied out of the listener first, so
 * the lambdas hold no reference to it.
 */
#include "pages/helpers/tq_util_widget_event_listener.hpp"
#include "engine/angle.hpp"
#include "engine/sources.hpp"
#include <cmath>

COMPONENT(TQUtil_WidgetEventListener)

/// The whole way of a drag, from now on, once it is longer than that.
static Observable<Vec2> draggedFurther(const Observable<Vec2>& drag, float length) {
    // The steps are added as vectors, so 30 to the right and 30 back make a length of 0, not 60.
    return drag.scan(Vec2{}, [](Vec2 sum, Vec2 step) { return sum + step; })
        .filter([length](Vec2 way) { return way.length() > length; })
        .first();
}
// first() ends the stream after one match, without which repeat() would never begin another round.
static Observable<bool> pressed(const Observable<bool>& press, bool down) {
    return press.filter([down](bool on) { return on == down; }).first();
}

Observable<engine::Unit> WidgetEventlistenerGestureExtentions::LongTapObservable(const TQUtil_WidgetEventListener& on,
                                                                                 double decisionTime,
                                                                                 float dragCancelLength) {
    const Observable<bool> press = on.press;
    const Observable<Vec2> drag = on.drag;
    auto held = [=] {
        // Letting go or dragging too far ends the wait without a value, so nothing is told for
        // that press.
        return engine::after(decisionTime)
            .takeUntil(pressed(press, false))
            .takeUntil(draggedFurther(drag, dragCancelLength));
    };
    return pressed(press, true).flatMap(held).repeat().share();
}

Observable<float> WidgetEventlistenerGestureExtentions::OneShotRepeatSlideAngleObservable(
    const TQUtil_WidgetEventListener& on, float slideAngleDecisionLength) {
    const Observable<Vec2> drag = on.drag;
    // A way of (-30, 40) has length 50 and gives acos(0.6), about 53 degrees; (-30, -40) gives the
    // same. Only ways longer than the limit get this far, so with a limit of 0 or more the
    // division never meets a zero length.
    return pressed(on.press, true)
        .flatMap([=] { return draggedFurther(drag, slideAngleDecisionLength); })
        .map([](Vec2 way) { return engine::degreesOf(std::acos(-way.x / way.length())); })
        .repeat()
        .share();
}
