/*
 * Works out from the game's time which cell is due and shows that part of the texture.
 */
#include "resources/effects/efsc_animation_sprite_sheet.hpp"
#include "engine/ui/texture.hpp"

COMPONENT(EFsc_AnimationSpriteSheet)

void EFsc_AnimationSpriteSheet::describe(Describe<EFsc_AnimationSpriteSheet> d) {
    using T = EFsc_AnimationSpriteSheet;
    d.field("uvX", &T::uvX).field("uvY", &T::uvY).field("fps", &T::fps);
}

void EFsc_AnimationSpriteSheet::onUpdate() {
    auto sheet = get<engine::UITexture>();
    if (!sheet || uvX < 1 || uvY < 1) return;
    const int index = int(static_cast<long long>(frames().time * fps) % (uvX * uvY));
    const float width = 1.f / float(uvX), height = 1.f / float(uvY);
    // With 4 columns and 2 rows, index 5 gives x 0.25 and y 0; the top row has y 0.5.
    sheet->setUvRect({width * float(index % uvX), 1 - height * float(index / uvX + 1), width, height});
}
