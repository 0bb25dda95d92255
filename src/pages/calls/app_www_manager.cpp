#include "pages/calls/app_www_manager.hpp"
#include "core/records/all.hpp"
#include "core/tq_debug.hpp"
#include "core/util/tq_utility.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include "pages/calls/forget_preloads.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include <algorithm>
#include <fmt/format.h>

COMPONENT(AppWWWManager)

enum class AppWWWManager::API : int {
    NONE,
#define ENDPOINT(name, value, path, result) name = value,
#include "core/records/endpoints.def"
#undef ENDPOINT
};
using API = AppWWWManager::API;

namespace {

template <class R> const records::Record& (*parser)() = &R::fields;
template <> const records::Record& (*parser<void>)() = nullptr;

constexpr const char* requestId = "request_id";

/// The same fields with the same texts, in whatever order, whichever request they belong to.
bool alike(const APIParameters& a, const APIParameters& b) {
    auto within = [](const APIParameters& all, const APIParameters& of) {
        return std::ranges::all_of(all, [&](auto& field) {
            auto text = of.find(field.name);
            return field.name == requestId || (text && *text == field.text);
        });
    };
    return within(a, b) && within(b, a);
}

/// The preload of this record with these fields, or none.
template <class Entries> auto preloadIn(const Entries& all, const records::Record& type, const APIParameters& fields) {
    const auto found = all.find(&type);
    return found != all.end() && alike(found->second->fields, fields) ? found->second : nullptr;
}

} // namespace

std::span<const AppWWWManager::APIInfo> AppWWWManager::apiInfoList() {
    static const APIInfo list[] = {
        {API::NONE, "", nullptr},
#define ENDPOINT(name, value, path, result) {API::name, path, parser<result>},
#include "core/records/endpoints.def"
#undef ENDPOINT
    };
    return list;
}

std::string AppWWWManager::getAPIPath(enum API api) {
    return std::string(std::ranges::find(apiInfoList(), api, &APIInfo::API)->APIPath);
}

std::string AppWWWManager::getAPIPath(const records::Record& result) {
    static const auto paths = [] {
        std::map<const records::Record*, std::string> paths;
        for (auto& info : apiInfoList())
            if (info.ParserType) paths.emplace(&info.ParserType(), info.APIPath);
        return paths;
    }();
    auto found = paths.find(&result);
    return found == paths.end() ? "" : found->second;
}

static std::vector<std::string> pathsOf(std::initializer_list<API> apis) {
    std::vector<std::string> paths;
    for (API api : apis) paths.push_back(AppWWWManager::getAPIPath(api));
    return paths;
}

const std::vector<std::string>& AppWWWManager::ApiLongPolling_WhiteList() {
    static const auto paths =
        pathsOf({API::PVP_CHOICE_WAIT, API::PVP_FORMATION_WAIT, API::PVP_JOIN_WAIT, API::PVP_TURN_WAIT,
                 API::PVP_CHECK_END_GAME, API::FOLLOW_GET_CURRENT_BATTLE_LIST});
    return paths;
}

/// A poll is one request, however often it is sent: its fields keep their id.
static bool isPoll(const std::string& path, const std::vector<std::string>& longPolls) {
    static const auto log = AppWWWManager::getAPIPath(API::PVP_GET_BATTLE_LOG);
    return path == log || std::ranges::count(longPolls, path);
}

/// The paths whose answers say whether there are new local databases.
static const std::vector<std::string>& CheckBundleVersionApi_Whitelist() {
    static const auto paths =
        pathsOf({API::USER_MAINPAGE, API::PVP_GET_DALVORA_LIST, API::QUEST_GETMAPLIST, API::PVP_GET_FREEBATTLEINFO,
                 API::PVP_GET_BATTLE_LIST, API::GACHA_GETLIST, API::SHOP_GETLIST, API::CHARA_GETSKINLIST,
                 API::EMBLEM_GETEMBLEM, API::UNIT_GETLISTSETTING, API::FOLLOW_SEARCH});
    return paths;
}

AppWWWManager::AppWWWManager() {
    // The count begins anew with a restart: within the same second its calls would get the answers of the run before.
    static double lastStart = 0;
    lastStart = std::max(engine::now(), lastStart + 1);
    const auto now = engine::utcDate(lastStart);
    _requestIdBase = fmt::format("{:02}{:02}{:02}_", now.hour, now.minute, now.second);
}

Observable<std::shared_ptr<void>> AppWWWManager::call(const records::Record& result, APIParameters fields) {
    auto path = getAPIPath(result);
    if (path.empty())
        return engine::failure<std::shared_ptr<void>>(
            CallAPIException("no endpoint gives this record", ERROR_CODE::R_UNDEFINED_API));
    return engine::defer([=, &result, self = Handle(this)] {
        self->stamp(fields);
        return self->callAPICore(path, fields, result).map([=](const APIAnswer& answer) {
            if (self) self->takeHeader(path, answer.header);
            if (!answer.result)
                throw CallAPIException(path + ": the answer has no \"result\"", ERROR_CODE::WWW_CONNECT_ERROR);
            if (self && !isPoll(path, self->ApiLongPolling_WhiteList()))
                self->unstamp(fields); // only now: a server that tells an error may have done the work
            unusable_answer::mayHaveCome();
            return answer.result;
        });
    });
}

