#pragma once
#include "core/tq_manager_base.hpp"
#include "engine/io/notifications.hpp"
#include <span>
#include <string_view>

/// The notifications on the device. The server says what to announce and when, the player which kinds he wants.
class LocalPush : public TQManagerBase<LocalPush> {
public:
    /// What the server announces.
    enum class NOTIFICATION_TYPE {
        PRESENT_RESULT = 1,
        EVENT_LIMIT,
        CORE_TIME,
        GACHA_UPDATE,
        NOT_LOGIN_DAY_3,
        NOT_LOGIN_DAY_30,
        IMPORTANT = 100,
        OTHER = 1000,
    };
    /// The player's switches.
    enum class NOTIFICATION_OPTION_TYPE { PRESENT_RESULT, GACHA_UPDATE, IMPORTANT, OTHER };

    struct NotificationInfo;

    struct Option {
        NOTIFICATION_OPTION_TYPE type;
        std::string_view name; ///< as the account keeps it
        std::string_view text; ///< as the player reads it
    };
    /// The switches that he is offered, in their order. `PRESENT_RESULT` has none, and is never announced.
    static std::span<const Option> NOTIFICATION_OPTION_TYPES();

    /// The device's side: `mayOverlay`, `askForOverlay`, `setEnabled`.
    static engine::Notifications& PushObject() { return *engine::notifications(); }

    /// Asks the server what to announce, as soon as there is an account, and places that in place of what was there.
    /// It does so by itself at the start and when an account was taken over. A call while it is busy begins anew.
    void appointomentNotification();
    /// The same, once a day: what is for a player who stays away moves on while he plays.
    void renew();
    bool isBusy() const { return bool(_fetching); }
    /// Takes back whatever it can have placed, also in an earlier run of the game.
    static void cancelAllNotification();

private:
    void onStart() override;
    Routine coWaitInit();

    engine::Running _fetching;
    double _placedAt = 0; ///< by `realTime(frames())`
};
