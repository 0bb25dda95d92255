#include "core/util/tq_utility.hpp"
#include "core/cipher/digest.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "core/settings/secrets.hpp"
#include "core/system_error_manager.hpp"
#include "core/tq_debug.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/random.hpp"
#include <algorithm>
#include <cstring>
#include <nlohmann/json.hpp>
#include <sys/utsname.h>

namespace {

void keep(const engine::WebReply& reply, const std::string& path, const std::function<void()>& before) {
    if (!reply.ok()) throw std::runtime_error(placeOf(reply.url) + ": " + reply.error);
    if (reply.body.empty()) throw std::runtime_error("0バイトのデータです");
    try {
        engine::files::makeFolder(engine::files::folderOf(path));
        if (before) before();
        engine::files::write(path, reply.body);
    } catch (const std::exception& e) {
        TQDebug::LogError(std::string("データコピーエラー Exception Error : ") + e.what());
        SystemErrorManager::OpenForFile(std::current_exception());
        throw;
    }
}

} // namespace

std::string TQUtility::StreamingAssetsURL() {
    std::string url = LocalURLScheme;
    for (char c : engine::folders().content + "/streaming") url += c == '/' ? "/" : engine::escapeUrl({&c, 1});
    return url;
}

std::string TQUtility::DeviceModelName() {
    static const std::string name = [] {
        utsname device{};
        uname(&device);
        return std::string(device.sysname) + " " + device.release + "#" + device.machine;
    }();
    return engine::escapeUrl(name);
}

SubtractiveRandom TQUtility::GetThreadSafeRandom() {
    thread_local std::int32_t seed = 0;
    if (!seed) std::memcpy(&seed, engine::secureBytes(sizeof seed).data(), sizeof seed);
    seed = std::int32_t(std::uint32_t(seed) + 1);
    return SubtractiveRandom(seed);
}

std::vector<std::pair<std::string, std::string>> TQUtility::ParseJSONtoDictionary(const std::string& text) {
    auto json = nlohmann::ordered_json::parse(text, nullptr, false);
    if (!json.is_object()) throw std::invalid_argument("not a JSON object");
    std::vector<std::pair<std::string, std::string>> texts;
    for (auto& [name, value] : json.items())
        if (value.is_string()) texts.emplace_back(name, value.get<std::string>());
    return texts;
}

std::string TQUtility::EncryptRJ256(std::string_view text) { return TQEncrypt::EncryptRJ256(text); }
std::string TQUtility::DecryptRJ256(std::string_view base64) { return TQEncrypt::DecryptRJ256(base64); }
std::string TQUtility::sha256(std::string_view text) { return TQEncrypt::sha256(text); }
std::string TQUtility::MF5(std::string_view text) {
    return digest::md5(Secrets::Get().SHA256_PRIVATE_KEY + std::string(text));
}

Observable<engine::WebReply> TQUtility::copyByteDataAsObservable(std::string url, std::string path,
                                                                 std::function<void()> before,
                                                                 std::function<void(double)> progress) {
    auto request = engine::WebRequest::get(std::move(url));
    request.progress = std::move(progress);
    return request.send().map([path, before](const engine::WebReply& reply) {
        keep(reply, path, before);
        return reply;
    });
}

Observable<engine::WebReply> TQUtility::copyByteDataFromStreamingAssets(const std::string& fileName, std::string path,
                                                                        std::function<void(double)> progress) {
    return copyByteDataAsObservable(StreamingAssetsURL() + "/" + fileName, std::move(path), {}, std::move(progress));
}

Subscription TQUtility::copyByteData(engine::Owner* owner, std::string url, std::string path,
                                     std::function<void(const engine::WebReply&)> callback,
                                     std::function<void()> before) {
    return copyByteDataAsObservable(std::move(url), std::move(path), std::move(before)).subscribe(owner, callback);
}

std::string TQUtility::getParentPath(std::string path) {
    std::ranges::replace(path, '\\', '/');
    return engine::files::folderOf(path);
}

void TQUtility::clearTempData() {
    for (auto& name : engine::files::list(engine::folders().cache))
        if (name != "packages") engine::files::remove(engine::folders().cache + "/" + name);
}

void TQUtility::callLateNextFlame(engine::Owner* owner, std::function<void()> action) {
    owner->run([action]() -> Routine {
        co_await nextFrame();
        action();
    });
}

void TQUtility::callLateAfterSecond(engine::Owner* owner, float seconds, std::function<void()> action) {
    engine::after(seconds).subscribe(owner, [action] { action(); });
}

Subscription TQUtility::waitConditionsComplete(engine::Owner* owner, std::function<bool()> condition,
                                               std::function<void()> action) {
    return waitConditionsCompleteObservable(std::move(condition)).subscribe(owner, [action] { action(); });
}

Observable<engine::Unit> TQUtility::waitConditionsCompleteObservable(std::function<bool()> condition) {
    return engine::when(std::move(condition));
}

static float single(double seconds) { return float(seconds); }
Observable<float> TQUtility::deltaTimeUpdate() { return engine::everyFrame().map(single); }
Observable<float> TQUtility::unscaledDeltaTimeUpdate() { return engine::everyUnscaledFrame().map(single); }

void TQUtility::childRecursiveProcess(const Object& parent, const std::function<void(Object&)>& action) {
    for (std::size_t i = 0; i < parent.children().size(); ++i) {
        Object& child = *parent.children()[i];
        action(child);
        childRecursiveProcess(child, action);
    }
}
