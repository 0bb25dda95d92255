/*
 * Follows the pointer from press to release, over and over, and calls a handler for each stroke
 * that is quick, long enough and more sideways than upright.
 */
#include "views/units/ui_page_creature_list_base.hpp"
#include "engine/ui/pointer.hpp"
#include <cmath>

void UIPageCreatureListBase::FlickScreen(std::function<void()> left, std::function<void()> right) {
    run(watchFlicks(std::move(left), std::move(right)));
}

Routine UIPageCreatureListBase::watchFlicks(std::function<void()> left, std::function<void()> right) {
    constexpr double slowest = 1;
    constexpr float shortest = 50;
    const Handle pointer = &engine::Pointer::of(*this);
    for (;; co_await nextFrame()) {
        co_await until([&] { return pointer->began() && IsTouchEnable(); });
        const Vec2 from = pointer->start();
        const double began = frames().time;
        co_await until([&] { return !pointer->held(); });
        // A touch that ended without being lifted is no flick; `continue` still waits for the next
        // frame.
        if (!pointer->lifted()) continue;

        const float across = pointer->position().x - from.x, up = pointer->position().y - from.y;
        // From x 300 to 220 and 30 down in 0.4 seconds: length about 85, so `left` is called.
        if (frames().time - began <= slowest && std::hypot(across, up) > shortest && std::abs(across) > std::abs(up))
            (across < 0 ? left : right)();
    }
}
