#pragma once
#include "services/ov_models.hpp"
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <list>
#include <thread>

namespace orvanta_analytics::Core {

/// Carries events to the analytics service: a queue, and the game's one worker, which sends them one at a time. No
/// frame ever waits for it.
class Api {
public:
    using Milliseconds = std::chrono::milliseconds;
    /// The failure after so many stops the worker. Successes don't lower the count.
    static constexpr int errorLimit = 10;

    /// That of the process.
    static Api& GetInstance();
    /// `pause`: between two requests.
    explicit Api(Milliseconds pause = Milliseconds(500)) : _pause(pause) {}
    ~Api() { EndSession(); }

    /// Queues an event, which is due after `interval`. One that fails goes behind the others.
    void PostAsync(std::string url, Models::LogType request, Models::Parameters headerOptions, Milliseconds interval,
                   bool isInitialize);

    /// Starts the worker, unless it runs.
    void BeginSession();
    /// Lets the worker send what it can within a moment, and ends it.
    void EndSession();

    int GetErrorCount() const { return _errorCount; }
    int PostRequestStackCount() const;

    /// What the service has issued; 0 until then. The first that is set stays.
    int GetSessionID() const { return _sessionID; }
    void SetSessionID(int);

private:
    using Clock = std::chrono::steady_clock;
    struct RequestData {
        std::string Url;
        Models::LogType RequestBody;
        Models::Parameters HeaderOptions;
        bool IsInitialize;
        Clock::time_point RequestTime;
    };

    void RequestLoop(std::stop_token);
    void send(RequestData&, std::stop_token);

    const Milliseconds _pause;
    std::atomic<int> _errorCount = 0, _sessionID = 0;

    mutable std::mutex _lock; ///< for the three below; never held during a request
    std::list<RequestData> _postRequestList;
    bool _isRunning = false, _hasWorker = false;
    std::condition_variable_any _changed;

    std::jthread _requestThread;
};

} // namespace orvanta_analytics::Core
