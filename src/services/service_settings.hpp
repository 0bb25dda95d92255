#pragma once
#include "core/settings/settings_asset.hpp"

/// Where the outside services are. Those in the sources name the town, which stands in for them.
struct ServiceSettings : SettingsAsset<ServiceSettings> {
    static constexpr const char* FileName = "ServiceSettings";
    static constexpr const char* Extention = ".asset";

    std::string analyticsURL, twitterURL, communityURL;

    /// The whole address: one without a scheme lies on the game server. Empty when there is none, or when credentials
    /// would travel there in the clear: then nothing is sent.
    static std::string Address(std::string ServiceSettings::* service);

    void read(const nlohmann::ordered_json&);
};
