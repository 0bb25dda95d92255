#pragma once
#include "support/player.hpp"

/// From here on, each call of this endpoint ("quest/capture") fails as this order says.
inline void beginOutage(Player& player, const std::string& endpoint, const std::string& order) {
    std::string lines;
    for (int nth = 1; nth <= 20; ++nth)
        lines += "/appli/" + endpoint + ".json " + std::to_string(nth) + " " + order + "\n";
    player.server.at(lines);
}

/// Asked whether to try again, he'd rather not. Once he is at the title, the outage is over.
inline bool leavesForTitle(Player& player) {
    const bool left = player.until([&] { return player.isAsked() && player.tap("btNo"); }) &&
                      player.until([&] { return player.isAsked() && !player.finds("btNo") && player.tap("btOk"); }) &&
                      player.waitsFor("UIPageTitle_Main");
    player.server.at("");
    return left;
}
