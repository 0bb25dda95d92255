#include "app/app_resolution_changer.hpp"
#include "app/start/app_manager.hpp"
#include "app/start/app_ui_managers.hpp"
#include "app/watched_battles.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/preferences.hpp"
#include "features/title/ui_object_bundle_download.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "resources/loading/tq_data_parser_bundle_info.hpp"
#include "support/logged.hpp"
#include "support/outage.hpp"
#include "support/traveller.hpp"
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace fs = std::filesystem;

namespace {

/// A server's folder in which other data can be published.
struct Served {
    Served() {
        fs::remove_all(folder);
        fs::copy(fs::absolute(BUILD_DIR "/content"), folder,
                 fs::copy_options::recursive | fs::copy_options::create_hard_links);
    }
    ~Served() { fs::remove_all(folder); }

    /// A version as the list names it: "DBVer".
    std::string version(const std::string& name) const {
        return nlohmann::json::parse(engine::files::read(list))[0][name];
    }
    /// The same data under a new version. The old ones are gone, and the list has yet to be told.
    void move(const std::string& place, const std::string& before) const {
        fs::rename(folder / "server" / place / before, folder / "server" / place / ("next-" + before));
    }
    void tell(const std::string& before) const {
        std::string text = engine::files::read(list);
        engine::files::write(list, text.insert(text.find(before), "next-"));
    }

    const std::string test = testing::UnitTest::GetInstance()->current_test_info()->name(); ///< others run meanwhile
    const fs::path folder = fs::absolute(BUILD_DIR "/served-" + test), list = folder / "server/version.json";
};

} // namespace

TEST(Boot, TellsEachStepOfTheUpdateAndTriesAFailedOneAgain) {
    Player player("/content/client");
    player.server.at("/version.json 1 status=503");
    Logged log;
    std::string said, last;
    double failed = 0, again = 0;
    auto& time = player.screen.world.frames.time;
    ASSERT_TRUE(player.until([&] {
        player.tap("area"); // in vain, until all is there
        const std::string now = player.text("_stateLabel");
        if (now == last) return TQSystemManager::IsInit();
        said += (last = now) + "|";
        if (now.ends_with("リトライ中です...")) failed = time, player.plays(1), player.look("boot-1-retry");
        if (now == "データ取得中...")
            again = time, player.screen.picture = player.screen.screenshot(), player.screen.keep("boot-2-update");
        return false;
    }));
    EXPECT_EQ(said, "バージョン情報取得中...|バージョン情報の取得に失敗しました\nリトライ中です...|データ取得中...|"
                    "ヘッダデータ取得中...||");
    EXPECT_EQ(log.count("/version.json: 503"), 1);
    EXPECT_NEAR(again - failed, 5, 0.3);
    EXPECT_LT(time - again, 2) << "a touch spares him the three seconds";
}

TEST(Boot, StartsAnewWhenTheServerHasNewDatabases) {
    const Served served;
    Player player("/content/client", served.folder);
    ASSERT_TRUE(Traveller(player).goesHome());
    const std::string id = AccountManager::Instance().UserID;
    AppParsedInfo_WatchedBattleInfo watched;
    watched.watchedBattleID = 42;
    watched.Insert(true), watched.Insert(true);

    for (int update = 1; update <= 2; ++update) {
        const std::string before = AppManager::DBVer;
        served.move("db", before), served.tell(before);
        player.server.restart();

        TQUISystemManager::setScreenChange("RES_ID_UIScreenMypage", {.isForceSamePage = true});
        ASSERT_TRUE(player.until([&] { return player.isAsked(); })) << update;
        player.look("boot-3-new-version");
        EXPECT_EQ(player.text("_titleLabel"), "更新があります");
        ASSERT_TRUE(player.tap("btOk"));
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
        EXPECT_EQ(AppManager::DBVer, "next-" + before);
        EXPECT_EQ(
            engine::Preferences(engine::folders().data + "/preferences").number(AppManager::DOWNLOAD_COMPLETE, -1), 0)
            << "the packages are looked at again, also when he quits here";

        Traveller again(player);
        EXPECT_TRUE(again.goesHome() && again.told.empty()) << again.fault;
    }
    EXPECT_EQ(AccountManager::Instance().UserID.get(), id);
    EXPECT_EQ(AppDataParser_WatchedBattleTbl::Instance().ParseSearchList("BATTLE_ID", "42").size(), 1u)
        << "his own data stay";
}

