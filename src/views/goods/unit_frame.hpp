#pragma once
#include "core/widgets.hpp"
#include <string>

/// The frame round a good's icon, by its `ITEM_DIV_CODE` and `RARE_RANK`: a sprite's name. Empty for what is no unit or
/// skin.
std::string getUnitFrameResName(int itemDiv, int rank);

/// Shows that frame on a sprite that began with one of them, or hides the sprite.
void showUnitFrame(UISprite&, int itemDiv, int rank);
