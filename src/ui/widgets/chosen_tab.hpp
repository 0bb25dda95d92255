#pragma once
#include "core/widgets.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"

/// Where a page's tabs are plain buttons: the chosen one's word is gold.
inline void markChosen(const UIButton& tab, bool isChosen) {
    tab.object()->below<UILabel>()->setColor(isChosen ? engine::Color{242 / 255.f, 181 / 255.f, 68 / 255.f, 1}
                                                      : engine::Color{});
}
