#pragma once
#include <string>

/// The game's web pages.
enum class URL_DEF {
    OFFICIAL_SITE,
    INQUIRY,
    EXCHANGE_ACT,
    SETTLEMENT_ACT,
    AGREEMENT,
    GACHA_DETAIL,
    DALVORA_DETAIL,
    INFORMATION,
    PRESENT_HISTORY,
    PURCHASE_HISTORY,
    GEM_HISTORY,
    HELP,
    INSTRUCTION,
    CALENDAR,
};

struct URL_LIST {
    static std::string GetURL(URL_DEF page);

    /// Does it lie on the game server, and not on the official site? Such pages are shown inside the game.
    static bool IsGamePage(const std::string& url);

    /// The address with a query that tells the game's own hosts who asks. It holds what a call to the server does, so
    /// no other host gets it.
    static std::string WithUserInfo(const std::string& url);
};
