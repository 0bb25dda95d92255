#include "app/account_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/tq_debug.hpp"
#include "core/util/tq_utility.hpp"
#include "core/util/whole_number.hpp"
#include "engine/io/clock.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include <algorithm>
#include <fmt/format.h>

AccountManager& AccountManager::Instance() {
    static AccountManager one;
    return one;
}

AccountManager::AccountManager() {
    for (auto& option : LocalPush::NOTIFICATION_OPTION_TYPES())
        _notifications.try_emplace(option.type, std::string(option.name), true);
}

bool AccountManager::getNotificationOptionValue(LocalPush::NOTIFICATION_OPTION_TYPE option) const {
    auto found = _notifications.find(option);
    return found != _notifications.end() && found->second;
}

void AccountManager::setNotificationOptionValue(LocalPush::NOTIFICATION_OPTION_TYPE option, bool wanted) {
    if (auto found = _notifications.find(option); found != _notifications.end()) found->second = wanted;
}

void AccountManager::SetupTipsShowedProperty(const std::string& key) {
    if (std::ranges::none_of(_tips, [&](auto& tip) { return tip->Key == key; }))
        _tips.push_back(std::make_unique<TQUtil_RecordStringProperty>(key, "0"));
}

void AccountManager::setTipsShowed(const std::string& key, const std::string& text) {
    for (auto& tip : _tips)
        if (tip->Key == key) *tip = text;
}

std::string AccountManager::getTipsShowed(const std::string& key) const {
    for (auto& tip : _tips)
        if (tip->Key == key) return *tip;
    return "1";
}

std::vector<TQUtil_RecordStringProperty*> AccountManager::migrationTargetStringList() {
    std::vector<TQUtil_RecordStringProperty*> all = {&UserName,
                                                     &UserTmpPay,
                                                     &TutorialStep,
                                                     &IsVolumeReseted,
                                                     &BgmVolume,
                                                     &SEVolume,
                                                     &VoiceVolume,
                                                     &BattleFPS,
                                                     &OtherFPS,
                                                     &PostFilterEnable,
                                                     &HighQualityEnable,
                                                     &IsEnableNotification,
                                                     &MigrationVesionCode,
                                                     &IsTwitterPostSetting,
                                                     &IsFirstMigration};
    for (auto& option : _notifications) all.push_back(&option.second);
    for (auto& tip : _tips) all.push_back(tip.get());
    return all;
}

std::string AccountManager::exportEncryptMigrationData() {
    std::string settings;
    for (auto* record : migrationTargetStringList()) {
        std::string text = *record;
        std::erase(text, '\t');
        settings += record->Key + ":" + text + "\t";
    }
    return TQUtility::EncryptRJ256(settings);
}

bool AccountManager::importMigrationData(const std::string& encrypted) {
    std::string settings;
    try {
        settings = TQUtility::DecryptRJ256(encrypted);
    } catch (const std::invalid_argument&) {
    }
    bool any = false;
    for (std::size_t at = 0; at < settings.size();) {
        const auto end = std::min(settings.find('\t', at), settings.size());
        auto entry = settings.substr(at, end - at);
        at = end + 1;
        entry.erase(entry.find_last_not_of('\0') + 1); // older clients kept the cipher's filling in their texts
        const auto colon = entry.find(':');
        if (colon == 0 || colon == entry.npos) {
            if (!entry.empty()) TQDebug::LogWarning("移行できない情報をスキップします");
            continue;
        }
        any = true;
        for (auto* record : migrationTargetStringList())
            if (record->Key == entry.substr(0, colon)) *record = entry.substr(colon + 1);
    }
    if (!any) TQDebug::LogError("ユーザ情報が不正です");
    return any;
}

bool AccountManager::restore(int userID, const std::string& userName, const std::string& password,
                             const std::string& settings) {
    if (userName.empty() || !restore(userID, password, settings)) return false;
    UserName = userName; // that in the settings is as old as they are
    return true;
}

bool AccountManager::restore(int userID, const std::string& password, const std::string& settings) {
    if (userID == -1 || password.empty() || settings.empty()) return false;
    bool isWhole = false;
    PrefsWrapper::withNextSave([&] {
        if (!(isWhole = importMigrationData(settings))) return;
        Password = password;
        UserID = std::to_string(userID); // after the password: with it there is an account
        IsLobiExternalAction = true;
    });
    if (!isWhole) return false;
    // It is saved now, and `AppManager` tells him if that fails. So a kill leaves the whole account or none of it.
    UserID.tell();
    restored.next();
    return true;
}

void AccountManager::forget() {
    for (auto* text : {&UserID, &Password, &UserName, &UserTmpPay, &TutorialStep, &GreetingText}) *text = "";
    UserAgeDiv = 0;
    IsFirstMigration = true;
}

std::string AccountManager::getEncryptUserInfo() {
    const auto now = engine::localDate();
    return TQUtility::EncryptRJ256(fmt::format("{}::{}::{:02}{:02}{:02}{:02}{:02}", getUserId(), getPassword(),
                                               now.month, now.day, now.hour, now.minute, now.second));
}

int AccountManager::getUserId() { return wholeNumber(UserID.get()).value_or(-1); }

std::string AccountManager::AppVersion() {
    auto* settings = TQGameSettings::Instance();
    return settings ? settings->BundleVersion : "";
}
