#pragma once
#include "app/app_define.hpp"
#include "core/util/whole_number.hpp"
#include "net/api/itq_user_info.hpp"
#include "net/preferences/tq_util_record_property.hpp"
#include "services/local_push.hpp"
#include <map>
#include <memory>

/// A stored setting that is a number, a flag or a choice. Its text is decimal; one that isn't reads as the initial
/// value.
template <class T> class AccountSetting : public TQUtil_RecordStringProperty {
public:
    AccountSetting(std::string key, T initial)
        : TQUtil_RecordStringProperty(std::move(key), std::to_string(int(initial))), _initial(initial) {}

    T value() const {
        const auto number = wholeNumber(get());
        if (!number) return _initial;
        if constexpr (std::is_same_v<T, bool>) return number == 1;
        return T(*number);
    }
    operator T() const { return value(); }
    AccountSetting& operator=(T value) {
        return TQUtil_RecordStringProperty::operator=(std::to_string(int(value))), *this;
    }

private:
    const T _initial;
};

/// The account and the settings of this device. All is kept encrypted, and each can be observed. It outlives restarts.
class AccountManager : public TQLib::ITQUserInfo {
public:
    static AccountManager& Instance();
    /// The version of this build.
    static std::string AppVersion();

    /// Has this device an account, registered here or taken over?
    bool hasAccount() const { return !UserID.get().empty(); }

    TQUtil_RecordStringProperty UserID{"USER_ID", ""}; ///< the server's number; empty before the registration
    TQUtil_RecordStringProperty Password{"PASSWORD", ""};
    TQUtil_RecordStringProperty UserName{"USER_NAME", ""};
    TQUtil_RecordStringProperty UserTmpPay{"USER_TMP_PAY", ""};
    AccountSetting<int> UserAgeDiv{"AGE_DIV", 0};
    TQUtil_RecordStringProperty TutorialStep{"TUTORIAL_STEP", ""};
    AccountSetting<bool> IsVolumeReseted{"IS_VOLUME_RESETED", false};
    AccountSetting<int> BgmVolume{"BGM_VOLUME", 50}; ///< 0 to 100, like the next two
    AccountSetting<int> SEVolume{"SE_VOLUME", 50};
    AccountSetting<int> VoiceVolume{"VOICE_VOLUME", 100};
    AccountSetting<AppDefine::FPS_LEVEL> BattleFPS{"BATTLE_FPS", AppDefine::HIGH};
    AccountSetting<AppDefine::FPS_LEVEL> OtherFPS{"OTHER_FPS", AppDefine::NORMAL};
    AccountSetting<bool> PostFilterEnable{"POSTFILTER_ENABLE", true};
    AccountSetting<bool> HighQualityEnable{"HIGHQUALITY_ENABLE", true};
    AccountSetting<bool> IsTwitterPostSetting{"TWITTER_POST_SETTING", true};
    AccountSetting<bool> IsFirstMigration{"FIRST_MIGRATION", true};
    TQUtil_RecordStringProperty GreetingText{"GREETING_TEXT", ""};
    AccountSetting<int> MigrationVesionCode{"APP_VERSION_CODE", 1};
    AccountSetting<bool> IsEnableNotification{"ENABLE_NOTIFICATION", true};
    AccountSetting<bool> IsLobiExternalAction{"LOBI_EXTERNAL_ACTION", false};

    /// Which kinds of notifications the player wants. One that he isn't offered is off for good.
    bool getNotificationOptionValue(LocalPush::NOTIFICATION_OPTION_TYPE option) const;
    void setNotificationOptionValue(LocalPush::NOTIFICATION_OPTION_TYPE option, bool wanted);

    /// Whether a tip has been shown: "1" once it was, and for one that nobody has set up.
    void SetupTipsShowedProperty(const std::string& key);
    void setTipsShowed(const std::string& key, const std::string& text);
    std::string getTipsShowed(const std::string& key) const;

    /// The settings for the player's next device, encrypted. His id and password aren't among them.
    std::string exportEncryptMigrationData();
    /// Takes such settings over. False, with nothing changed, when they can't be read.
    bool importMigrationData(const std::string& encrypted);

    /// Takes a whole account over, as the server hands it back. False, with nothing changed, when something is missing.
    bool restore(int userID, const std::string& userName, const std::string& password, const std::string& settings);
    /// The same from a server that doesn't tell the name: it is among the settings.
    bool restore(int userID, const std::string& password, const std::string& settings);
    /// Told after that.
    Subject<> restored;
    /// The settings stay: they are the player's, whatever his account.
    void forget();

    std::string getEncryptUserInfo() override;
    int getUserId() override;
    std::string getPassword() override { return Password; }
    std::string getAppVersion() override { return AppVersion(); }

private:
    AccountManager();
    std::vector<TQUtil_RecordStringProperty*> migrationTargetStringList();

    std::map<LocalPush::NOTIFICATION_OPTION_TYPE, AccountSetting<bool>> _notifications;
    std::vector<std::unique_ptr<TQUtil_RecordStringProperty>> _tips; ///< in the order set up
};
