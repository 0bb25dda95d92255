#pragma once
#include "support/player.hpp"
#include <span>

/// Where the monkey is led from the home page before he is let go: to what chance alone would take days to find.
struct Errand {
    /// Its steps: the name or the text of something to touch, a cell of the menu ("ShopCell"), a stage's number, a
    /// screen's id, a page to wait for ("UIPageGem"), "waits" for his turn, "fights" to the battle's end. Into an input
    /// he types, with "NAME=QUESTION" the town's answer.
    const char* way = "";
    const char* setUps = "";
    /// For a page that nothing in the game opens.
    void (*opens)(Player&) = nullptr;

    /// Returns the step that couldn't be taken, if any: an earlier outing may have changed what it needs.
    std::string leads(Player&) const;
};

std::span<const Errand> errands();
