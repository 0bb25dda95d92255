// A quest's battle against the town, from the placement to the next screen.
#include "app/app_save_data.hpp"
#include "app/battle_entry.hpp"
#include "battle/flow/battle_script.hpp"
#include "battle/skills/status_error.hpp"
#include "battle/view/placement/placement.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/audio/tq_audio_player.hpp"
#include "support/adventurer.hpp"
#include "support/current_pages.hpp"
#include "support/home.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <regex>

namespace {

constexpr int firstStage = 100101, duel = 100103, threeWaves = 100104;

struct QuestBattle : testing::Test {
    Player player;
    Adventurer adventurer{player};
    Fighter& fighter = adventurer.fighter;

    bool comesToPlace(int stage, const std::string& setUps) {
        return player.goesHome("cleared 100101 100102 100103; dice 3; " + setUps) && adventurer.setsOut(stage) &&
               player.tap("StartGameButton") && isPlacing();
    }
    /// Past its first-time tip.
    bool isPlacing() { return adventurer.goesOnTo({"UIPageElection"}, 60); }
    bool confirms() {
        return player.tap("CompleatButton") && player.until(&MGManager::InitEnd) && fighter.waitsForHisTurn();
    }

    Vec2 placeOf(const std::string& name) { return player.screen.world.root().find(name)->worldPosition().xy(); }
    void carries(const std::string& from, const std::string& to, const char* shot = nullptr) {
        player.screen.drag(placeOf(from), placeOf(to));
        if (shot) player.look(shot);
        player.screen.pointer.release();
        player.plays(0.1);
    }
    bool answers(const std::string& dialog, const std::string& button) {
        return player.waitsFor(dialog) && player.tap(button);
    }
    bool comesTo(const std::string& screen) {
        return player.until([&] { return TQUISystemManager::Instance()->CurrentSceneName() == screen; });
    }
    bool staysUntilItIsOver() {
        while (fighter.waitsForHisTurn())
            player.until([&] { return player.tap("btNoMove") && !fighter.isToChoose(); }, 3);
        return Fighter::isOver();
    }

    /// "1 on 4, 2 on -1".
    static std::string ownUnits() {
        std::string all;
        for (MGChrParam* unit : MGManager::BattleInfo().All(false))
            all += fmt::format("{} on {}, ", unit->DeckID(), unit->FieldNumber());
        return all;
    }
    static nlohmann::json field() {
        auto state = BattleScript::State(MGManager::Battle());
        for (int panel : Panels::all())
            if (MGManager::StageInfo().isDamageMax(panel, true)) state["broken"].push_back(panel);
        return state;
    }
    bool resumes() {
        EXPECT_TRUE(player.screen.mayClose()) << "he loses nothing";
        player.start();
        return entersTown(player) && answers("UIPageCommon_YesNoDialog", "btOk");
    }
};

} // namespace

