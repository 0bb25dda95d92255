/*
 * Sends queued events as JSON from one background thread. PostAsync appends a record; RequestLoop
 * takes the first in the list that is due and hands it to send, which fills in the session ID and
 * posts it through Request. Failures travel as exceptions up to RequestLoop, which counts them and
 * moves the record to the back. The lock covers the list and the two flags and is open during a
 * request, while the session ID and the error count are atomics.
 */
#include "services/ov_api.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/web_worker.hpp"
#include "engine/log.hpp"
#include "services/ov_client.hpp"
#include <algorithm>
#include <fmt/format.h>

namespace orvanta_analytics::Core {

namespace {

/// How long the end of the program waits for what is still queued.
constexpr Api::Milliseconds lastChance(300);
constexpr double timeout = 30; // seconds

std::string lines(const engine::WebFields& headers) {
    std::string text;
    // The Authorization header keeps its name here but loses its value, so the token isn't written
    // to the console.
    for (auto& [name, value] : headers)
        text += fmt::format("{}{}: {}", text.empty() ? "" : "\n", name, name == "Authorization" ? "" : value);
    return text;
}

/// Posts a JSON text and gives the reply's. Throws for any failure.
std::string Request(const std::string& url, const std::string& body, const engine::WebFields& headerOptions,
                    std::stop_token stop) {
    OVClient::DebugLog(fmt::format("【Request】\nurl:{}\nrequestBody:{}\nheader:{}", url, body, lines(headerOptions)));
    engine::WebRequest request{.url = url,
                               .method = "POST",
                               .headers = headerOptions,
                               .body = body,
                               .timeout = timeout,
                               .followsRedirections = false};
    request.headers.emplace_back("Content-Type", "application/json");
    OVClient::DebugLog("【RequestHeader】\n" + lines(request.headers));
    const auto reply = engine::sendUnlessStopped(request, stop);
    if (!reply.ok()) throw std::runtime_error(reply.error);
    OVClient::DebugLog("【ResponseHeader】\n" + lines(reply.headers));
    OVClient::DebugLog("【Response】\n" + reply.body);
    return reply.body;
}

} // namespace

Api& Api::GetInstance() {
    static Api instance;
    return instance;
}

void Api::PostAsync(std::string url, Models::LogType request, Models::Parameters headerOptions, Milliseconds interval,
                    bool isInitialize) {
    std::lock_guard alone(_lock);
    _postRequestList.push_back(
        {std::move(url), std::move(request), std::move(headerOptions), isInitialize, Clock::now() + interval});
}

int Api::PostRequestStackCount() const {
    std::lock_guard alone(_lock);
    return int(_postRequestList.size());
}

void Api::SetSessionID(int id) {
    // Only a value below 1 is replaced. If another thread gets in between, the exchange fails and
    // reloads `known`, so an ID that came first ends the loop.
    for (int known = _sessionID; known < 1 && !_sessionID.compare_exchange_weak(known, id);) {
    }
}

void Api::BeginSession() {
    {
        std::lock_guard alone(_lock);
        if (_hasWorker) return;
        // Both are set before the thread starts: with `_isRunning` still false and an empty list,
        // RequestLoop would end at once.
        _hasWorker = _isRunning = true;
    }
    OVClient::DebugLog("Api::BeginSession()");
    _requestThread = std::jthread([this](std::stop_token stop) { RequestLoop(stop); });
}

void Api::EndSession() {
    {
        std::unique_lock alone(_lock);
        _isRunning = false;
        _changed.notify_all();
        // With `_isRunning` cleared every queued event is due and the pauses end. The wait gives
        // up the lock, so the worker can use the time; without a worker it returns at once.
        _changed.wait_for(alone, lastChance, [this] { return !_hasWorker; });
    }
    // This must happen outside the lock: the worker needs the lock to finish, and the join would
    // never return.
    _requestThread = {}; // stops and joins it
}

void Api::RequestLoop(std::stop_token stop) {
    std::unique_lock alone(_lock);
    while ((_isRunning || !_postRequestList.empty()) && !stop.stop_requested()) {
        // Only the worker takes from the list, so its record stays while others append.
        const auto due = std::ranges::find_if(
            _postRequestList, [this](auto& request) { return !_isRunning || request.RequestTime <= Clock::now(); });
        if (due != _postRequestList.end()) try {
                // Opened for the request, so that PostAsync doesn't wait for the network. An
                // exception from send arrives with the lock still open, which is why the handler
                // takes it again.
                alone.unlock();
                send(*due, stop);
                alone.lock();
                _postRequestList.erase(due);
            } catch (const std::exception& e) {
                OVClient::DebugLog(fmt::format("【Exception】{}\n\n{}", e.what(), due->Url));
                alone.lock();
                if (++_errorCount > errorLimit)
                    engine::logError("no more analytics: " + placeOf(due->Url) + ": " + e.what());
                // Its time stays in the past, so it is due again, but only after the due ones that
                // now stand before it.
                _postRequestList.splice(_postRequestList.end(), _postRequestList, due);
            }
        if (_errorCount > errorLimit) break;
        // PostAsync doesn't wake the worker, so even an event without delay can wait for one
        // `_pause`.
        _changed.wait_for(alone, stop, _pause, [this] { return !_isRunning; });
    }
    _hasWorker = _isRunning = false;
    _changed.notify_all();
    OVClient::DebugLog("Api::EndSession()");
}

void Api::send(RequestData& request, std::stop_token stop) {
    auto& event = request.RequestBody;
    // An event queued before the session opened still has 0 and gets the ID now. Without an ID it
    // counts as a failure and goes to the back.
    if (!request.IsInitialize && !event.SessionID) {
        if (_sessionID < 1) throw std::runtime_error("Failed to get session ID");
        event.SessionID = _sessionID;
    }
    const auto reply = Request(request.Url, event.ToJson(), request.HeaderOptions, stop);
    if (!request.IsInitialize) return;
    SetSessionID(Models::ResponseInitializeType::FromJson(reply).SessionID);
    if (_sessionID < 1) throw std::runtime_error("Failed to get session ID"); // no event could follow: ask again
}

} // namespace orvanta_analytics::Core