void AppWWWManager::stamp(const APIParameters& fields) {
    if (!fields.find(requestId)) fields[requestId] = _requestIdBase + std::to_string(++_requestIdCount);
}

void AppWWWManager::unstamp(const APIParameters& fields) {
    if (auto id = fields.find(requestId); id && id->starts_with(_requestIdBase)) fields.erase(requestId);
}

/// Asks him to restart if that brings other data: those that the version list has for this client. The game server may
/// name a newer client's, or some that aren't listed yet: he would be asked for ever. `asked` is the manager's own, and
/// this ends with it.
static Routine offerNewData(std::string path, std::string named, bool& asked) {
    const auto application = AppWWWManager::application;
    const auto listed = co_await TQSystemManager::Instance()->GetVersionInfoObservable();
    if (std::exchange(asked, true)) co_return; // two answers have come at once
    if (listed->DBVer != application->DBVer()) {
        asked = AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogOKSender>(
            WORD_LIST::RESOURCES_UPDATE_TITLE, WORD_LIST::RESOURCES_UPDATE_MESSAGE, [=] { application->Restert(); }));
        co_return;
    }
    TQDebug::LogError(fmt::format("the game server names DBVer {}, the version list has {} for {}: "
                                  "players get new data once the list has them",
                                  named, listed->DBVer, listed->AppVer),
                      path);
    co_await seconds(10 * 60); // then they may be listed
    asked = false;
}

void AppWWWManager::takeHeader(const std::string& path, const Header& header) {
    try {
        if (!header.baseParam.empty()) {
            const auto values = TQUtility::ParseJSONtoDictionary(header.baseParam);
            application->setBaseParam({values.begin(), values.end()});
        }
    } catch (const std::invalid_argument&) { // the call itself went well
        TQDebug::LogError("baseParam is no JSON object", path);
    }
    if (!header.DBVer.empty() && header.DBVer != application->DBVer() && !_askedToRestart &&
        std::ranges::count(CheckBundleVersionApi_Whitelist(), path))
        run(offerNewData(path, header.DBVer, _askedToRestart));
}

bool AppWWWManager::OpenDialog(std::shared_ptr<UIMaskDialogSender> sender) {
    return application && application->openDialog(std::move(sender));
}

/// A preloaded result, or one on its way.
struct AppWWWManager::CacheData {
    const records::Record& type;
    APIParameters fields;
    bool loading = true;
    int waiting = 0; ///< how many want to know of a failure
    std::shared_ptr<void> result;
    engine::Running load;
};

/// Each ends a preload for which nobody waits. False: somebody does.
static std::vector<std::function<bool()>> endings;

std::shared_ptr<AppWWWManager::CacheData> AppWWWManager::preload(const records::Record& type,
                                                                 const APIParameters& fields) {
    if (auto same = preloadIn(_cacheDic, type, fields)) return same;
    auto entry = _cacheDic[&type] = std::make_shared<CacheData>(type, fields);
    entry->load = run(load(entry));
    endings.push_back([self = Handle(this), kept = std::weak_ptr(entry)] {
        const auto entry = kept.lock();
        if (!self || !entry) return true;
        if (entry->waiting) return false;
        entry->load.stop();
        self->drop(entry);
        return true;
    });
    return entry;
}

/// Tries until there is a result. It gives up when trying again won't help, or when someone waits: he asks the player.
Routine AppWWWManager::load(std::shared_ptr<CacheData> entry) {
    struct Failures {
        int& all;
        int own = 0;
        ~Failures() { all -= own; }
    } failures{_retryCount};
    Loading loading;
    while (entry->loading) {
        try {
            auto result = co_await call(entry->type, entry->fields);
            entry->result = result.value_or(nullptr);
            entry->loading = false;
        } catch (const CallAPIException& e) {
            if (entry->waiting) IObservableExtensions::logRetry(e.what());
            entry->loading = !e.answered() && !entry->waiting;
            ++failures.own, ++failures.all;
        }
        for (double again = frames().time + 5; entry->loading && frames().time < again; co_await nextFrame())
            if (entry->waiting) break;
    }
    if (!entry->result) drop(entry);
}

Task<std::shared_ptr<void>> AppWWWManager::preloaded(const records::Record& type, APIParameters fields) {
    while (true) {
        auto entry = preloadIn(_cacheDic, type, fields);
        if (!entry) entry = preload(type, fields);
        fields = entry->fields; // with its request id: the server may have done the work, and tells it only to that
        {
            struct Waits {
                int& count;
                ~Waits() { --count; }
            } waits{++entry->waiting};
            co_await until([&] { return !entry->loading; });
        }
        drop(entry);
        if (entry->result) co_return entry->result;
        co_await askToRetry(WORD_LIST::NETWORK_ERROR_MESSAGE);
    }
}

void AppWWWManager::drop(const std::shared_ptr<CacheData>& entry) {
    if (auto cached = _cacheDic.find(&entry->type); cached != _cacheDic.end() && cached->second == entry)
        _cacheDic.erase(cached);
}

void forgetPreloads() {
    std::erase_if(endings, [](auto& end) { return end(); });
}

std::shared_ptr<void> AppWWWManager::takePreloaded(const records::Record& type) {
    auto found = _cacheDic.find(&type);
    if (found == _cacheDic.end() || found->second->loading) return nullptr;
    auto entry = found->second;
    _cacheDic.erase(found);
    return entry->result;
}
