#pragma once
#include "core/widgets.hpp"
#include <string>

/// Writes a dialog's message. One with long lines is printed smaller, so that they end where their writer ended them;
/// one with many, until it fits the label's box.
void setDialogMessage(UILabel& label, const std::string& message);
