#include "services/twitter.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "other_menu.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/browser.hpp"
#include "support/current_pages.hpp"
#include "support/logged.hpp"
#include "support/town_tables.hpp"
#include <gmock/gmock.h>

using testing::HasSubstr;
using testing::Not;
using Tokens = TwitterConnector::Twitter::TokenHolder;

struct TwitterLink : OtherMenu {
    static constexpr const char *told = "UIPageCommon_OkDialog", *writing = "UIPageMessageDialog_Write";

    /// Types what the post office's page shows, or something else, and tells the answer's title and text.
    std::string signsIn(const std::string& dialog, const std::string& instead = {}) {
        if (!player.waitsFor(dialog)) return "no dialog";
        const auto page = engine::WebRequest::get(Browser::opened.back()).sendAndWait().body;
        player.tap("pinCodeInput"), player.type(instead.empty() ? page.substr(page.size() - 8, 7) : instead);
        if (!goes("GetAccessTokenButton", told)) return "no answer";
        const std::string answer = player.text("_titleLabel") + " " + player.text("_messageLabel");
        player.tap("btOk"), player.plays(1);
        return answer;
    }
    std::string links(const std::string& pin = {}) {
        return taps("Twitter連携") ? signsIn("UIPageCommon_TwitterOAuthDialog", pin) : "no row";
    }
    std::string logsIn() {
        if (!player.waitsFor("UIPageTitle_Main")) return "no title";
        player.until([&] { return player.tap("btTwitterLogin") || (player.tap("btMenu"), player.plays(0.5), false); });
        return signsIn("UIPageCommon_TwitterLoginOAuthDialog");
    }
    std::string timeline() { return engine::WebRequest::get(player.server.url + "twitter/").sendAndWait().body; }
};

TEST_F(TwitterLink, HeTweetsAPictureAndIsFoundAgainOnAFreshDevice) {
    Logged log;
    arrives("own gem " + std::to_string(aDraw()));
    const std::string id = AccountManager::Instance().UserID;
    EXPECT_THAT(links("1"), HasSubstr("PINコードをお確かめの上"));
    EXPECT_EQ(links(), "連携完了 Twitterとの連携が完了しました。\n@town_post");
    const auto token = Tokens::AccessToken();

    // A unit that he has just drawn is the one thing that is posted with a picture.
    ASSERT_TRUE(comesAgain());
    knowsTheTown(player);
    ASSERT_TRUE(opensCell(player, "ShopCell") && goes("btGachaPlay1", "UIPageCommon_YesNoDialog"));
    ASSERT_TRUE(goes("btOk", "UIPageCommon_GachaBox"));
    ASSERT_TRUE(player.until([&] { return player.tap("_btBBS") || (player.screen.tap({0, 300}), false); }, 30));
    ASSERT_TRUE(player.waitsFor(writing) && player.tap("_messageInput"));
    player.type("引いた！");
    look("twitter-write");
    player.server.at("/twitter/1.1/statuses/update_with_media.json 1 status=503");
    ASSERT_TRUE(player.tap("PostButton") && player.until([&] { return player.isAsked(); }, 10));
    EXPECT_THAT(timeline(), Not(HasSubstr("引いた")));
    ASSERT_TRUE(player.until([&] { return player.tap("btOk"); }, 5) && player.waitsFor(told, 10));
    EXPECT_THAT(timeline(), HasSubstr("（画像つき）\n引いた！\n\n#ミルベクダルボラ"));

    EXPECT_THAT(engine::files::read(engine::folders().data + "/preferences"), Not(HasSubstr(token.TokenSecret)));
    EXPECT_EQ(log.count(token.Token) + log.count(token.TokenSecret), 0);

    player.takes("fresh");
    EXPECT_THAT(logsIn(), HasSubstr("ログイン完了"));
    ASSERT_TRUE(player.goesHome());
    EXPECT_EQ(AccountManager::Instance().UserID.get(), id);
    EXPECT_EQ(AccountManager::Instance().UserName.get(), "ユイ");
}

TEST_F(TwitterLink, ASilentServiceIsWaitedFor) {
    Logged log;
    arrives();
    player.server.at("/twitter/oauth/request_token 1 silent");
    player.patience = 0;
    ASSERT_TRUE(taps("Twitter連携"));
    player.plays(12);
    EXPECT_GT(AppWWWManager::Instance()->LoadingCount(), 0);
    EXPECT_EQ(log.count("stuck"), 0);
}

