#include "other_menu.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "support/browser.hpp"
#include <gmock/gmock.h>

struct Settings : OtherMenu {
    void SetUp() override { arrives(); }
    void slides(const char* name, float share) {
        player.screen.tap(player.screen.world.root().find(name)->worldPosition().xy() + Vec2{(share - 0.5f) * 484, 0});
    }

    AccountManager& account = AccountManager::Instance();
};

TEST_F(Settings, EveryRowLeadsSomewhere) {
    const std::string web = "UIPageCommon_WebViewDialog", asksForTheBrowser = "UIPageCommon_YesNoDialog";
    const struct {
        std::string row, page, address;
    } rows[] = {
        {"挨拶設定", "UIPageCommon_GreetingSetting", ""},
        {"プレゼント履歴", web, "presentHistory"},
        {"課金アイテム履歴", web, "gemHistory"},
        {"公式サイト", asksForTheBrowser, "site/?"},
        {"利用規約", web, "rules.html"},
        {"特定商取引法に基づく表示", web, "trade.html"},
        {"資金決済法に基づく表示", web, "shikin.html"},
        {"お問い合わせ", asksForTheBrowser, "contact/form.php"},
        {"Twitter連携解除", "UIPageCommon_OkDialog", ""},
    };
    look("other-top");
    for (auto& [row, page, address] : rows) {
        SCOPED_TRACE(row);
        Browser browser;
        player.server.at("");
        ASSERT_TRUE(taps(row));
        player.plays(0.1);
        ASSERT_TRUE(player.waitsFor(page, 5)) << player.page();
        ASSERT_TRUE(page == asksForTheBrowser ? bool(goes("btOk", top)) : closesFrontPage(player));
        EXPECT_THAT(Browser::opened.empty() ? player.server.heard() : Browser::opened[0], testing::HasSubstr(address));
    }
    player.start();
    arrives();
    ASSERT_TRUE(taps("ブロック管理"));
    EXPECT_TRUE(player.until([&] { return player.finds("UIPageBlackList"); }, 5));
}

TEST_F(Settings, ATakeoverCodeCanBeHad) {
    ASSERT_TRUE(taps("データ引き継ぎと連携") && goes("btNo", top));
    ASSERT_TRUE(taps("データ引き継ぎと連携") && player.waitsFor("UIPageCommon_RequestNewMigrationCode"));
    ASSERT_TRUE(goes("btOk", "UIPageCommon_ConfirmMigrationCode"));
    EXPECT_EQ(player.text("_userIDLabel"), account.UserID.get());
    EXPECT_NE(player.text("_takeOverLabel"), "");
    EXPECT_TRUE(goes("btOK", top));
}

TEST_F(Settings, VolumesAreKeptOrTakenBack) {
    account.SEVolume = 53;
    auto music = [&] { return player.plays(0.1), TQAudioManager::GetCurrentBGMPlayer()->MixedVolumeFactor(); };
    const auto sound = [](AUDIO_TYPE type) {
        return TQAudioPlayer::Create("sound", nullptr, type, 1, *TQAudioManager::Instance()->object());
    };
    const auto *effect = sound(AUDIO_TYPE::SE), *voice = sound(AUDIO_TYPE::VOICE);
    const float usual = music();
    ASSERT_GT(usual, 0);
    for (bool keeps : {false, true}) {
        ASSERT_TRUE(taps("音量設定") && player.waitsFor("UIPageOther_VolumeSetting"));
        slides("_scrollBerBGM", 1);
        slides("_scrollBerVOICE", 0);
        EXPECT_FLOAT_EQ(music(), 2 * usual) << "at once";
        EXPECT_GT(effect->MixedVolumeFactor(), 0);
        EXPECT_EQ(voice->MixedVolumeFactor(), 0);
        if (keeps) look("other-volume");
        ASSERT_TRUE(goes(keeps ? "btOk" : "btNo", top));
        EXPECT_FLOAT_EQ(music(), keeps ? 2 * usual : usual);
    }
    ASSERT_TRUE(comesAgain());
    EXPECT_FLOAT_EQ(music(), 2 * usual);
    EXPECT_EQ(account.VoiceVolume.value(), 0);
    EXPECT_EQ(account.SEVolume.value(), 53) << "he didn't touch it";
}

TEST_F(Settings, WhoScrollsWhereHeHasClosedADialogCanTapThere) {
    ASSERT_TRUE(taps("音量設定") && player.waitsFor("UIPageOther_VolumeSetting") && player.tap("btNo"));
    const Vec2 there = player.screen.pointer.position();
    player.plays(0.6), player.screen.drag(there, there + Vec2{0, 150}, 18), player.screen.pointer.release();
    for (int taps = 0; taps < 2; ++taps) player.plays(0.5), player.screen.tap(there); // the first may only stop it
    player.plays(0.5);
    EXPECT_FALSE(player.sees(top));
}

