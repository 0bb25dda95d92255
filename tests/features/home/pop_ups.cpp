#include "engine/ui/panel.hpp"
#include "support/evening.hpp"
#include "support/town_tables.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;

struct PopUps : Evening {
    /// All that comes by itself, until the home page is left alone.
    std::vector<std::string> sitsThrough() {
        std::vector<std::string> seen;
        while (player.until([&] { return !player.page().empty() && !player.sees("UIPageTitle_Main"); }) &&
               seen.size() < 20) {
            player.plays(0.5);
            if (player.sees(home)) break;
            if (player.page().empty()) continue;
            seen.push_back(player.page() + player.text("titleLabel"));
            if (!player.tap("btOK")) closesFrontPage(player);
            player.plays(0.1);
        }
        return seen;
    }
};

TEST_F(PopUps, AllThatAreDueComeOneAtATimeInTheirOrder) {
    player.registers();
    AccountManager::Instance().IsFirstMigration = true;
    player.server.at(
        R"(/appli/user/mainPage.json 1 result={"loginCampList":[{"CAMP_NAME":"一"},{"CAMP_NAME":"二","itemList":)"
        R"([{"LOGIN_CNT":0,"itemInfo":{}},{"LOGIN_CNT":8,"itemInfo":{}}]}],"isNewInformation":1,"currentSeasonInfo":{},)"
        R"("talkList":[{"talk_data":"{\"10\":{\"text\":\"こんばんは。\"}}"}],"tmpAddUnitExpFlg":1,)"
        R"("popUpInfoList":[{"type":7},{"type":2,"webViewPath":"web/calendar"},{"type":1},{"type":3}],)"
        R"("tmpStockCharaList":[{"charaInfo":{"FILE_PATH":"ram","RARE_RANK":10}}],"notebookOpenFlg":1})");
    ASSERT_TRUE(entersTown(player, "book quest won 30"));
    EXPECT_THAT(sitsThrough(),
                ElementsAre("UIPageMypage_OneTimeMigrationDialog", "UIPageMypage_LoginBonusDialog一",
                            "UIPageMypage_LoginBonusDialog二", "UIPageCommon_WebViewDialog",
                            "UIPageCommon_SeasonResult", "UIPageTalk_TipsTalk", "UIPageCommon_WebViewDialog",
                            "UIPageCommon_ReviewPopUp", "UIPageCommon_QuestionnairePopUp", "UIPageMypage_GetCreature",
                            "UIPageCommon_GetExp", "UIPageMypage_RecommendedDialog"));
    EXPECT_FALSE(AccountManager::Instance().IsFirstMigration);
    EXPECT_EQ(player.screen.world.root().find("disciple")->get<engine::UIPanel>()->alpha(), 1) << "he is seen again";
}

TEST_F(PopUps, WhoTapsOnGetsPastTheDaysAdviceAndAlsoToIt) {
    constexpr engine::Vec2 place{0, -508}; // of both とじる, and of the button that opens the advice
    player.registers();
    player.server.at(R"(/appli/user/mainPage.json 1 result={"isNewInformation":1,"notebookOpenFlg":1})");
    ASSERT_TRUE(entersTown(player) && player.waitsFor("UIPageCommon_WebViewDialog"));
    for (int taps = 0; taps < 5 && !player.sees(home); ++taps) player.screen.tap(place), player.plays(0.5);
    ASSERT_TRUE(player.sees(home)) << player.page();
    player.plays(1);
    for (int taps = 0; taps < 4; ++taps) player.screen.tap(place), player.plays(0.5);
    EXPECT_TRUE(player.sees("UIPageMypage_RecommendedDialog"));
}

TEST_F(PopUps, TheTownTellsWhatIsDueOnce) {
    constexpr const char *firstWeek = "UIPageMypage_LoginBonusDialog七夜のともしび",
                         *everyWeek = "UIPageMypage_LoginBonusDialogまいばんの灯り";
    ASSERT_TRUE(entersTown(player));
    EXPECT_THAT(sitsThrough(), ElementsAre(firstWeek, everyWeek, "UIPageCommon_SeasonResult"));

    player.start();
    ASSERT_TRUE(entersTown(player));
    EXPECT_THAT(sitsThrough(), ElementsAre());

    player.start();
    ASSERT_TRUE(entersTown(player, "give ram; book quest won 30; wait 14d"));
    EXPECT_THAT(sitsThrough(),
                ElementsAre(firstWeek, everyWeek, "UIPageCommon_WebViewDialog", "UIPageCommon_SeasonResult",
                            "UIPageMypage_GetCreature", "UIPageCommon_GetExp", "UIPageMypage_RecommendedDialog"));
}

TEST_F(PopUps, TheCodeThatANewPlayerIsShownIsHis) {
    player.registers();
    AccountManager::Instance().IsFirstMigration = true;
    ASSERT_TRUE(entersTown(player));
    ASSERT_TRUE(player.waitsFor("UIPageMypage_OneTimeMigrationDialog"));
    look("home-migration");
    EXPECT_EQ(player.text("userIDLabel"), AccountManager::Instance().UserID.get());
    EXPECT_EQ(player.text("userId"), "ID:" + player.text("userIDLabel"));
    EXPECT_EQ(player.text("userName"), "NAME:" + AccountManager::Instance().UserName.get());
    EXPECT_NE(player.server.last().find('"' + player.text("takeOverLabel") + '"'), std::string::npos);
}

TEST_F(PopUps, EachDayThatHeComesIsTheNextLoginDay) {
    ASSERT_TRUE(player.goesHome());
    for (auto* away : {"wait day", "wait 5d", "wait day"}) ASSERT_TRUE(comesAgain(away));
    player.start();
    ASSERT_TRUE(entersTown(player, "wait day"));
    ASSERT_TRUE(player.waitsFor("UIPageMypage_LoginBonusDialog"));
    look("home-login", 1.5);
    EXPECT_EQ(player.text("titleLabel"), "七夜のともしび");
    EXPECT_EQ(texts("count")[0], "×" + std::to_string(townNumber("home-presents", "first-week", "gives")));
    EXPECT_TRUE(player.screen.world.root().find("day4")->find("given")->active());
    EXPECT_TRUE(player.screen.world.root().find("day5")->find("today")->active());

    const auto unit = player.screen.world.root().find("day5")->worldPosition();
    player.screen.tap(unit.xy());
    EXPECT_TRUE(player.waitsFor(detail, 5)) << "the fifth day gives a unit";
}
