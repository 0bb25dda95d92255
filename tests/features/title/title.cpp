#include "app/app_gnavi_static_param.hpp"
#include "app/app_save_data.hpp"
#include "app/battle_entry.hpp"
#include "app/start/app_manager.hpp"
#include "battle/flow/mg_save_manager.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/io/browser.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/movies/tq_movie_object_base.hpp"
#include "services/ov_client.hpp"
#include "services/twitter.hpp"
#include "support/browser.hpp"
#include "support/calls.hpp"
#include "support/home.hpp"
#include "support/logged.hpp"
#include "ui/ui_screen_result.hpp"
#include "views/stages/select_stage_info.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

// The title and what its buttons lead to. build/shots/title-….png shows it.

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

const std::string title = "UIPageTitle_Main", home = "UIPageMypage_Main";
const std::string message = "UIPageCommon_OkDialog", question = "UIPageCommon_YesNoDialog";

/// Presses a button of the title, and one of the dialog that comes.
bool answers(Player& player, const std::string& button, const std::string& dialog, const std::string& answer) {
    return player.waitsFor(title) && player.tap(button) && player.waitsFor(dialog) && player.tap(answer);
}

/// Presses "start" on a new title, and the server answers so, a line a call.
void pressStart(Player& player, const std::string& answers) {
    backToTitle();
    player.plays(0.5);
    ASSERT_TRUE(player.waitsFor(title));
    player.server.next(answers);
    ASSERT_TRUE(player.tap("btNext"));
}

std::string battle(int status, const std::string& id = "77") {
    return fmt::format(R"(result={{"battleInfo":{{"BATTLE_STATUS":{},"BATTLE_ID":"{}","STAGE_ID":12,"VICTORY_DIV":1,)"
                       R"("resign_flg":1,"stageInfo":{{"QUEST_STAGE_CODE":305}}}}}})",
                       status, id);
}

/// Plays until another screen than the title is asked for.
std::string nextScreen(Player& player) {
    std::string name;
    player.until([&] { return (name = TQUISystemManager::Instance()->CurrentSceneName()) != "RES_ID_UISCREENTITLE"; },
                 10);
    return name;
}

std::string saveFile() { return AppSaveData::Path() + AppSaveData::FileName; }

} // namespace

TEST(Title, ItsMenuLeadsToTheSiteToTwitterAndToAnEmptyCache) {
    Player player;
    Browser browser;
    ASSERT_TRUE(player.waitsFor(title));
    player.plays(5);
    player.look("title-new");
    EXPECT_EQ(orvanta_analytics::OVClient::GetInstance().config().Uid.size(), 36u) << "nobody yet";
    player.tap("btCacheClear");
    player.plays(0.5);
    ASSERT_TRUE(player.sees(title)) << "a closed menu does nothing";

    ASSERT_TRUE(player.tapTwice("btMenu"));
    player.plays(0.5);
    player.look("title-menu");
    ASSERT_TRUE(answers(player, "btTwitterLogin", "UIPageCommon_TwitterLoginOAuthDialog", "CancelButton"));
    for (auto answer : {"btNo", "btOk"}) ASSERT_TRUE(answers(player, "btContact", question, answer));
    ASSERT_TRUE(answers(player, "btOfficialSite", question, "btOk") && player.waitsFor(title));
    EXPECT_THAT(Browser::opened, ElementsAre(HasSubstr("/oauth/authenticate?"), HasSubstr("/contact/form.php?k="),
                                             HasSubstr("/site/?k=")));

    const std::string package = engine::folders().cache + "/packages/shop/1";
    engine::files::makeFolder(engine::files::folderOf(package));
    engine::files::write(package, "damaged");
    PrefsWrapper::SetInt(AppManager::DOWNLOAD_COMPLETE, 1);
    for (auto [answer, downloaded] : {std::pair{"btNo", 1}, {"btOk", 0}}) {
        ASSERT_TRUE(answers(player, "btCacheClear", question, answer));
        ASSERT_TRUE(player.waitsFor(title));
        EXPECT_EQ(PrefsWrapper::GetInt(AppManager::DOWNLOAD_COMPLETE), downloaded);
        EXPECT_EQ(engine::files::exists(package), downloaded);
    }

    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    EXPECT_FALSE(player.tap("btMigration")) << "it would replace his account";
    ASSERT_TRUE(player.tap("btMenu"));
    player.plays(5);
    EXPECT_FALSE(player.tap("btTwitterLogin"));
    player.look("title-menu-account");
}

