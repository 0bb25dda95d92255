#include "core/settings/tq_game_settings.hpp"
#include "core/settings/secrets.hpp"
#include "core/util/tq_utility.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/clock.hpp"
#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace {

ENVIRONMENT_KIND environment(const std::string& name) {
    constexpr const char* names[] = {"PRODUCTION", "STAGING", "SANDBOX", "LOCAL"};
    auto found = std::ranges::find(names, name);
    if (found == std::end(names)) throw std::runtime_error("there is no environment '" + name + "'");
    return ENVIRONMENT_KIND(found - names);
}

const std::string& currentText(TQEnvironmentTextTable TQGameSettings::* table) {
    auto settings = TQGameSettings::Instance();
    if (!settings) throw std::runtime_error("there are no game settings");
    return (settings->*table)[settings->currentEnvironment];
}

/// The same as an address.
std::string current(TQEnvironmentTextTable TQGameSettings::* table) {
    auto& text = currentText(table);
    const bool file = !text.empty() && text.find("://") == text.npos;
    return file ? TQUtility::StreamingAssetsURL() + "/" + text : text;
}

} // namespace

void TQGameSettings::read(const nlohmann::ordered_json& json) {
    auto take = [&](const char* name, auto& to) {
        if (auto found = json.find(name); found != json.end()) found->get_to(to);
    };
    auto takeTable = [&](const char* name, TQEnvironmentTextTable& to) {
        if (auto found = json.find(name); found != json.end())
            for (std::size_t i = 0; i < found->size(); ++i) to[i] = found->at(i).get<std::string>();
    };
    take("ProductName", ProductName);
    take("BundleIdentifier", BundleIdentifier);
    take("officialSiteURL", officialSiteURL);
    take("androidStoreURL", androidStoreURL);
    take("BundleVersion", BundleVersion);
    take("BundleVersionCode", BundleVersionCode);
    if (json.contains("currentEnvironment")) currentEnvironment = environment(json["currentEnvironment"]);
    take("pcPlatform", pcPlatform);
    takeTable("apiBaseURL", apiBaseURL);
    takeTable("apiLongPollingURL", apiLongPollingURL);
    takeTable("dbURL", dbURL);
    takeTable("assetBundleMainProjectURL", assetBundleMainProjectURL);
    takeTable("dmmBaseURL", dmmBaseURL);
    takeTable("versionInfoJsonURL", versionInfoJsonURL);
    takeTable("ChatServiceAPICode", ChatServiceAPICode);
    take("enableAssetBundle", enableAssetBundle);
    take("dbEncrypt", dbEncrypt);
    take("enableBattleDebug", enableBattleDebug);
    take("bootToDebugMenu", bootToDebugMenu);
    if (auto secrets = Secrets::Instance()) dbSecurityPass = secrets->dbSecurityPass;
}

void TQGameSettings::moveServer(std::string_view to) {
    const std::string from(originOf(apiBaseURL[currentEnvironment]));
    to = originOf(to);
    if (from.empty() || to.empty()) throw std::invalid_argument("a server is named by its address");
    auto move = [&](std::string& address) {
        if (originOf(address) == from) address.replace(0, from.size(), to);
    };
    move(officialSiteURL), move(androidStoreURL);
    for (auto* table : {&apiBaseURL, &apiLongPollingURL, &dbURL, &assetBundleMainProjectURL, &versionInfoJsonURL})
        move((*table)[currentEnvironment]);
}

std::string TQGameSettings::GetCurrentApiBaseURL() { return current(&TQGameSettings::apiBaseURL); }
std::string TQGameSettings::GetCurrentLongPollingApiBaseURL() { return current(&TQGameSettings::apiLongPollingURL); }
std::string TQGameSettings::GetCurrentDBURL() {
    auto url = current(&TQGameSettings::dbURL);
    return url.empty() ? TQUtility::StreamingAssetsURL() : url;
}
std::string TQGameSettings::GetCurrentMainProjectAssetBundleURL() {
    return current(&TQGameSettings::assetBundleMainProjectURL);
}
std::string TQGameSettings::GetCurrentResourceProjectAssetBundleURL() {
    return current(&TQGameSettings::assetBundleMainProjectURL);
}
std::string TQGameSettings::GetCurrentVersionInfoJsonURL() {
    const auto url = current(&TQGameSettings::versionInfoJsonURL);
    if (url.starts_with("file:")) return url;
    const engine::Date d = engine::localDate();
    return fmt::format("{}{}t={:04}{:02}{:02}{:02}{:02}{:02}", url, url.find('?') == url.npos ? '?' : '&', d.year,
                       d.month, d.day, d.hour, d.minute, d.second);
}
std::string TQGameSettings::GetCurrentChatServiceAPICode() { return currentText(&TQGameSettings::ChatServiceAPICode); }
