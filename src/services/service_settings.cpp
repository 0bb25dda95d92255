/*
 * Reads the addresses of the outside services and completes them when asked. A key that is missing
 * in the settings gives an empty address.
 */
#include "services/service_settings.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/util/web_address.hpp"
#include <nlohmann/json.hpp>

void ServiceSettings::read(const nlohmann::ordered_json& json) {
    analyticsURL = json.value("analyticsURL", "");
    twitterURL = json.value("twitterURL", "");
    communityURL = json.value("communityURL", "");
}

std::string ServiceSettings::Address(std::string ServiceSettings::* service) {
    std::string url = Instance() ? Instance()->*service : "";
    // An address like `/stats` has no origin, so the game server's base goes in front.
    if (!url.empty() && originOf(url).empty()) url = TQGameSettings::GetCurrentApiBaseURL() + url;
    return isConfidential(url) ? url : "";
}
