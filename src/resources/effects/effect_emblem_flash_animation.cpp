/*
 * Hands four values, each kept within its range, to the flash on the texture's object every frame.
 */
#include "resources/effects/effect_emblem_flash_animation.hpp"
#include "engine/ui/flash.hpp"
#include "engine/ui/texture.hpp"
#include <algorithm>

COMPONENT(Effect_EmblemFlashAnimation)

void Effect_EmblemFlashAnimation::describe(Describe<Effect_EmblemFlashAnimation> d) {
    using T = Effect_EmblemFlashAnimation;
    d.field("_texture", &T::_texture).field("_offset", &T::_offset).field("_rotation", &T::_rotation);
    d.field("_distRate", &T::_distRate).field("_colorRate", &T::_colorRate);
}

void Effect_EmblemFlashAnimation::onUpdate() {
    // The limits are written back to the fields: an _offset of 1.5 is 1 afterwards.
    _offset = std::clamp(_offset, -1.f, 1.f), _rotation = std::clamp(_rotation, 0.f, 1.f);
    _distRate = std::clamp(_distRate, 0.f, 2.f), _colorRate = std::clamp(_colorRate, 0.f, 10.f);
    // Without a texture, or a flash beside it, nothing is passed on.
    if (auto flash = _texture ? _texture->get<engine::UIFlash>() : nullptr)
        flash->setBand(_offset, _rotation, _colorRate, _distRate);
}
