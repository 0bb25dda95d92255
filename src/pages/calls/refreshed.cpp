/*
 * Makes one call in `callAll`'s throwing mode and turns a `CallAPIException` into a log line and a
 * null result; other exceptions pass through.
 */
#include "pages/calls/refreshed.hpp"
#include "core/tq_debug.hpp"
#include "net/causes.hpp"
#include "pages/calls/paged_read.hpp"

Task<std::shared_ptr<void>> refreshedRecord(const records::Record& result, APIParameters fields) {
    try {
        co_return (co_await paged_read::callAll(result, {fields}, IfItFails::Throw)).front();
    } catch (const CallAPIException&) {
        TQDebug::LogError("a page keeps its old data: " + withCauses(std::current_exception()));
    }
    co_return nullptr;
}
