/*
 * Shifts the shown part of a texture sideways each frame, by speed times the frame's seconds.
 */
#include "resources/effects/effect_field_uv_scroll.hpp"
#include "engine/ui/texture.hpp"
#include <cmath>

COMPONENT(Effect_FieldUVScroll)

void Effect_FieldUVScroll::describe(Describe<Effect_FieldUVScroll> d) {
    using T = Effect_FieldUVScroll;
    d.field("_scrollSpeed", &T::_scrollSpeed).field("_targetTexture", &T::_targetTexture);
}

void Effect_FieldUVScroll::onUpdate() {
    if (!_targetTexture) return;
    engine::Rect part = _targetTexture->uvRect();
    part.x += _scrollSpeed * float(frames().delta);
    // Keeps x from 0 up to 1: 1.2 becomes 0.2, and -0.1 becomes 0.9.
    part.x -= std::floor(part.x);
    _targetTexture->setUvRect(part);
}
