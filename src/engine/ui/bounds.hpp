#pragma once
#include "engine/draw/rect.hpp"
#include <optional>

namespace engine {

class Object;

/// The box round all widgets of an object and below it that are active, in its own units. What is turned there counts
/// as upright, but for whole quarters. None without a widget.
std::optional<Rect> widgetBounds(const Object&);

/// The same, seen from another object: a turned box becomes the upright one round it.
std::optional<Rect> widgetBounds(const Object&, const Object& from);

} // namespace engine