TEST(Boot, EachClientPlaysWithItsOwnDataThoughTheServerNamesNewerOnes) {
    const Served served;
    const std::string ours = served.version("AppVer"), before = served.version("DBVer"), newer = "next-" + before;
    fs::copy(served.folder / "server/db" / before, served.folder / "server/db" / newer,
             fs::copy_options::recursive | fs::copy_options::create_hard_links);
    auto list = nlohmann::json::parse(engine::files::read(served.list));
    list.push_back(list[0]), list[1]["AppVer"] = "9.0.0", list[1]["DBVer"] = newer;
    engine::files::write(served.list, list.dump());
    const auto shipped = nlohmann::json::parse(engine::files::read(served.folder / "streaming/version.json"));

    const std::tuple<std::string, std::string, std::string> clients[] = {
        {"/content", ours, shipped[0]["DBVer"]}, // with all in it
        {"/content/client", "9.0.0", newer},
        {"/content/client", ours, before}};
    for (auto& [content, version, data] : clients) {
        Player player(content, served.folder);
        player.server.always("version=" + newer);
        TQGameSettings::Instance()->BundleVersion = version;
        player.start();
        Traveller traveller(player);
        EXPECT_TRUE(traveller.goesHome() && traveller.told.empty()) << content << version << traveller.fault;
        EXPECT_EQ(AppManager::DBVer, data);
    }
}

TEST(Boot, WhoComesWhileNewDataArePublishedGetsThem) {
    const Served served;
    const std::string data = served.version("DBVer"), packages = served.version("MainProjBundleSigneture");
    served.move("db", data);
    Player player("/content/client", served.folder);
    ASSERT_TRUE(player.until([&] { return player.text("_stateLabel").ends_with("リトライ中です..."); }));
    served.tell(data);
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main") && player.tap("btNext"));

    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    served.move("packages", packages), served.tell(packages);
    player.server.restart();
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(givesUp(player));
    Traveller newcomer(player);
    EXPECT_TRUE(newcomer.goesHome() && newcomer.told.empty()) << newcomer.fault;
}

TEST(Boot, FetchesPackagesAtTheTitleAndAsksOnceForAllThatFail) {
    Player player("/content/client");
    {
        Logged log;
        player.registers();
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
        player.plays(5), player.look("packages-1-title");
        EXPECT_EQ(log.lines, std::vector<std::string>()) << "the title lacks nothing";
        EXPECT_FALSE(fs::exists(engine::folders().cache + "/packages/battle"));
    }
    auto orderForAll = [&](bool preload, const std::string& order) {
        std::string lines;
        auto version = TQSystemManager::getVersionInfo();
        for (auto& package : UIObjectBundleDownload::Missing(preload))
            for (auto& project : {version->MainProjBundleSigneture, version->ResProjBundleSigneture})
                lines += "/packages/" + project + "/Android//" + package->_bundleName + " 1 " + order + "\n";
        player.server.at(lines);
    };
    ASSERT_TRUE(player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    player.look("packages-2-notice");

    orderForAll(true, "stall"), player.patience = 0;
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_BundleDownloadDialog"));
    player.look("packages-3-download");
    EXPECT_EQ(player.screen.sleepsAfter, 0);
    const std::string tip = player.text("_messageLabel");
    player.plays(4);
    EXPECT_NE(player.text("_messageLabel"), tip);

    orderForAll(false, "status=500"), player.patience = 10;
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    player.look("packages-4-failed");
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.until([&] { return !player.isAsked(); }));
    Traveller rest(player);
    EXPECT_TRUE(rest.goesHome() && !rest.wasAsked) << rest.fault;
    EXPECT_TRUE(UIObjectBundleDownload::Missing(true).empty() && UIObjectBundleDownload::Missing(false).empty());
    EXPECT_EQ(player.screen.sleepsAfter, AppManager::SLEEP_TIMEOUT_SEC);
}

/// As a full disk does: no new file can be written.
static void blockPreferences() {
    const std::string file = engine::folders().data + "/preferences";
    PrefsWrapper::HasKey(""); // they have been read
    fs::create_directories(file + ".next/in the way");
}

TEST(Boot, WhatMustLastAndCantBeWrittenIsToldToThePlayer) {
    Logged log;
    for (bool hasStarted : {false, true}) {
        Player player;
        if (hasStarted) ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
        blockPreferences();
        if (hasStarted) AccountManager::Instance().restore(7, "p", TQUtility::EncryptRJ256("USER_NAME:a\t"));
        EXPECT_TRUE(player.until([&] { return player.text("_labelTitle") == "エラー"; }, 5)) << hasStarted;
    }
}

