#include "core/system_error_manager.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/io/folders.hpp"
#include "features/title/ui_object_bundle_download.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "services/service_settings.hpp"
#include "services/twitter.hpp"
#include "services/url_list.hpp"
#include "support/calls.hpp"
#include "support/home.hpp"
#include "support/logged.hpp"
#include "support/outage.hpp"
#include "support/traveller.hpp"
#include <gmock/gmock.h>
#include <set>

// How a device comes by its account. build/shots/name-….png and takeover-….png show it.

using testing::HasSubstr;

namespace {

const std::string title = "UIPageTitle_Main", names = "UIPageTitle_Regist", home = "UIPageMypage_Main";
const std::string firstStory = "UIPageTalk_StoryMovieBack";
const std::string message = "UIPageCommon_OkDialog", question = "UIPageCommon_YesNoDialog";

void goToName(Player& player) {
    ASSERT_TRUE(player.waitsFor(title));
    ASSERT_TRUE(player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor(names));
}

void write(Player& player, const std::string& input, const std::string& text) {
    ASSERT_TRUE(player.tap(input));
    player.type(text);
    player.screen.pointer.key(engine::Key::Enter), player.plays(0.1);
}

/// Waits for a dialog and answers it. What it said.
std::string answer(Player& player, const std::string& dialog, const std::string& button, const std::string& shot = {}) {
    if (!player.waitsFor(dialog)) return "no " + dialog + " but " + player.page();
    if (!shot.empty()) player.look(shot);
    const auto said = player.text("_messageLabel");
    EXPECT_TRUE(player.tap(button));
    return said;
}

} // namespace

TEST(Registration, TakesAGoodNameOnceTheTermsAreAgreedTo) {
    Player player;
    goToName(player);
    player.look("name-empty");
    write(player, "_inputLabel", "管理人");
    player.tap("btConfirm");
    player.plays(0.5);
    ASSERT_TRUE(player.sees(names)) << "not without the terms";

    ASSERT_TRUE(player.tap("agreement"));
    ASSERT_TRUE(player.tap("btConfirm"));
    EXPECT_EQ(answer(player, message, "btOk", "name-error"), "入力された文字列は使用できません");
    ASSERT_TRUE(player.waitsFor(names));

    write(player, "_inputLabel", "灯守りのユイ");
    player.look("name");
    auto& account = AccountManager::Instance();
    account.IsEnableNotification = false,
    account.setNotificationOptionValue(LocalPush::NOTIFICATION_OPTION_TYPE::OTHER, false);
    for (auto button : {"btNo", "btOk"}) {
        ASSERT_TRUE(player.waitsFor(names));
        EXPECT_FALSE(account.hasAccount());
        ASSERT_TRUE(player.tap("btConfirm"));
        EXPECT_EQ(answer(player, question, button, "name-confirm"),
                  "ユーザー名 : 灯守りのユイ\n\nこの名前でいいですか？");
    }
    ServiceSettings::Instance()->twitterURL = "";
    EXPECT_THAT(answer(player, question, "btOk", "name-twitter"), HasSubstr("Twitterアカウントと連携しますか？"));
    EXPECT_THAT(answer(player, message, "btOk", "name-no-twitter"), HasSubstr("ご利用いただけません"));
    ASSERT_TRUE(player.waitsFor(firstStory));
    EXPECT_EQ(account.UserName.get(), "灯守りのユイ");
    EXPECT_TRUE(account.IsEnableNotification &&
                account.getNotificationOptionValue(LocalPush::NOTIFICATION_OPTION_TYPE::OTHER));
}

TEST(Registration, APackageThatGoesDuringTheOpeningIsFetchedAgain) {
    Player player("/content/client");
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main") && player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog") && player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist") && player.until(&UIObjectBundleDownload::IsAllThere));
    ASSERT_TRUE(player.tap("btTitle")); // he thinks again, and comes back
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main") && player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor("UIPageTutorial_Opening"));
    engine::files::remove(engine::folders().cache + "/packages/places"); // the phone needs room
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist") && player.tap("agreement") && player.tap("_inputLabel"));
    player.type("ユイ");
    ASSERT_TRUE(player.tap("btConfirm") && player.waitsFor("UIPageCommon_YesNoDialog") && player.tap("btOk"));
    ASSERT_TRUE(player.until([&] { return player.text("_titleLabel") == "Twitter連携" && !player.page().empty(); }));
    ASSERT_TRUE(player.tap("btNo"));
    EXPECT_TRUE(player.until([&] { return player.tap("NextButton"); }));
    EXPECT_TRUE(UIObjectBundleDownload::IsAllThere());
}

