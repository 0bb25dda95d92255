#pragma once
#include "core/tq_manager_base.hpp"
#include "pages/tq_ui_content_manager.hpp"

/// How a screen is changed to: `setScreenChange("RES_ID_UISCREENSHOP", {.subPage = "RES_ID_UIPAGEGEMSHOP"})`.
struct ScreenChange {
    std::string subPage = {}; ///< opens first, in place of the screen's default page
    Ref<TQUIContentBase::SenderBase> sender = {};
    bool isForceSamePage = false; ///< even when it is the current screen
};

/// Every change of screens goes through here. It keeps one request, and carries it out as soon as nothing changes. The
/// title replaces whatever was asked for, and is kept until it is there.
class TQUISystemManager : public TQManagerBase<TQUISystemManager> {
public:
    /// Asks for a screen. Ignored while another request is kept, and when the screen is already there.
    static void setScreenChange(const std::string& sceneName, ScreenChange how = {});
    /// The way out of every failure.
    static void backToTitle();

    /// Is the current screen replaced in the next frame? A touch that still comes was meant for what it did before.
    static bool isLeaving();
    /// Does a screen change run?
    static bool IsExecOpenReqest();
    /// The resource id of the screen that was opened last, in upper case.
    std::string CurrentSceneName() const;
    /// The screen that was asked for and is still to come, or empty.
    static const std::string& requested() { return Instance()->_requestSceneName; }
    /// The screen to begin with.
    void BootSceneName(std::string sceneName) { _BootSceneName = std::move(sceneName); }
    /// The manager whose pages are the screens.
    TQUIContentManager& CacheStackManager() const;

protected:
    /// A request was stored.
    virtual void OnScreenChageExecute(const std::string& /*screenName*/) {}
    void onStart() override;
    void onUpdate() override;

private:
    Routine boot();
    bool isBetween() const;
    void request(const std::string& sceneName, ScreenChange how);

    std::string _BootSceneName, _CurrentSceneName, _requestSceneName;
    ScreenChange _request;
};

inline void backToTitle() { TQUISystemManager::backToTitle(); }
