#pragma once
#include "core/settings/settings_asset.hpp"
#include "core/settings/tq_environment_text_table.hpp"

enum class PC_PLATFORM_KIND { STANDARD, DMM, STEAM };

/// Which version this is, what it talks to and where its data come from.
struct TQGameSettings : SettingsAsset<TQGameSettings> {
    static constexpr const char* FileName = "TQGameSettings";
    static constexpr const char* Extention = ".asset";

    std::string ProductName = "アプリ名";
    std::string BundleIdentifier = "com.example.app";
    std::string officialSiteURL;         ///< with a slash at its end
    std::string androidStoreURL;         ///< where a newer version is to be had
    std::string BundleVersion = "0.0.0"; ///< the application's version, as the server and the version list know it
    int BundleVersionCode = 0;
    ENVIRONMENT_KIND currentEnvironment = ENVIRONMENT_KIND::SANDBOX;
    PC_PLATFORM_KIND pcPlatform = PC_PLATFORM_KIND::DMM;
    TQEnvironmentTextTable apiBaseURL;
    TQEnvironmentTextTable apiLongPollingURL;
    TQEnvironmentTextTable dbURL;
    TQEnvironmentTextTable assetBundleMainProjectURL;
    TQEnvironmentTextTable dmmBaseURL;
    TQEnvironmentTextTable versionInfoJsonURL;
    TQEnvironmentTextTable ChatServiceAPICode;
    bool enableAssetBundle = false; ///< the main project's resources come from packages
    std::string dbSecurityPass;     ///< from `Secrets`; counts only with `dbEncrypt`
    bool dbEncrypt = false;
    bool enableBattleDebug = false; ///< a battle has a button for testers, except in production
    bool bootToDebugMenu = false;   ///< the game begins with the developers' menu, except in production

    static bool IsCompleteSetup() { return Instance(); }
    // Of the current environment. These throw when there are no settings. An address without a scheme is a shipped
    // file.
    static std::string GetCurrentApiBaseURL();
    static std::string GetCurrentLongPollingApiBaseURL();
    static std::string GetCurrentDBURL(); ///< the shipped files when the setting is empty
    static std::string GetCurrentMainProjectAssetBundleURL();
    static std::string GetCurrentResourceProjectAssetBundleURL();
    /// Another address each second, so that nothing on the way answers with an old list.
    static std::string GetCurrentVersionInfoJsonURL();
    static std::string GetCurrentChatServiceAPICode();

    void read(const nlohmann::ordered_json&);
    /// Puts this origin, "http://127.0.0.1:8011", in place of the current game server's wherever that is named.
    void moveServer(std::string_view origin);
};
