#pragma once
#include "pages/take_mark.hpp"

/// Lies in the pages' `Stack()` after an exchange: what a page below knows of the player's goods is old.
struct GoodsExchanged {};
