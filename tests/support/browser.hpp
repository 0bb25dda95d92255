#pragma once
#include <string>
#include <vector>

/// Takes the addresses that the game hands to the device's browser. No test opens a real one.
struct Browser {
    Browser() { opened.clear(); }
    inline static std::vector<std::string> opened;
};