TEST(Title, LetsInWhoTapsOnSinceBeforeItCame) {
    Player player;
    player.registers();
    constexpr Vec2 start{0, -390};
    for (int taps = 0; taps < 20; ++taps) player.screen.tap(start), player.plays(0.5);
    EXPECT_NE(TQUISystemManager::Instance()->CurrentSceneName(), "RES_ID_UISCREENTITLE");
}

TEST(Title, LeadsBackIntoAnUnfinishedQuest) {
    Player player;
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    enum Save { none, kept };
    const struct {
        std::string answer;
        Save save;
        bool asks;
        std::string screen;
    } cases[] = {
        {"result={}", kept, false, "MYPAGE"},   {battle(5), kept, false, "MYPAGE"}, // versus
        {battle(23), kept, false, "MYPAGE"},    {battle(24), kept, false, "MYPAGE"},
        {battle(20), kept, true, "MAINGAME"},   {battle(20), none, true, "ELECTION"},
        {battle(20, ""), none, true, "MYPAGE"}, {battle(21), none, true, "STAGEPROGRESS"},
        {battle(22), kept, true, "ELECTION"},   {battle(25), none, true, "RESULT"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.answer);
        AppSaveData::Clear();
        AppSaveData::Save();
        if (c.save == kept) { // as a battle begins its save
            Competition_Data begun;
            begun.BTType = BattleType::Quest, begun.BTID = 77;
            begun.BattleInfo = std::make_shared<API_battle_getBattleInfo::result>();
            MGSaveManager(AppSaveData::BattleSave(), begun);
            AppSaveData::Clear();
        }
        BattleEntry::Save(nullptr);
        pressStart(player, c.answer);
        if (c.asks) {
            ASSERT_TRUE(player.waitsFor(question));
            if (c.screen == "MAINGAME") player.look("title-resume");
            ASSERT_TRUE(player.tap("btOk"));
        }
        EXPECT_EQ(nextScreen(player), "RES_ID_UISCREEN" + c.screen);
        const auto entry = BattleEntry::GetData();
        ASSERT_EQ(bool(entry), c.asks);
        if (entry) {
            EXPECT_EQ(std::tuple(entry->BTType, entry->AreaID, entry->StageInfo->StageID, bool(entry->BattleInfo)),
                      std::tuple(BattleType::Quest, 12, 305, false));
        }
        if (c.screen == "RESULT") {
            auto& screens = TQUISystemManager::Instance()->CacheStackManager();
            ASSERT_TRUE(player.until([&] { return screens.IsCurrent({"UIScreenResult"}); }));
            auto end = screens.CurrentPage()->NeedSenderObject<UIScreenResult::Sender>();
            EXPECT_EQ(std::tuple(end->stageID, end->resignFlg, end->_battleType, end->isWin, end->isDalvoraBattle),
                      std::tuple(12, 1, BattleType::Quest, true, false));
        }

        // The town knows of no such quest, so a resume that needs it fails: he is told, or has a page to go on from.
        ASSERT_TRUE(player.until([&] { return player.isAsked() || !(player.page().empty() || player.sees(title)); }));
        player.start();
        ASSERT_TRUE(player.waitsFor(title));
    }
}

TEST(Title, AsksAboutTheQuestWhenTheDownloadsHaveCome) {
    Player player("/content/client");
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    pressStart(player, battle(21));
    ASSERT_TRUE(player.waitsFor(message));
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.until([&] { return player.tap("NextButton"); }));
    ASSERT_TRUE(player.waitsFor(question));
    EXPECT_FALSE(player.finds("UIPageTitle_BundleDownload"));
    ASSERT_TRUE(player.tap("btOk"));
    EXPECT_EQ(nextScreen(player), "RES_ID_UISCREENSTAGEPROGRESS");
}

