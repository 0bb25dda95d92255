#pragma once
#include "core/word_list.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"

template <class R> Observable<Ref<R>> callOf(APIParameters fields = {}) {
    return AppWWWManager::Instance()->callWebAPIAsObservable<R>(fields);
}

/// For a page that shows by itself that it waits: no indicator comes. The player is asked when the call fails; during
/// maintenance it throws `Declined`.
template <class R> Task<Ref<R>> answerOf(Observable<Ref<R>> call) {
    const auto answer =
        co_await IObservableExtensions::DoOnErrorRetryDialog<CallAPIException>(call, WORD_LIST::NETWORK_ERROR_MESSAGE);
    if (!answer) throw Declined();
    co_return *answer;
}

/// Where a failure isn't worth a question: then there is just no answer.
template <class R> Observable<Ref<R>> orNothing(Observable<Ref<R>> call) {
    return call.template recover<CallAPIException>([](auto&) { return engine::nothing<Ref<R>>(); });
}
