#include "core/widgets.hpp"
#include "engine/io/clock.hpp"
#include "support/evening.hpp"
#include "support/town_tables.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

using testing::Contains, testing::IsSupersetOf, testing::Not;

struct Missions : Evening {
    static constexpr const char *list = "UIPageMission_Main", *reward = "UIPageMission_Dialog";
    static constexpr const char* draw = "【毎日】お店でつづらを1回あけよう";
    std::string badge() {
        auto* seal = player.screen.world.root().find("labelMissionClearCnt");
        return seal->active() ? seal->below<UILabel>()->text() : "";
    }
};

TEST_F(Missions, WhatHeDoesIsRewardedAndTheNextDayBeginsAnew) {
    player.registers();
    while (player.server.arrange("secret") != "watch") player.server.arrange("wait day");
    ASSERT_TRUE(player.goesHome("tally capture") &&
                comesAgain(fmt::format("unwrapped; send gym soul 1; own gem {}, gem-paid 0; follow akari", aDraw())));
    knowsTheTown(player);
    EXPECT_EQ(badge(), "") << "the mission for a catch is still hidden";

    // A novice's: a present. The day's: a draw. The secret: to watch, when a resident whom he follows fights.
    ASSERT_TRUE(goes("btDeshi", "UIPageMypage_Present") && goes("btnReceive", home));
    ASSERT_TRUE(opensCell(player, "ShopCell") && goes("btGachaPlay1", "UIPageCommon_YesNoDialog") &&
                goes("btOk", "UIPageCommon_GachaBox") && comesAgain());
    for (int minute = 0; minute < 60 && !player.until([&] { return player.finds("notificationButton"); }, 11); ++minute)
        player.server.arrange("wait 60");
    EXPECT_EQ(player.text("messageLabel"), "火の番アカリさんが対戦を開始しました。");
    player.plays(0.6);
    ASSERT_TRUE(goes("notificationButton", "UIPageCommon_YesNoDialog") && goes("btOk", "UIPageMainGame"));
    ASSERT_TRUE(comesAgain());

    EXPECT_EQ(badge(), "3");
    ASSERT_TRUE(goes("ButtonAchievementView", list));
    look("home-missions");
    EXPECT_THAT(texts("_labelMission"),
                IsSupersetOf({"？？？（ヒント：見るのも修行）", draw, "【入門】弟子から荷物を受け取ろう"}));
    EXPECT_EQ(badge(), "3");
    const std::string promised = texts("_labelReward")[0];
    ASSERT_TRUE(goes("btnReward", reward));
    look("home-secret-reward");
    EXPECT_EQ(player.text("_labelSecretMission"), "だれかの対戦を観戦する");
    EXPECT_EQ(player.text("_labelSecretRewardName"), promised);
    ASSERT_TRUE(goes("btOk", list));
    EXPECT_EQ(player.text("_labelClearTitle"), "次のデイリーミッションまで");

    const int medals = player.server.amount("medal-quest");
    for (int left = 2; left > 0; --left) ASSERT_TRUE(goes("btnReward", reward) && goes("btOk", list));
    EXPECT_EQ(gemsInHeader(), townNumber("home-missions", "first-present", "reward"));
    EXPECT_EQ(player.server.amount("medal-quest"), medals + 3);
    EXPECT_EQ(badge(), "");
    EXPECT_FALSE(player.tap("btnReward"));
    EXPECT_THAT(texts("_labelMission"), Not(Contains(draw))) << "what is done has gone to the end";

    ASSERT_TRUE(comesAgain("wait day") && goes("ButtonAchievementView", list));
    EXPECT_THAT(texts("_labelMission"), IsSupersetOf({"？？？（ヒント：筆まめ）", draw}));
    EXPECT_TRUE(goes("btnMove", "UIPageFreeBattle_Top"));
}

TEST_F(Missions, TheNearestComeFirstAndOfThoseTheLargerGoal) {
    ASSERT_TRUE(player.goesHome("tally quest-win 2") && goes("ButtonAchievementView", list));
    const auto titles = texts("_labelMission");
    EXPECT_THAT(
        std::vector(titles.begin() + 1, titles.begin() + 4),
        testing::ElementsAre("【毎日】遠征で2回勝とう", "【入門】遠征で勝とう", "【毎日】フリーバトルで遊ぼう"));
    EXPECT_THAT(texts("_labelStep"), IsSupersetOf({"進行度 0/1", "進行度 2/2"}));
    EXPECT_EQ(texts("_labelReward")[1], fmt::format("ジェム {}個", townNumber("home-missions", "day-quest", "reward")));
}

TEST_F(Missions, EachLeadsToWhereItIsDone) {
    for (auto [begun, page] :
         {std::pair{"tally versus", "UIPageDalvoraList"}, {"tally quest-win", "UIPageQuestSelect"}}) {
        ASSERT_TRUE(comesAgain(begun));
        knowsTheTown(player);
        ASSERT_TRUE(goes("ButtonAchievementView", list));
        EXPECT_TRUE(goes("btnMove", page));
    }
}

TEST_F(Missions, OneForARatingCountsInTenthsAndHomeIsAWayToo) {
    ASSERT_TRUE(player.goesHome());
    player.server.at(R"(/appli/mission/getMissionList.json 1 result={"mission_list":)"
                     R"([{"MISSION_DIV":2,"COUNT":1000,"USER_COUNT":234}]})");
    ASSERT_TRUE(goes("ButtonAchievementView", list));
    EXPECT_EQ(texts("_labelStep"), std::vector<std::string>{"進行度 23.4/100.0"});
    EXPECT_TRUE(goes("btnMove", home));
}

TEST_F(Missions, AUnitArrivesAsSoonAsTheListCloses) {
    ASSERT_TRUE(player.goesHome("tally quest-win, capture, heroes-win") && goes("ButtonAchievementView", list));
    ASSERT_TRUE(player.until([&] {
        player.tap("btnReward") || player.tap("btOk");
        return !player.server.arrange("stock").empty();
    }));
    ASSERT_TRUE(goes("btOk", list));
    EXPECT_TRUE(goes("btnClose", "UIPageMypage_GetCreature"));
}

TEST_F(Missions, AnOpenListRenewsWhenTheDayTurns) {
    // The town is hours from the device's clock: only the span to its 10:00 counts.
    ASSERT_TRUE(player.goesHome("stop; wait day; wait 82770; tally free-battle"));
    ASSERT_TRUE(goes("ButtonAchievementView", list));
    EXPECT_EQ(player.text("_labelTimeLimit"), "残り01:00");
    EXPECT_EQ(badge(), "1");

    player.server.arrange("wait day");
    engine::missedTime += 3700;
    player.plays(1);
    EXPECT_EQ(player.text("_labelTimeLimit").substr(0, 8), "残り23");
    EXPECT_EQ(badge(), "") << "yesterday's reward has gone";
}