TEST(Title, GivesAQuestUpThatIsDeclinedOrDamaged) {
    Player player;
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    const std::string refused = "\nresult={\"errorCd\":1}";
    Calls ends("quest/endGame");

    pressStart(player, battle(21) + refused);
    ASSERT_TRUE(player.waitsFor(question));
    ASSERT_TRUE(player.tap("btNo"));
    ASSERT_TRUE(settlesAtHome(player));
    EXPECT_THAT(ends.sent("v_div"), ElementsAre("2", "2"));
    EXPECT_THAT(ends.sent("is_error_force_end"), ElementsAre("", ""));

    ends.clear();
    engine::files::makeFolder(AppSaveData::Path());
    engine::files::write(saveFile(), "torn");
    pressStart(player, battle(20));
    ASSERT_TRUE(player.waitsFor(message));
    player.look("title-damaged");
    EXPECT_EQ(player.text("_titleLabel"), "遠征データ破損");
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor(home));
    EXPECT_THAT(ends.sent("is_error_force_end"), ElementsAre("1"));

    // One that can't be read just now may be sound.
    ends.clear();
    engine::files::remove(saveFile());
    engine::files::makeFolder(saveFile());
    pressStart(player, battle(20));
    ASSERT_TRUE(player.until([&] { return player.isAsked() && player.tap("btOk"); }) && player.waitsFor(title));
    EXPECT_THAT(ends.sent("v_div"), ElementsAre());
    engine::files::remove(saveFile());

    // A server that never lets it end doesn't keep him waiting.
    pressStart(player, battle(21) + refused + refused + refused + refused + refused);
    ASSERT_TRUE(player.waitsFor(question));
    ASSERT_TRUE(player.tap("btNo"));
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    ASSERT_TRUE(player.tap("btOk"));
    player.plays(1);
    EXPECT_TRUE(player.goesHome());
}

TEST(Title, AnOldBuildIsSentToTheStoreEachTime) {
    Player player;
    Browser browser;
    TQGameSettings::Instance()->androidStoreURL = "https://store.example/mirvek";
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    player.plays(5);
    player.server.always(R"(result={"requireVersion":"1.10"})");
    for (int press = 0; press < 2; ++press) {
        ASSERT_TRUE(player.tap("btNext"));
        ASSERT_TRUE(player.waitsFor(message));
        player.look("title-update");
        ASSERT_TRUE(player.tap("btOk"));
        ASSERT_TRUE(player.waitsFor(title));
        player.plays(0.5);
    }
    EXPECT_THAT(Browser::opened, ElementsAre(StartsWith("https://store."), StartsWith("https://store.")));
}

TEST(Title, LooksAndSoundsAsTheServerSays) {
    Player player;
    ASSERT_TRUE(player.waitsFor(title));
    auto comes = [&](int pattern, const std::string& picture, const std::string& music) {
        player.server.next(
            fmt::format(R"(result={{"titlePatternDiv":{},"titleBackgraoundFilePath":"{}","titleBgmFilePath":"{}"}})",
                        pattern, picture, music));
        backToTitle();
        player.plays(6);
        player.look("title-pattern-" + std::to_string(pattern));
        auto* movie = player.screen.world.root().find("movieObject")->get<TQMovieObjectBase>();
        return std::tuple(player.page(), movie->clip("_root").currentFrame() + 1, TQAudioManager::GetCurrentBGMResID());
    };
    Logged log;
    EXPECT_EQ(comes(1, "moon", "bgm_mystery"), std::tuple(title, 340, "RES_ID_BGM_MYSTERY"));
    EXPECT_THAT(log.lines, ElementsAre());

    // What only a later client has leaves the title as it always is.
    EXPECT_EQ(comes(7, "later", "bgm_later"), std::tuple(title, 120, "RES_ID_BGM_TITLE"));
    EXPECT_GT(log.count("RES_ID_ILATER_REP"), 0);
    EXPECT_FALSE(player.isAsked());
}

