#pragma once
#include "core/widgets.hpp"
#include <string>

/// Writes a dialog's message. One with long lines is printed smaller, so that they end where their writer ended them;
/// for one with many the dialog's sheet grows, and only what the page can't hold is printed smaller still.
void setDialogMessage(UILabel& label, const std::string& message);
/// The same with its title. A server may leave its words out: the board is never blank.
void setDialogTexts(UILabel& titleLabel, UILabel& messageLabel, const std::string& title, const std::string& message);
