#pragma once
#include "core/widgets.hpp"
#include <initializer_list>
#include <string_view>

/// For a page whose buttons sound by their names, not by their looks. The others get a plain sound.
struct ButtonSounds {
    using Names = std::initializer_list<std::string_view>;
    Names main = {}, selecting = {}, back = {};
};
void playButtonSound(const UIButton&, const ButtonSounds&);