TEST_F(QuestBattle, UnitsBeginWhereTheyWerePutAndTheNextWaveFollows) {
    ASSERT_TRUE(comesToPlace(threeWaves, "deck tsubame ram crane cat golem"));
    EXPECT_EQ(player.text("_electedUnitNumLabel"), "3/3");
    EXPECT_EQ(player.text("_timerLabel"), "∞");
    player.plays(0.3);
    player.look("placement");

    ASSERT_TRUE(player.tap("Enemy0") && answers("UIPageCommon_CharacterMiniDetailDialog", "CloseButton"));
    ASSERT_TRUE(player.waitsFor("UIPageElection"));
    constexpr Vec2 both{-120, -312}; // the edge of a unit on the bench, and of とじる
    player.screen.tap(both);
    ASSERT_TRUE(player.waitsFor("UIPageCommon_CharacterMiniDetailDialog"));
    player.screen.tap(both);
    ASSERT_TRUE(player.waitsFor("UIPageElection", 1)) << "he reads quickly";

    player.screen.drag(placeOf("Field7"), placeOf("Field8")); // the hero, to a free panel
    EXPECT_LT(player.screen.world.root().find("Field7")->get<UIWidget>()->alpha(), 1) << "he is seen once";
    player.screen.pointer.release(), player.plays(0.1);
    carries("Field1", "Field5");                    // two change places
    carries("Bench0", "Field0", "placement-carry"); // a fourth doesn't get onto the field
    carries("Field8", "Bench4");                    // nor a third off it
    carries("Bench1", "Field1");
    const auto* moved = player.screen.world.root().find("Field8")->get<UICommonObject_CharacterThumbnail>();
    EXPECT_TRUE(moved->CharacterInfo()) << "the hero is seen where he stands now";
    ASSERT_TRUE(confirms());
    EXPECT_EQ(ownUnits(), "1 on 8, 2 on 5, 3 on -2, 4 on -1, 5 on 1, ");

    ASSERT_TRUE(fighter.playsToTheEnd());
    ASSERT_EQ(MGManager::BattleInfo().GetResult(), MGDef::RESULT::WIN);
    const int turns = MGManager::BattleInfo().TurnCount();
    MGManager::BattleInfo().GetHeroParam(false)->SetHpNow(7); // whatever the battle has left him
    ASSERT_TRUE(comesTo("RES_ID_UISCREENSTAGEPROGRESS"));
    EXPECT_FALSE(MGSaveManager::IsSaveData(AppSaveData::BattleSave()));

    ASSERT_TRUE(adventurer.goesOnTo({"UIPageStageProgress"}) && player.tap("StartGameButton") && isPlacing());
    auto& next = *BattleEntry::GetData()->BattleInfo;
    EXPECT_EQ(next.areaInfo->DISP_AREA_STEP, 2);
    EXPECT_EQ(next.deckInfo[0]->NOW_HP, 7);
    ASSERT_TRUE(confirms());
    EXPECT_EQ(MGManager::BattleInfo().TurnCount(), turns + 1) << "a mission counts those of all waves";
}

TEST_F(QuestBattle, WhoLosesFightsAgainForGemsOrLeaves) {
    ASSERT_TRUE(comesToPlace(duel, "deck tsubame moth swallow; own gem 12"));
    knowsTheTown(player);
    carries("Field7", "Field0");
    ASSERT_TRUE(confirms());
    const int firstBattle = MGManager::BattleData().BTID;
    ASSERT_TRUE(staysUntilItIsOver());
    ASSERT_EQ(MGManager::BattleInfo().GetResult(), MGDef::RESULT::LOSE);
    ASSERT_TRUE(player.waitsFor("UIPageCommon_YesNoDialogAddSub"));
    EXPECT_EQ(player.text("_messageLabel"), "ジェムを10個使って\n再挑戦しますか？");
    EXPECT_EQ(player.text("_subLabel"), "※体力以外はこのバトル開始時の状態でスタートします");
    player.screen.tap(currentPages().CurrentPage()->object()->find("btOk")->worldPosition().xy());
    player.plays(1);
    EXPECT_EQ(player.server.amount("gem"), 12) << "that tap was on its way";
    player.look("continue");
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(isPlacing());
    EXPECT_TRUE(player.until([] { return TQAudioManager::GetCurrentBGMResID() == "RES_ID_BGM_QUEST"; }, 3));
    EXPECT_EQ(player.server.amount("gem"), 2);
    ASSERT_TRUE(confirms());
    EXPECT_NE(MGManager::BattleData().BTID, firstBattle);
    EXPECT_EQ(MGManager::BattleInfo().GetHeroParam(false)->HpNow(),
              MGManager::BattleInfo().GetHeroParam(false)->HpMax());

    // This time he gives up, and his gems don't suffice until he has come back from the shop twice.
    const auto givesUp = [&] {
        return player.tap("btMenu") && answers("UIPageMainGame_Menu", "btEnd") &&
               answers("UIPageCommon_YesNoDialogAddSub", "btOk") && player.until(&Fighter::isOver);
    };
    const auto visitsShop = [&] {
        if (!answers("UIPageMainGame_ContinueGem", "btRight") || !player.waitsFor("UIPageGem")) return false;
        player.look("continue-shop");
        return player.tap("btnClose") && player.waitsFor("UIPageMainGame_ContinueGem");
    };
    ASSERT_TRUE(givesUp());
    player.plays(1);
    ASSERT_TRUE(answers("UIPageCommon_YesNoDialogAddSub", "btOk"));
    ASSERT_TRUE(visitsShop());
    EXPECT_EQ(player.text("_title"), "全ユニット回復で再挑戦");
    player.look("continue-gems");
    ASSERT_TRUE(player.tap("btRight"));
    ASSERT_TRUE(player.until([&] { return player.text("_title") == "ジェムが足りません"; }));
    player.server.arrange("give gem 8");
    ASSERT_TRUE(visitsShop());
    ASSERT_TRUE(player.tap("btRight"));
    ASSERT_TRUE(isPlacing());
    EXPECT_EQ(player.server.amount("gem"), 0);

    ASSERT_TRUE(confirms());
    ASSERT_TRUE(givesUp());
    player.plays(1);
    ASSERT_TRUE(answers("UIPageCommon_YesNoDialogAddSub", "btNo"));
    EXPECT_TRUE(player.waitsFor("UIPageStageSelect")) << "the map on which he was";
}

