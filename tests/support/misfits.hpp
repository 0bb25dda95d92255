#pragma once
#include "engine/object.hpp"
#include <string>
#include <vector>

struct Misfit {
    std::string label, fault, text;
};

/// The labels below an object whose text leaves its box, its button or the page, lies on another's, or has shrunk
/// beyond reading. It goes by boxes, not by ink: the picture has the last word.
std::vector<Misfit> misfits(engine::Object& page);
