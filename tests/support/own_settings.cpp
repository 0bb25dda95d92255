#include "core/settings/amend.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/web_carrier.hpp"
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

// What content/settings/ names may be a studio's real server and services. Whatever links this plays on this machine
// alone.

namespace {

using Json = nlohmann::ordered_json;

/// By the names of their files. Nobody listens at port 1: who has a server moves the game there, with
/// `TQGameSettings::moveServer`.
constexpr const char* ours = R"({
    "TQGameSettings": {
        "officialSiteURL": "http://127.0.0.1:1/site/",
        "androidStoreURL": "http://127.0.0.1:1/site/store",
        "currentEnvironment": "LOCAL",
        "apiBaseURL": ["", "", "", "http://127.0.0.1:1/"],
        "apiLongPollingURL": ["", "", "", "http://127.0.0.1:1/"],
        "dbURL": ["", "", "", ""],
        "assetBundleMainProjectURL": ["", "", "", ""],
        "versionInfoJsonURL": ["", "", "", "version.json"],
        "enableBattleDebug": false,
        "bootToDebugMenu": false
    },
    "ServiceSettings": {"analyticsURL": "analytics/", "twitterURL": "twitter", "communityURL": "site/community"}
})";
/// Of a client that downloads.
constexpr const char* downloads = R"({
    "dbURL": ["", "", "", "http://127.0.0.1:1/db/"],
    "assetBundleMainProjectURL": ["", "", "", "http://127.0.0.1:1/packages/"],
    "versionInfoJsonURL": ["", "", "", "http://127.0.0.1:1/version.json"]
})";

void amend(const std::string& name, Json& settings) {
    settings.update(Json::parse(ours).value(name, Json::object()));
    if (settings.value("enableAssetBundle", false)) settings.update(Json::parse(downloads));
    if (name == "AdjustSettings")
        for (auto& token : settings) token = "";
}

const bool staysHere = [] {
    settings::amend = amend;
    engine::webBarrier = [](const std::string& url) {
        if (!originOf(url).empty()) ADD_FAILURE() << "a test has asked " << placeOf(url);
    };
    return true;
}();

} // namespace
