// What a player has just done stays done on the page, also when its list can't be fetched anew. Nobody is asked.
#include "in_town.hpp"
#include "support/home.hpp"
#include "support/outage.hpp"

struct OwnDeeds : InTown {
    bool triesInVain() {
        player.plays(8);
        return !player.isAsked();
    }
};

TEST_F(OwnDeeds, OnABoardAndTheBlockList) {
    const auto opensMenuOf = [&](const char* message) {
        const bool opened = pressAt(message, "CellButton") && press("MenuButton");
        player.plays(0.6);
        return opened;
    };
    ASSERT_TRUE(goes("btBBS", board));
    beginOutage(player, {"bbs/getMessageList", "blacklist/getList"}, "status=500");
    ASSERT_TRUE(posts("はじめまして。") && triesInVain() && opensMenuOf("はじめまして"));
    ASSERT_TRUE(goes("DeleteButton", board) && triesInVain());
    EXPECT_FALSE(cellWith("はじめまして"));
    ASSERT_TRUE(opensMenuOf("石段道場へ") && press("BlockButton") && press("btOk") && isTold("ブロックしました"));
    ASSERT_TRUE(goes("CloseButton", board) && triesInVain());
    EXPECT_FALSE(cellWith("石段道場へ"));

    player.server.at("");
    ASSERT_TRUE(goes("CloseButton", home) && visitsBlockList());
    beginOutage(player, "blacklist/getList", "status=500");
    ASSERT_TRUE(press("btReleaseBlock") && press("btOk") && triesInVain() && isTold("存在しません"));
}

TEST_F(OwnDeeds, InHisGym) {
    ASSERT_TRUE(goes("btGym", noGym) && enters("_nameInput", "灯籠組") && press("btEstablishment") &&
                isTold("ジムを立ち上げました") && comesBackIn("30m") && goes("btGym", gym) && press("Tab2"));
    beginOutage(player, "gym/getDetail", "status=500");
    ASSERT_TRUE(pressAt("見習いコタ", "btGymAction") && press("btRight") && isTold("許可しました") && triesInVain());
    ASSERT_TRUE(pressAt("ほら吹きダイキチ", "btGymAction") && press("btLeft") && isTold("却下") && triesInVain());
    EXPECT_TRUE(reads("門下生 1/10") && reads("猫さがしスズ") && !reads("ほら吹きダイキチ"));
    ASSERT_TRUE(pressAt("見習いコタ", "btGymAction") && press("btOk") && isTold("脱退させました") && triesInVain());
    EXPECT_TRUE(reads("門下生 0/10") && !reads("見習いコタ"));
}
