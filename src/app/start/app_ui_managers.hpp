#pragma once
#include "net/api/tq_kpi_manager_base.hpp"
#include "pages/tq_ui_over_frame_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"

/// The screens, stacked. As soon as one is asked for, its first calls to the server begin.
class AppUIContentManager : public TQUIContentManager {
public:
    static void describe(Describe<AppUIContentManager>) {}

    /// A page says which calls it will need: `static const bool told = AppUIContentManager::Preload({"RES_ID_…"},
    /// call);`
    static bool Preload(std::initializer_list<const char*> resIDs, void (*CallPreAPI)());
    static void OnScreenChangePreloadRequest(const std::string& resID);

protected:
    void OnPageOpenStart(const std::string& resID, const PageOpening&) override { OnScreenChangePreloadRequest(resID); }
};

/// The pages of a screen, with the navigation above them.
class AppUIOverFrameManager : public TQUIOverFrameManager {
public:
    static void describe(Describe<AppUIOverFrameManager> d);

protected:
    void OnPageOpenStart(const std::string& resID, const PageOpening&) override {
        AppUIContentManager::OnScreenChangePreloadRequest(resID);
    }
};

/// The system dialogs, above everything else.
class AppMaskContentManager : public TQUIContentManager {
public:
    static void describe(Describe<AppMaskContentManager>) {}

protected:
    void OnPageOpenStart(const std::string&, const PageOpening&) override {}
    int GetPanelOffset(bool overFrame) const override;
};

class AppUISystemManager : public TQUISystemManager {
public:
    static void describe(Describe<AppUISystemManager>) {}

protected:
    void OnScreenChageExecute(const std::string&) override;
};

class AppKpiManager : public TQKpiManagerBase {
public:
    static void describe(Describe<AppKpiManager>) {}
};
