#pragma once
#include "support/player.hpp"
#include <span>

/// Where the monkey is led from the home page before he is let go: to what chance alone would take days to find.
struct Errand {
    /// Its steps, with blanks between them:
    ///
    ///     btGym  ShopCell  100101  挨拶設定   he touches that button, cell of the menu, stage or row of the settings
    ///     _input  _input=QUESTION            he types a name there, or the town's answer
    ///     RES_ID_UISCREENOTHER               he is put on that screen
    ///     UIPageGem  waits  fights           he goes on until that page, his turn, the battle's end
    const char* way = "";
    const char* setUps = "";
    /// For a page that nothing in the game opens.
    void (*opens)(Player&) = nullptr;

    /// Returns the step that couldn't be taken, if any: an earlier outing may have changed what it needs.
    std::string leads(Player&) const;
};

std::span<const Errand> errands();
