#pragma once
#include "services/ov_models.hpp"
#include <atomic>
#include <cstdint>
#include <deque>
#include <map>
#include <optional>

namespace orvanta_analytics {

namespace Core {
class Api;
}

/// Who the client is at the analytics service.
struct Config {
    double ProjectId = 0;
    std::string Uid;
    std::string WriteToken, ReadToken;
    std::string TrackingUrl = {}; ///< empty: that of the settings. Without one there, events are only counted
    std::string PredictionUrl = {};
    bool IsDebug = false;
};

/// Tells the analytics service what the player does: `OVClient::GetInstance().LevelUpEvent()`. Nothing here waits, and
/// no failure comes back.
class OVClient {
public:
    using Parameters = Models::Parameters;

    /// The one client of this process, made from the first configuration that it is given. Throws
    /// `std::invalid_argument` while there has been none.
    static OVClient& GetInstance(std::optional<Config> config = {});
    /// Ends that one, as the end of the process does.
    static void DestroyInstance();
    /// Opens a session over this transport.
    OVClient(Config, Core::Api&);
    OVClient(const OVClient&) = delete;
    ~OVClient() { EndSession(); }

    void RegisterEvent(const std::string& eventName, Parameters params = {}, double valueToSum = 0);

    // The events that the service knows by itself.
    void PurchaseEvent(std::string itemId, std::string category, std::string currency, double price, double amount);
    void ViewLeaderBoardEvent() { RegisterEvent("BuiltInLeaderBoard"); }
    void LevelUpEvent() { RegisterEvent("BuiltInAchievedLevel", {}, 1); }
    void LoginBonusEvent() { RegisterEvent("BuiltInGetLoginBonus"); }
    void ExchangeEvent(std::string itemId, std::string category, double price, double amount);
    void PlayGameEvent(double score, double gameType, bool withFriend);
    void PageViewEvent(std::string pageId, std::string category);

    int GetSessionID() const;
    void SetSessionID(int);
    void BeginSession();
    void EndSession();

    const Config& config() const { return _config; }

    struct EventType {
        std::string EventName;
        OVClient::Parameters Parameters;
        std::int64_t CreatedAt; ///< seconds since 1970
    };
    /// The last 128, the oldest first.
    const std::deque<EventType>& Events() const { return _events; }
    struct EventLog {
        Parameters Params; ///< of the latest
        double Count = 0;
    };
    /// How often each was registered, by name.
    const std::map<std::string, EventLog>& EventLogs() const { return _eventLogs; }

    /// Writes a line to the console while `IsDebug`. For any thread.
    static void DebugLog(const std::string& text);
    inline static std::atomic<bool> IsDebug = false;

private:
    void StackEvents(Models::LogType);
    void SendEvent(Models::LogType, int delay);
    void CountEvent(const Models::LogType&);

    Config _config;
    Core::Api& _api;
    std::deque<EventType> _events;
    std::map<std::string, EventLog> _eventLogs;
};

} // namespace orvanta_analytics
