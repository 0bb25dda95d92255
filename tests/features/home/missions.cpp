#include "support/evening.hpp"

struct Missions : Evening {
    static constexpr const char *list = "UIPageMission_Main", *reward = "UIPageMission_Dialog";
    std::string badge() {
        auto* seal = player.screen.world.root().find("labelMissionClearCnt");
        return seal->active() ? seal->below<UILabel>()->text() : "";
    }
};

TEST_F(Missions, RewardsAreFetchedAndTheNextMissionsAppear) {
    player.registers();
    while (player.server.arrange("secret") != "watch") player.server.arrange("wait day");
    ASSERT_TRUE(player.goesHome("own gem 0; tally quest-win 2, watch"));
    EXPECT_EQ(badge(), "3");
    ASSERT_TRUE(goes("ButtonAchievementView", list));
    look("home-missions");
    auto titles = texts("_labelMission");
    EXPECT_TRUE(titles[0].starts_with("？？？"));
    EXPECT_EQ(titles[1], "【毎日】遠征で2回勝とう") << "of those that are cleared, the larger goal first";
    EXPECT_EQ(titles[2], "【入門】遠征で勝とう");
    EXPECT_TRUE(player.text("_labelTimeLimit").starts_with("残り"));

    ASSERT_TRUE(goes("btnReward", reward));
    look("home-secret-reward");
    EXPECT_NE(player.text("_labelSecretMission"), "");
    ASSERT_TRUE(goes("btOk", list));
    EXPECT_EQ(player.text("_labelClearTitle"), "次のデイリーミッションまで");

    const int gems = gemsInHeader();
    for (int left = 2; left > 0; --left) {
        ASSERT_TRUE(goes("btnReward", reward));
        if (left == 1) look("home-reward");
        ASSERT_TRUE(goes("btOk", list));
    }
    EXPECT_EQ(gemsInHeader(), gems + 150 + 100);
    EXPECT_EQ(badge(), "");
    EXPECT_FALSE(player.tap("btnReward"));

    ASSERT_EQ(texts("_labelMission").front(), "【毎日】フリーバトルで遊ぼう");
    EXPECT_TRUE(goes("btnClose", home));
    ASSERT_TRUE(goes("ButtonAchievementView", list));
    ASSERT_TRUE(player.tap("btnMove"));
    EXPECT_TRUE(
        player.until([] { return TQUISystemManager::Instance()->CurrentSceneName() != "RES_ID_UISCREENMYPAGE"; }, 5));
}

TEST_F(Missions, AnOpenListRenewsWhenTheDayTurns) {
    static double ahead;
    static const auto system = engine::clockSource;
    struct Restore {
        ~Restore() { engine::clockSource = system; }
    } restore;
    ahead = 0;
    engine::clockSource.now = [] { return system.now() + ahead; };

    // The town is hours from the device's clock: only the span to its 10:00 counts.
    ASSERT_TRUE(player.goesHome("stop; wait day; wait 82770; tally free-battle"));
    ASSERT_TRUE(goes("ButtonAchievementView", list));
    EXPECT_EQ(player.text("_labelTimeLimit"), "残り01:00");
    EXPECT_EQ(badge(), "1");

    player.server.arrange("wait day");
    ahead += 3700;
    player.plays(1);
    EXPECT_EQ(player.text("_labelTimeLimit").substr(0, 8), "残り23");
    EXPECT_EQ(badge(), "") << "yesterday's reward has gone";
}
