#pragma once
#include "engine/object.hpp"
#include <algorithm>

namespace engine {

/// How the page lies on the screen. The page's origin is the screen's middle and its y goes up; screen points are
/// pixels from the upper left, as touches come. The page fits whole; a taller or wider screen shows more around it.
class Screen {
public:
    static constexpr Vec2 page{640, 1136};

    Screen() : Screen(page.x, page.y) {}
    Screen(int width, int height) : _width(width), _height(height), _unit(std::min(height / page.y, width / page.x)) {}

    int width() const { return _width; }
    int height() const { return _height; }

    /// Pixels a page unit.
    float unit() const { return _unit; }
    /// All that the screen shows, in page units: at least the page.
    Vec2 pageSize() const { return {_width / _unit, _height / _unit}; }

    Vec2 toPage(Vec2 screen) const { return {(screen.x - _width / 2.f) / _unit, (_height / 2.f - screen.y) / _unit}; }
    Vec2 toScreen(Vec2 page) const { return {_width / 2.f + page.x * _unit, _height / 2.f - page.y * _unit}; }

private:
    int _width, _height;
    float _unit;
};

} // namespace engine
