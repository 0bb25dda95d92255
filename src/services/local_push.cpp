#include "services/local_push.hpp"
#include "app/account_manager.hpp"
#include "core/records/notice.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include "engine/window/application.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include "services/icon_badge_cleaner_binding.hpp"
#include "services/notification_info.hpp"

COMPONENT(LocalPush)

namespace {

using Kind = LocalPush::NOTIFICATION_TYPE;
using Switch = LocalPush::NOTIFICATION_OPTION_TYPE;

constexpr double day = 24 * 60 * 60;

/// Each kind, and the switch that it is under.
const struct Entry {
    LocalPush::NotificationInfo info;
    Switch option;

    bool wanted() const { return AccountManager::Instance().getNotificationOptionValue(option); }
} allNotificationInfo[] = {
    {{Kind::PRESENT_RESULT, "PRESENT_RESULT"}, Switch::PRESENT_RESULT},
    {{Kind::EVENT_LIMIT, "EVENT_LIMIT"}, Switch::OTHER},
    {{Kind::CORE_TIME, "CORE_TIME"}, Switch::OTHER},
    {{.notificationType = Kind::GACHA_UPDATE, .name = "GACHA_UPDATE", .pushCount = 2, .shiftSeconds = 7 * day},
     Switch::GACHA_UPDATE},
    {{Kind::NOT_LOGIN_DAY_3, "NOT_LOGIN_DAY_3"}, Switch::OTHER},
    {{Kind::NOT_LOGIN_DAY_30, "NOT_LOGIN_DAY_30"}, Switch::OTHER},
    {{Kind::IMPORTANT, "IMPORTANT"}, Switch::IMPORTANT},
    {{Kind::OTHER, "OTHER"}, Switch::OTHER},
};

void setAllNotification(const List<API_notice_getPushInfo::pushInfo>& pushList) {
    for (auto& push : pushList)
        for (auto& kind : allNotificationInfo) {
            if (!push || Kind(push->id) != kind.info.notificationType || !kind.wanted()) continue;
            auto info = kind.info;
            info.comment = push->text;
            info.appointomentNotification(LocalPush::PushObject(), engine::now() + push->notice_time);
        }
}

} // namespace

std::span<const LocalPush::Option> LocalPush::NOTIFICATION_OPTION_TYPES() {
    static const Option offered[] = {
        {Switch::GACHA_UPDATE, "GACHA_UPDATE", WORD_LIST::NOTIFICATION_OPTION_GACHA_UPDATE},
        {Switch::IMPORTANT, "IMPORTANT", WORD_LIST::NOTIFICATION_OPTION_IMPORTANT},
        {Switch::OTHER, "OTHER", WORD_LIST::NOTIFICATION_OPTION_OTHER},
    };
    return offered;
}

void LocalPush::onStart() {
    appointomentNotification();
    AccountManager::Instance().restored.subscribe(this, [this] { appointomentNotification(); });
    engine::Application::of(*this).paused.skip(1).subscribe(this, [](bool paused) {
        if (!paused) IconBadgeCleanerBinding::Clean();
    });
}

void LocalPush::appointomentNotification() {
    _placedAt = 0;
    _fetching.stop();
    _fetching = run(coWaitInit());
}

void LocalPush::renew() {
    if (!isBusy() && (!_placedAt || engine::realTime(frames()) - _placedAt > day)) appointomentNotification();
}

void LocalPush::cancelAllNotification() {
    for (auto& kind : allNotificationInfo) kind.info.cancelAppointoment(PushObject());
}

Routine LocalPush::coWaitInit() {
    auto& account = AccountManager::Instance();
    co_await until([&] { return TQSystemManager::IsInit() && account.hasAccount() && PushObject().ready(); });
    PushObject().setEnabled(account.IsEnableNotification);
    // What he has switched off goes at once; the rest stays until the server has said what takes its place.
    for (auto& kind : allNotificationInfo)
        if (!kind.wanted()) kind.info.cancelAppointoment(PushObject());
    try {
        const auto result =
            co_await AppWWWManager::Instance()->callWebAPIAsObservable<API_notice_getPushInfo::result>();
        if (!result || !*result) co_return;
        cancelAllNotification();
        setAllNotification((*result)->pushList);
        _placedAt = engine::realTime(frames());
    } catch (const std::exception& e) {
        TQDebug::Log("coWaitInit() : POST Failed... : ", e.what());
    }
}
