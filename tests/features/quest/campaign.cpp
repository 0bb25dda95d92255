// Whole stages, one after the other, with nothing but what a new player has and wins. He chooses as the computer would.
#include "quests.hpp"

namespace {

struct Campaign : Quests {
    /// Tries until it is won, and says how that went. When his AP run low he puts the game down until they are back.
    testing::AssertionResult clears(int stage, int mostAttempts = 12) {
        for (int attempt = 1; attempt <= mostAttempts; ++attempt) {
            if (ap() < dearestStage && !rests()) return testing::AssertionFailure() << "no way home";
            const bool lacksTicket = stage / 100'000 == 3 && player.server.amount("ticket-heroes") == 0;
            if (lacksTicket && !buys("ヒーローチケット", stage)) return testing::AssertionFailure() << "no ticket";
            if (!he.setsOut(stage)) return testing::AssertionFailure() << stage << ": stopped on " << player.page();
            if (!he.winsStage()) continue;
            std::printf("%d: attempt %d, after %d rests\n", stage, attempt, _rests);
            return testing::AssertionSuccess();
        }
        return testing::AssertionFailure() << stage << " isn't won";
    }

    /// At the exchange, to which the stage that takes it sends him. He is back at the list then.
    bool buys(const std::string& ticket, int stage) {
        knowsTheTown(player);
        if (!he.tapsStage(stage) || !goes("btStart", "UIPageCommon_YesNoDialog") || !goes("btNo", "UIPageGem"))
            return false;
        const Object* ware = cellWith(ticket);
        if (!ware) return false;
        player.screen.tap(ware->worldPosition().xy());
        return press("btOk") && isTold("手に入れました") && goes("btnClose", confirmation) && goes("btBack", stages);
    }

private:
    static constexpr int dearestStage = 5;

    bool rests() {
        ++_rests;
        player.start();
        return player.goesHome("wait 150m");
    }
    int _rests = 0;
};

} // namespace

/// The first map; with WHOLE_CAMPAIGN=SEED all three, to the story's end, and the heroes' own stories.
TEST_F(Campaign, IsWonAndItsHeroesJoin) {
    const char* whole = std::getenv("WHOLE_CAMPAIGN");
    std::vector<int> way = {100101, 100102, 100103, 100104};
    std::vector<std::string> heroes = {"kagura"};
    if (whole) {
        way.insert(way.end(), {100201, 100202, 100203, 100301, 100302, 100303, 300101, 300201, 300301});
        heroes.insert(heroes.end(), {"kiriya", "ougi", "fumi", "gen", "hari", "oribe"});
    }
    Logged logged;
    ASSERT_TRUE(player.goesHome(std::string("dice ") + (whole ? whole : "1")));
    for (int stage : way) EXPECT_TRUE(clears(stage));
    for (auto& hero : heroes) EXPECT_EQ(player.server.amount(hero), 1) << hero;
    EXPECT_THAT(logged.lines, testing::IsEmpty());
}

TEST_F(Campaign, TheFestivalTakesATicketAndItsCatchBringsASkin) {
    ASSERT_TRUE(player.goesHome("cleared 100101 100102; own ticket-quest 0; dice 1") && buys("遠征チケット", 200101));
    ASSERT_TRUE(he.setsOut(200101) && he.winsStage()) << player.page();
    EXPECT_EQ(player.server.amount("ticket-quest"), 0);
    EXPECT_EQ(player.server.amount("skin-rabbit-moon"), 1);
    ASSERT_TRUE(player.waitsFor(stages));
    looks("festival");
    EXPECT_FALSE(player.finds("_hasNotSkinMark"));
}
