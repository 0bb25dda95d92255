#pragma once
#include "net/tq_www_manager_base.hpp"
#include <span>

/// The game server's client. A call names the record that it wants; that record knows its endpoint.
///
///     AppWWWManager::Instance()->callWebAPIAsObservable<API_unit_getList::result>({{"sort", 1}})
///         .subscribe(this, [this](const Ref<API_unit_getList::result>& list) { … });
class AppWWWManager : public TQWWWManagerBase {
public:
    enum class API {
        NONE,
#define ENDPOINT(name, value, path, result) name = value,
#include "core/records/endpoints.def"
#undef ENDPOINT
    };

    struct APIInfo {
        AppWWWManager::API API = API::NONE;
        std::string_view APIPath = {};
        const records::Record& (*ParserType)() = nullptr; ///< none for "appli/quest/startGame.json"
    };
    static std::span<const APIInfo> apiInfoList();

    /// Calls the endpoint whose result is R, anew at each subscription. Tells its result once, or fails with
    /// `CallAPIException`; during maintenance it ends without a value. The fields get a "request_id" that stays theirs
    /// until the server has answered: so a retry never buys twice, and the next call with them is a new one.
    template <class R> Observable<Ref<R>> callWebAPIAsObservable(APIParameters fields = {}) {
        return call(R::fields(), std::move(fields)).map(&std::static_pointer_cast<R, void>);
    }
    template <class R> Observable<Ref<R>> callWebAPIAsObservable(API, APIParameters fields = {}) {
        return callWebAPIAsObservable<R>(std::move(fields));
    }
    /// The same for a record that is known only at run time.
    Observable<std::shared_ptr<void>> call(const records::Record& result, APIParameters fields);

    /// Starts a call whose result the next page will want. One with the same fields that runs or waits is kept.
    template <class R> void CallPreloadAPI(APIParameters fields = {}) { preload(R::fields(), std::move(fields)); }
    /// Takes the preloaded result for these fields, or calls now, and waits for it.
    template <class R> Task<Ref<R>> PreloadCacheOrWWWCallEnumrator(APIParameters fields = {}) {
        co_return std::static_pointer_cast<R>(co_await preloaded(R::fields(), std::move(fields)));
    }
    template <class R, class F> void PreloadCacheOrWWWCall(APIParameters fields, F callback) {
        ...
    }
};
