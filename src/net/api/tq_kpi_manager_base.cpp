#include "net/api/tq_kpi_manager_base.hpp"
#include "core/records/envelope.hpp"
#include "core/tq_debug.hpp"
#include "net/api/api_parameters.hpp"

COMPONENT(TQKpiManagerBase)

/// Works on a copy: a tracker may add another.
template <class F> void TQKpiManagerBase::each(const char* onError, F tell) {
    try {
        for (auto& tracker : std::vector(_customKpiTrackerList)) tell(*tracker);
    } catch (const std::exception& e) {
        TQDebug::LogError(std::string(onError) + e.what());
    }
}

void TQKpiManagerBase::TrackingUiPage(const std::string& page) {
    each("Page切り替えの行動トラッキングで例外が発生しました ", [&](auto& tracker) { tracker.OnChangeUiPage(page); });
}

void TQKpiManagerBase::TrackingUiScreen(const std::string& screen) {
    if (screen == _refererScreen) return;
    each("Screen切り替えの行動トラッキングで例外が発生しました ",
         [&](auto& tracker) { tracker.OnChangeUiScreen(screen); });
    _refererScreen = screen;
}

void TQKpiManagerBase::OnCallApiFinished(const std::string& path, const APIParameters& parameters,
                                         const API_envelope::header& response) {
    each("API呼び出しの行動トラッキングで例外が発生しました ",
         [&](auto& tracker) { tracker.OnCallWebAPI(path, parameters, response); });
}

void TQKpiManagerBase::TrackingEvent(const std::string& category1, const std::string& category2,
                                     const std::string& category3, int value) {
    each("行動トラッキングで例外が発生しました ",
         [&](auto& tracker) { tracker.OnTragkingEvent(category1, category2, category3, value); });
}

void TQKpiManagerBase::setAPITrankingParamIfExists_Req(const std::string& path,
                                                       std::map<std::string, std::any>& tracking,
                                                       const APIParameters& parameters, const std::string& name,
                                                       const std::string& trackingName) {
    if (auto* value = parameters.find(name))
        tracking[trackingName.empty() ? name : trackingName] = *value;
    else
        TQDebug::LogError("API呼出のトラッキングで、想定していたAPI Request Parameterが存在しない api=" + path +
                          ", paramName=" + name);
}
