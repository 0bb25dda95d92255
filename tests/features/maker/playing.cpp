#include "features/maker/lists/stage_card.hpp"
#include "maker.hpp"
#include "support/calls.hpp"
#include "support/outage.hpp"
#include "support/reader.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <set>

namespace {

struct Playing : Maker {
    /// Of the board behind this button, with its menu open.
    bool opensFirstPost(const std::string& button) {
        if (!goes(button, "UIPageMessageDialog_MessageView_BBS")) return false;
        player.plays(0.3);
        tapsNth("CellButton", 0);
        if (!player.until([&] { return player.tap("MenuButton"); }, 5)) return false;
        player.plays(0.6); // it grows
        return true;
    }
    /// The panels of a drawn field on which somebody stands.
    template <class Panel> static std::set<int> taken(const std::string& field) {
        std::set<int> panels;
        for (int panel = 0; auto* place : Reader::page().find(field)->all<Panel>()) {
            if (place->object()->active()) panels.insert(panel);
            ++panel;
        }
        return panels;
    }
    bool comesBackTo(const std::string& page) {
        return player.until([&] { return player.sees(page) || (closesFrontPage(player), false); });
    }
};

} // namespace

static const std::string dojoCard = "UIObject_MakersWarCell", gym = "UIPageGym_Top", noGym = "UIPageGym_Unassigned";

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
    const std::string second =
        Reader::page().find("unit1")->get<UICommonObject_CharacterThumbnail>()->CharacterInfo()->CharaName;
    ASSERT_TRUE(goes("unit1", detail));
    EXPECT_EQ(player.text("_labelName"), second);
    ASSERT_TRUE(closesFrontPage(player));
    ASSERT_TRUE(goes("btMessageView", "UIPageMessageDialog_MessageView_BBS"));
    look("maker-board");
    ASSERT_TRUE(closesFrontPage(player));
    ASSERT_TRUE(goes("btShare", share));
    EXPECT_EQ(shares("btLine"), "【メイカーズ】\n『" + first + "』\n(ステージID：100001)\n#ミルベクダルボラ");
    ASSERT_TRUE(goes("btBack", stage));
    ASSERT_TRUE(goes("btStart", "UIPageCharacterSelect"));
    look("maker-heroes");
    const std::string hero = player.text("_jpNameLabel");
    ASSERT_TRUE(player.tap("character1"));
    player.plays(0.5);
    EXPECT_EQ(player.text("_jpNameLabel"), hero) << "he has no other";
    ASSERT_TRUE(setsOut());
    EXPECT_FALSE(player.screen.mayClose());
    player.plays(0.5);
    EXPECT_TRUE(player.finds("_losesBattle")) << "he is told that it would be lost";
    ASSERT_TRUE(player.tap("btNo") && givesUp());
    ASSERT_TRUE(goes("ToNextButton", asked));
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(fightsItOut());
    ASSERT_TRUE(taps({"ToGoodButton"}));
    player.plays(0.4);
    ASSERT_TRUE(taps({"ToGoodButton", "ToFavoriteButton"}));
    EXPECT_TRUE(Reader::canPress("FollowButton"));
    ASSERT_TRUE(opensFirstPost("ToMessageButton") && player.tap("FollowButton") && player.waitsFor(told));
    ASSERT_TRUE(player.tap("btOk") && comesBackTo(result));
    for (auto* now : {"フォロー解除", "フォローする"}) {
        EXPECT_EQ(player.text("_buttonLabel"), now);
        ASSERT_TRUE(goes("FollowButton", told));
        constexpr Vec2 twice{125, -136};
        for (int taps = 0; taps < 3; ++taps) player.plays(0.4), player.screen.tap(twice);
        ASSERT_TRUE(player.sees(result)) << "the same button lies where he has closed the notice";
    }
    look("maker-won", 1);
    ASSERT_TRUE(goes("ToNextButton", others));
    for (auto* tab : {"ToMirvekButton", "ToFavoriteButton"}) {
        ASSERT_TRUE(taps({tab}));
        EXPECT_EQ(titles(), Texts{first}) << tab;
    }
    EXPECT_EQ(player.text("_winnerLabel"), "6");
    EXPECT_EQ(player.text("_goodLabel"), "4") << "he has taken his back";
    EXPECT_EQ(logged.lines, Texts());
}

