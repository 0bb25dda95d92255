/*
 * Checks which addresses the settings hand out for an environment, how a settings file that fails
 * is reported, and how folder paths are translated. The settings live in a singleton that Reload
 * fills from a JSON file, so tests either set its fields directly or write the file and reload.
 */
#include "core/settings/tq_folder_manager.hpp"
#include "engine/io/web.hpp"
#include "support/logged.hpp"
#include "support/shipped.hpp"
#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>

TEST(TQGameSettings, AddressesFollowTheEnvironment) {
    Shipped shipped;
    auto& s = *TQGameSettings::Instance();
    const std::string beside = "file://" + shipped.root + "/content/streaming";
    s.dbURL[ENVIRONMENT_KIND::STAGING] = "https://staging/db/";
    s.versionInfoJsonURL[ENVIRONMENT_KIND::STAGING] = "https://staging/list";
    s.versionInfoJsonURL[ENVIRONMENT_KIND::SANDBOX] = "https://sandbox/list?for=1";

    s.currentEnvironment = ENVIRONMENT_KIND::STAGING;
    EXPECT_EQ(TQGameSettings::GetCurrentDBURL(), "https://staging/db/");
    // The 14 digits are added as t, after ? here and after & where the address has a query
    // already, as for the sandbox.
    EXPECT_THAT(TQGameSettings::GetCurrentVersionInfoJsonURL(),
                testing::MatchesRegex(R"(https://staging/list\?t=[0-9]{14})"));
    s.currentEnvironment = ENVIRONMENT_KIND::SANDBOX;
    EXPECT_EQ(TQGameSettings::GetCurrentDBURL(), beside) << "nothing is named: what ships with the client";
    EXPECT_THAT(TQGameSettings::GetCurrentVersionInfoJsonURL(), testing::MatchesRegex(".*for=1&t=[0-9]{14}"));
    s.currentEnvironment = ENVIRONMENT_KIND::LOCAL;
    EXPECT_EQ(TQGameSettings::GetCurrentVersionInfoJsonURL(), beside + "/version.json");
}

TEST(TQGameSettings, AFileThatCantBeReadIsNamedInTheLog) {
    Shipped shipped;
    Logged log;
    // The text is well-formed JSON, so it is its content that the settings refuse.
    engine::files::write(shipped.root + "/content/resources/Settings/TQGameSettings.json", R"({"BundleVersion": 7})");
    TQGameSettings::Reload();
    EXPECT_FALSE(TQGameSettings::IsCompleteSetup());
    EXPECT_EQ(log.count("Settings/TQGameSettings.json"), 1);
}

TEST(TQGameSettings, NoTestAsksTheServerThatAStudioHasEntered) {
    Shipped shipped;
    engine::files::write(shipped.root + "/content/resources/Settings/TQGameSettings.json",
                         R"({"currentEnvironment": "SANDBOX", "apiBaseURL": ["", "", "https://play.example/", ""]})");
    TQGameSettings::Reload();
    // The file names a server, yet under test the settings answer with a port on the local
    // machine.
    EXPECT_EQ(TQGameSettings::GetCurrentApiBaseURL(), "http://127.0.0.1:1/");
    // Passes only if the request itself reports a test failure with this text, so a test that
    // reaches for the server can't go unnoticed.
    EXPECT_NONFATAL_FAILURE(engine::WebRequest::get("https://play.example/").sendAndWait(), "asked play.example/");
}

TEST(TQFolderManager, PathsTurnIntoOneAnother) {
    Shipped shipped;
    using F = TQFolderManager;
    EXPECT_EQ(F::GetResFolderPath(DIRECTORY_ENUM::SETTINGS), "Settings");
    EXPECT_EQ(TQGameSettings::ResourcePath(), "Settings/TQGameSettings");
    const std::string device = shipped.root + "/content/Resources/Temp";
    // Assets stands for the content folder; a path outside it has no counterpart and gives
    // nullopt, as the last two checks show.
    EXPECT_EQ(F::AssetsPathToIOPath("Assets/Resources/Temp"), device);
    EXPECT_EQ(F::IOPathToAssetsPath(device), "Assets/Resources/Temp");
    // The prefix is added even though the path starts with Resources already, hence the doubled
    // name.
    EXPECT_EQ(F::ResourcesPathToAssetsPath("Resources/Temp"), "Assets/Resources/Resources/Temp");
    Logged silent;
    EXPECT_EQ(F::AssetsPathToIOPath("/etc/passwd"), std::nullopt);
    EXPECT_EQ(F::IOPathToAssetsPath("/etc/passwd"), std::nullopt);
}
