#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "core/cipher/digest.hpp"
#include "core/util/tq_utility.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/archive_damage.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "net/patient_fetch.hpp"
#include "net/remove_other_versions.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <chrono>
#include <filesystem>

namespace {

namespace fs = std::filesystem;
using Loader = TQAssetBundleLoader;
using Failure = Loader::BundleLoadException;

constexpr int loadLimit = 5;                   // downloads at once
constexpr int mostTries = 3;                   // of one that stays silent
constexpr double patience = 5, retryAfter = 5; // seconds without a byte, and before the next try
constexpr double unloadDelay = 0.01;           // seconds
constexpr auto fetchedEnding = ".fetched";
constexpr std::chrono::years retired{1}; // so long ago a package was used that has to go

std::string stored() { return engine::folders().cache + "/packages"; }

/// Both parts of a package's path come from the server.
bool isPlainName(const std::string& name) {
    return !name.empty() && name.find_first_of("/\\") == name.npos && name[0] != '.';
}

/// A package that isn't any more what was published looks long unused from now on: the next start removes it, and
/// fetches it anew. Until then it serves with the rest.
void retire(const std::string& path) {
    engine::guarded([&] {
        if (digest::sha256(engine::files::read(path)) != fs::path(path).filename())
            fs::last_write_time(path, fs::file_time_type::clock::now() - retired);
    });
}

/// Opens a package on this device. One that is damaged goes, so that the next load fetches it.
Loader::Bundle open(const std::string& path) {
    engine::archiveDamaged = &retire;
    try {
        if (!fs::file_size(path)) throw Failure("ロード失敗 : 0バイトのファイルです。", Failure::BUNDLE_TEMP_COPY);
        const auto now = fs::file_time_type::clock::now();
        if (fs::last_write_time(path) > now - retired) fs::last_write_time(path, now); // it is in use
        return std::make_shared<AssetBundle>(path);
    } catch (const Failure&) {
        engine::files::remove(path);
        throw;
    } catch (...) {
        engine::files::remove(path);
        throw Failure("ロード失敗 : Tempファイルの取得に失敗しました。", std::current_exception(),
                      Failure::GET_TEMP_BUNDLE);
    }
}

/// Takes what was fetched beside the package's place, if it is what was published.
void accept(const std::string& path, const std::string& hash) {
    const std::string fetched = path + fetchedEnding;
    if (!hash.empty() && digest::sha256(engine::files::read(fetched)) != hash) {
        engine::files::remove(fetched);
        throw std::runtime_error("what came isn't what was published");
    }
    engine::files::move(fetched, path);
}

} // namespace

TQAssetBundleLoader& TQAssetBundleLoader::Instance() {
    static TQAssetBundleLoader instance;
    return instance;
}

// ---- loading

std::string TQAssetBundleLoader::pathOf(const std::string& name, const std::string& hash) {
    return stored() + "/" + name + "/" + (hash.empty() ? "new" : hash);
}

bool TQAssetBundleLoader::isStored(const std::string& name, const std::string& hash) const {
    return isPlainName(name) && isPlainName(hash) && engine::files::exists(pathOf(name, hash));
}

/// The load that fetches, while others of the same name wait for it. Whichever way it ends, they learn of it.
class TQAssetBundleLoader::Leading {
public:
    explicit Leading(BundleInfo& info) : _info(info) { _info.loadState = BundleInfo::Requested; }
    ~Leading() {
        end();
        if (!_info.bundle && _info.loadState == BundleInfo::Requested) _info.loadState = BundleInfo::NotRequest;
    }
    /// Takes one of the downloads that may run at once. False while there is none.
    bool begin() {
        if (Instance().loadingCount >= loadLimit) return false;
        ++Instance().loadingCount;
        _info.progressObserver = std::make_shared<ReactiveProperty<float>>(0.f);
        return true;
    }
    void end() {
        if (_info.progressObserver) --Instance().loadingCount;
        _info.progressObserver.reset();
    }

private:
    BundleInfo& _info;
};

Observable<engine::WebReply> TQAssetBundleLoader::fetch(const Request& r) {
    return patientFetch(patience, [this, r](std::function<void(double)> heard) {
        auto progress = holdBundleInfos[r.name].progressObserver;
        return TQUtility::copyByteDataAsObservable(r.url, r.path + fetchedEnding, {}, [heard, progress](double share) {
            heard(share);
            *progress = float(share);
        });
    });
}

/// This loader outlives a restart, after which the manifests may name other versions.
void TQAssetBundleLoader::dropOtherVersion(BundleInfo& info, const std::string& hash) {
    if (!info.bundle || hash.empty() || info.hash == hash) return;
    info.bundle.reset();
    info.loadState = BundleInfo::NotRequest;
}

void TQAssetBundleLoader::holdStored(const std::string& name, const std::string& hash) {
    BundleInfo& info = holdBundleInfos[name];
    dropOtherVersion(info, hash);
    if (info.bundle || !isStored(name, hash)) return;
    info.bundle = open(pathOf(name, hash));
    info.hash = hash, info.loadState = BundleInfo::Requested;
    ++info.requestCount;
}

