#pragma once
#include "core/widgets.hpp"
#include <string>

/// Writes a text of any length into a label's box, whose lines break: in `fontSize` if it fits, else smaller. One with
/// more line breaks than can be read there loses them.
void fitText(UILabel&, std::string text, float fontSize);