TEST(Registration, TriesSevenKeysBeforeItSaysThatItFailed) {
    Player player;
    goToName(player);
    ASSERT_TRUE(player.tap("agreement"));
    write(player, "_inputLabel", "ユイ");
    Calls tries("user/registerUser");
    for (int refused : {7, 6}) {
        std::string orders;
        for (int i = 0; i < refused; ++i) orders += "json\nresult={}\n";
        player.server.next(orders);
        tries.clear();
        ASSERT_TRUE(player.waitsFor(names));
        ASSERT_TRUE(player.tap("btConfirm"));
        answer(player, question, "btOk");
        EXPECT_THAT(refused == 7 ? answer(player, message, "btOk") : answer(player, question, "btNo"),
                    HasSubstr(refused == 7 ? "ユーザー登録に失敗しました。" : "Twitter"));
        const auto codes = tries.sent("register_code");
        EXPECT_EQ(std::set(codes.begin(), codes.end()).size(), 7u);
    }
    EXPECT_TRUE(player.waitsFor(firstStory));
}

TEST(Registration, RenamesWhoHasAnAccountAsTheServerSpellsIt) {
    Player player;
    ASSERT_TRUE(player.goesHome());
    auto& account = AccountManager::Instance();
    const std::string id = account.UserID;
    Calls changes("user/changeUserInfo");
    ASSERT_TRUE(player.open("RES_ID_UIPAGETITLE_REGIST"));
    ASSERT_TRUE(player.waitsFor(names));
    ASSERT_TRUE(player.tap("agreement"));
    ASSERT_TRUE(player.tap("btConfirm"));
    EXPECT_THAT(answer(player, question, "btNo"), HasSubstr("ユイ")) << "his name stands there already";

    ASSERT_TRUE(player.waitsFor(names));
    write(player, "_inputLabel", "フミ ");
    ASSERT_TRUE(player.tap("btConfirm"));
    player.server.next("status=500\nresult={\"NewUserName\":\"フミ\"}");
    answer(player, question, "btOk");
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    EXPECT_EQ(account.UserName.get(), "ユイ");
    ASSERT_TRUE(player.tap("btOk"));
    EXPECT_THAT(answer(player, question, "btNo"), HasSubstr("Twitter"));
    EXPECT_EQ(changes.sent("user_name"), std::vector<std::string>{"フミ "});
    EXPECT_EQ(std::tuple(account.UserID.get(), account.UserName.get()), std::tuple(id, "フミ"));
}

TEST(Registration, ANewNameWhoseAnswerWasLostIsKnownFromTheNextStartOn) {
    Player player;
    ASSERT_TRUE(player.goesHome() && player.open("RES_ID_UIPAGETITLE_REGIST") && player.waitsFor(names));
    ASSERT_TRUE(player.tap("agreement"));
    write(player, "_inputLabel", "灯守り");
    player.server.at("/appli/user/changeUserInfo.json 1 cut");
    ASSERT_TRUE(player.tap("btConfirm"));
    answer(player, question, "btOk");
    ASSERT_TRUE(givesUp(player));
    EXPECT_TRUE(player.until([] { return AccountManager::Instance().UserName.get() == "灯守り"; }, 5));
}