TEST_F(Playing, AStarChangesOnlyWhenTheTownHasAcceptedIt) {
    ASSERT_TRUE(arrives() && goes("PlayButton", others));
    for (auto* refusal : {R"(result={"errorCode":3116})", R"(result={"errorCode":1})"}) {
        player.plays(0.3);
        player.server.at(std::string("/appli/maker/setFavorite.json 1 ") + refusal);
        tapsNth("FavoriteButton", 0);
        ASSERT_TRUE(player.waitsFor(told, 10) && goes("btOk", others));
    }
    for (int card : {0, 1, 1}) tapsNth("FavoriteButton", card);
    ASSERT_TRUE(taps({"ToFavoriteButton"}));
    EXPECT_EQ(titles(), Texts{"紙ばかりですみません"});
}

TEST_F(Playing, AnAuthorWhomHeBlocksLeavesTheList) {
    ASSERT_TRUE(arrives() && goes("PlayButton", others));
    const std::string first = titles().at(0);
    ASSERT_TRUE(opensCard(0) && opensFirstPost("btMessageView"));
    ASSERT_TRUE(player.tap("BlockButton") && player.waitsFor(asked) && goes("btOk", told));
    ASSERT_TRUE(player.tap("btOk") && comesBackTo(others));
    EXPECT_NE(titles().at(0), first);

    ASSERT_TRUE(goes("btBack", top));
    const Calls lists("maker/getStageList");
    ASSERT_TRUE(goes("PlayButton", others));
    player.plays(1);
    EXPECT_EQ(lists.sent("list_type").size(), 1u) << "one that opens knows of it already";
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
    ASSERT_TRUE(goes("btStart", "UIPageCharacterSelect"));
    player.server.at("/appli/maker/startGame.json 1 result={}");
    ASSERT_TRUE(goes("btOk", told)) << "no battle has begun";
    ASSERT_TRUE(goes("btOk", "UIPageCharacterSelect"));
    player.server.at(R"(/appli/maker/startGame.json 1 result={"errorCode":3115})");
    ASSERT_TRUE(goes("btOk", told));
    EXPECT_TRUE(goes("btOk", top));
}

TEST_F(Playing, AWinOutlastsAnOutageAndThePlayersPatience) {
    ASSERT_TRUE(arrives(strong));
    for (int card = 0; auto* outage : {"status=500", "cut"}) {
        ASSERT_TRUE(goes("PlayButton", others));
        const int winners = std::stoi(texts("_winnerLabel").at(card));
        ASSERT_TRUE(opensCard(card) && player.tap("btStart") && setsOut());
        EXPECT_EQ(player.screen.framesPerSecond, 60) << "a battle has a rate of its own";
        beginOutage(player, "maker/endGame", outage);
        ASSERT_TRUE(fighter.playsToTheEnd() && leavesForTitle(player));
        ASSERT_TRUE(entersTown(player) && player.waitsFor(asked) && goes("btOk", result)) << outage;
        EXPECT_TRUE(player.finds("_winView"));
        ASSERT_TRUE(goes("ToNextButton", others));
        EXPECT_EQ(player.screen.framesPerSecond, 30);
        EXPECT_EQ(std::stoi(texts("_winnerLabel").at(card++)), winners + 1);
        ASSERT_TRUE(comesAgain() && enters()) << "it is told once";
    }

    ASSERT_TRUE(goes("PlayButton", others) && opensCard(0) && player.tap("btStart") && setsOut());
    beginOutage(player, "maker/endGame", "cut");
    ASSERT_TRUE(fighter.playsToTheEnd() && ::givesUp(player));
    ASSERT_TRUE(player.goesHome()) << "the server still can't be told";
    player.start();
    player.server.at(R"(/appli/maker/endGame.json 1 result={"errorCode":1})");
    ASSERT_TRUE(entersTown(player) && player.waitsFor(told) && goes("btOk", home)) << "the server won't have it";
    EXPECT_TRUE(comesAgain()) << "nor is it asked again";
}

