// The versus pages when the town fails, refuses, or says less than it should.
#include "engine/io/location.hpp"
#include "rival.hpp"
#include "support/logged.hpp"
#include "support/outage.hpp"
#include <fmt/format.h>
#include <thread>

namespace {

struct FailingTown : Rival {
    void SetUp() override { ASSERT_TRUE(comesHome()); }

    /// The first answer of each is lost, after the town has done what it asks.
    void cuts(std::initializer_list<std::string> endpoints) {
        std::string lines;
        for (auto& endpoint : endpoints) lines += "/appli/" + endpoint + ".json 1 cut\n";
        player.server.at(lines);
    }
    /// On each page he taps its button, and has tried again whatever he is asked about.
    bool insists(const std::map<std::string, std::string>& buttons, const std::function<bool()>& arrived) {
        return player.until(
            [&] {
                const auto button = buttons.find(player.page());
                if (player.isAsked())
                    asked += player.tap("btOk");
                else if (button != buttons.end())
                    player.tap(button->second);
                return arrived();
            },
            180);
    }
    int asked = 0;
};

} // namespace

TEST_F(FailingTown, EachLostAnswerOnTheWayIntoABattleIsAskedForAgain) {
    ASSERT_TRUE(opens("IntrasquadGameCell", "UIPageFreeBattle_Top"));
    cuts({"pvp/endGame", "pvp/getOpponentList", "pvp/startGame", "pvp/joinWait", "battle/getBattleInfo",
          "battle/setFormation", "pvp/formationWait"});
    ASSERT_TRUE(insists({{"UIPageFreeBattle_Top", "RandomMatchingButton"},
                         {"UIPageCharacterSelect", "btOk"},
                         {"UIPageElection", "CompleatButton"}},
                        &MGManager::InitEnd))
        << player.page();
    EXPECT_GE(asked, 6);
    EXPECT_TRUE(fighter.waitsForHisTurn() && fighter.playsATurn() && fighter.waitsForHisTurn());
}

TEST_F(FailingTown, AnOutageAtTheEndLeavesTheResultAsTheRefereeHasIt) {
    player.server.arrange(std::string("rating 190; own star 0; ") + grown);
    ASSERT_TRUE(opens("PvPCell", "UIPageDalvoraList"));
    player.server.arrange("dice 2"); // with these he wins
    ASSERT_TRUE(challenges("灯籠ダルボラ"));
    beginOutage(player, "pvp/checkEndGame", "status=500");
    ASSERT_TRUE(fighter.playsToTheEnd());
    ASSERT_TRUE(Adventurer::hasWon());
    ASSERT_TRUE(leavesForTitle(player) && player.goesHome());
    EXPECT_EQ(player.server.amount("star"), 20) << "a win's";
}

TEST_F(FailingTown, WhoLeavesThoseNearbyIsTakenOutOfThePoolFirstAndAskedWhenThatFails) {
    engine::location() = std::make_unique<engine::FixedLocation>(engine::Location::Place{35, 135});
    ASSERT_TRUE(opens("IntrasquadGameCell", "UIPageFreeBattle_Top") && press("NearOrMirvekMatchingButton"));
    ASSERT_TRUE(choosesHero() && player.waitsFor("UIPageFreeBattle_NearUserList") && settles());
    cuts({"pvp/setLocationPoolStatus"});
    ASSERT_TRUE(player.tap("btBack") && insists({}, [&] { return asked; }));
    player.plays(2);
    EXPECT_EQ(player.server.heard(), "/appli/pvp/setLocationPoolStatus.json\n"
                                     "/appli/pvp/setLocationPoolStatus.json\n"
                                     "/appli/pvp/endGame.json");
}

