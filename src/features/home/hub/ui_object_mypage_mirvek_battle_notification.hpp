#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/widgets.hpp"

class TQUIContentBase;

/// A battle that somebody whom the player follows is fighting now.
struct MirvekBattleNotificationInfo {
    std::string MirvekName;
    int BattleID = 0;
    std::string DispTitle, DispMessage; ///< for the ribbon, and for the question; empty: the usual words
};

/// A ribbon that slides in from the left for each such battle. A tap on it offers to watch.
class UIObject_MypageMirvekBattleNotification : public AppCustomBehaviour {
public:
    static constexpr Vec3 OPEN_POS{-88, 297, 0}, CLOSE_POS{-560, 297, 0};
    static void describe(Describe<UIObject_MypageMirvekBattleNotification>);

    /// Asks the server again and again, until that says stop or fails. Ribbons come only while the page is in front.
    void StartPolling(Handle<TQUIContentBase> page);

    /// Set it, and the ribbon that shows goes at once.
    bool isForceClose = false;

private:
    Routine poll();
    Routine show(MirvekBattleNotificationInfo);
    Routine slideTo(Vec3);
    Routine offer(MirvekBattleNotificationInfo);

    Handle<UILabel> messageLabel;
    Handle<UIButton> notificationButton;
    Handle<TQUIContentBase> _page;
    engine::Running _offer;
};
