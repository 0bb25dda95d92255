#pragma once
#include "net/api/tq_www_manager_base.hpp"
#include <span>

/// The game server's client. A call names the record that it wants; that record knows its endpoint.
///
///     auto server = AppWWWManager::Instance();
///     auto list = co_await server->callWebAPIAsObservable<API_gacha_getList::result>({{"gacha_div", 1}});
class AppWWWManager : public TQWWWManagerBase {
public:
    AppWWWManager();

    enum class API : int; ///< an endpoint's number; app_www_manager.cpp alone names them

    struct APIInfo {
        AppWWWManager::API API;
        std::string_view APIPath;
        const records::Record& (*ParserType)(); ///< of the result; none for "appli/quest/startGame.json"
    };
    static std::span<const APIInfo> apiInfoList();
    /// Empty for `NONE`, and for a record that no endpoint gives.
    static std::string getAPIPath(API);
    static std::string getAPIPath(const records::Record& result);

    /// Calls the endpoint whose result is R, anew at each subscription. Tells its result once, or fails with
    /// `CallAPIException`; during maintenance it ends without a value. It adds a "request_id", which the fields keep
    /// until a result has come: a retry never buys twice, and the next call with the same fields is a new one.
    template <class R> Observable<Ref<R>> callWebAPIAsObservable(APIParameters fields = {}) {
        return call(R::fields(), std::move(fields)).map([](const std::shared_ptr<void>& result) {
            return Ref<R>(std::static_pointer_cast<R>(result));
        });
    }
    template <class R> Observable<Ref<R>> callWebAPIAsObservable(API, APIParameters fields = {}) {
        return callWebAPIAsObservable<R>(std::move(fields));
    }
    /// The same for a kind of record that is known only at run time.
    Observable<std::shared_ptr<void>> call(const records::Record& result, APIParameters fields);

    /// Starts a call whose result the next page will want. One with the same fields that runs or waits already will do.
    template <class R> void CallPreloadAPI(APIParameters fields = {}) { preload(R::fields(), fields); }

    /// The result that was preloaded with these fields, or else that of a call made now. A failure asks the player;
    /// `Declined` when he doesn't want to try again.
    template <class R> Task<Ref<R>> PreloadCacheOrWWWCallEnumrator(APIParameters fields = {}) {
        co_return std::static_pointer_cast<R>(co_await preloaded(R::fields(), fields));
    }
    template <class R, class F> void PreloadCacheOrWWWCall(APIParameters fields, F callback) {
        run([](AppWWWManager* self, APIParameters fields, F callback) -> Routine {
            const Ref<R> result = co_await self->PreloadCacheOrWWWCallEnumrator<R>(fields);
            callback(result);
        }(this, std::move(fields), std::move(callback)));
    }
    /// The preloaded result, which goes with this; none while there is none.
    template <class R> Ref<R> GetAPIResponce() { return std::static_pointer_cast<R>(takePreloaded(R::fields())); }
    /// Was one preloaded, or is it on its way?
    template <class R> bool IsProcessAPI() const { return _cacheDic.contains(&R::fields()); }

    /// How many loads run: the loading indicator shows while there is one.
    int LoadingCount() const { return _loadingCount; }
    /// Told as each begins.
    Subject<> loadBegins;
    /// Hold one while something loads.
    class Loading {
    public:
        Loading() { ++_in->_loadingCount, _in->loadBegins.next(); }
        Loading(const Loading&) = delete;
        ~Loading() {
            if (_in) --_in->_loadingCount;
        }

    private:
        Handle<AppWWWManager> _in = Instance();
    };
    /// How often the preloads that still run have failed.
    static int GetRetryCount() { return Instance()->_retryCount; }

    /// Opens a system dialog above everything. False when that can't be.
    static bool OpenDialog(std::shared_ptr<UIMaskDialogSender>);

protected:
    const std::vector<std::string>& ApiLongPolling_WhiteList() override;

private:
    struct CacheData;
    std::shared_ptr<CacheData> preload(const records::Record&, const APIParameters&);
    Task<std::shared_ptr<void>> preloaded(const records::Record&, APIParameters);
    std::shared_ptr<void> takePreloaded(const records::Record&);
    Routine load(std::shared_ptr<CacheData>);
    void drop(const std::shared_ptr<CacheData>&);

    void stamp(const APIParameters&);
    void unstamp(const APIParameters&);
    void takeHeader(const std::string& path, const Header&);

    std::string _requestIdBase;
    int _requestIdCount = 0, _loadingCount = 0, _retryCount = 0;
    bool _askedToRestart = false;
    std::map<const records::Record*, std::shared_ptr<CacheData>> _cacheDic;
};