TEST(WebPage, TheTermsCanBeReadToTheirEndAndAFailureIsTold) {
    Player player;
    goToName(player);
    ASSERT_TRUE(player.tap("btAgreement"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_WebViewDialog"));
    player.look("name-terms");
    EXPECT_EQ(player.text("pageTitle"), "利用規約");
    EXPECT_EQ(player.text("pageHeading"), "第10条　終了");
    player.screen.drag({255, 300}, {255, -400}), player.screen.pointer.release(); // by the bar
    player.plays(1);
    player.look("name-terms-end");
    auto* last = player.screen.world.root().find("page")->children().back().get();
    EXPECT_NEAR(last->worldPosition().y, -340, 50);
    ASSERT_TRUE(player.tap("btn_back"));
    ASSERT_TRUE(player.waitsFor(names));

    TQGameSettings::Instance()->apiBaseURL[ENVIRONMENT_KIND::LOCAL] += "nowhere/";
    Logged log;
    ASSERT_TRUE(player.tap("btAgreement"));
    EXPECT_EQ(answer(player, message, "btOk"), "通信に失敗しました");
    EXPECT_EQ(log.count("/nowhere/web/rules.html: 404 Not Found"), 1);
    EXPECT_TRUE(player.waitsFor(names));
}

TEST(WebPage, OnlyTheGamesOwnHostsLearnWhoAsks) {
    Shipped client;
    auto& settings = *TQGameSettings::Instance();
    settings.apiBaseURL[ENVIRONMENT_KIND::LOCAL] = "https://api.example/game/";
    settings.officialSiteURL = "https://site.example/";
    const struct {
        std::string url;
        bool inGame, told;
    } cases[] = {
        {"https://api.example/game/web/gacha?pdiv=1", true, true},
        {"https://site.example/contact/form.php", false, true},
        {"https://other.example/?from=https://site.example/", false, false},
        {"https://api.example.other.example/", false, false},
        {"https://api.example@other.example/", false, false},
        {"http://api.example/game/", false, false},
        {"", false, false},
    };
    for (auto& [url, inGame, told] : cases) {
        EXPECT_EQ(URL_LIST::IsGamePage(url), inGame) << url;
        EXPECT_EQ(URL_LIST::WithUserInfo(url) != url, told) << url;
    }
}

TEST(Takeover, AnAccountMovesToANewDeviceByItsCode) {
    Player player;
    auto& account = AccountManager::Instance();
    ASSERT_TRUE(player.goesHome());
    account.BgmVolume = 30, account.OtherFPS = AppDefine::LOW;
    ASSERT_TRUE(player.open("RES_ID_UIPAGECOMMON_REQUESTNEWMIGRATIONCODE"));
    const std::string request = "UIPageCommon_RequestNewMigrationCode";
    ASSERT_TRUE(player.waitsFor(request));
    player.look("takeover-request");
    for (auto* failure : {"status=500", "cut"}) {
        player.server.next(failure);
        ASSERT_TRUE(player.tap("btOk"));
        EXPECT_THAT(answer(player, message, "btOk"), HasSubstr("発行できませんでした"));
        ASSERT_TRUE(player.waitsFor(request));
    }
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_ConfirmMigrationCode"));
    player.look("takeover-code");
    const std::string id = player.text("_userIDLabel"), code = player.text("_takeOverLabel");

    player.takes("new");
    ASSERT_TRUE(player.waitsFor(title));
    ASSERT_EQ(std::tuple(account.UserID.get(), account.Password.get(), account.BgmVolume.value()),
              std::tuple("", "", 50));
    player.plays(5);
    const struct {
        std::string id, code, said;
    } tries[] = {
        {"", "", "UserIDが入力されていません"},
        {id, "", "引継ぎコードが入力されていません"},
        {id, "wrong", "引き継ぎが失敗しました。"},
        {id, code, "引き継ぎが完了しました。"},
    };
    const std::string takeover = "UIPageCommon_SendMigrationCode";
    ASSERT_TRUE(player.tap("btMigration") && player.waitsFor(takeover));
    ASSERT_TRUE(player.tap("bt_cancel") && player.waitsFor(title)) << "he may change his mind";
    for (auto& typed : tries) {
        ASSERT_TRUE(
            player.until([&] { return player.sees(takeover) || (player.sees(title) && player.tap("btMigration")); }));
        ASSERT_TRUE(player.waitsFor(takeover));
        EXPECT_FALSE(account.hasAccount());
        write(player, "_userIdInput", typed.id);
        write(player, "_migrationCodeInput", typed.code);
        player.look("takeover");
        ASSERT_TRUE(player.tap("bt_next"));
        EXPECT_EQ(answer(player, message, "btOk"), typed.said);
    }
    ASSERT_TRUE(player.waitsFor(title));
    player.look("takeover-done");
    EXPECT_EQ(player.text("_labelUserID"), "User ID " + id);
    EXPECT_EQ(std::tuple(account.UserName.get(), account.BgmVolume.value(), player.screen.framesPerSecond),
              std::tuple("ユイ", 30, 20));
    ASSERT_TRUE(player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor(home)) << "with the tutorial behind him";
    player.plays(1);
    player.look("takeover-home");

    player.start();
    EXPECT_TRUE(player.goesHome());
    EXPECT_EQ(account.UserID.get(), id) << "it is stored";
}

TEST(Takeover, TheDeviceThatWasLeftIsToldAndCanTakeTheAccountBackOrBeginAnew) {
    Player player;
    auto& account = AccountManager::Instance();
    const auto movesTo = [&](const std::string& device, const std::function<void()>& atTheStart) {
        Traveller giver(player), heir(player);
        ASSERT_TRUE(giver.fetchesCode());
        player.takes(device);
        atTheStart();
        heir.userID = giver.userID, heir.code = giver.code;
        ASSERT_TRUE(heir.goesHome()) << heir.fault;
        EXPECT_EQ(account.UserID.get(), giver.userID);
    };
    const auto isTold = [&](const std::string& what, const std::string& button) {
        ASSERT_TRUE(player.until([&] { return player.isAsked(); })) << player.scenes.active();
        EXPECT_THAT(player.text("_messageLabel"), HasSubstr(what));
        player.look("takeover-left");
        ASSERT_TRUE(player.tap(button) && player.until([&] { return !player.isAsked(); }));
    };
    const auto isLinked = [&] {
        ASSERT_TRUE(player.until(&TQUtil_DataRecorder::IsInit));
        TwitterConnector::Twitter::TokenHolder::SetAccessToken({"token", "secret", "1", "yui"});
    };
    ASSERT_TRUE(player.goesHome());
    account.BgmVolume = 30;
    const std::string id = account.UserID;
    movesTo("second", [] {});

    movesTo("first", [&] {
        isLinked();
        isTold("ほかの端末へ引き継がれた", "btNo");
        isTold("認証に失敗しました。", "btOk");
        EXPECT_EQ(account.UserID.get(), id) << "it stays until he says so";
        isTold("ほかの端末へ引き継がれた", "btOk");
        ASSERT_TRUE(player.waitsFor(title));
    });

    player.takes("second");
    isLinked();
    isTold("ほかの端末へ引き継がれた", "btOk");
    ASSERT_TRUE(player.waitsFor(title));
    player.takes("second");
    Traveller newcomer(player);
    ASSERT_TRUE(newcomer.beginsTutorial()) << newcomer.fault;
    EXPECT_EQ(newcomer.told, "") << "once is enough";
    EXPECT_TRUE(account.hasAccount() && account.UserID.get() != id);
    EXPECT_EQ(account.BgmVolume, 30);
}

TEST(Takeover, WhoseIdOrPasswordIsDamagedIsSentToSupportWithWhatIsLeft) {
    Player player;
    player.registers();
    const std::string id = AccountManager::Instance().UserID;
    const auto stored = [](const char* key) { return PrefsWrapper::GetString(key); };
    const std::string soundID = stored("USER_ID"), noNumber = TQUtility::EncryptRJ256("12x4");
    const struct {
        std::string password, id, said, left;
    } cases[] = {{"no cipher", soundID, "パスワードを\n読み込めませんでした", "User ID " + id},
                 {stored("PASSWORD"), noNumber, "データファイルの取得に\n失敗しました", "User ID 12x4"},
                 {stored("PASSWORD"), "no cipher", "データファイルの取得に\n失敗しました", "User ID "}};
    for (auto& damaged : cases) {
        PrefsWrapper::SetString("PASSWORD", damaged.password), PrefsWrapper::SetString("USER_ID", damaged.id);
        TQUtil_DataRecorder::Replaced().next(); // as a restart reads it
        player.start();
        ASSERT_TRUE(player.until(&SystemErrorManager::IsMaintenance)) << player.page();
        player.plays(1);
        EXPECT_THAT(player.text("_labelMessage"), HasSubstr(damaged.said));
        EXPECT_EQ(player.text("_labelUserID"), damaged.left);
        EXPECT_EQ(player.text("_labelUserName"), "User Name ユイ");
        EXPECT_EQ(stored("PASSWORD") + stored("USER_ID"), damaged.password + damaged.id);
        player.look("account-damaged");
    }
    PrefsWrapper::SetString("PASSWORD", "no cipher");
    TQUtil_DataRecorder::Replaced().next();
    player.start();
    EXPECT_TRUE(player.waitsFor(title)) << "under another SHARED_KEY nothing can be read, and he begins anew";
}

TEST(Takeover, WhoForgetsHisAccountBeginsAnewWithoutARestart) {
    Player player;
    Traveller giver(player), heir(player), newcomer(player);
    ASSERT_TRUE(player.goesHome() && giver.fetchesCode());
    player.takes("second");
    heir.userID = giver.userID, heir.code = giver.code;
    ASSERT_TRUE(heir.goesHome()) << heir.fault;

    player.takes("first");
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }) && player.tap("btOk") && player.waitsFor(title));
    ASSERT_TRUE(newcomer.beginsTutorial()) << newcomer.fault;
    EXPECT_NE(AccountManager::Instance().UserID.get(), giver.userID);
}

