#pragma once
#include "pages/calls/load_sequence_handler.hpp"
#include "pages/calls/web_api_call_handler.hpp"

/// One call as a load of its own: the indicator shows, and a failure asks the player. None during maintenance.
///
///     auto list = co_await loadResult<API_gacha_getList::result>({{"gacha_div", 1}});
template <class R> Task<Ref<R>> loadResult(APIParameters fields = {}) {
    Ref<R> result;
    co_await LoadSequenceHandler({std::make_shared<WebAPICallHandler<R>>(fields, [&](const Ref<R>& answer) {
        result = answer;
    })}).AsObservable();
    co_return result;
}
