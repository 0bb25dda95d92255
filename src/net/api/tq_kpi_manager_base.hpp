#pragma once
#include "core/tq_manager_base.hpp"
#include <any>
#include <map>

class APIParameters;
namespace API_envelope {
struct header;
}

namespace TQLib {

/// Hears what the player does.
class ICustomKpiTraker {
public:
    virtual ~ICustomKpiTraker() = default;
    virtual void OnChangeUiScreen(const std::string& screen) = 0;
    virtual void OnChangeUiPage(const std::string& page) = 0;
    virtual void OnCallWebAPI(const std::string& path, const APIParameters&, const API_envelope::header& response) = 0;
    virtual void OnTragkingEvent(const std::string& category1, const std::string& category2,
                                 const std::string& category3, int value) = 0;
};

} // namespace TQLib

/// Passes what the player does on to all trackers. The first that fails ends the report, never the game.
class TQKpiManagerBase : public TQManagerBase<TQKpiManagerBase> {
public:
    void AddKpiTracker(std::shared_ptr<TQLib::ICustomKpiTraker> tracker) {
        _customKpiTrackerList.push_back(std::move(tracker));
    }

    void TrackingUiPage(const std::string& page);
    /// A screen that is reported twice in a row is told once.
    void TrackingUiScreen(const std::string& screen);
    void OnCallApiFinished(const std::string& path, const APIParameters&, const API_envelope::header& response);
    void TrackingEvent(const std::string& category1, const std::string& category2, const std::string& category3,
                       int value);

    /// Copies a parameter of a call into what a tracker sends, under its own name unless another is given.
    static void setAPITrankingParamIfExists_Req(const std::string& path, std::map<std::string, std::any>& tracking,
                                                const APIParameters&, const std::string& name,
                                                const std::string& trackingName = {});

private:
    template <class F> void each(const char* onError, F tell);
    std::vector<std::shared_ptr<TQLib::ICustomKpiTraker>> _customKpiTrackerList;
    inline static std::string _refererScreen;
};
