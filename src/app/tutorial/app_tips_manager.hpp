#pragma once
#include "core/tq_manager_base.hpp"
#include <map>

class TQUIContentManager;

/// Tips: short talks over a page. Some pages have one for the first time that the player comes there.
class AppTipsManager : public TQManagerBase<AppTipsManager> {
public:
    static void describe(Describe<AppTipsManager>) {}

    /// The scenario of a page's first-time tip, which counts as shown from now on. Empty when it has none, when that
    /// was shown before, and until the table of tips is loaded.
    std::string GetTipsTalkResourceID(const std::string& pageName);
    /// Plays a scenario above the current page, which comes back at its end.
    void PlayTips(const std::string& scenarioID, TQUIContentManager& pages);

private:
    void onStart() override { run(loadTable()); }
    Routine loadTable();

    std::map<std::string, std::string> infoTable; ///< scenario ids by the name of a page
};
