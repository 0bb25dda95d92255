// Nothing uses it yet.
#pragma once
#include "core/word_list.hpp"
#include "pages/calls/iload_sequence_handler.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "resources/loading/tq_resource_manager.hpp"

/// Loading a resource as a step of a load: T is what it must be. When it can't be loaded, the player may try again.
template <class T> class ResourceLoadHandler : public ILoadSequenceHandler {
public:
    using Callback = std::function<void(const std::shared_ptr<T>&)>;

    ResourceLoadHandler(std::string resID, Callback callback, bool isAsync = false)
        : _resID(std::move(resID)), _callback(std::move(callback)), _isAsync(isAsync) {
        if (_resID.empty()) throw std::invalid_argument("resID is null");
        if (!_callback) throw std::invalid_argument("callback is null");
    }

    Observable<engine::Unit> AsObservable() override {
        auto load = TQResourceManager::LoadResourceAsObservable<T>(_resID, _isAsync)
                        .map([callback = _callback](const std::shared_ptr<T>& loaded) {
                            return callback(loaded), engine::Unit();
                        });
        return IObservableExtensions::DoOnErrorRetryDialog<TQResourceManager::AssetLoadException>(
            load, WORD_LIST::NETWORK_GET_RESOURCES_FAILURE_RETRY);
    }

private:
    std::string _resID;
    Callback _callback;
    bool _isAsync;
};
