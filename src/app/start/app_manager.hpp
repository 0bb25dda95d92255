#pragma once
#include "app/app_define.hpp"
#include "resources/loading/tq_system_manager.hpp"

class TQUIFaderObjectBase;

/// The root of the running game: it brings the data up to date, adds every manager, and opens the first screen.
class AppManager : public TQSystemManager {
public:
    static void describe(Describe<AppManager> d);

    /// Keys among the plain preferences.
    static constexpr const char* LATEST_VERSION_NUMBER = "LATEST_VERSION_NUMBER";
    static constexpr const char* DOWNLOAD_COMPLETE = "DOWNLOAD_COMPLETED";
    /// After so many seconds without a touch the screen may go dark.
    static constexpr int SLEEP_TIMEOUT_SEC = 180;

    /// The version of the local databases, as the server knows it.
    inline static std::string DBVer;

    /// Begins anew from the boot scene. The account and the save file stay.
    static void Restert();
    static void SetFrameLate(AppDefine::FPS_LEVEL);

    // The first touch, as it is in this frame. The place is in page units.
    static Vec2 TouchScreenPos();
    static bool IsTouchNow();
    static bool IsTouchTimingNow(); ///< it began in this frame

    /// The resource id of what a server's file path names; empty for an empty path.
    static std::string GetFilePathToResourceID(AppDefine::RESOURCE_TYPE type, const std::string& filepath,
                                               int subId = 0);

protected:
    void onStart() override;

private:
    Routine startUp();
    Routine updateData();
    void addManagers();
    void applySettings();

    std::string _ReleaseBootSceneName = "RES_ID_UISCREENTITLE";
    float _updateViewSeconds = 0; ///< how long the view of the data update stays when it is done, untouched
    Handle<Object> GUIRootMain;   ///< pages are made below it
    Handle<TQUIFaderObjectBase> MaskObject;
};