TEST_F(QuestBattle, WhoGoesHomeFromTheShopAtItsEndSeesWhatHeHasEarned) {
    for (int won : {0, 1}) {
        player.takes(std::to_string(won));
        ASSERT_TRUE(comesToPlace(threeWaves, "deck tsubame ram crane cat golem; own gem 0"));
        knowsTheTown(player);
        ASSERT_TRUE(confirms());
        if (won) {
            ASSERT_TRUE(fighter.playsToTheEnd() && adventurer.goesOnTo({"UIPageStageProgress"}));
            ASSERT_TRUE(player.tap("StartGameButton") && isPlacing() && confirms());
        }
        MGManager::BattleInfo().SetForceResult(MGDef::RESULT_TYPE::PLAYER_LEAVING);
        ASSERT_TRUE(answers("UIPageCommon_YesNoDialogAddSub", "btOk"));
        ASSERT_TRUE(answers("UIPageMainGame_ContinueGem", "btRight") && answers("UIPageGem", "btnSettlement"));
        ASSERT_TRUE(player.waitsFor("UIPageCommon_WebViewDialog"));
        const auto texts = player.screen.world.root().all<UILabel>();
        const auto link = std::ranges::find(texts, "ホームへもどる", &UILabel::text);
        player.tap((*link)->object()->worldPosition().xy());
        EXPECT_TRUE(comesTo(won ? "RES_ID_UISCREENRESULT" : "RES_ID_UISCREENMYPAGE")) << won;
    }
}

TEST_F(QuestBattle, WhoTapsTheDefeatAwayPaysNothingUnread) {
    ASSERT_TRUE(comesToPlace(duel, "own gem 12") && confirms());
    MGManager::BattleInfo().SetForceResult(MGDef::RESULT_TYPE::BOTH_LOSE);
    ASSERT_TRUE(player.waitsFor("UIPageCommon_Lose"));
    player.plays(0.7);
    constexpr Vec2 again{131, -136}; // where the offer will have its button
    for (int taps = 0; taps < 6; ++taps) player.screen.tap(again), player.plays(0.3);
    EXPECT_EQ(player.server.amount("gem"), 12);
    ASSERT_TRUE(player.waitsFor("UIPageCommon_YesNoDialogAddSub"));
    ASSERT_TRUE(player.tap("btOk") && isPlacing()) << "he has read it";
    EXPECT_EQ(player.server.amount("gem"), 2);
}

