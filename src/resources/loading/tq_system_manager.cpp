/*
 * Finds the version entry that belongs to this build and brings databases and manifests up to it.
 * The fetch gets a JSON list over the web, picks one entry, checks its strings and stores it in
 * `_verInfo`, which the static getter then hands out. The update awaits that entry first, because
 * its `DBVer` and signatures are the arguments of the two steps after it. Trouble in the fetch is
 * thrown as `Failure` with a code and a nested cause, and the update turns whatever it catches
 * into a log entry.
 */
#include "resources/loading/tq_system_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/tq_debug.hpp"
#include "core/util/plain_path.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/web.hpp"
#include "net/causes.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

COMPONENT(TQSystemManager)

using VersionInfo = TQSystemManager::VersionInfo;
using Failure = TQSystemManager::SystemInitializeException;

namespace {

// Bounds the wait for the version list. When it runs out the reply is empty, which is reported as
// "no answer".
constexpr double patience = 10; // seconds

std::exception_ptr because(const std::string& why) { return std::make_exception_ptr(std::runtime_error(why)); }

// A missing or null member becomes an empty string, so {"AppVer": "1.2.0", "DBVer": null} gives
// "1.2.0" and three empty strings. A member of another type, such as a number, makes `get` throw,
// and `readList` then drops the entry. The order of the four calls must match the fields of
// `VersionInfo`.
VersionInfo readEntry(const nlohmann::json& entry) {
    auto member = [&](const char* name) {
        auto found = entry.find(name);
        return found == entry.end() || found->is_null() ? std::string() : found->get<std::string>();
    };
    // Without this check an entry such as 5 would find no members and pass as four empty strings.
    if (!entry.is_object()) throw std::invalid_argument("an entry is no object");
    return {member("AppVer"), member("DBVer"), member("MainProjBundleSigneture"), member("ResProjBundleSigneture")};
}

/// An entry that can't be read is left out, unless that leaves none.
std::vector<VersionInfo> readList(const std::string& text) {
    std::vector<VersionInfo> list;
    std::exception_ptr odd;
    const auto json = nlohmann::json::parse(text);
    if (!json.is_array()) throw std::invalid_argument("the version list must be a list: [{…}]");
    for (int n = 0; auto& entry : json) {
        ++n;
        try {
            list.push_back(readEntry(entry));
        } catch (const std::exception& e) {
            TQDebug::LogError(fmt::format("entry {} of the version list is left out", n), e.what());
            odd = std::current_exception();
        }
    }
    // An empty list `[]` is returned as it is and later ends as NOTHING_APP_VERSION_INFO. A list
    // with nothing but bad entries rethrows the last error and ends as VERSION_INFO_JSON_FORMAT.
    if (list.empty() && odd) std::rethrow_exception(odd);
    return list;
}

} // namespace

bool TQSystemManager::IsInit() {
    auto manager = Instance();
    return manager && manager->_isInit;
}
// Null before the first successful fetch or without a manager. The pointer leads into the manager
// itself, so a later fetch changes what it shows.
const VersionInfo* TQSystemManager::getVersionInfo() {
    auto manager = Instance();
    return manager && manager->_verInfo ? &*manager->_verInfo : nullptr;
}

Routine TQSystemManager::fetchVersionInfo(engine::Out<VersionInfo> out) {
    const auto request = engine::WebRequest::get(TQGameSettings::GetCurrentVersionInfoJsonURL());
    const std::string place = placeOf(request.url);
    const auto reply = co_await request.send().takeUntil(engine::after(patience));
    if (!reply || !reply->ok())
        throw Failure("Jsonファイル取得エラー",
                      because(place.empty() ? "the settings name no versionInfoJsonURL for this environment"
                                            : place + ": " + (reply ? reply->error : "no answer")),
                      Failure::GET_VERTION_INFO_JSON);

    std::vector<VersionInfo> list;
    try {
        list = readList(reply->body);
    } catch (...) {
        throw Failure("Jsonファイルフォーマットエラー : " + place, std::current_exception(),
                      Failure::VERSION_INFO_JSON_FORMAT);
    }
    // The version must match to the letter, and the first of several equal entries wins.
    auto ours = std::ranges::find(list, TQGameSettings::Instance()->BundleVersion, &VersionInfo::AppVer);
    if (ours == list.end()) {
        TQDebug::LogWarning(
            "VersionInfoファイルから現在のバージョンのデータを発見できませんでした。v99.99.99を代替えと"
            "して使用します。\n※テスト中はアップロード効率を考えての対応ですが、本番では必ず修正してください");
        ours = std::ranges::find(list, "99.99.99", &VersionInfo::AppVer);
    }
    if (ours == list.end())
        throw Failure("Jsonから現在のアプリバージョンのデータを発見できませんでした",
                      because(place + " has no " + TQGameSettings::Instance()->BundleVersion),
                      Failure::NOTHING_APP_VERSION_INFO);
    // Checked after the choice, so the stand-by entry 99.99.99 has to pass too, and before
    // `_verInfo` is set, so a refused entry leaves the earlier one in place.
    if (!isPlainSegment(ours->DBVer) || !isPlainPath(ours->MainProjBundleSigneture) ||
        !isPlainPath(ours->ResProjBundleSigneture))
        throw Failure("Jsonファイルフォーマットエラー : " + place,
                      because("DBVer and the signatures may have letters, digits, '.', '_' and '-' only"),
                      Failure::VERSION_INFO_JSON_FORMAT);
    // Stored before it is told, so whoever receives the value already finds it through
    // `getVersionInfo`.
    _verInfo = *ours;
    out(*ours);
}

Observable<VersionInfo> TQSystemManager::GetVersionInfoObservable() {
    return engine::stream<VersionInfo>(
        [manager = Handle(this)](engine::Out<VersionInfo> out) { return manager->fetchVersionInfo(out); });
}

// A failed step skips those after it: without a version no database is opened, and without
// databases no manifest is loaded. As the catch takes everything, the awaiting routine continues
// normally either way.
Routine TQSystemManager::AwaitableUpdateData(TQDBManager::UpdateSelector onUpdateDBSelector) {
    try {
        const auto version = co_await GetVersionInfoObservable();
        co_await TQDBManager::Instance().ConnectAllDBAsObservable(version->DBVer, true, onUpdateDBSelector);
        TQDebug::Log("DBのオープンに成功");
        co_await TQResourceManager::Instance()->LoadSettingManifestAsObservable(version->MainProjBundleSigneture,
                                                                                version->ResProjBundleSigneture);
        TQDebug::Log("マニフェストのロードに成功");
    } catch (...) {
        TQDebug::LogError(withCauses(std::current_exception()));
    }
}
