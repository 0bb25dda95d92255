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

COMPONENT(LocalPush)

namespace {

using Kind = LocalPush::NOTIFICATION_TYPE;
using Switch = LocalPush::NOTIFICATION_OPTION_TYPE;

/// How one kind is announced.
struct NotificationInfo {
    Kind notificationType;
    std::string_view name;
    Switch option;
    int pushCount = 1;       ///< so many times,
    double shiftSeconds = 0; ///< so far apart

    std::string getPushLabel(int count) const { return std::string(name) + "_" + std::to_string(count); }

    bool wanted() const { return AccountManager::Instance().getNotificationOptionValue(option); }
    void cancel() const {
        for (int n = 1; n <= pushCount; ++n) LocalPush::PushObject().cancel(getPushLabel(n));
    }
    void place(const std::string& text, double first) const {
        for (int n = 1; n <= pushCount; ++n)
            LocalPush::PushObject().schedule(getPushLabel(n), text, first + (n - 1) * shiftSeconds);
    }
};

constexpr double day = 24 * 60 * 60;
constexpr NotificationInfo allNotificationInfo[] = {
    {Kind::PRESENT_RESULT, "PRESENT_RESULT", Switch::PRESENT_RESULT},
    {Kind::EVENT_LIMIT, "EVENT_LIMIT", Switch::OTHER},
    {Kind::CORE_TIME, "CORE_TIME", Switch::OTHER},
    {Kind::GACHA_UPDATE, "GACHA_UPDATE", Switch::GACHA_UPDATE, 2, day},
    {Kind::NOT_LOGIN_DAY_3, "NOT_LOGIN_DAY_3", Switch::OTHER},
    {Kind::NOT_LOGIN_DAY_30, "NOT_LOGIN_DAY_30", Switch::OTHER},
    {Kind::IMPORTANT, "IMPORTANT", Switch::IMPORTANT},
    {Kind::OTHER, "OTHER", Switch::OTHER},
};

/// The server doubles each backslash.
std::string unescaped(std::string text) {
    for (auto at = text.find("\\\\"); at != text.npos; at = text.find("\\\\", at + 1)) text.erase(at, 1);
    return text;
}

void setAllNotification(const List<API_notice_getPushInfo::pushInfo>& pushList) {
    for (auto& kind : allNotificationInfo) {
        kind.cancel();
        if (!kind.wanted()) continue;
        for (auto& push : pushList)
            if (push && Kind(push->id) == kind.notificationType && push->notice_time > 0)
                kind.place(unescaped(push->text), engine::now() + push->notice_time);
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
    _fetching.stop();
    _fetching = run(coWaitInit());
}

Routine LocalPush::coWaitInit() {
    auto& account = AccountManager::Instance();
    co_await until([&] { return TQSystemManager::IsInit() && !account.UserID.get().empty() && PushObject().ready(); });
    PushObject().setEnabled(account.IsEnableNotification);
    // What he has switched off goes at once; the rest stays until the server has said what takes its place.
    for (auto& kind : allNotificationInfo)
        if (!kind.wanted()) kind.cancel();
    try {
        if (auto result = co_await AppWWWManager::Instance()->callWebAPIAsObservable<API_notice_getPushInfo::result>())
            setAllNotification((*result)->pushList);
    } catch (const std::exception& e) {
        TQDebug::Log("coWaitInit() : POST Failed... : ", e.what());
    }
}
