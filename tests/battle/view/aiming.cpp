/*
 * Plays single battles through the screen, with taps on buttons and panels, to see where a cross
 * fire or a thrown bottle lands and what it costs. The computer has chosen its move before the
 * player aims, so the tests first work out where the target will stand and then tap that panel.
 * Effects are checked in three places: the pages and objects on the screen, the battle state
 * behind MGManager, and the stock on the server. That battle state is global, so a target must be
 * worked out while the player is still to choose, and each attack waits for his next turn before
 * the outcome is read.
 */
#include "app/battle_entry.hpp"
#include "battle/view/hud/marks.hpp"
#include "engine/ui/sprite.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/adventurer.hpp"
#include "support/dice.hpp"
#include "support/failing_call.hpp"
#include "support/logged.hpp"
#include "views/stages/select_stage_info.hpp"
#include <gtest/gtest.h>

namespace {

struct Aiming : testing::Test {
    Player player;
    Fighter fighter{player};
    Logged logged;

    void TearDown() override { EXPECT_EQ(logged.lines, std::vector<std::string>()); }
    static MGBattleInfo& info() { return MGManager::BattleInfo(); }

    // The tap is repeated until it takes effect, as a button may not be ready at once; only then
    // does the wait for the page begin.
    bool opens(const std::string& button, const std::string& page) {
        return player.until([&] { return player.tap(button); }, 5) && player.waitsFor(page, 10);
    }
    /// Where the computer's unit will stand after the move that it has chosen already.
    static int nextPanelOf(MGChrParam& unit) {
        auto& choice = MGManager::TurnInputData();
        // The chosen move is carried out on the real field, read, and taken back from backup 99.
        // Without the restore the unit would move before its turn.
        info().saveCharaFieldBackup(99);
        // An id of 0 means that the computer moves nobody, and the unit's present panel is the
        // answer.
        if (choice._enemyId) info().moveCharacter(choice._enemyId, true, choice._enemyPanelID, true);
        const int panel = unit.FieldNumber();
        info().restoreCharaFieldBackup(99);
        // Refreshed after the restore, so that the lookup matches the units' old places again.
        MGManager::StageInfo().UpdateFieldDic();
        return panel;
    }
};

} // namespace

TEST_F(Aiming, TheCrossFireHitsOnceAndMissesOnce) {
    auto battle = Fighter::battle("kagura 7, ram 1", "gen 7");
    // Present and total life are set together, on both sides, so that everybody enters with the
    // same full 99.
    for (auto* deck : {&battle->BattleInfo->deckInfo, &battle->BattleInfo->enemyDeckInfo})
        for (auto& unit : *deck) unit->NOW_HP = unit->charaInfo->TOTAL_HP = 99;
    ASSERT_TRUE(fighter.enters(battle));
    MGChrParam& foe = *info().GetHeroParam(true);

    for (bool hits : {true, false}) {
        while (!info().GetCrossFireAvailable(false)) {
            // The result of this tap is ignored on purpose: that btNoMove can still be tapped
            // shows that no dialog has opened. Each pass spends one turn to fill the gauge.
            player.tap("btCrossfire");
            ASSERT_TRUE(player.tap("btNoMove")) << "the button does nothing before the gauge is full";
            ASSERT_TRUE(fighter.waitsForHisTurn());
            player.plays(0.3);
        }
        ASSERT_TRUE(opens("btCrossfire", "UIPageMainGame_CrossfireDialog"));
        ASSERT_TRUE(opens("btCancel", "UIPageMainGame"));
        player.plays(0.4);
        // After the cancel a tap on an enemy panel must not fire; if he were still aiming, it
        // would use up his turn.
        fighter.taps(4, true);
        ASSERT_TRUE(fighter.isToChoose()) << "he no longer aims";

        const int life = foe.HpNow(), panel = nextPanelOf(foe);
        // The miss goes to the next of the nine panels, wrapping round: 8 becomes 0. The enemy
        // deck holds a single unit, so that panel is empty.
        ASSERT_TRUE(fighter.fires(hits ? panel : (panel + 1) % 9));
        ASSERT_TRUE(player.until([&] { return MGManager::TurnInputData().CrossFirePanel(false) >= 0; }, 1));
        EXPECT_TRUE(player.waitsFor(hits ? "UIPageCommon_CrossFire_Suc" : "UIPageCommon_CrossFire_Fail"));
        ASSERT_TRUE(fighter.waitsForHisTurn());
        EXPECT_EQ(foe.HpNow() < life, hits);
        player.plays(0.3);
    }
}