TEST(Takeover, WhoWasKilledWhileItWasForgottenBeginsWithNothingOfTheOldOne) {
    Player player;
    ASSERT_TRUE(player.goesHome());
    auto& account = AccountManager::Instance();
    account.GreetingText = "よろしく", account.UserAgeDiv = 3;
    account.UserID = ""; // the first of what is forgotten
    player.start();
    Traveller newcomer(player);
    ASSERT_TRUE(newcomer.beginsTutorial()) << newcomer.fault;
    EXPECT_EQ(std::tuple(account.GreetingText.get(), account.UserAgeDiv.value()), std::tuple("", 0));
}

TEST(Takeover, TakesOnlyAWholeAccountAndOnlyItsSettings) {
    Shipped client;
    auto& account = AccountManager::Instance();
    using namespace std::string_literals;
    const auto settings = TQUtility::EncryptRJ256("USER_NAME:a:b\0\0\t:x\tnothing\tPASSWORD:his\tSE_VOLUME:loud\t"s);
    const struct {
        int id;
        std::string name, password, settings;
    } broken[] = {{-1, "a", "p", settings}, {7, "", "p", settings}, {7, "a", "", settings},
                  {7, "a", "p", ""},        {7, "a", "p", "torn"},  {7, "a", "p", TQUtility::EncryptRJ256("nothing")}};
    auto identity = [&] { return account.UserID.get() + account.Password.get() + account.UserName.get(); };
    const std::string before = identity();
    for (auto& b : broken) {
        EXPECT_FALSE(account.restore(b.id, b.name, b.password, b.settings));
        EXPECT_EQ(identity(), before);
    }
    EXPECT_TRUE(account.restore(7, "a:b", "p", settings));
    EXPECT_EQ(std::tuple(account.UserName.get(), account.Password.get(), account.SEVolume.value()),
              std::tuple("a:b", "p", 50));
}

