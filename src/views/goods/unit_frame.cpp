/*
 * Picks a frame's sprite name by kind and rank; an empty name is also the signal that hides the
 * sprite.
 */
#include "views/goods/unit_frame.hpp"
#include "app/app_define.hpp"
#include "engine/ui/sprite.hpp"

std::string getUnitFrameResName(int itemDiv, int rank) {
    switch (itemDiv) {
    case AppDefine::HERO: return "CommonUI_thumb_frame_00";
    // The division drops the last digit: rank 45 gives 4, so the name ends in `_04`.
    case AppDefine::CREATURE: return "CommonUI_thumb_frame_0" + std::to_string(rank / 10);
    case AppDefine::SKIN: return "CommonUI_thumb_frame_skin";
    default: return {};
    }
}

void showUnitFrame(UISprite& sprite, int itemDiv, int rank) {
    const std::string frame = getUnitFrameResName(itemDiv, rank);
    sprite.object()->setActive(!frame.empty());
    if (!frame.empty()) sprite.setSprite(frame);
}
