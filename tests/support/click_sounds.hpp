#pragma once
#include "support/player.hpp"

/// Listens whenever a test touches something: what does something must sound, and nothing plays two sounds.
namespace click_sounds {

/// After each frame.
void watch(Player&);

} // namespace click_sounds
