#include "support/home.hpp"
#include "support/town_tables.hpp"
#include "support/unit_pages.hpp"
#include "views/units/experience/ui_page_common_get_exp.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

const std::string page = "UIPageCommon_GetExp", home = "UIPageMypage_Main";

struct Experience : testing::Test {
    /// He quit before the page came: it comes at home.
    void opensAfter(const std::string& setUps) {
        ASSERT_TRUE(player.goesHome());
        player.start();
        ASSERT_TRUE(entersTown(player, setUps));
    }
    Player player;
};

} // namespace

TEST_F(Experience, IsCountedUpWithItsBonusesAndFillsEachGauge) {
    const auto steps = stepsOf(3);
    const int all = std::accumulate(steps.begin(), steps.end(), 0), gained = 43;
    opensAfter(fmt::format("exp swallow {}; exp cat {}; mastery tsubame 4 7; book quest won 30", all,
                           steps[0] + steps[1] - 10));
    ASSERT_TRUE(player.waitsFor(page));
    EXPECT_FALSE(player.finds("btClose"));
    ASSERT_TRUE(player.until([&] { return player.finds("btClose"); }, 5));
    EXPECT_EQ(player.text("_totalLabel") + player.text("_premiumLabel"), "43×2Exp") << "he has no pass";
    EXPECT_EQ(player.text("_masteryRateLabel"), "8/8");
    EXPECT_TRUE(player.finds("_levelUpPossible"));
    player.plays(2);
    EXPECT_EQ(player.text("_levelLabel") + player.text("_nextLabel"),
              fmt::format("解放値(2/4) 次まであと {} Exp", steps[2] - gained + 10));
    player.look("unit-exp");
    EXPECT_TRUE(goesBy(player, "btClose", home));
}

TEST_F(Experience, SkippingEndsOnTheSameTotal) {
    opensAfter("own pass 7; book versus won 30");
    ASSERT_TRUE(player.waitsFor(page) && player.tap("btSkip"));
    player.plays(0.2);
    EXPECT_TRUE(player.finds("btClose"));
    EXPECT_EQ(player.text("_totalLabel"), "86");
}

TEST_F(Experience, ALentDeckIsToldWhyAndNoBookingLeavesAtOnce) {
    opensAfter("book quest won 30 lent");
    ASSERT_TRUE(player.waitsFor(page));
    EXPECT_EQ(player.text("_noBonusLabel"), "借りたデッキでは、\nExpはもらえず、\n昇格の条件も進みません。");
    player.look("unit-exp-none");
    ASSERT_TRUE(goesBy(player, "btClose", home));

    ASSERT_TRUE(player.open(UIPageCommon_GetExp::RES_ID));
    EXPECT_FALSE(player.until([&] { return player.finds("btSkip") && player.sees(page); }, 2));
    EXPECT_TRUE(player.sees(home));
}

TEST_F(Experience, AFailedRefreshAsksAndAfterAMatchTheHomeScreenComesAnew) {
    ASSERT_TRUE(player.goesHome());
    const Handle before = currentPages().object();
    player.server.arrange("book versus won 30");
    player.server.at("/appli/common/getGlobalInfo.json 1 status=500");
    auto afterMatch = std::make_shared<UIPageCommon_GetExp::Sender>();
    afterMatch->DispMode = UIPageCommon_GetExp::DISP_MODE::PVP;
    ASSERT_TRUE(currentPages().PageOpenOverFrame(UIPageCommon_GetExp::RES_ID, {.sender = afterMatch}));
    ASSERT_TRUE(player.until([&] { return player.isAsked() && player.tap("btOk"); }, 10));
    ASSERT_TRUE(player.waitsFor(page) && player.until([&] { return player.finds("btClose"); }, 5));
    EXPECT_EQ(player.text("_totalLabel"), "43") << "it was handed out only once";
    ASSERT_TRUE(player.tap("btClose") && player.until([&] { return !before; }, 10));
    EXPECT_TRUE(settlesAtHome(player));
}
