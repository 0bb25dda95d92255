#pragma once

/// The game's page on the community service.
struct CommunityBridge {
    static constexpr const char* GAME_PAGE_ID = "mirvek_dalvora";
    static constexpr const char* URL_SCHEME = "mirvekdalvora"; ///< leads back to the game

    /// Opens it in the browser, which hands it to the service's own application where there is one.
    static void officialCommunityHandler();
};
