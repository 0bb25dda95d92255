#pragma once
#include "core/game.hpp"
#include "core/tq_system_exception.hpp"
#include "engine/io/web.hpp"
#include "resources/loading/asset_bundle.hpp"
#include <map>

/// Fetches packages and holds each while anyone asks for it. Five downloads run at once; one that falls silent is begun
/// anew, three times in all.
///
/// Count a request up before `loadBundle`, and down when the resources are taken: the package then closes.
class TQAssetBundleLoader {
public:
    using Bundle = std::shared_ptr<AssetBundle>;

    enum class BundleLoadMode {
        TempOrDownload,  ///< kept until another version comes, or `expire`
        CacheOrDownload, ///< the same
        DownloadOnly,    ///< fetched anew by each load
    };

    struct BundleInfo {
        enum RequestState { NotRequest, Requested, Error };
        bool isAutoUnload = true;
        Bundle bundle;
        std::string hash; ///< of the one that is held
        int requestCount = 0;
        RequestState loadState = NotRequest;
        std::shared_ptr<ReactiveProperty<float>> progressObserver; ///< 0 to 1 while it is downloaded, else none
    };
    using RequestState = BundleInfo::RequestState;

    class BundleLoadException : public TQSystemException {
    public:
        using TQSystemException::TQSystemException;
        enum ERROR_CODE { EMPTY_HOLD_BUNDLE = 12001, GET_BUNDLE, BUNDLE_TEMP_COPY, GET_TEMP_BUNDLE };
    };

    static TQAssetBundleLoader& Instance();

    /// Tells the package once, or fails with `BundleLoadException`. `hash` is its file's SHA-256, or empty when nobody
    /// knows it: what comes must have it.
    Observable<Bundle> loadBundle(std::string url, std::string name, BundleLoadMode mode, std::string hash);
    /// Is it on this device, so that it needs no download?
    bool isStored(const std::string& name, const std::string& hash) const;
    /// Opens one that is, at once, and holds it from now on.
    void holdStored(const std::string& name, const std::string& hash);
    /// Removes stored packages that weren't used for so many seconds.
    static void expire(double seconds);

    void countUpRequest(const std::string& name) { ++holdBundleInfos[name].requestCount; }
    void countDownRequest(const std::string& name);
    int requestCount(const std::string& name) const;

    void unloadIsNotRequest(const std::string& name);
    void setAutoUnloadFlag(const std::string& name, bool flag);
    void forceUnload(const std::string& name);
    void allForceUnload();

    RequestState getRequestState(const std::string& name) const;
    bool isRequested(const std::string& name) const { return getRequestState(name) == BundleInfo::Requested; }
    void updateRequestState(const std::string& name, RequestState state);
    bool isHoldBundle(const std::string& name) const { return bool(getHoldBundle(name)); }
    Bundle getHoldBundle(const std::string& name) const;
    void hold(const std::string& name, Bundle bundle);

    std::shared_ptr<ReactiveProperty<float>> getProgressObserver(const std::string& name) const;
    /// Of each package that is under way.
    std::map<std::string, float> getAllProgress() const;
    /// Their mean, and how many they are.
    float getProgressSum(int& count) const;
    float getProgressPercent() const;

private:
    struct Request {
        std::string url, name, hash, path;
        BundleLoadMode mode;
    };
    class Leading;
    static std::string pathOf(const std::string& name, const std::string& hash);
    const BundleInfo* find(const std::string& name) const;
    void unloadBundle(const std::string& name, bool evenIfRequested);
    static void dropOtherVersion(BundleInfo&, const std::string& hash);
    Routine load(Request request, engine::Out<Bundle> out);
    Observable<engine::WebReply> fetch(const Request& request);

    std::map<std::string, BundleInfo> holdBundleInfos;
    int loadingCount = 0;
};
