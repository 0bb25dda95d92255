#include "support/at_home.hpp"
#include "support/home.hpp"

TEST_F(AtHome, Look) {
    player.plays(2);
    player.look("home");
    ASSERT_TRUE(opensCell(player, "ShopCell"));
    EXPECT_TRUE(player.waitsFor("UIPageShop_Main"));
}