TEST(Takeover, AKillLeavesWhatWasThereOrTheWholeAccount) {
    Player player;
    ASSERT_TRUE(player.waitsFor(title));
    auto& account = AccountManager::Instance();
    const auto stored = [] { return engine::files::read(engine::folders().data + "/preferences"); };
    const std::string before = stored();
    int changes = 0;
    for (auto* text : {&account.TutorialStep, &account.Password, &account.UserName})
        text->skip(1).subscribe(&player.screen.world.root(), [&] {
            ++changes;
            EXPECT_EQ(stored(), before);
        });
    ASSERT_TRUE(account.restore(7, "p", TQUtility::EncryptRJ256("TUTORIAL_STEP:990\tUSER_NAME:a\t")));
    EXPECT_EQ(changes, 3);
    TQUtil_DataRecorder::Replaced().next(); // as a restart reads it
    EXPECT_EQ(account.UserID.get() + account.Password.get() + account.TutorialStep.get(), "7p990");
}

TEST(Takeover, OldSettingsBeginTheTutorialAnew) {
    Player player;
    ASSERT_TRUE(player.waitsFor(title));
    ASSERT_TRUE(player.tap("btMigration"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_SendMigrationCode"));
    write(player, "_userIdInput", "7");
    write(player, "_migrationCodeInput", "code");
    player.server.always("made"); // it doesn't know him
    player.server.next(R"(result={"USER_ID":7,"USER_NAME":"a","PASSWORD":"p","CTX":")" +
                       TQUtility::EncryptRJ256("TUTORIAL_STEP:990\tAPP_VERSION_CODE:0\t") + "\"}");
    ASSERT_TRUE(player.tap("bt_next"));
    EXPECT_EQ(answer(player, message, "btOk"), "引き継ぎが完了しました。");
    auto& account = AccountManager::Instance();
    EXPECT_EQ(std::tuple(account.TutorialStep.get(), account.MigrationVesionCode.value()), std::tuple("", 1));
}
