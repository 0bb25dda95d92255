// Nothing uses it yet.
#pragma once
#include "core/records/envelope.hpp"
#include "core/tq_debug.hpp"
#include "net/api/tq_kpi_manager_base.hpp"

/// Writes a line for all that the trackers hear, for whoever looks for a fault: hand one to `AddKpiTracker`.
class KpiTrackerDebug : public TQLib::ICustomKpiTraker {
public:
    void OnChangeUiScreen(const std::string& screen) override;
    void OnChangeUiPage(const std::string& page) override;
    /// Credentials are named, but not told.
    void OnCallWebAPI(const std::string& path, const APIParameters&, const API_envelope::header& response) override;
    void OnTragkingEvent(const std::string& category1, const std::string& category2, const std::string& category3,
                         int value) override;

    /// Where the lines go.
    std::function<void(const std::string&)> write = [](const std::string& line) { TQDebug::LogWarning(line); };
};
