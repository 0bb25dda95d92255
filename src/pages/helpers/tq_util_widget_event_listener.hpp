#pragma once
#include "core/util/tq_utility.hpp"
#include "engine/ui/event_listener.hpp"

/// What happens to a widget, as streams: `WidgetEventListener(object)->OnClickAsObservable()`.
class TQUtil_WidgetEventListener : public engine::UIEventListener {
public:
    const Observable<bool>& OnHoverAsObservable() const { return hover; }
    /// True when it is pressed, false when it is let go.
    const Observable<bool>& OnPressAsObservable() const { return press; }
    const Observable<engine::Unit>& OnClickAsObservable() const { return click; }
    const Observable<engine::Unit>& OnDoubleClickAsObservable() const { return doubleClick; }
    const Observable<bool>& OnSelectAsObservable() const { return select; }
    /// The way since the last one, in page units.
    const Observable<Vec2>& OnDragAsObservable() const { return drag; }
    const Observable<Handle<Object>>& OnDropAsObservable() const { return drop; }
    const Observable<bool>& OnTooltipAsObservable() const { return tooltip; }
    const Observable<float>& OnScrollAsObservable() const { return scroll; }
    const Observable<engine::Key>& OnKeyAsObservable() const { return key; }
};

/// The object's listener, which is added when it has none. None for none.
inline TQUtil_WidgetEventListener* WidgetEventListener(Object* object) {
    return object ? TQUtility::GetOrAddComponent<TQUtil_WidgetEventListener>(object) : nullptr;
}
inline TQUtil_WidgetEventListener* WidgetEventListener(Component* component) {
    return WidgetEventListener(component ? component->object() : nullptr);
}

struct WidgetEventlistenerGestureExtentions {
    /// Tells each time it is held for so many seconds, without being dragged further than that in all.
    static Observable<engine::Unit> LongTapObservable(const TQUtil_WidgetEventListener&, double decisionTime,
                                                      float dragCancelLength);
    /// Tells, once for each slide of that length, its angle to the way left: 0 is left, 180 right, 90 up or down.
    static Observable<float> OneShotRepeatSlideAngleObservable(const TQUtil_WidgetEventListener&,
                                                               float slideAngleDecisionLength);
};