TEST(Boot, PackagesOutlastMonthsAwayAndAStrayFileAmongThemStopsNothing) {
    Player player;
    const std::string package = engine::folders().cache + "/packages/shop/1";
    fs::create_directories(engine::files::folderOf(package));
    engine::files::write(package, "x");
    fs::last_write_time(package, fs::file_time_type::clock::now() - std::chrono::days(100));
    engine::files::write(engine::folders().cache + "/packages/stray", "x");
    player.start();
    EXPECT_TRUE(player.waitsFor("UIPageTitle_Main"));
    EXPECT_TRUE(fs::exists(package)) << "else he downloads it anew";
}

TEST(Boot, AShippedTemplateFindsItsPictureInAPackage) {
    Player player("/content/client");
    ASSERT_TRUE(Traveller(player).goesHome());
    player.start();
    ASSERT_TRUE(Traveller(player).goesHome());
    EXPECT_TRUE(player.screen.make("back\n  + UITexture texture=back-shop")->get<engine::UITexture>()->texture());
}

TEST(Boot, NothingIsTouchedThroughASystemDialog) {
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    player.plays(4);
    AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogOKSender>("エラー", "認証に失敗しました"));
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    EXPECT_FALSE(player.tap("btNext") || player.tap("btMigration"));
}

TEST(Boot, AServerThatIsClosedSaysSo) {
    Player player;
    player.server.always("maintenance");
    ASSERT_TRUE(player.until([&] { return player.text("_labelTitle") == "メンテナンス中"; }));
    ASSERT_TRUE(player.until([&] { return player.tap("btOk"); }));
    EXPECT_TRUE(player.screen.hasQuit());
}

TEST(AppManager, TheBackKeyAsksBeforeTheGameEnds) {
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    auto back = [&] {
        player.screen.pointer.key(engine::Key::Escape), player.plays(0.2);
        return player.finds("ApplicationQuit_YesNoDialog");
    };
    player.plays(4);
    ASSERT_TRUE(back());
    player.look("boot-4-quit");
    EXPECT_FALSE(player.tap("btNext")) << "the page below waits";
    EXPECT_FALSE(back()) << "the key takes the question back";
    ASSERT_TRUE(back() && player.tap("btNo"));

    ASSERT_TRUE(player.tap("btMigration") && player.waitsFor("UIPageCommon_SendMigrationCode"));
    ASSERT_TRUE(player.tap("_userIdInput"));
    EXPECT_FALSE(back()) << "it only ends the typing";
    EXPECT_FALSE(player.screen.hasQuit());
    ASSERT_TRUE(back() && player.tap("btOk"));
    player.plays(0.1);
    EXPECT_TRUE(player.screen.hasQuit());
}

TEST(AppManager, DrawsFewerPixelsWithoutHighQuality) {
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    AccountManager::Instance().HighQualityEnable = false;
    player.start();
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    auto drawnOn = [&](int width, int height) {
        player.screen.setDisplay({width, height}), player.screen.frames(1);
        return std::pair(player.screen.canvas.screen().width(), player.screen.canvas.screen().height());
    };
    EXPECT_EQ(drawnOn(600, 1100), std::pair(600, 1100));
    EXPECT_EQ(drawnOn(1536, 2048), std::pair(640, 853));
    EXPECT_EQ(drawnOn(1080, 2340), std::pair(524, 1136));
    AppResolutionChanger::SetResolution(true);
    EXPECT_EQ(drawnOn(720, 1280), std::pair(720, 1280));
}

TEST(AppUIContentManager, PreloadsForAPageButNotInTheTutorial) {
    static int preloads;
    AppUIContentManager::Preload({"RES_ID_UIPAGECOMMON_SENDMIGRATIONCODE", "RES_ID_UIPAGETITLE_REGIST"},
                                 [] { ++preloads; });
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main") && player.open("RES_ID_UIPageCommon_SendMigrationCode"));
    EXPECT_EQ(preloads, 1);
    player.start();
    ASSERT_TRUE(Traveller(player).goesHome());
    EXPECT_EQ(preloads, 1);
}

TEST(AppManager, NamesTheResourceOfAServersPath) {
    EXPECT_EQ(AppManager::GetFilePathToResourceID(AppDefine::UNIT_ICON, "abc"), "RES_ID_IABC_ICON");
    EXPECT_EQ(AppManager::GetFilePathToResourceID(AppDefine::BG_DALVORA_SYMBOL, "abc"), "RES_ID_ABC_MYROOM_PVP");
    EXPECT_EQ(AppManager::GetFilePathToResourceID(AppDefine::GUARDIAN_CUTIN, "abc", 3), "RES_ID_IABC_03_CUTIN");
    EXPECT_EQ(AppManager::GetFilePathToResourceID(AppDefine::UNIT_ICON, ""), "");
}