TEST_F(Playing, AMasterSetsHisDojoBreaksAnotherAndIsRaidedOnLaterDays) {
    ASSERT_TRUE(player.goesHome(std::string(strong) + "; made 2"));
    knowsTheTown(player);
    ASSERT_TRUE(goes("btGym", noGym));
    types("_nameInput", "紙の砦");
    ASSERT_TRUE(goes("btEstablishment", told) && goes("btOk", gym) && goes("btMain", home) && enters());
    ASSERT_TRUE(goes("warButton", asked));
    ASSERT_TRUE(goes("btOk", mine));
    for (auto [answer, left, isReplaced] : {std::tuple("btNo", "2/10", false), {"btOk", "1/10", true}}) {
        ASSERT_TRUE(taps({"ToStockButton"}));
        ASSERT_TRUE(opensCard(0));
        look("maker-set-dojo");
        ASSERT_TRUE(goes("btSetWar", asked) && goes("btNo", stage) && goes("btSetWar", asked));
        EXPECT_EQ(Reader::reads("防衛力はリセットされます"), isReplaced);
        ASSERT_TRUE(player.tap("btOk"));
        player.plays(1.5);
        ASSERT_TRUE(goes(answer, war) && goes("btBack", top) && goes("MyStageButton", mine));
        EXPECT_TRUE(player.text("_countLabel").ends_with(left)) << "the dojo is a copy. Shall the stage go? " << answer;
    }
    ASSERT_TRUE(goes("btBack", top) && goes("warButton", war));
    const auto targets = titles();
    look("maker-war");
    ASSERT_TRUE(taps({"bt_change"}));
    EXPECT_NE(titles(), targets);
    const std::string waiting = player.text("_changeLabel");
    player.plays(2);
    EXPECT_NE(player.text("_changeLabel"), waiting);
    engine::missedTime += 60;
    player.plays(0.1);
    EXPECT_EQ(player.text("_changeLabel"), "相手を替える") << "he has done something else for a minute";

    ASSERT_TRUE(taps({"ToDefenseButton"}));
    EXPECT_EQ(titles(), Texts{"紙ばかりですみません"});
    look("maker-defence");
    ASSERT_TRUE(taps({"ToSearchButton"}));
    types("_textInput", "5005");
    look("maker-war-search");
    ASSERT_TRUE(taps({"TextSearchButton"}));
    EXPECT_EQ(titles(), Texts{"島は下ろせません"});
    ASSERT_TRUE(taps({"FavoriteButton"}));
    EXPECT_EQ(titles().at(0), "島は下ろせません");
    const std::string points = player.text("_currentPointLabel");
    const auto onCard = taken<UIObject_StageMakerCellUnitIcon>(dojoCard);
    ASSERT_TRUE(opensCard(0, dojoCard));
    ASSERT_TRUE(taps({"btChange"}));
    look("maker-dojo");
    const auto inDialog = taken<UICommonObject_CharacterThumbnail>("_screen2");
    ASSERT_TRUE(player.tap("btStart"));
    ASSERT_TRUE(setsOut());
    std::set<int> inBattle;
    for (auto& unit : MGManager::BattleInfo().Field(true)) inBattle.insert(8 - unit->FieldNumber());
    EXPECT_EQ(onCard, inBattle);
    EXPECT_EQ(inDialog, inBattle);
    ASSERT_TRUE(fightsItOut());
    look("maker-war-won", 1);
    EXPECT_EQ(player.text("_warPointLabel"), "450Pt獲得");
    ASSERT_TRUE(goes("ToNextButton", war));
    EXPECT_EQ(points, "現在:1,000");
    EXPECT_EQ(player.text("_currentPointLabel"), "現在:1,450");
    EXPECT_EQ(Reader::page().find("_challengeSprite")->get<UISprite>()->sprite(), "StageMakerScreen_ico_12")
        << "its card says that it is shut for today";
    ASSERT_TRUE(opensCard(0, dojoCard));
    EXPECT_TRUE(goes("btStart", stage)) << "once a day";
    ASSERT_TRUE(goes("btback", war) && taps({"FavoriteButton"}));
    EXPECT_NE(titles().at(0), "島は下ろせません") << "its pin is out";

    for (auto [defences, left] : {std::pair("1", "現在:1,450"), {"2", "現在:1,450"}, {"2", "現在:725"}}) {
        player.start();
        ASSERT_TRUE(arrives("wait 1d") && goes("warButton", war) && taps({"ToDefenseButton"}));
        EXPECT_EQ(texts("_defenseLabel"), Texts{defences});
        EXPECT_EQ(player.text("_currentPointLabel"), left);
    }
    EXPECT_EQ(player.text("_maxPointLabel"), "月到達:1,450");
    ASSERT_TRUE(goes("bt_gym", gym) && taps({"Tab4"}));
    look("maker-raids");
    EXPECT_NE(texts("_label").at(0).find("725Pt奪われました"), std::string::npos);
    EXPECT_EQ(logged.lines, Texts());
}

