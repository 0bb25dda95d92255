/*
 * Adapts a stream to a load step: each value goes to the callback and becomes a `Unit`, and the
 * retry dialog wraps the whole.
 */
#pragma once
#include "pages/calls/iload_sequence_handler.hpp"
#include "pages/calls/iobservable_extensions.hpp"

/// A step that runs any stream. Whatever it fails with, the player may try again.
template <class T> class ObservableHandler : public ILoadSequenceHandler {
public:
    ObservableHandler(Observable<T> observable, std::string errorText, std::function<void(const T&)> callback)
        : _observable(std::move(observable)), _errorText(std::move(errorText)), _callback(std::move(callback)) {
        // Checks the members, since the parameters have been moved from by now.
        if (_errorText.empty()) throw std::invalid_argument("errorText is null");
        if (!_callback) throw std::invalid_argument("callback is null");
    }
    ObservableHandler(Observable<T> observable, std::string errorText)
        : ObservableHandler(std::move(observable), std::move(errorText), [](const T&) {}) {}

    Observable<engine::Unit> AsObservable() override {
        // The callback runs inside the retried stream, so an exception from it also asks the
        // player, and a new run calls it again for values already handled. It is captured by copy,
        // so the stream doesn't need this object.
        auto run = _observable.map([callback = _callback](const T& value) { return callback(value), engine::Unit(); });
        return IObservableExtensions::DoOnErrorRetryDialog<std::exception>(run, _errorText);
    }

private:
    Observable<T> _observable;
    std::string _errorText;
    std::function<void(const T&)> _callback;
};
