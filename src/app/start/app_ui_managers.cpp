#include "app/start/app_ui_managers.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/dialog_depth.hpp"
#include "core/util/upper_case.hpp"
#include "pages/calls/forget_preloads.hpp"
#include <map>

COMPONENT(AppUIContentManager)
COMPONENT(AppUIOverFrameManager)
COMPONENT(AppMaskContentManager)
COMPONENT(AppUISystemManager)
COMPONENT(AppKpiManager)

void AppUIOverFrameManager::describe(Describe<AppUIOverFrameManager> d) { d.base<TQUIOverFrameManager>(); }

static std::map<std::string, void (*)()>& preloads() {
    static std::map<std::string, void (*)()> all;
    return all;
}

bool AppUIContentManager::Preload(std::initializer_list<const char*> resIDs, void (*CallPreAPI)()) {
    for (auto id : resIDs) preloads()[upperCase(id)] = CallPreAPI;
    return true;
}

void AppUIContentManager::OnScreenChangePreloadRequest(const std::string& resID) {
    if (auto tutorial = AppTutorialManager::Instance(); tutorial && tutorial->IsTutorialMode())
        return; // it has its own data
    if (auto found = preloads().find(upperCase(resID)); found != preloads().end()) found->second();
}

void AppUISystemManager::OnScreenChageExecute(const std::string&) { forgetPreloads(); }

int AppMaskContentManager::GetPanelOffset(bool overFrame) const {
    return std::max(dialogDepth + 10'000, TQUIContentManager::GetPanelOffset(overFrame));
}
