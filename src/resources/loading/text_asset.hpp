#pragma once
#include <string>

/// A text among the resources.
struct TextAsset {
    std::string text;
};
