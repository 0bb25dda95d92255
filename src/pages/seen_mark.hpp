#pragma once
#include "net/api/call_api_exception.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include <utility>

/// The last `Mark` that a page has seen in the pages' `Stack()`. Whoever changes what other pages show leaves a new one
/// there: so each page learns that it is old when it comes back to the front.
template <class Mark> class SeenMark {
public:
    /// Has one been left since the last call? A page also calls this right before it fetches its data.
    bool HasNew(TQUIContentManager& pages) {
        const auto last = pages.Stack().template get<Mark>();
        return std::exchange(_seen, last) != last;
    }

    /// What the page fetches for a new one. If a call fails, it counts as new again: so it is tried again when the next
    /// dialog closes.
    Routine renews(Routine fetching) {
        try {
            co_await fetching;
        } catch (const CallAPIException&) {
            _seen = std::make_shared<Mark>(); // none that was left
            throw;
        }
    }

private:
    Ref<Mark> _seen;
};
