// Whole stages, one after the other, with nothing but what a new player has and wins. He chooses as the computer would.
#include "quests.hpp"

namespace {

struct Campaign : Quests {
    /// Tries until it is won, and says how that went. When his AP run low he puts the game down until they are back.
    testing::AssertionResult clears(int stage, int mostAttempts = 8) {
        for (int attempt = 1; attempt <= mostAttempts; ++attempt) {
            if (ap() < dearestStage && !rests()) return testing::AssertionFailure() << "no way home";
            if (!he.setsOut(stage)) return testing::AssertionFailure() << stage << ": stopped on " << player.page();
            if (!he.winsStage()) continue;
            std::printf("%d: attempt %d, after %d rests\n", stage, attempt, _rests);
            return testing::AssertionSuccess();
        }
        return testing::AssertionFailure() << stage << " isn't won";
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
    for (int stage : way) EXPECT_TRUE(clears(stage, 12));
    for (auto& hero : heroes) EXPECT_EQ(player.server.amount(hero), 1) << hero;
    EXPECT_THAT(logged.lines, testing::IsEmpty());
}

TEST_F(Campaign, TheFestivalTakesATicketAndItsCatchBringsASkin) {
    ASSERT_TRUE(player.goesHome("cleared 100101 100102; dice 1"));
    int tickets = player.server.amount("ticket-quest");
    while (!player.server.amount("skin-rabbit-moon")) {
        ASSERT_TRUE(he.setsOut(200101)) << player.page();
        he.winsStage();
        ASSERT_EQ(player.server.amount("ticket-quest"), --tickets);
    }
    ASSERT_TRUE(player.waitsFor(stages));
    looks("festival");
    EXPECT_FALSE(player.finds("_hasNotSkinMark"));
}
