#pragma once
#include "support/evening.hpp"

/// A player who finds his way through the menu of the settings.
struct OtherMenu : Evening {
    static constexpr const char* top = "UIPageOther_Top";

    void arrives(const std::string& setUps = {}) {
        ASSERT_TRUE(player.goesHome(setUps));
        ASSERT_TRUE(picksFromMenu(player, "btMenuOption") && player.waitsFor(top));
    }
    bool taps(const std::string& title) { return picksSetting(player, title); }
};
