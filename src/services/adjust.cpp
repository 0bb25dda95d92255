#include "services/adjust.hpp"
#include "app/app_debug.hpp"
#include "engine/io/attribution.hpp"
#include <nlohmann/json.hpp>

void AdjustSettings::read(const nlohmann::ordered_json& json) { json.get_to(tokens); }

static void track(Adjust::Event event, engine::Milestone milestone) {
    if (auto* settings = AdjustSettings::Instance()) milestone.token = settings->tokens[std::string(event)];
    if (!milestone.token.empty()) engine::attribute(milestone);
}

void Adjust::tqTrackEvent(Event event) { track(event, {}); }

void Adjust::tqTrackRevenueEvent(Event event, int price, const std::string& transactionId) {
    track(event, {.token = {}, .revenue = double(price), .currency = "JPY", .transaction = transactionId});
}

void Adjust::tqTrackEventWithItemCode(int itemCode) {
    static constexpr std::pair<int, Event> ADJUST_EVENTS[] = {
        {40700001, ADJUST_EVENT_BUY_PREMIUM}, {40700002, ADJUST_EVENT_BUY_PREMIUM}, {40400001, ADJUST_EVENT_VM}};
    for (auto& [code, event] : ADJUST_EVENTS)
        if (code == itemCode) {
            AppDebug::Log(itemCode);
            tqTrackEvent(event);
        }
}
