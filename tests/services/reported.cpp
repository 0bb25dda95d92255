/*
 * Plays from the home page through the login bonus to one gacha draw, and checks after each that
 * it is the newest analytics event. The draw must also hand its token, set beforehand, to the
 * attribution hook.
 */
#include "engine/io/attribution.hpp"
#include "services/adjust.hpp"
#include "services/ov_client.hpp"
#include "support/evening.hpp"
#include "support/hooked.hpp"
#include "support/town_tables.hpp"
#include <gmock/gmock.h>

using Reported = Evening;

TEST_F(Reported, AnEveningsDeedsReachTheServices) {
    // Static, because the hook's lambda captures nothing.
    static std::vector<std::string> milestones;
    Hooked service(engine::attribute, [](auto& milestone) { return milestones.push_back(milestone.token), true; });
    ASSERT_TRUE(player.goesHome("own gem " + std::to_string(aDraw())));
    knowsTheTown(player);
    AdjustSettings::Instance()->tokens["ADJUST_EVENT_GACHA"] = "drawn1";
    auto last = [] { return orvanta_analytics::OVClient::GetInstance().Events().back().EventName; };

    ASSERT_TRUE(goes("btDeshi", "UIPageMypage_Present") && settlesAtHome(player));
    EXPECT_EQ(last(), "BuiltInGetLoginBonus");
    ASSERT_TRUE(opensCell(player, "ShopCell") && goes("btGachaPlay1", "UIPageCommon_YesNoDialog") &&
                goes("btOk", "UIPageCommon_GachaBox"));
    EXPECT_EQ(last(), "do_gacha");
    EXPECT_THAT(milestones, testing::ElementsAre("drawn1"));
}
