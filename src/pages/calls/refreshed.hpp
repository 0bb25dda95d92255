#pragma once
#include "pages/calls/app_www_manager.hpp"

/// The result of this call, for a page that fetches anew what it has already, though nobody has asked for that: after a
/// purchase, say. None when it fails a few times: that isn't worth a question, so the log has a line, and the page
/// keeps its old data. None during maintenance.
Task<std::shared_ptr<void>> refreshedRecord(const records::Record& result, APIParameters fields);

///     if (const auto list = co_await refreshed<API_gacha_getList::result>()) show(*list);
///
/// For lists in pages `IfItFails::Throw` (`paged_read.hpp`) does the like: it ends the page's routine, and is logged.
template <class R> Task<Ref<R>> refreshed(APIParameters fields = {}) {
    co_return std::static_pointer_cast<R>(co_await refreshedRecord(R::fields(), fields));
}
