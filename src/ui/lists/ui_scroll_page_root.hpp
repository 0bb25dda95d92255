#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "resources/tweens/tq_tween_calculator.hpp"

/// Pages side by side below a target, which slides until the chosen one stands at its parent's place. The others are
/// hidden once it has arrived.
class UIScrollPageRoot : public TQCustomBehaviour {
public:
    static void describe(Describe<UIScrollPageRoot>);

    int DisplayPageIndex() const { return displayPageIndexProperty.get(); }
    /// One before the first or behind the last becomes that one.
    void DisplayPageIndex(int index) { displayPageIndexProperty = index; }
    const Observable<int>& OnChangeDisplayPageIndexObserbable() const { return displayPageIndexProperty; }

    /// Other pages, from the next change of the index on.
    void SetScrollObjectList(std::vector<Handle<Object>> pages) { scrollObjectList = std::move(pages); }

private:
    void onStart() override;
    void turnTo(int index);
    Routine slideTo(Handle<Object> chosen);

    Handle<Object> scrollTarget;
    float tweenTime = 0.25f;
    TQTweenCalculator::EaseType easeType = TQTweenCalculator::EaseType::easeOutCubic;
    std::vector<Handle<Object>> scrollObjectList;
    ReactiveProperty<int> displayPageIndexProperty{0};
    Scope _sliding{this};
};
