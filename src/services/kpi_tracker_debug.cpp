#include "services/kpi_tracker_debug.hpp"
#include "core/records/envelope.hpp"
#include "net/api/api_parameters.hpp"
#include <algorithm>
#include <fmt/format.h>

void KpiTrackerDebug::OnChangeUiScreen(const std::string& screen) {
    write("DebugKpiTracker::OnChangeUiScreen " + screen);
}
void KpiTrackerDebug::OnChangeUiPage(const std::string& page) { write("DebugKpiTracker::OnChangeUiPage " + page); }

void KpiTrackerDebug::OnTragkingEvent(const std::string& category1, const std::string& category2,
                                      const std::string& category3, int value) {
    write(fmt::format("DebugKpiTracker::OnTragkingEvent {}, {}, {}, {}", category1, category2, category3, value));
}

void KpiTrackerDebug::OnCallWebAPI(const std::string& path, const APIParameters& fields,
                                   const API_envelope::header& response) {
    constexpr std::string_view secrets[] = {"access_token", "access_token_secret", "pass",         "password",
                                            "ctx",          "takeOverCode",        "register_code"};
    std::string told;
    for (auto& [name, text] : fields)
        told += fmt::format("{}={}, ", name, std::ranges::count(secrets, name) ? "" : text);
    write(fmt::format("DebugKpiTracker::OnCallWebAPI {}, param=[{}], [{}:{}]", path, told, response.minimumVersion,
                      response.time));
}