TEST_F(TwitterLink, NoTokenStaysAfterARefusalOrAnUnlinking) {
    EXPECT_EQ(logsIn(), "ログイン失敗 このTwitterアカウントは登録されておりません。");
    EXPECT_FALSE(Tokens::AccessToken().IsEnable());

    player.start();
    arrives();
    ASSERT_TRUE(taps("Twitter連携") && player.waitsFor("UIPageCommon_TwitterOAuthDialog"));
    look("twitter-pin");
    ASSERT_TRUE(goes("CancelButton", top));
    ASSERT_THAT(links(), HasSubstr("連携完了"));
    ASSERT_TRUE(taps("Twitter連携解除") && goes("btNo", top));
    EXPECT_TRUE(Tokens::AccessToken().IsEnable());
    ASSERT_TRUE(taps("Twitter連携解除") && goes("btOk", told));
    EXPECT_EQ(player.text("_messageLabel"), "Twitter連携を解除しました。");
    EXPECT_FALSE(Tokens::AccessToken().IsEnable());

    player.takes("a stranger's");
    arrives();
    EXPECT_EQ(links(), "連携失敗 このアカウントは、別のデータと連携しています。");
    EXPECT_FALSE(Tokens::AccessToken().IsEnable());
}

TEST_F(TwitterLink, WhatWasBrokenOffIsForgottenAtTheNextStart) {
    const auto breaksOff = [&](const std::string& call, auto signsIn) {
        player.server.at("/appli/takeover/" + call + ".json 1 status=500");
        EXPECT_EQ(signsIn(), "no answer");
        EXPECT_TRUE(player.tap("btNo") && player.until([&] { return player.tap("btOk"); }));
        EXPECT_TRUE(Tokens::AccessToken().IsEnable());
        player.start();
        EXPECT_TRUE(player.waitsFor("UIPageTitle_Main"));
        player.plays(2);
        EXPECT_FALSE(player.isAsked() || Tokens::AccessToken().IsEnable());
    };
    arrives();
    ASSERT_THAT(links(), HasSubstr("連携完了"));
    player.takes("new");
    breaksOff("TwitterLogin", [&] { return logsIn(); });
    arrives();
    breaksOff("setTwitterToken", [&] { return links(); }); // with the first player's letter box
}

TEST_F(TwitterLink, TheNextDeviceBeginsWithTheNewNameAndBehindTheTutorial) {
    auto& account = AccountManager::Instance();
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main") && player.until([&] { return player.tap("btNext"); }));
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist") && player.tap("_inputLabel"));
    player.type("ユイ");
    ASSERT_TRUE(player.tap("agreement") && goes("btConfirm", "UIPageCommon_YesNoDialog") && player.tap("btOk"));
    player.plays(1);
    ASSERT_TRUE(goes("btOk", "UIPageCommon_TwitterOAuthDialog")) << "he is offered the link at once";
    ASSERT_THAT(signsIn("UIPageCommon_TwitterOAuthDialog"), HasSubstr("連携完了"));
    ASSERT_TRUE(player.waitsFor("UIPageTalk_StoryMovieBack"));
    account.TutorialStep = std::to_string(AppTutorialManager::S0260_MOVIE); // all but the end of it
    AppTutorialManager::Instance()->UpdateTutorialStep();
    AppTutorialManager::Instance()->CallNextStep(currentPages());
    ASSERT_TRUE(settlesAtHome(player));
    knowsTheTown(player);

    ASSERT_TRUE(picksFromMenu(player, "btMenuOption") && player.waitsFor(top));
    ASSERT_TRUE(taps("データ引き継ぎと連携") && goes("btOk", "UIPageCommon_ConfirmMigrationCode"));
    const std::string id = player.text("_userIDLabel"), code = player.text("_takeOverLabel");
    ASSERT_TRUE(goes("btOK", top) && taps("ユーザー名変更") && player.waitsFor("UIPageOther_NameChange"));
    ASSERT_TRUE(player.tap("_inputLabel"));
    player.type("灯守り");
    ASSERT_TRUE(goes("btConfirm", "UIPageCommon_YesNoDialog") && goes("btOk", top));

    player.takes("by Twitter");
    EXPECT_THAT(logsIn(), HasSubstr("ログイン完了"));
    EXPECT_EQ(account.UserName.get(), "灯守り");
    EXPECT_EQ(account.TutorialStep.get(), std::to_string(AppTutorialManager::FINAL_STEP));

    player.takes("by code");
    ASSERT_TRUE(goes("btMigration", "UIPageCommon_SendMigrationCode") && player.tap("_userIdInput"));
    player.type(id);
    ASSERT_TRUE(player.tap("_migrationCodeInput"));
    player.type(code);
    ASSERT_TRUE(goes("bt_next", told) && player.tap("btOk"));
    ASSERT_TRUE(player.goesHome());
    EXPECT_EQ(player.text("userName"), "NAME:灯守り");
}
