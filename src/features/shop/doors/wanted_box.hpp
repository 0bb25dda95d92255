#pragma once
#include "pages/tq_stack_manager.hpp"

/// Under this name the `TQStackManager` keeps the `PAGE_DIV` of the box that the merchant's next visitor comes for.
inline constexpr const char* WANTED_BOX = "STACK_WANTED_BOX";
