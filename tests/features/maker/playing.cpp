#include "maker.hpp"

using Texts = std::vector<std::string>;
using Playing = Maker;

static const std::string dojoCard = "UIObject_MakersWarCell";

TEST_F(Playing, AResidentsStageIsLostWonLikedAndKeptAndItsAuthorFollowed) {
    ASSERT_TRUE(arrives(strong));
    ASSERT_TRUE(goes("contestButton", "UIPageCommon_WebViewDialog"));
    look("maker-contest", 1);
    ASSERT_TRUE(closesFrontPage(player));
    ASSERT_TRUE(goes("PlayButton", others));
    const std::string first = "紙ばかりですみません";
    ASSERT_EQ(titles().at(0), first);
    look("maker-list");
    ASSERT_TRUE(taps({"ToRecommendedButton"}));
    EXPECT_NE(titles().at(0), first);
    for (auto* tab : {"ToMirvekButton", "ToFavoriteButton"}) {
        ASSERT_TRUE(taps({tab}));
        EXPECT_EQ(titles(), Texts()) << tab;
    }
    ASSERT_TRUE(taps({"ToSearchButton"}));
    types("_textInput", "紙ばかり");
    ASSERT_TRUE(taps({"TextSearchButton"}));
    EXPECT_EQ(titles(), Texts{first});

    ASSERT_TRUE(opensCard(0));
    look("maker-stage");
    ASSERT_TRUE(goes("unit0", detail));
    ASSERT_TRUE(closesFrontPage(player));
    ASSERT_TRUE(goes("btMessageView", "UIPageMessageDialog_MessageView_BBS"));
    look("maker-board");
    ASSERT_TRUE(closesFrontPage(player));
    ASSERT_TRUE(goes("btStart", "UIPageCharacterSelect"));
    look("maker-heroes");
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(givesUp());
    ASSERT_TRUE(goes("ToNextButton", asked));
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(fightsItOut());
    ASSERT_TRUE(taps({"ToGoodButton", "ToFavoriteButton"}));
    ASSERT_TRUE(goes("FollowButton", told));
    ASSERT_TRUE(goes("btOk", result));
    look("maker-won", 1);
    ASSERT_TRUE(goes("ToNextButton", others));
    for (auto* tab : {"ToMirvekButton", "ToFavoriteButton"}) {
        ASSERT_TRUE(taps({tab}));
        EXPECT_EQ(titles(), Texts{first}) << tab;
    }
    EXPECT_EQ(player.text("_winnerLabel"), "6");
    EXPECT_EQ(player.text("_goodLabel"), "5");
    EXPECT_EQ(logged.lines, Texts());
}

TEST_F(Playing, AStageThatHasGoneMeanwhileLeadsBackToItsList) {
    ASSERT_TRUE(arrives());
    ASSERT_TRUE(goes("PlayButton", others));
    player.plays(0.3);
    player.server.next(R"(result={"errorCode":3115})");
    tapsNth("UIObject_StageMakeCell", 0);
    ASSERT_TRUE(player.waitsFor(told, 10));
    ASSERT_TRUE(goes("btOk", others));

    ASSERT_TRUE(opensCard(0));
    ASSERT_TRUE(goes("btStart", "UIPageCharacterSelect"));
    ASSERT_TRUE(goes("btBack", stage)) << "he may think better of it";
}

TEST_F(Playing, AMasterSetsHisDojoAndBreaksAnother) {
    ASSERT_TRUE(arrives(std::string(strong) + "; made 1; found 紙の砦"));
    ASSERT_TRUE(goes("warButton", asked));
    ASSERT_TRUE(goes("btOk", mine));
    ASSERT_TRUE(taps({"ToStockButton"}));
    ASSERT_TRUE(opensCard(0));
    look("maker-set-dojo");
    ASSERT_TRUE(goes("btSetWar", asked));
    ASSERT_TRUE(player.tap("btOk"));
    player.plays(1.5);
    ASSERT_TRUE(goes("btNo", war));
    const auto targets = titles();
    look("maker-war");
    ASSERT_TRUE(taps({"bt_change"}));
    EXPECT_NE(titles(), targets);
    const std::string waiting = player.text("_changeLabel");
    player.plays(2);
    EXPECT_NE(player.text("_changeLabel"), waiting);

    ASSERT_TRUE(taps({"ToDefenseButton"}));
    EXPECT_EQ(titles(), Texts{"紙ばかりですみません"});
    look("maker-defence");
    ASSERT_TRUE(taps({"ToSearchButton"}));
    types("_textInput", "5004");
    look("maker-war-search");
    ASSERT_TRUE(taps({"TextSearchButton"}));
    EXPECT_EQ(titles(), Texts{"島は下ろせません"});
    ASSERT_TRUE(taps({"FavoriteButton"}));
    EXPECT_EQ(titles().at(0), "島は下ろせません");
    const std::string points = player.text("_currentPointLabel");
    ASSERT_TRUE(opensCard(0, dojoCard));
    ASSERT_TRUE(taps({"btChange"}));
    look("maker-dojo");
    ASSERT_TRUE(player.tap("btStart"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(fightsItOut());
    look("maker-war-won", 1);
    ASSERT_TRUE(goes("ToNextButton", war));
    EXPECT_NE(player.text("_currentPointLabel"), points);
    EXPECT_EQ(logged.lines, Texts());
}

TEST_F(Playing, TheWarIsForMembersOfAGym) {
    ASSERT_TRUE(arrives());
    ASSERT_TRUE(goes("warButton", told));
    ASSERT_TRUE(goes("btOk", top));
    player.server.arrange("join ishidan");
    ASSERT_TRUE(goes("PlayButton", others));
    ASSERT_TRUE(goes("btBack", top));
    ASSERT_TRUE(goes("warButton", war));
    ASSERT_TRUE(taps({"ToDefenseButton"}));
    ASSERT_TRUE(goes("bt_question", told));
    ASSERT_TRUE(goes("btOk", war));
    ASSERT_TRUE(opensCard(0, dojoCard));
    ASSERT_TRUE(player.tap("btStart"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(givesUp());
    ASSERT_TRUE(goes("ToNextButton", war));
    EXPECT_TRUE(goes("bt_formation", "UIPageFormation_Main"));
    EXPECT_EQ(logged.lines, Texts());
}
