// An outage outlasts the player's patience: he goes back to the title, and comes again.
#include "quests.hpp"
#include "support/dice.hpp"
#include "support/outage.hpp"

namespace {

struct QuestOutage : Quests {
    /// `isDone`: the town does what it is asked, and only its answers are lost.
    void costsNoBottleNoCatchAndNoReward(bool isDone);
    bool comesBack() { return leavesForTitle(player) && he.resumes(); }
    static MGChrParam& boss() {
        const auto foes = MGManager::BattleInfo().All(true);
        return **std::ranges::find_if(foes, &MGChrParam::IsBoss);
    }
};

void QuestOutage::costsNoBottleNoCatchAndNoReward(bool isDone) {
    const auto fails = [&](const char* endpoint) { beginOutage(player, endpoint, isDone ? "cut" : "status=500"); };
    ASSERT_TRUE(player.goesHome("cleared 100101; own gem 0, bottle-wood 0, bottle-steel 0, bottle-gold 1; dice 1"));
    fails("battle/getStageInfo");
    ASSERT_TRUE(he.tapsStage(100102) && player.waitsFor(confirmation) && player.tap("btStart"));
    ASSERT_TRUE(player.until([&] { return he.readsOn(), player.isAsked(); }));
    ASSERT_TRUE(leavesForTitle(player) && player.goesHome());

    ASSERT_TRUE(he.setsOut(100102) && he.beginsWave());
    fails("quest/endGame");
    ASSERT_TRUE(he.fights() && comesBack());
    ASSERT_TRUE(he.goesOnTo({progress}) && he.beginsWave()) << "the wave stays won";

    player.server.arrange(diceFor(0));
    fails("quest/capture");
    ASSERT_TRUE(he.throwsAt(boss()) && comesBack() && player.until(&MGManager::InitEnd));
    EXPECT_EQ(player.server.amount("bottle-gold"), isDone ? 0 : 1);
    if (!isDone) ASSERT_TRUE(he.fighter.waitsForHisTurn() && he.throwsAt(boss()));
    ASSERT_TRUE(player.until([] { return boss().isCaptured(); }, 10)) << "his only bottle has held";
    ASSERT_TRUE(he.fighter.waitsForHisTurn());
    ASSERT_TRUE(player.until([&] { return player.tap("btNoMove"), !he.fighter.isToChoose(); }, 3) && he.resumes());
    EXPECT_TRUE(player.until([] { return MGManager::InitEnd() && boss().isCaptured(); })) << "the save has it too";

    fails("quest/getReward");
    ASSERT_TRUE(he.fights() && he.hasWon() && leavesForTitle(player));
    if (isDone) {
        ASSERT_TRUE(entersTown(player) && player.waitsFor("UIPageMypage_GetCreature")) << "the catch waits at home";
        EXPECT_THAT(player.server.arrange("stock"), testing::StartsWith("tanuki"));
    } else {
        ASSERT_TRUE(he.resumes() && he.goesOnTo({stages}));
        EXPECT_EQ(player.server.amount("tanuki"), 1);
    }
    EXPECT_EQ(player.server.amount("gem"), 20);
    EXPECT_EQ(ap(), 28);
}

} // namespace

TEST_F(QuestOutage, CallsThatNeverArriveCostNothing) { costsNoBottleNoCatchAndNoReward(false); }
TEST_F(QuestOutage, AnswersThatNeverArriveCostNothing) { costsNoBottleNoCatchAndNoReward(true); }
