#include "pages/calls/paged_read.hpp"
#include "core/word_list.hpp"
#include "engine/sources.hpp"
#include "pages/calls/iobservable_extensions.hpp"

namespace {

constexpr int triesBeforeAsking = 3;
constexpr int mostPages = 1000; // all are asked for at once

struct Call {
    APIParameters fields;
    std::shared_ptr<void> result;
    bool isOver = false;
};

/// One try. Its failure doesn't break off those beside it.
Observable<engine::Unit> attempt(const records::Record* result, std::shared_ptr<Call> call) {
    return engine::stream<engine::Unit>([=](engine::Out<engine::Unit>) -> Routine {
        try {
            call->result = (co_await AppWWWManager::Instance()->call(*result, call->fields)).value_or(nullptr);
            call->isOver = true;
        } catch (const CallAPIException&) {
        }
    });
}

/// True: all are over.
Task<bool> tryAFewTimes(const records::Record& result, std::vector<std::shared_ptr<Call>> calls) {
    const AppWWWManager::Loading loading;
    for (int tries = 0; tries < triesBeforeAsking; ++tries) {
        co_await seconds(tries);
        std::vector<Observable<engine::Unit>> open;
        for (auto& call : calls)
            if (!call->isOver) open.push_back(attempt(&result, call));
        if (!open.empty()) co_await engine::merge(open);
        if (std::ranges::all_of(calls, &Call::isOver)) co_return true;
    }
    co_return false;
}

} // namespace

Task<std::vector<std::shared_ptr<void>>> paged_read::callAll(const records::Record& result,
                                                             std::vector<APIParameters> fieldsOfEach) {
    std::vector<std::shared_ptr<Call>> calls;
    for (auto& fields : fieldsOfEach) calls.push_back(std::make_shared<Call>(fields));
    while (!co_await tryAFewTimes(result, calls)) co_await askToRetry(WORD_LIST::NETWORK_ERROR_MESSAGE);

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