Routine TQAssetBundleLoader::load(Request r, engine::Out<Bundle> out) {
    BundleInfo& info = holdBundleInfos[r.name];
    dropOtherVersion(info, r.hash);
    while (info.loadState == BundleInfo::Requested) {
        co_await until([&info] { return info.bundle || info.loadState != BundleInfo::Requested; });
        if (info.bundle) {
            out(info.bundle);
            co_return;
        }
        if (info.loadState == BundleInfo::Error) {
            info.loadState = BundleInfo::NotRequest;
            throw Failure("ロード失敗 : ホールドされているバンドルが空でした\n" + r.name, Failure::EMPTY_HOLD_BUNDLE);
        }
    }

    Leading leading(info);
    try {
        if (!isPlainName(r.name) || (!r.hash.empty() && !isPlainName(r.hash)))
            throw std::invalid_argument("no file name");
        if (r.mode == BundleLoadMode::DownloadOnly || !engine::files::exists(r.path)) {
            for (int tries = 1;; ++tries) {
                co_await until([&leading] { return leading.begin(); });
                const bool came = (co_await fetch(r)).has_value();
                leading.end();
                if (came) break;
                if (tries == mostTries) throw std::runtime_error("タイムアウトが発生しました。" + placeOf(r.url));
                co_await seconds(retryAfter);
            }
            accept(r.path, r.hash);
        }
        info.bundle = open(r.path), info.hash = r.hash;
        removeOtherVersions(r.path);
    } catch (...) {
        info.loadState = BundleInfo::Error;
        throw Failure("ロード失敗 : バンドルが取得できませんでした\n" + r.name, std::current_exception(),
                      Failure::GET_BUNDLE);
    }
    out(info.bundle);
}

Observable<TQAssetBundleLoader::Bundle> TQAssetBundleLoader::loadBundle(std::string url, std::string name,
                                                                        BundleLoadMode mode, std::string hash) {
    if (hash.empty()) mode = BundleLoadMode::DownloadOnly;
    const Request request{url, name, hash, pathOf(name, hash), mode};
    return engine::stream<Bundle>([this, request](engine::Out<Bundle> out) { return load(request, out); });
}

void TQAssetBundleLoader::expire(double seconds) {
    const auto since = fs::file_time_type::clock::now() - std::chrono::duration<double>(seconds);
    std::error_code ignored; // whatever else lies here, and what can't be removed, stays
    for (auto& package : fs::directory_iterator(stored(), ignored))
        for (auto& file : fs::directory_iterator(package, ignored))
            if (file.last_write_time(ignored) < since && fs::remove(file, ignored))
                Instance().forceUnload(package.path().filename()); // who asks for it next has to fetch it
}

// ---- requests

const TQAssetBundleLoader::BundleInfo* TQAssetBundleLoader::find(const std::string& name) const {
    auto found = holdBundleInfos.find(name);
    return found == holdBundleInfos.end() ? nullptr : &found->second;
}

void TQAssetBundleLoader::countDownRequest(const std::string& name) {
    if (!find(name)) return;
    BundleInfo& info = holdBundleInfos[name];
    if (--info.requestCount <= 0 && info.isAutoUnload) unloadBundle(name, false);
}
int TQAssetBundleLoader::requestCount(const std::string& name) const {
    auto info = find(name);
    return info ? info->requestCount : -1;
}

/// A moment later, since who loads the next page may ask for it again.
void TQAssetBundleLoader::unloadBundle(const std::string& name, bool evenIfRequested) {
    auto close = [this, name, evenIfRequested] {
        BundleInfo& info = holdBundleInfos[name];
        if (info.requestCount > 0 && !evenIfRequested) return;
        if (info.bundle || info.loadState == BundleInfo::Error) info.loadState = BundleInfo::NotRequest;
        info.bundle.reset();
    };
    auto manager = TQResourceManager::Instance();
    if (manager && isHoldBundle(name))
        engine::after(unloadDelay).subscribe(manager.get(), close);
    else
        close();
}
void TQAssetBundleLoader::unloadIsNotRequest(const std::string& name) {
    if (auto info = find(name); info && info->requestCount < 1) unloadBundle(name, false);
}
void TQAssetBundleLoader::setAutoUnloadFlag(const std::string& name, bool flag) {
    if (!find(name)) return;
    holdBundleInfos[name].isAutoUnload = flag;
    if (flag) unloadIsNotRequest(name);
}
void TQAssetBundleLoader::forceUnload(const std::string& name) {
    if (find(name)) unloadBundle(name, true);
}
void TQAssetBundleLoader::allForceUnload() {
    for (auto& [name, info] : holdBundleInfos) unloadBundle(name, true);
}

TQAssetBundleLoader::RequestState TQAssetBundleLoader::getRequestState(const std::string& name) const {
    auto info = find(name);
    return info ? info->loadState : BundleInfo::Error;
}
void TQAssetBundleLoader::updateRequestState(const std::string& name, RequestState state) {
    if (find(name)) holdBundleInfos[name].loadState = state;
}
TQAssetBundleLoader::Bundle TQAssetBundleLoader::getHoldBundle(const std::string& name) const {
    auto info = find(name);
    return info ? info->bundle : nullptr;
}
void TQAssetBundleLoader::hold(const std::string& name, Bundle bundle) {
    if (find(name)) holdBundleInfos[name].bundle = std::move(bundle);
}

// ---- progress

std::shared_ptr<ReactiveProperty<float>> TQAssetBundleLoader::getProgressObserver(const std::string& name) const {
    auto info = find(name);
    return info ? info->progressObserver : nullptr;
}
std::map<std::string, float> TQAssetBundleLoader::getAllProgress() const {
    std::map<std::string, float> all;
    for (auto& [name, info] : holdBundleInfos)
        if (info.progressObserver && info.progressObserver->get() < 1) all[name] = info.progressObserver->get();
    return all;
}
float TQAssetBundleLoader::getProgressSum(int& count) const {
    float sum = 0;
    const auto all = getAllProgress();
    for (auto& [name, progress] : all) sum += progress;
    count = int(all.size());
    return count ? sum / count : 0;
}
float TQAssetBundleLoader::getProgressPercent() const {
    int count;
    return getProgressSum(count);
}
