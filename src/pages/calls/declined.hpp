#pragma once
#include <exception>

/// Something couldn't be loaded, and the player chose the title over another try. The title is on its way: whoever
/// waits just ends.
struct Declined : std::exception {
    const char* what() const noexcept override { return "the player goes back to the title"; }
};