TEST_F(Aiming, ABottleFailsNearlyHoldsAndHoldsAndTheCatchGoesHome) {
    ASSERT_TRUE(player.goesHome("cleared 100101; own bottle-wood 5, bottle-steel 0, bottle-gold 0; dice 3"));
    bool isStarted = false;
    AppWWWManager::Instance()
        ->callWebAPIAsObservable<API_quest_startStage::result>(
            failing_call::own({{"stage_code", 100102}, {"deck_gp", 50110001}, {"deck_code", 1}}))
        .subscribe(&player.screen.world.root(), [&](auto started) {
            auto entry = std::make_shared<Competition_Data>();
            entry->BTType = BattleType::Quest;
            entry->AreaID = started->stage_id;
            (entry->StageInfo = std::make_shared<SelectStageInfo>())->StageID = 100102;
            // Has to be saved before the screen changes below, which is why the test waits for
            // `isStarted` first.
            BattleEntry::Save(entry);
            isStarted = true;
        });
    ASSERT_TRUE(player.until([&] { return isStarted; }));
    TQUISystemManager::setScreenChange("RES_ID_UISCREENSTAGEPROGRESS");
    ASSERT_TRUE(opens("StartGameButton", "UIPageElection"));
    ASSERT_TRUE(opens("CompleatButton", "UIPageMainGame"));
    ASSERT_TRUE(fighter.waitsForHisTurn());

    std::string caught;
    const int bottles = player.server.amount("bottle-wood");
    // How far the town's roll lies above the chance, and which cut-in follows.
    for (auto [above, cutIn] : {std::pair{25, "UIPageCommon_CrossFire_Fail"},
                                {3, "UIPageCommon_CrossFire_Fail"},
                                {-1, "UIPageCommon_CaptureSuccess"}}) {
        ASSERT_TRUE(opens("btHunt", "UIPageMainGame_HuntDialog"));
        player.plays(0.5);
        // Chosen anew for each throw: the enemy with the most life left.
        MGChrParam& prey = **std::ranges::max_element(info().Field(true), {}, &MGChrParam::HpNow);
        caught = prey.UnitData().FILE_PATH;
        // The chance in whole percent. The check below keeps every roll of the three under 100, so
        // it must not exceed 74.
        const int chance = int(prey.getHuntRatio(info().GetHuntItemInfo(20200001)->ITEM_EASE_CAUGHT, 0));
        ASSERT_TRUE(chance > 0 && chance + above < 100) << chance;
        EXPECT_EQ(MGManager::Obj3dRoot().all<MGObject_HuntRaitoText>().size(), 2u);
        player.server.arrange(diceFor(chance + above));
        fighter.taps(nextPanelOf(prey), true);
        ASSERT_TRUE(player.until(
            [&] { return player.finds("GETCRYSTAL") || player.finds("FAILCRYSTAL") || player.finds("ALMOSTCRYSTAL"); },
            10));
        EXPECT_TRUE(MGManager::Obj3dRoot().all<MGObject_HuntRaitoText>().empty());
        // With a chance of 40 the rolls are 65, 43 and 39: 25 above fails plainly, 3 above is
        // under 20 and so nearly holds, and 1 below catches.
        EXPECT_TRUE(player.finds(above < 0 ? "GETCRYSTAL" : above < 20 ? "ALMOSTCRYSTAL" : "FAILCRYSTAL")) << above;
        ASSERT_TRUE(player.waitsFor(cutIn, 10));
        ASSERT_TRUE(fighter.waitsForHisTurn());
        EXPECT_EQ(prey.isCaptured(), above < 0);
    }
    // Every throw costs a bottle, failed or not.
    EXPECT_EQ(player.server.amount("bottle-wood"), bottles - 3);

    ASSERT_TRUE(fighter.playsToTheEnd());
    ASSERT_TRUE(player.waitsFor("UIPageStageProgress"));
    ASSERT_TRUE(opens("EscapeButton", "UIPageGiveUpDialog"));
    player.look("give-up");
    ASSERT_TRUE(player.tap("DecisionButton"));
    EXPECT_TRUE(player.until([&] { return player.finds("UIPageResult_Quest"); }));
    // `caught` is overwritten with each throw, so the catch has to be the last case for this to
    // name the right unit. It must be in the stock even though he gave up the stage.
    EXPECT_TRUE(player.server.arrange("stock").find(caught) != std::string::npos) << caught;
}

