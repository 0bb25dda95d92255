/*
 * Turns what the player does into events, counts them locally and passes them to the Api for
 * sending. Every event goes through RegisterEvent: CountEvent records it, then it goes to
 * SendEvent, either directly or, while there is no user or session, through StackEvents with a
 * delay. The constructor registers the opener itself, since its reply brings the session ID that
 * the other events need. Without a tracking address nothing gets past the counting and no worker
 * is started.
 */
#include "services/ov_client.hpp"
#include "engine/io/clock.hpp"
#include "services/ov_api.hpp"
#include "services/service_settings.hpp"
#include <fmt/format.h>
#include <stdexcept>

namespace orvanta_analytics {

using Models::numberText;

static constexpr std::string_view opener = "BuiltInInitialize";

static std::optional<OVClient>& instance() {
    Core::Api::GetInstance(); // first, so that it outlives the client
    static std::optional<OVClient> one;
    return one;
}

OVClient& OVClient::GetInstance(std::optional<Config> config) {
    if (!instance()) {
        if (!config) throw std::invalid_argument("config parameter is required on first call.");
        instance().emplace(std::move(*config), Core::Api::GetInstance());
    }
    return *instance();
}

void OVClient::DestroyInstance() { instance().reset(); }

OVClient::OVClient(Config config, Core::Api& api) : _config(std::move(config)), _api(api) {
    auto& url = _config.TrackingUrl;
    if (url.empty()) url = ServiceSettings::Address(&ServiceSettings::analyticsURL);
    // SendEvent appends `initialize` or `log` directly, so the slash has to be there.
    if (!url.empty() && !url.ends_with('/')) url += '/';
    DebugLog(fmt::format("_enableSendRequest:{}", !_config.Uid.empty()));
    // Registered before the constructor returns, so it is queued ahead of this client's other
    // events.
    RegisterEvent(std::string(opener));
    if (!url.empty()) BeginSession();
}

int OVClient::GetSessionID() const { return _api.GetSessionID(); }
void OVClient::SetSessionID(int id) { _api.SetSessionID(id); }
void OVClient::BeginSession() { _api.BeginSession(); }
void OVClient::EndSession() { _api.EndSession(); }

void OVClient::DebugLog(const std::string& text) {
    if (IsDebug) fmt::print("【OVAI】{}\n", text);
}

void OVClient::RegisterEvent(const std::string& eventName, Parameters params, double valueToSum) {
    Models::LogType event{.EventName = eventName, .Params = std::move(params), .ValueToSum = valueToSum};
    CountEvent(event);
    // CountEvent has already run, so the event still shows up in Events and EventLogs.
    if (_config.TrackingUrl.empty()) return;
    if (_config.Uid.empty() || (GetSessionID() < 1 && eventName != opener))
        StackEvents(std::move(event));
    else
        SendEvent(std::move(event), 0);
}

/// Gives the session a moment to open.
void OVClient::StackEvents(Models::LogType event) {
    DebugLog("stack " + event.EventName);
    // The worker gives up beyond this count, so an event that would have to wait for a session is
    // dropped here.
    if (_api.GetErrorCount() > Core::Api::errorLimit)
        return DebugLog(fmt::format("Can not start timer. error count:{}", _api.GetErrorCount()));
    DebugLog(fmt::format("PostRequestStackCount:{}", _api.PostRequestStackCount()));
    SendEvent(std::move(event), 500);
}

void OVClient::SendEvent(Models::LogType event, int delay) {
    // Decides the path and whether the worker looks for a session ID in the reply. Other events
    // take the ID known now; if that is still 0, Api::send fills it in later.
    const bool opens = event.EventName == opener;
    event.UserID = _config.Uid;
    if (!opens) event.SessionID = GetSessionID();
    _api.PostAsync(_config.TrackingUrl + (opens ? "initialize" : "log"), std::move(event),
                   {{"Authorization", "Bearer " + _config.WriteToken}, {"X-OV-ID", numberText(_config.ProjectId)}},
                   Core::Api::Milliseconds(delay), opens);
}

void OVClient::CountEvent(const Models::LogType& event) {
    constexpr std::size_t eventStackLimit = 128;
    auto& log = _eventLogs[event.EventName];
    log.Params = event.Params;
    ++log.Count;
    // Dropping before adding keeps at most 128: the 129th event pushes out the first. The counts
    // by name aren't affected.
    if (_events.size() >= eventStackLimit) _events.pop_front();
    _events.push_back({event.EventName, event.Params, std::int64_t(engine::now())});
}

void OVClient::PurchaseEvent(std::string itemId, std::string category, std::string currency, double price,
                             double amount) {
    // The price goes along as the text `value` and as the value to sum, not multiplied by the
    // amount: 3 items at 4.99 give 4.99 in both.
    RegisterEvent("BuiltInPurchase",
                  {{"id", itemId},
                   {"category", category},
                   {"currency", currency},
                   {"value", numberText(price)},
                   {"num_items", numberText(amount)}},
                  price);
}

void OVClient::ExchangeEvent(std::string itemId, std::string category, double price, double amount) {
    RegisterEvent(
        "BuiltInExchange",
        {{"id", itemId}, {"category", category}, {"value", numberText(price)}, {"num_items", numberText(amount)}});
}

void OVClient::PlayGameEvent(double score, double gameType, bool withFriend) {
    RegisterEvent("BuiltInPlayGame",
                  {{"with_friend", withFriend ? "True" : "False"},
                   {"score", numberText(score)},
                   {"game_type", numberText(gameType)}},
                  1);
}

void OVClient::PageViewEvent(std::string pageId, std::string category) {
    RegisterEvent("BuiltInPageView", {{"id", pageId}, {"category", category}}, 1);
}

} // namespace orvanta_analytics
