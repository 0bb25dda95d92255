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

/// The set-ups of a player who can afford them all.
constexpr auto means = "own gem 3000, star 90000, soul 5000, ticket-versus 20, ticket-quest 20, ticket-heroes 20, "
                       "ticket-draw 20, medal-quest 500, medal-versus 500, bottle-gold 9, kagura, fumi, gen, ram, "
                       "wolf, fox, skin-ram-snow, mini-kagura; ap 200; cleared 100101 100102 100103 100104 100201";