TEST(Title, WaitsForTheNavigationsNumbersButNotForGood) {
    Player player;
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    auto state = AppGNaviStaticParam::Instance();
    player.patience = 0.2;
    for (const std::string order : {"silent", "status=500"}) {
        SCOPED_TRACE(order);
        player.server.at("/appli/common/getGlobalInfo.json 1 " + order);
        state->GemCount = 0;
        backToTitle();
        ASSERT_TRUE(player.until([&] { return player.server.heard().find("getGlobalInfo") != std::string::npos; }));
        EXPECT_FALSE(player.waitsFor(title, 1.5));
        ASSERT_TRUE(player.waitsFor(title, 3));
        EXPECT_EQ(state->GemCount, 0);
    }
    EXPECT_TRUE(player.until([&] { return state->GemCount > 0; })) << "they are still asked for";
}

TEST(Title, GoesOnWithTheAccountThatTheSessionHandsBack) {
    Player player;
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    auto& account = AccountManager::Instance();
    account.TutorialStep = "10"; // the server knows better
    player.start();
    ASSERT_TRUE(player.waitsFor(title));
    player.server.next(fmt::format(R"(json
result={{"SessionStatus":3,"SessionInfo":{{"USER_ID":{},"USER_NAME":"a","PASSWORD":"{}","CTX":"{}"}}}})",
                                   account.UserID.get(), account.Password.get(),
                                   TQUtility::EncryptRJ256("TUTORIAL_STEP:990\t")));
    backToTitle();
    player.plays(2);
    ASSERT_TRUE(player.tap("btNext"));
    EXPECT_EQ(nextScreen(player), "RES_ID_UISCREENMYPAGE");
}

TEST(Title, RenewsTheSessionWhenTheServerOffersItAndHeAgrees) {
    Player player;
    player.server.at(
        R"(/appli/session/check.json 1 result={"SessionStatus":2,"ErrorInfo":{"errorMessage":"更新しますか？"}})");
    player.registers();
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    EXPECT_EQ(player.text("_messageLabel"), "更新しますか？");
    Calls renewals("session/update");
    ASSERT_TRUE(player.tap("btOk") && player.goesHome());
    EXPECT_EQ(renewals.sent("request_id").size(), 1u);
}

TEST(Title, SendsNoPasswordOverPlainHttp) {
    Player player;
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    // The same server, by an address that isn't known to be this machine's.
    std::string& url = TQGameSettings::Instance()->apiBaseURL[ENVIRONMENT_KIND::LOCAL];
    url.replace(url.find("127.0.0.1"), 9, "127.1");
    player.server.at("");
    backToTitle();
    EXPECT_TRUE(player.until([&] { return player.isAsked(); }));
    EXPECT_EQ(player.server.heard(), "");
}

TEST(Title, ARefusedSessionRestartsTheGame) {
    Player player;
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    player.plays(1);
    const auto before = AppWWWManager::Instance();
    player.server.next("json\nresult={\"SessionStatus\":4}");
    backToTitle();
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    EXPECT_THAT(player.text("_messageLabel"), StartsWith("認証に失敗しました。"));
    ASSERT_TRUE(player.tap("btOk"));
    EXPECT_TRUE(player.until([&] { return !before; }, 2));
    EXPECT_TRUE(player.goesHome());
}

TEST(Title, HandsTheTwitterTokenInUntilTheServerHasIt) {
    Player player;
    player.registers();
    ASSERT_TRUE(player.waitsFor(title));
    player.plays(1);
    TwitterConnector::Twitter::TokenHolder::SetAccessToken({"token", "secret", "1", "yui"});
    Calls uploads("takeover/setTwitterToken");
    player.server.next("json\njson\njson\nstatus=500\nstatus=500"); // after the title's own three
    backToTitle();
    player.plays(4);
    EXPECT_TRUE(player.sees(title)) << "he hears nothing of it";
    EXPECT_THAT(uploads.sent("access_token"), ElementsAre());
    player.plays(12);
    EXPECT_THAT(uploads.sent("access_token"), ElementsAre("token"));
    EXPECT_THAT(uploads.sent("access_token_secret"), ElementsAre("secret"));
}