TEST_F(FailingTown, AFarewellThatHangsDoesNotTouchTheNextMatch) {
    using std::chrono::steady_clock;
    engine::location() = std::make_unique<engine::FixedLocation>(engine::Location::Place{35, 135});
    for (auto* way : {"btBack", "btMain"}) {
        SCOPED_TRACE(way);
        ASSERT_TRUE(opens("IntrasquadGameCell", "UIPageFreeBattle_Top") && press("NearOrMirvekMatchingButton"));
        ASSERT_TRUE(choosesHero() && player.waitsFor("UIPageFreeBattle_NearUserList") && settles());
        player.server.at("/appli/pvp/setLocationPoolStatus.json 1 silent");
        player.patience = 0.01;
        AppWWWManager::Instance()->_timeoutSec = 4;
        const auto fails = steady_clock::now() + std::chrono::seconds(4);
        ASSERT_TRUE(press(way));
        AppWWWManager::Instance()->_timeoutSec = 10;
        if (player.sees("UIPageCharacterSelect"))
            ASSERT_TRUE(goes("btBack", "UIPageFreeBattle_Top"));
        else
            ASSERT_TRUE(settlesAtHome(player) && opens("IntrasquadGameCell", "UIPageFreeBattle_Top"));
        ASSERT_TRUE(press("RandomMatchingButton") && choosesHero() && isPlacing());
        std::this_thread::sleep_until(fails + std::chrono::milliseconds(300));
        player.patience = 10;
        player.plays(1);
        EXPECT_FALSE(player.isAsked());
        ASSERT_TRUE(player.tap("CompleatButton") && givesUp() && seesResult() && goesHome());
    }
}

TEST_F(FailingTown, ADeckOverItsCostSendsHimHome) {
    for (auto [cell, endpoint] :
         {std::pair{"PvPCell", "getDalvoraList"}, {"IntrasquadGameCell", "getFreeBattleInfo"}}) {
        player.server.at(fmt::format(R"(/appli/pvp/{}.json 1 result={{"errorCd":3111}})", endpoint));
        ASSERT_TRUE(opensCell(player, cell) && player.until([&] { return player.isAsked(); })) << cell;
        EXPECT_TRUE(player.text("_messageLabel").starts_with("コストオーバー"));
        ASSERT_TRUE(player.tap("btOk") && player.waitsFor("UIPageMypage_Main", 10) && settlesAtHome(player)) << cell;
    }
}

TEST_F(FailingTown, AResultWithoutItsSheetsStillLeadsOn) {
    ASSERT_TRUE(opens("IntrasquadGameCell", "UIPageFreeBattle_Top") && press("RandomMatchingButton"));
    ASSERT_TRUE(choosesHero() && places());
    player.server.at(R"(/appli/pvp/endGame.json 1 result={"pvpDiv":1,"winningStreakNum":3})");
    Logged logged;
    ASSERT_TRUE(givesUp() && player.until([&] { return player.isAsked(); }, 120) && player.tap("btOk"));
    ASSERT_TRUE(seesResult());
    EXPECT_TRUE(reads("3連勝"));
    ASSERT_TRUE(goesHome());
    EXPECT_EQ(logged.lines.size(), 1u);
}

TEST_F(FailingTown, WhoTapsHisHeroWhileTheLineFailsGivesNothingUpUnread) {
    Friend sora(player);
    ASSERT_TRUE(givesWatchword("ないしょ"));
    sora.searches();
    ASSERT_TRUE(adventurer.goesOnTo({"UIPageCharacterSelect"}) && player.tap("btOk") && places());
    ASSERT_TRUE(fighter.waitsForHisTurn());
    beginOutage(player, {"pvp/choiceWait", "pvp/turnWait"}, "status=500");
    fighter.drags(7, 8);
    const Vec2 hero = fighter.placeOf(3) + Vec2{0, 62}; // the question will have its "no" there
    const auto taps = [&] { player.screen.tap(hero), player.plays(0.4); };
    ASSERT_TRUE(player.until([&] { return taps(), player.finds("btNo"); }, 30));
    for (int more = 0; more < 4; ++more) taps();
    player.screen.pointer.back.next(); // he thinks of ending the game, and goes on with a double click
    ASSERT_TRUE(player.until([&] { return player.finds("_isDefeat"); }) && player.tap("btNo"));
    player.plays(0.2), player.screen.tap(player.screen.pointer.position());
    player.plays(1);
    player.server.at("");
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }) && player.tap("btOk"));
    player.plays(3);
    EXPECT_TRUE(MGManager::InitEnd() && !player.isAsked()) << player.text("_messageLabel");
}