TEST_F(QuestBattle, ABattleThatWasLeftGoesOnBehindTheCoverInSilence) {
    ASSERT_TRUE(comesToPlace(duel, "deck tsubame golem turtle ram crane"));
    ASSERT_TRUE(confirms());
    ASSERT_TRUE(player.tap("btChange"));
    player.plays(0.3);
    carries("MGObject_UIReserveIcon2", "MGObject_UIReserveIcon1");
    ASSERT_TRUE(player.tap("btChange"));
    player.plays(0.3);
    while (!field().contains("broken")) { // he fires where the opponent is about to stand
        auto& battle = MGManager::Battle();
        const int target = battle.TurnInputData._enemyId ? battle.TurnInputData._enemyPanelID
                                                         : battle.BattleInfo.GetHeroParam(true)->FieldNumber();
        ASSERT_TRUE(battle.BattleInfo.GetCrossFireAvailable(false) ? fighter.fires(target) : fighter.playsATurn());
        ASSERT_TRUE(player.until([&] { return !fighter.isToChoose(); }));
        ASSERT_TRUE(fighter.waitsForHisTurn());
    }
    const auto left = field();
    EXPECT_EQ(left["units"].back()["deckOrder"], 4) << "the bench in its new order";
    player.look("resume-left");

    ASSERT_TRUE(resumes());
    ASSERT_TRUE(player.until(&MGManager::InitEnd));
    const auto sounds = [&] { return player.screen.world.root().all<TQAudioPlayer>().size(); };
    std::size_t heard = sounds();
    int covered = 0;
    ASSERT_TRUE(player.until([&] {
        if (!MGManager::Battle().IsReplay()) return true;
        EXPECT_LE(sounds(), std::exchange(heard, sounds()));
        if (++covered == 3) player.look("resume-cover");
        return false;
    }));
    EXPECT_GE(covered, 3);
    ASSERT_TRUE(fighter.waitsForHisTurn());
    EXPECT_EQ(field(), left);
    player.look("resume-again");
}

TEST_F(QuestBattle, ABattleThatWasLeftGoesOnByTheRulesOfItsTime) {
    ASSERT_TRUE(comesToPlace(firstStage, "") && confirms() && fighter.playsATurn() && fighter.waitsForHisTurn());
    const auto left = field();
    const auto poison = [] {
        const int row = StatusError::effectRow(int(MGDef::SKILL::STATUSERROR_CODE::POISON));
        return MGManager::Battle().Master.effect(row)->ADD_DAMAGE;
    };
    const int today = poison();
    AppSaveData::Load();
    const std::string kept = AppSaveData::GetString("AILMENTS").value_or("");
    const std::string older = std::regex_replace(kept, std::regex(R"("ADD_DAMAGE":\d+)"), R"("ADD_DAMAGE":99)");
    for (auto& [rules, hurts] : {std::pair(older, 99), {"{damaged", today}, {"", today}}) {
        AppSaveData::SetString("AILMENTS", rules);
        AppSaveData::Save();
        ASSERT_TRUE(resumes() && player.until(&MGManager::InitEnd) && fighter.waitsForHisTurn());
        EXPECT_EQ(poison(), hurts) << rules;
        EXPECT_EQ(field(), left) << rules;
    }
}

TEST_F(QuestBattle, TheSaveOfAnotherBattleIsNotPlayed) {
    ASSERT_TRUE(comesToPlace(firstStage, ""));
    ASSERT_TRUE(confirms());
    ASSERT_TRUE(fighter.playsATurn());
    AppSaveData::SetInt("BATTLE_ID", MGManager::BattleData().BTID + 1);
    AppSaveData::Save();
    ASSERT_TRUE(resumes());
    ASSERT_TRUE(isPlacing());
    ASSERT_TRUE(confirms());
    EXPECT_EQ(MGManager::BattleInfo().TurnCount(), 1);
}