TEST_F(Aiming, WhereHisLastSteelBottleWasNoGoldenOneLies) {
    Adventurer adventurer(player);
    ASSERT_TRUE(player.goesHome("cleared 100101; own bottle-wood 1, bottle-steel 1, bottle-gold 1"));
    ASSERT_TRUE(adventurer.setsOut(100102) && adventurer.beginsWave());
    // `another` presses the right arrow once, to throw the bottle beside the one the dialog
    // offers.
    const auto throwsQuickly = [&](bool another) {
        if (!opens("btHunt", "UIPageMainGame_HuntDialog") || (another && !player.tap("btAllowRight"))) return false;
        player.plays(0.4);
        player.server.arrange(diceFor(99)); // it fails
        fighter.taps(nextPanelOf(**info().Field(true).begin()), true);
        // First the present turn must be over; otherwise the wait could be satisfied by the turn
        // he is still in.
        return player.until([&] { return !fighter.isToChoose(); }, 3) && fighter.waitsForHisTurn();
    };
    ASSERT_TRUE(throwsQuickly(true));
    EXPECT_EQ(player.server.amount("bottle-steel"), 0);
    // The steel bottle is used up and no arrow is pressed, so the dialog must offer the wooden one
    // by itself and leave the golden one alone.
    ASSERT_TRUE(throwsQuickly(false));
    EXPECT_EQ(player.server.amount("bottle-gold"), 1);
    EXPECT_EQ(player.server.amount("bottle-wood"), 0);
}

TEST_F(Aiming, TheBottleIsTheOneThatHeThrewHoweverLongAFrameLasts) {
    auto battle = Fighter::battle("kagura 7", "hari 7, crab 1", BattleType::StrategistMastery);
    auto& bottle = battle->BattleInfo->captureItemInfo.add();
    // Code and file differ on purpose: the picture checked at the end comes from the path,
    // 20200003, and not from the code 77.
    bottle.ITEM_CODE = 77, bottle.FILE_PATH = "20200003", bottle.COUNT = 1, bottle.ITEM_EASE_CAUGHT = 90;
    battle->BattleInfo->enableCaptureFlg = battle->BattleInfo->enemyDeckInfo[1]->CAPTURE_FLG = 1;
    ASSERT_TRUE(fighter.enters(battle));
    // The choice is written straight into the turn's input, without any dialog, and the computer's
    // own move is cleared.
    MGManager::TurnInputData()._enemyId = 0, MGManager::TurnInputData()._enemyPanelID = -1;
    MGManager::TurnInputData()._huntItemID = 77, MGManager::TurnInputData()._huntPanel = 1;
    MGObject_Crystal* crystal = nullptr;
    for (int frame = 0; frame < 60 && !crystal; ++frame) {
        // Long frames of 0.12, at most 60 of them. The search stops at the first frame that has a
        // crystal, so its picture must be right from the start.
        player.screen.frames(1, 0.12);
        crystal = player.screen.world.find<MGObject_Crystal>();
    }
    ASSERT_TRUE(crystal);
    EXPECT_EQ(crystal->object()->find("before")->get<UISprite>()->sprite(), "I20200003_icon");
}