TEST_F(Playing, ADiscipleClearsHisGymsDojoAndAttacksAnother) {
    ASSERT_TRUE(arrives("deck kiriya stag kiln spider mantis fox moth stack snail"));
    ASSERT_TRUE(goes("warButton", told) && goes("btOk", top) && goes("btBack", home) && goes("btGym", noGym));
    types("_idInput", "101");
    ASSERT_TRUE(taps({"btSearch"}) && goes("btApplication", told) && goes("btOk", noGym));
    player.start();
    ASSERT_TRUE(arrives("wait 2m; dice 1") && goes("warButton", war) && taps({"ToDefenseButton"}));
    ASSERT_TRUE(goes("bt_question", told) && goes("btOk", war));
    EXPECT_EQ(texts("_warPointLabel"), Texts{"敗北時強奪Pt　720/1800\n防衛Lv3　（40％）"});

    ASSERT_TRUE(opensCard(0, dojoCard) && player.tap("btStart") && setsOut() && fighter.playsToTheEnd());
    constexpr Vec2 next{0, -508};
    for (int taps = 0; taps < 30 && !player.sees(war); ++taps) player.screen.tap(next), player.plays(0.5);
    ASSERT_TRUE(player.waitsFor(war, 1) && taps({"ToDefenseButton"})) << "he may tap on to the list";
    EXPECT_EQ(texts("_warPointLabel"), Texts{"敗北時強奪Pt　630/1800\n防衛Lv4　（35％）"});

    ASSERT_TRUE(taps({"ToAttackButton"}));
    const auto targets = titles();
    ASSERT_TRUE(taps({"bt_change"}));
    EXPECT_NE(titles(), targets) << "his gym has one dojo less to attack";
    const int defences = std::stoi(texts("_defenseLabel").at(0));
    ASSERT_TRUE(opensCard(0, dojoCard) && player.tap("btStart") && setsOut() && givesUp());
    ASSERT_TRUE(goes("ToNextButton", war));
    EXPECT_EQ(std::stoi(texts("_defenseLabel").at(0)), defences + 1);
    const auto isLit = [](const char* mark) {
        return Reader::page().find(dojoCard)->find(mark)->get<UISprite>()->color().r == 1;
    };
    EXPECT_TRUE(isLit("_challengeSprite") && !isLit("_clearSprite"));
    EXPECT_TRUE(goes("bt_formation", "UIPageFormation_Main"));
    EXPECT_EQ(logged.lines, Texts());

    ASSERT_TRUE(goes("btMain", home) && enters());
    player.server.arrange("found 空き家");
    EXPECT_TRUE(goes("warButton", told) && goes("btOk", top)) << "a gym without a dojo has no war";
}
