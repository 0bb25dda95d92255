#include "support/browser.hpp"
#include "support/evening.hpp"
#include "support/logged.hpp"

// Each button that leads out of the home page and its dialogs, and the way back.

namespace {

struct Way {
    const char *button, *page, *back;
};

struct Ways : Evening {
    void SetUp() override {
        ASSERT_TRUE(player.goesHome());
        knowsTheTown(player);
    }
    void goesAndComesBack(std::initializer_list<Way> ways, const std::string& from) {
        for (auto [button, page, back] : ways) {
            ASSERT_TRUE(goes(button, page));
            ASSERT_TRUE(goes(back, from));
        }
    }

    static constexpr const char *web = "UIPageCommon_WebViewDialog", *advice = "UIPageMypage_RecommendedDialog";
};

} // namespace

TEST_F(Ways, FromTheSquare) {
    player.plays(2); // the disciple has begun to speak
    const auto hasNews = [&] { return player.screen.world.root().find("labelUnreadInfoCnt")->active(); };
    EXPECT_TRUE(hasNews());
    goesAndComesBack({{"ButtonInfoView", web, "btn_back"}}, home);
    EXPECT_FALSE(hasNews()) << "he has read them";
    Browser browser;
    ASSERT_TRUE(player.tap("ButtonLobi"));
    EXPECT_EQ(Browser::opened.size(), 1u);
    goesAndComesBack({{"ButtonMissionView", advice, "bt_back"},
                      {"btn_gradeInfo", "UIPageMypageDialog_SuppliedProductInfo", "CloseButton"},
                      {"ButtonTournamentView", "UIPageWatching_Main", "btBack"}},
                     home);
    ASSERT_TRUE(goes("ButtonAchievementView", "UIPageMission_Main"));
    goesAndComesBack({{"btProfile", "UIPageCommon_Profile", "btBack"}}, home);
}

TEST_F(Ways, AnAnswerThatLeavesAPageBlankIsToldOnce) {
    const struct {
        const char *opener, *from, *button, *path, *then;
    } cases[] = {
        {"btRecommended", advice, "btNavigation", "/appli/user/getNaviCharacterList.json", advice},
        {"ButtonAchievementView", "UIPageMission_Main", "btProfile", "/appli/user/getProfile.json",
         "UIPageCommon_Profile"},
    };
    Logged log;
    for (auto [opener, from, button, path, then] : cases) {
        ASSERT_TRUE(settlesAtHome(player) && goes(opener, from));
        player.server.at(path + std::string(" 1 result={}"));
        ASSERT_TRUE(player.tap(button) && player.until([&] { return player.isAsked(); }, 10)) << button;
        EXPECT_EQ(player.text("_messageLabel"), "データを正しく読み込めませんでした。");
        ASSERT_TRUE(player.tap("btOk"));
        player.plays(2);
        EXPECT_FALSE(player.isAsked());
        EXPECT_EQ(player.page(), then);
    }
}

TEST_F(Ways, FromTheDaysAdvice) {
    ASSERT_TRUE(goes("btRecommended", advice));
    goesAndComesBack({{"bt_calendar", web, "btn_back"}, {"bt_capturePlan", "UIPageCommon_UnitGetPlan", "btClose"}},
                     advice);
    ASSERT_TRUE(goes("btNavigation", "UIPageMypageDialog_NavigatorSelect"));
    goesAndComesBack({{"Sprite_banner", "UIPageGem_Premium", "btnClose"}}, advice);
    goesAndComesBack({{"bt_mirvek", "UIPageMirvek_Top", "btMain"}}, home);
    ASSERT_TRUE(goes("btRecommended", advice));
    goesAndComesBack({{"bt_unitList", "UIPageOther_Library", "btMain"}}, home);
    ASSERT_TRUE(goes("btRecommended", advice) && goes("bt_start", "UIPageShop_Main"));
}

TEST_F(Ways, FromAUnitThatArrives) {
    constexpr const char* arrival = "UIPageCommon_CharaMix";
    ASSERT_TRUE(goes("btDeshi", "UIPageMypage_Present") && goes("btnReceive", arrival));
    goesAndComesBack({{"btDetail", detail, "btCancelFront"},
                      {"_btBBS", "UIPageMessageDialog_Write", "CloseButton"},
                      {"_btnShare", "UIPageCommon_ShareDialog", "btBack"}},
                     arrival);
    EXPECT_TRUE(meetsUnit(player) && player.waitsFor(detail));
}

TEST_F(Ways, FromTheDisciplesCard) {
    constexpr const char* cards = "UIPageMypage_MiniCharacter";
    ASSERT_TRUE(comesAgain("unwrapped") && goes("btDeshi", cards));
    goesAndComesBack({{"btnBBS", "UIPageMessageDialog_MessageView_BBS", "CloseButton"},
                      {"btnTips", "UIPageCommon_OkDialog", "btOk"}},
                     cards);
}

TEST(Disciple, SaysNothingNewBehindTheDaysPages) {
    Player player;
    ASSERT_TRUE(entersTown(player) && player.until([&] { return player.finds("UIPageMypage_Main"); }));
    player.plays(4);
    ASSERT_NE(player.page(), "UIPageMypage_Main") << "a new day has begun";
    const std::string greeting = player.text("recentLine");
    player.plays(15);
    EXPECT_EQ(player.text("recentLine"), greeting);
    ASSERT_TRUE(settlesAtHome(player));
    player.plays(7);
    EXPECT_NE(player.text("recentLine"), greeting);
}
