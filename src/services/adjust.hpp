#pragma once
#include "core/settings/settings_asset.hpp"
#include <map>
#include <string>
#include <string_view>

/// Tells the attribution service the milestones of a player: `Adjust::tqTrackEvent(Adjust::ADJUST_EVENT_QUEST)`.
struct Adjust {
    /// A milestone, by the name under which the settings keep its token.
    using Event = std::string_view;
    static constexpr Event ADJUST_EVENT_TUTORIAL_STORY = "ADJUST_EVENT_TUTORIAL_STORY";
    static constexpr Event ADJUST_EVENT_TUTORIAL_GAME = "ADJUST_EVENT_TUTORIAL_GAME";
    static constexpr Event ADJUST_EVENT_TUTORIAL_CYCLE = "ADJUST_EVENT_TUTORIAL_CYCLE";
    static constexpr Event ADJUST_EVENT_TUTORIAL_GACHA = "ADJUST_EVENT_TUTORIAL_GACHA";
    static constexpr Event ADJUST_EVENT_TUTORIAL_FINISH = "ADJUST_EVENT_TUTORIAL_FINISH";
    static constexpr Event ADJUST_EVENT_BUY_GEM = "ADJUST_EVENT_BUY_GEM";
    static constexpr Event ADJUST_EVENT_BUY_PREMIUM = "ADJUST_EVENT_BUY_PREMIUM";
    static constexpr Event ADJUST_EVENT_GACHA = "ADJUST_EVENT_GACHA";
    static constexpr Event ADJUST_EVENT_VM = "ADJUST_EVENT_VM";
    static constexpr Event ADJUST_EVENT_CONTINUE = "ADJUST_EVENT_CONTINUE";
    static constexpr Event ADJUST_EVENT_DECK = "ADJUST_EVENT_DECK";
    static constexpr Event ADJUST_EVENT_QUEST = "ADJUST_EVENT_QUEST";
    static constexpr Event ADJUST_EVENT_ASULT = "ADJUST_EVENT_ASULT";
    static constexpr Event ADJUST_EVENT_CAPTURE = "ADJUST_EVENT_CAPTURE";
    static constexpr Event ADJUST_EVENT_PVP_OFFICIAL = "ADJUST_EVENT_PVP_OFFICIAL";
    static constexpr Event ADJUST_EVENT_PVP_FREE = "ADJUST_EVENT_PVP_FREE";

    /// One without a token isn't sent.
    static void tqTrackEvent(Event);
    /// The same for a purchase, with its price in yen.
    static void tqTrackRevenueEvent(Event, int price, const std::string& transactionId);
    /// The milestone of this item of the shop, if it has one.
    static void tqTrackEventWithItemCode(int itemCode);
};

/// The tokens that the service has given out. They belong to a release, not to the sources: here all are empty.
struct AdjustSettings : SettingsAsset<AdjustSettings> {
    static constexpr const char* FileName = "AdjustSettings";
    static constexpr const char* Extention = ".asset";

    std::map<std::string, std::string> tokens; ///< by event

    void read(const nlohmann::ordered_json&);
};