TEST_F(QuestBattle, ARecordThatMakesNoSenseLeadsHome) {
    ASSERT_TRUE(comesToPlace(firstStage, ""));
    BattleEntry::GetData()->BattleInfo->enemyDeckInfo[0]->POSITION_CODE = 9;
    ASSERT_TRUE(player.tap("CompleatButton"));
    ASSERT_TRUE(player.until([&] { return player.isAsked() && player.tap("btOk"); }));
    ASSERT_TRUE(settlesAtHome(player));
    EXPECT_FALSE(MGSaveManager::IsSaveData(AppSaveData::BattleSave())) << "nor does the next start";

    player.server.at("/appli/battle/getBattleInfo.json 1 result={}");
    TQUISystemManager::setScreenChange("RES_ID_UISCREENELECTION");
    ASSERT_TRUE(player.until([&] { return player.isAsked() && player.tap("btOk"); }));
    EXPECT_TRUE(settlesAtHome(player));
}

TEST_F(QuestBattle, AReportIsSentUntilTheTownHasIt) {
    ASSERT_TRUE(comesToPlace(firstStage, ""));
    std::string orders = "/appli/battle/setFormation.json 1 result={\"errorCd\":1}\n";
    for (int n = 1; n <= 13; ++n)
        orders += fmt::format("/appli/quest/endGame.json {} {}\n", n, n <= 3 ? "status=500" : "result={\"errorCd\":1}");
    player.server.at(orders);
    const auto retries = [&] {
        return player.until([&] { return player.isAsked() && player.tap("btOk"); }) &&
               player.until([&] { return !player.isAsked(); });
    };
    ASSERT_TRUE(player.tap("CompleatButton"));
    ASSERT_TRUE(retries()) << "a formation that is refused";
    ASSERT_TRUE(fighter.playsToTheEnd());
    ASSERT_TRUE(retries()) << "three failures";
    ASSERT_TRUE(retries()) << "ten refusals";
    EXPECT_TRUE(comesTo("RES_ID_UISCREENRESULT"));
}

TEST(Placement, EverybodyWhoLivesFindsAPlace) {
    const struct {
        const char* what;
        std::vector<int> hp;
        std::vector<std::pair<int, int>> last; ///< deck order, place
        const char* expected;
    } cases[] = {
        {"the fallen come last", {5, 0, 5, 5, 5}, {}, "1:3 3:5 4:7 5:-1 2:-2 "},
        {"as last time, without the fallen", {5, 0, 5, 5}, {{1, 8}, {2, 0}, {3, 1}, {4, -3}}, "3:1 1:8 4:-1 "},
        {"revived, or on another's panel", {5, 5, 5, 5}, {{2, -102}, {1, 4}, {3, 4}, {4, -1}}, "1:4 4:-1 2:-2 3:-3 "},
        {"nobody on the field", {5, 5}, {{1, 9}, {2, -1}}, "1:3 2:5 "},
    };
    for (auto& test : cases) {
        std::vector<Placement::Unit> deck;
        for (int hp : test.hp) {
            deck.push_back(std::make_shared<CharacterThumbnailInfo>());
            deck.back()->HP = hp;
            deck.back()->DeckOrder = int(deck.size());
        }
        List<API_battle_getBattleInfo::position> last;
        for (auto [order, place] : test.last) last.add() = {.DECK_ORDER = order, .POSITION_CODE = place};
        const Placement placement(deck, last);
        const auto positions = placement.positions();
        std::string placed;
        for (auto& [unit, code] : positions) placed += fmt::format("{}:{} ", unit->DeckOrder, code);
        EXPECT_EQ(placed, test.expected) << test.what;
        for (int cell = Placement::PANELS; cell < Placement::CELLS; ++cell) // of the bench
            EXPECT_EQ(placement.canSwap(positions[0].code, cell), Placement::isAlive(placement.at(cell)))
                << test.what << ": only who lives takes another's panel";
    }
}
