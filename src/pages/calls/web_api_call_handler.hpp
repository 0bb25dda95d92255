#pragma once
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iload_sequence_handler.hpp"
#include "pages/calls/iobservable_extensions.hpp"

/// A call as a step of a load: R is the record of its result. When it fails, the player may try again.
template <class R> class WebAPICallHandler : public ILoadSequenceHandler {
public:
    using Callback = std::function<void(const Ref<R>&)>;

    /// The fields may still be filled until the step runs.
    WebAPICallHandler(APIParameters param, Callback callback)
        : _param(std::move(param)), _callback(std::move(callback)) {
        if (!_callback) throw std::invalid_argument("callback is null");
    }
    explicit WebAPICallHandler(Callback callback) : WebAPICallHandler({}, std::move(callback)) {}
    explicit WebAPICallHandler(APIParameters param) : WebAPICallHandler(std::move(param), [](auto&) {}) {}

    Observable<engine::Unit> AsObservable() override {
        auto call = AppWWWManager::Instance()->callWebAPIAsObservable<R>(_param).map(
            [callback = _callback](const Ref<R>& result) { return callback(result), engine::Unit(); });
        return IObservableExtensions::DoOnErrorRetryDialog<CallAPIException>(call, retryQuestion());
    }

private:
    APIParameters _param;
    Callback _callback;
};
