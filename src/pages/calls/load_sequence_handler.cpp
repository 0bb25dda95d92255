/*
 * Runs the steps strictly in order, then the callback, then tells one `Unit`. `Declined` passes
 * through; any other `std::exception` is logged and leads to the title.
 */
#include "pages/calls/load_sequence_handler.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"

LoadSequenceHandler::LoadSequenceHandler(Steps steps, std::function<void()> callback)
    : _loadSequenceHandlerList(std::move(steps)), _callback(std::move(callback)) {
    std::erase(_loadSequenceHandlerList, nullptr);
}

Observable<engine::Unit> LoadSequenceHandler::AsObservable() {
    // Steps and callback are copied into the stream, so it may outlive a temporary handler.
    return engine::stream<engine::Unit>(
        [steps = _loadSequenceHandlerList, callback = _callback](engine::Out<engine::Unit> out) -> Routine {
            // Without steps the callback isn't called.
            if (steps.empty()) co_return out({});
            AppWWWManager::Loading loading;
            try {
                // A step that ends without a value stops the sequence: no later steps, callback or
                // `Unit`.
                for (auto& step : steps)
                    if (!co_await step->AsObservable()) co_return;
                if (callback) callback();
                co_return out({});
            } catch (const Declined&) {
                throw;
            } catch (const std::exception& error) {
                TQDebug::LogError(error.what(), "load sequence");
            }
            // Stands after the handlers because `co_await` isn't allowed inside a catch block.
            co_await leaveForTitle(WORD_LIST::NETWORK_BACK_TO_TITLE_MESSAGE);
        });
}

Subscription LoadSequenceHandler::StartSequence(engine::Owner* owner) {
    return AsObservable().recover<Declined>([](auto&) { return engine::nothing(); }).subscribe(owner);
}
