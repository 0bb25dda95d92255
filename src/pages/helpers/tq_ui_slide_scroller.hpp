// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "engine/ui/touchable.hpp"
#include <functional>

/// Slides its target sideways by whole pages. It stands beside a touch area that covers them.
class TQUISlideScroller : public TQCustomBehaviour, public engine::UITouchable {
public:
    static void describe(Describe<TQUISlideScroller>);

    /// From 0.
    int nowPage() const { return _nowPage; }
    /// Told at each click.
    std::function<void()> touchedCallBack;

    void onPress(bool down) override;
    void onClick() override;
    void onDrag(Vec2 step) override;
    bool keepsDrags() const override { return true; }
    void onUpdate() override;

private:
    float x() const { return _scrollTarget->position().x; }
    void moveTo(float x);
    void findPage();

    Handle<Object> _scrollTarget;
    int _nowPage = 0, _maxPage = 1;
    float _pageWidth = 640;
    bool _isDrag = false;
};
