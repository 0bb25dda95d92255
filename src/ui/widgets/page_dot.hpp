#pragma once
#include "core/widgets.hpp"
#include "engine/ui/sprite.hpp"

/// Below a strip stands a dot for each of its pages: that of the one in sight is lit.
inline void lightDot(UISprite& dot, bool isLit) { dot.setSprite(isLit ? "CommonUI_deco_03" : "CommonUI_deco_02"); }
