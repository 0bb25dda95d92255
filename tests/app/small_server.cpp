#include "support/home.hpp"
#include "support/traveller.hpp"
#include <cstdio>
#include <gtest/gtest.h>

// tools/small_server/ shares no line with the client: a field that the client and the town both misread is noticed
// here.
TEST(SmallServer, BringsANewPlayerHomeAndShowsHimItsWares) {
    char address[99] = ""; // its first line; it ends with this program
    FILE* server =
        popen("exec setpriv --pdeathsig KILL tools/small_server/small_server.py 0 " BUILD_DIR "/content/server", "r");
    ASSERT_TRUE(server && fgets(address, sizeof address, server));

    Player player;
    TQGameSettings::Instance()->moveServer(address);
    player.start();
    Traveller newcomer(player);
    ASSERT_TRUE(newcomer.travels([] { return AccountManager::Instance().hasAccount(); })) << newcomer.fault;

    player.start(); // now it hands him settings that have the tutorial behind them
    ASSERT_TRUE(player.goesHome());
    player.plays(1);
    player.look("small-server-home");
    EXPECT_EQ(player.text("_userNameLabel"), "ユイ");
    EXPECT_EQ(player.text("_gemMypageLabel"), "4,321");
    EXPECT_EQ(player.text("ratingLabel"), "177.7");

    ASSERT_TRUE(player.tap("btGem") && player.waitsFor("UIPageGem") && player.tap("Tab2"));
    player.plays(1);
    player.look("small-server-shop");
    EXPECT_EQ(player.text("_labelItem") + " " + player.text("_labelPrice"), "石の巻物 ジェム7");
}
