#pragma once
#include "support/evening.hpp"

/// A player who finds his way through the menu of the settings.
struct OtherMenu : Evening {
    static constexpr const char* top = "UIPageOther_Top";

    void arrives(const std::string& setUps = {}) {
        ASSERT_TRUE(player.goesHome(setUps));
        ASSERT_TRUE(player.tap("btUpperMenu"));
        player.plays(0.5);
        ASSERT_TRUE(goes("btMenuOption", top));
    }
    /// Scrolls down to a row, and taps it.
    bool taps(const std::string& title) {
        for (int drags = 0; drags < 4 && player.waitsFor(top); ++drags) {
            for (auto* label : player.screen.world.root().all<UILabel>()) {
                const Vec2 at = label->object()->worldPosition().xy();
                if (label->text() == title && label->object()->activeInTree() && at.y > -410)
                    return player.screen.tap(at), true;
            }
            player.screen.drag({0, -300}, {0, 0});
            player.screen.frames(4);
            player.screen.pointer.release();
            player.plays(1);
        }
        return false;
    }
};
