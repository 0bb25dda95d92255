#pragma once
#include "core/widgets.hpp"
#include <string>

/// Writes a dialog's message. One with long lines is printed smaller, so that they end where their writer ended them;
/// for one with many the dialog's sheet grows, and only what the page can't hold is printed smaller still. Tells by how
/// much the sheet has grown, half of it at either end.
float setDialogMessage(UILabel& label, const std::string& message, float highestSheet = 1080);
/// The same with its title. A server may leave its words out: the board is never blank.
float setDialogTexts(UILabel& titleLabel, UILabel& messageLabel, const std::string& title, const std::string& message,
                     float highestSheet = 1080);