TEST_F(Settings, WhoTapsTheirRowTwiceMovesNoSlider) {
    account.BattleFPS = AppDefine::HIGH;
    ASSERT_TRUE(taps("クオリティ設定"));
    const Vec2 twice = player.screen.pointer.position();
    for (int taps = 0; taps < 3; ++taps) player.plays(0.5), player.screen.tap(twice);
    EXPECT_EQ(account.BattleFPS.value(), AppDefine::HIGH) << "his slider lies where the row lay";
    slides("_scrollBerBattleFPS", 0.5);
    EXPECT_EQ(account.BattleFPS.value(), AppDefine::NORMAL);
}

TEST_F(Settings, TheFrameRateChangesWithOkAndStaysAfterARestart) {
    for (bool keeps : {false, true}) {
        ASSERT_TRUE(taps("クオリティ設定") && player.waitsFor("UIPageOther_FPSSetting"));
        slides("_scrollBerOtherFPS", 0.9);
        slides("_scrollBerBattleFPS", 0.45);
        ASSERT_TRUE(player.tap("postFilterEnableSettingToggle"));
        EXPECT_EQ(player.screen.framesPerSecond, 30);
        if (keeps) look("other-quality");
        ASSERT_TRUE(goes(keeps ? "btOk" : "btNo", top));
        EXPECT_EQ(player.screen.framesPerSecond, keeps ? 60 : 30);
        EXPECT_EQ(account.PostFilterEnable.value(), !keeps);
    }
    ASSERT_TRUE(comesAgain());
    EXPECT_EQ(player.screen.framesPerSecond, 60);
    EXPECT_EQ(account.BattleFPS.value(), AppDefine::NORMAL);
}

TEST_F(Settings, ALowerQualityDrawsFewerPixelsAlsoAfterARestart) {
    ASSERT_TRUE(taps("クオリティ設定") && player.waitsFor("UIPageOther_FPSSetting"));
    ASSERT_TRUE(player.tap("imageQualityEnableSettingToggle") && goes("btOk", top));
    auto widthOnADenseDisplay = [&] {
        player.screen.setDisplay({1280, 2272});
        player.screen.frames(2);
        const int width = player.screen.canvas.screen().width();
        player.screen.setDisplay({});
        player.screen.frames(2);
        return width;
    };
    EXPECT_EQ(widthOnADenseDisplay(), 640);
    ASSERT_TRUE(comesAgain());
    EXPECT_EQ(widthOnADenseDisplay(), 640);
}

TEST_F(Settings, WithoutTheMainSwitchNoKindOfNotificationIsOn) {
    using enum LocalPush::NOTIFICATION_OPTION_TYPE;
    ASSERT_TRUE(goes("btNotification", "UIPageOther_NotificationSettings"));
    player.server.at("");
    ASSERT_TRUE(player.tap("OTHER"));
    look("other-notices");
    EXPECT_FALSE(account.getNotificationOptionValue(OTHER));
    EXPECT_TRUE(account.getNotificationOptionValue(IMPORTANT));
    EXPECT_NE(player.server.heard().find("getPushInfo"), std::string::npos) << "they are placed anew";

    ASSERT_TRUE(player.tap("allNotificationsSettingToggle"));
    EXPECT_FALSE(player.tap("IMPORTANT"));
    player.plays(0.4);
    ASSERT_TRUE(player.tap("allNotificationsSettingToggle") && player.tap("GACHA_UPDATE"));
    ASSERT_TRUE(comesAgain());
    EXPECT_TRUE(account.IsEnableNotification && account.getNotificationOptionValue(GACHA_UPDATE));
    EXPECT_FALSE(account.getNotificationOptionValue(IMPORTANT));
}

TEST_F(Settings, ANewNameIsTheTownsToo) {
    ASSERT_TRUE(taps("ユーザー名変更") && player.waitsFor("UIPageOther_NameChange"));
    ASSERT_TRUE(player.tap("_inputLabel"));
    player.type("灯守り");
    look("other-rename");
    ASSERT_TRUE(goes("btConfirm", "UIPageCommon_YesNoDialog"));
    player.server.next("result={}");
    ASSERT_TRUE(goes("btOk", "UIPageCommon_OkDialog") && goes("btOk", "UIPageOther_NameChange"));
    EXPECT_EQ(AccountManager::Instance().UserName.get(), "ユイ") << "an answer without a name takes none away";
    ASSERT_TRUE(goes("btConfirm", "UIPageCommon_YesNoDialog"));
    ASSERT_TRUE(goes("btOk", top));
    EXPECT_EQ(account.UserName.get(), "灯守り") << "at once";
    ASSERT_TRUE(comesAgain());
    EXPECT_EQ(player.text("userName"), "NAME:灯守り");
    EXPECT_EQ(AppGNaviStaticParam::Instance()->GlobalInfo()->USER_NAME, "灯守り");
}
