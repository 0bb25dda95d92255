#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

/// Shows the picture of a resource id on a sprite or a texture widget. The last call counts, so a cell that is used
/// again never gets the picture of its former item. Until it is here, for an empty id and for one that can't be loaded,
/// the widget shows nothing.
void showPicture(UIWidget& widget, const std::string& resID);

/// The icon of a good or a unit, by its `FILE_PATH`; empty without one.
std::string itemIconResID(const std::string& filePath);
/// The seal of a hero's mastery.
std::string masteryResID(int level);
