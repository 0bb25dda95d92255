#include "pages/calls/paged_read.hpp"
#include "core/word_list.hpp"
#include "engine/sources.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include <algorithm>
#include <limits>

namespace {

/// As long as a read is tried again the page takes no touch. After `longest` seconds no try begins.
struct Effort {
    int tries;
    double longestPause, longest;
};
constexpr Effort beforeAsking{3, 2, std::numeric_limits<double>::infinity()}, beforeThrowing{4, 1, 5};
constexpr int mostPages = 1000; // all are asked for at once

struct Call {
    APIParameters fields;
    std::shared_ptr<void> result;
    bool isOver = false;
    std::exception_ptr failure; ///< of the last try
};

/// One try. Its failure doesn't break off those beside it.
Observable<engine::Unit> attempt(const records::Record* result, std::shared_ptr<Call> call) {
    return engine::stream<engine::Unit>([=](engine::Out<engine::Unit>) -> Routine {
        try {
            call->result = (co_await AppWWWManager::Instance()->call(*result, call->fields)).value_or(nullptr);
            call->isOver = true;
        } catch (const CallAPIException&) {
            call->failure = std::current_exception();
        }
    });
}

/// True: all are over.
Task<bool> tryAFewTimes(const records::Record& result, std::vector<std::shared_ptr<Call>> calls, Effort effort) {
    const AppWWWManager::Loading loading;
    const double end = AppWWWManager::Instance()->frames().time + effort.longest;
    for (int tries = 0; tries < effort.tries && AppWWWManager::Instance()->frames().time < end; ++tries) {
        co_await seconds(std::min<double>(tries, effort.longestPause));
        std::vector<Observable<engine::Unit>> open;
        for (auto& call : calls)
            if (!call->isOver) open.push_back(attempt(&result, call));
        if (!open.empty()) co_await engine::merge(open);
        if (std::ranges::all_of(calls, &Call::isOver)) co_return true;
    }
    co_return false;
}

/// Throws what the first of those that aren't over has failed with.
void throwFailure(const std::vector<std::shared_ptr<Call>>& calls) {
    std::rethrow_exception((*std::ranges::find(calls, false, &Call::isOver))->failure);
}

void logFailure(const std::vector<std::shared_ptr<Call>>& calls) {
    try {
        throwFailure(calls);
    } catch (const CallAPIException& error) {
        IObservableExtensions::logRetry(error.what());
    }
}

} // namespace

Task<std::vector<std::shared_ptr<void>>> paged_read::callAll(const records::Record& result,
                                                             std::vector<APIParameters> fieldsOfEach,
                                                             IfItFails ifItFails) {
    std::vector<std::shared_ptr<Call>> calls;
    for (auto& fields : fieldsOfEach) calls.push_back(std::make_shared<Call>(fields));
    const bool asks = ifItFails == IfItFails::Ask;
    while (!co_await tryAFewTimes(result, calls, asks ? beforeAsking : beforeThrowing)) {
        if (!asks) throwFailure(calls);
        logFailure(calls);
        co_await askToRetry(WORD_LIST::NETWORK_ERROR_MESSAGE);
    }

    std::vector<std::shared_ptr<void>> results;
    for (auto& call : calls) results.push_back(call->result);
    co_return results;
}

std::vector<APIParameters> paged_read::pagesOf(int total, int getNum, const APIParameters& fields) {
    const long long step = getNum > 0 ? getNum : total;
    if (total > 0 && total / step > mostPages) throw std::runtime_error("no list has so many pages");
    std::vector<APIParameters> pages;
    for (long long offset = 1; offset <= total; offset += step) {
        auto& page = pages.emplace_back(); // not a copy: copies share their fields, and with them the request's id
        for (auto& [name, text] : fields) page[name] = text;
        page["offset"] = std::to_string(offset);
        page["limit"] = std::to_string(getNum);
    }
    return pages;
}
