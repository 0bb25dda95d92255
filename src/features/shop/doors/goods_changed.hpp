#pragma once
#include "pages/seen_mark.hpp"

/// Lies in the pages' `Stack()` after an exchange, a present or a reward: what they know of the player's goods is old.
struct GoodsChanged {};
