#include "support/evening.hpp"

// Whatever happens on the way, a present and a mission's reward are given once, and the header shows it.

namespace {

struct Gift {
    const char *name, *setUps, *opener, *page, *button, *endpoint;
    int gems;
};
void PrintTo(const Gift& gift, std::ostream* to) { *to << gift.name; }

const Gift gifts[] = {
    {"Present", "unwrapped; send gym gem 70", "btDeshi", "UIPageMypage_Present", "btnReceive",
     "/appli/present/receivePresent.json", 70},
    {"Reward", "unwrapped; tally present", "ButtonAchievementView", "UIPageMission_Main", "btnReward",
     "/appli/mission/getMissionReward.json", 100},
};

struct PaidOnce : Evening, testing::WithParamInterface<Gift> {
    /// He asks for it, and the town meets that call with this order.
    void asks(const std::string& order) {
        ASSERT_TRUE(player.goesHome(std::string("own gem 0; ") + gift.setUps));
        ASSERT_TRUE(goes(gift.opener, gift.page));
        if (!order.empty()) player.server.at(std::string(gift.endpoint) + " 1 " + order);
        ASSERT_TRUE(player.tap(gift.button));
    }
    void answers(const char* button) {
        ASSERT_TRUE(player.until([&] { return player.isAsked() && player.tap(button); }));
    }

    /// He takes it if it is still there.
    void hasItOnceAfterARestart() {
        ASSERT_TRUE(comesAgain());
        EXPECT_EQ(gemsInHeader(), player.server.amount("gem"));
        ASSERT_TRUE(player.tap(gift.opener));
        player.plays(1);
        player.tap(gift.button);
        hasItOnce();
    }
    void hasItOnce() {
        player.plays(2);
        EXPECT_EQ(player.server.amount("gem"), gift.gems);
        EXPECT_EQ(gemsInHeader(), gift.gems);
    }

    const Gift& gift = GetParam();
};

} // namespace

TEST_P(PaidOnce, WithADoubleTap) {
    asks("");
    player.tap(gift.button);
    hasItOnce();
}

TEST_P(PaidOnce, WhenTheAnswerIsCutAndTheTownIsKilled) {
    asks("cut");
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    player.server.restart();
    answers("btOk");
    hasItOnce();
}

TEST_P(PaidOnce, WhenHeGivesUpAfterAnError) {
    asks("status=500");
    answers("btNo");
    hasItOnceAfterARestart();
}

TEST_P(PaidOnce, WhenTheGameIsKilledBeforeItHears) {
    asks("cut");
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    hasItOnceAfterARestart();
}

INSTANTIATE_TEST_SUITE_P(Home, PaidOnce, testing::ValuesIn(gifts), [](auto& info) { return info.param.name; });
