#pragma once
#include "support/player.hpp"
#include <gtest/gtest.h>

// What a player does on any page.

/// Taps a button as soon as it can be reached, and waits for a page.
testing::AssertionResult goesBy(Player&, const std::string& button, const std::string& page);
/// Moves a list without a flick, and waits: a touch on one that still moves only stops it.
void swipes(Player&, Vec2 from, Vec2 to, int steps = 5);
/// The labels that are shown, of this name or of any, in the order in which one reads.
std::vector<engine::UILabel*> shownLabels(Player&, const std::string& name = {});
/// Taps the first of them that begins with this text.
bool tapsLabel(Player&, const std::string& name, const std::string& text);

/// Lets the upper menu down, and taps one of its buttons.
bool picksFromMenu(Player&, const std::string& button);
/// Scrolls down to a row of the settings, and taps it.
bool picksSetting(Player&, const std::string& title);
