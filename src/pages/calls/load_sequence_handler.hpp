#pragma once
#include "core/records/record.hpp"
#include "pages/calls/iload_sequence_handler.hpp"
#include <functional>
#include <vector>

/// What a page loads, one step after the other, while the loading indicator shows:
///
///     co_await LoadSequenceHandler({
///         std::make_shared<WebAPICallHandler<API_gacha_getList::result>>([this](auto& list) { _list = list; }),
///         std::make_shared<WebAPICallHandler<API_user_getTicketList::result>>(APIParameters{{"filter_div", 1}}),
///     }).AsObservable();
///
/// A step that fails in a way that it can't ask about sends the player back to the title; whoever waits gets
/// `Declined`.
class LoadSequenceHandler : public ILoadSequenceHandler {
public:
    using Steps = std::vector<Ref<ILoadSequenceHandler>>;

    /// `callback`: called when all steps are done. Steps that are none are passed over.
    explicit LoadSequenceHandler(Steps steps, std::function<void()> callback = {});

    Observable<engine::Unit> AsObservable() override;
    /// Runs it, with nobody waiting.
    Subscription StartSequence(engine::Owner* owner);

private:
    Steps _loadSequenceHandlerList;
    std::function<void()> _callback;
};
