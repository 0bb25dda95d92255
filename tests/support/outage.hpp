#pragma once
#include "support/player.hpp"

/// From here on, each call of these endpoints ("quest/capture") fails as this order says.
inline void beginOutage(Player& player, std::initializer_list<std::string> endpoints, const std::string& order) {
    std::string lines;
    for (auto& endpoint : endpoints)
        for (int nth = 1; nth <= 20; ++nth)
            lines += "/appli/" + endpoint + ".json " + std::to_string(nth) + " " + order + "\n";
    player.server.at(lines);
}
inline void beginOutage(Player& player, const std::string& endpoint, const std::string& order) {
    beginOutage(player, {endpoint}, order);
}

/// Asked whether to try again, he'd rather not.
inline bool givesUp(Player& player) {
    return player.until([&] { return player.isAsked() && player.tap("btNo"); }) &&
           player.until([&] { return player.isAsked() && !player.finds("btNo") && player.tap("btOk"); }) &&
           player.waitsFor("UIPageTitle_Main");
}

/// The same. Once he is at the title, the outage is over.
inline bool leavesForTitle(Player& player) {
    const bool left = givesUp(player);
    player.server.at("");
    return left;
}
