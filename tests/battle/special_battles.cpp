// Battles whose choices or beginnings are not a player's alone: tutorials, novice missions, captures, spectators.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/status_error.hpp"
#include "core/records/tutorial.hpp"
#include <gmock/gmock.h>
#include <set>

namespace {

struct Tables : IBattleMaster {
    Ref<applidata::SKILL_ERROR_STATUS_MST> ailment(int) override { return anyAilment; }
    Ref<applidata::TEST_SKILL_MASTER> skill(int) override { return nullptr; }
    Ref<applidata::TEST_SKILL_EFFECT_MASTER> effect(int) override { return anyEffect; }
    Ref<applidata::TEST_SKILL_TARGET_MST> target(int) override { return nullptr; }
    Ref<applidata::SKILL_ERROR_STATUS_MST> anyAilment;
    Ref<applidata::TEST_SKILL_EFFECT_MASTER> anyEffect;
};

/// A hero on panel 4 and a servant on panel 7 on each side, for one turn.
Competition_Data duel(BattleType type) {
    Competition_Data data;
    data.BTType = type;
    data.BattleInfo = std::make_shared<API_battle_getBattleInfo::result>();
    for (auto* deck : {&data.BattleInfo->deckInfo, &data.BattleInfo->enemyDeckInfo})
        for (int order : {1, 2}) {
            auto& unit = deck->add();
            unit.charaInfo = std::make_shared<API_common::charaInfo>();
            unit.charaInfo->ITEM_DIV_CODE = order == 1 ? API_common::HERO : API_common::CREATURE;
            unit.charaInfo->TOTAL_ATTACK = 1;
            unit.charaInfo->TOTAL_HP = unit.NOW_HP = 20;
            unit.DECK_ORDER = order;
            unit.POSITION_CODE = data.ChrDic[order] = order == 1 ? 4 : 7;
        }
    data.BattleInfo->areaInfo = std::make_shared<API_battle_getBattleInfo::areaInfo>();
    data.BattleInfo->areaInfo->WIN_DIV = int(MGDef::VICTORY_CONDITIONS::ANNIHILATION);
    data.BattleInfo->areaInfo->TURN = 1;
    return data;
}

/// Makes one choice a frame.
struct FirstTurn : IBattleView {
    explicit FirstTurn(const Competition_Data& data, std::vector<InputData> choices = {}, BattleInput* script = nullptr)
        : choices(std::move(choices)), battle(data, {frames, tables, nullptr, this, nullptr, nullptr, script}) {
        battle.SetPresentation(false);
    }
    void Input(InputData& input) override {
        if (!choices.empty()) {
            input = choices.front();
            choices.erase(choices.begin());
        }
    }
    void play() {
        auto running = battle.Play();
        for (int i = 0; i < 100 && running; ++i) frames.step(1);
    }
    MGChrParam& unit(int deckId, bool isEnemy) { return *battle.BattleInfo.getFieldChrParam(deckId, isEnemy); }

    engine::Frames frames;
    Tables tables;
    std::vector<InputData> choices;
    BattleContext battle;
};

InputData move(int unit, int panel) { return {._playerId = unit, ._playerPanelID = panel}; }

} // namespace

TEST(SpecialBattles, ATutorialTakesOnlyWhatItWaitsFor) {
    auto data = duel(BattleType::Tutorial);
    data.CrossFireGauge = 60;
    BattleInput script{.mode = BattleInput::BATTLE_INPUT_MODE::UNIT_MOVE,
                       .movePlayerChrPanelID = 7,
                       .movePlayerTargetPanelID = 8,
                       .moveEnemyChrPanelID = 4,
                       .moveEnemyTargetPanelID = 1};
    FirstTurn turn(data, {{}, move(1, 8), move(2, 6), {._cfPlayerToEnemyPanelID = 4}, move(2, 8), move(2, 7)}, &script);
    turn.play();
    EXPECT_EQ(turn.unit(2, false).FieldNumber(), 8);
    EXPECT_EQ(turn.unit(1, true).FieldNumber(), 1);
    EXPECT_EQ(turn.choices.size(), 1u) << "one choice too many was asked for";
    EXPECT_EQ(turn.battle.BattleInfo.GetCrossPoint(false), 60 + 2 * 5 + 25) << "at the start, for hits, for the turn";
}

TEST(SpecialBattles, ATutorialsCrossFireAimsWhereItSays) {
    auto data = duel(BattleType::Tutorial);
    data.CrossFireGauge = 100;
    BattleInput script{.mode = BattleInput::BATTLE_INPUT_MODE::CROSSFIRE,
                       .movePlayerChrPanelID = 7, // left from the last lesson
                       .movePlayerTargetPanelID = 8,
                       .crossfirePanelID = 4};
    FirstTurn turn(
        data, {move(2, 8), {._cfPlayerToEnemyPanelID = 3}, {._huntPanel = 4}, {._cfPlayerToEnemyPanelID = 4}}, &script);
    turn.play();
    ASSERT_EQ(turn.battle.InputDataList.size(), 1u);
    EXPECT_EQ(turn.battle.InputDataList[0].input._cfPlayerToEnemyPanelID, 4);
}

TEST(SpecialBattles, ANoviceMissionBeginsInTheMiddle) {
    auto data = duel(BattleType::Novice);
    auto mission = data.NoviceInfo = std::make_shared<API_tutorial_manageIntroQuest::result>();
    data.BattleInfo->fieldInfo = std::make_shared<API_battle_getBattleInfo::fieldInfo>();
    data.BattleInfo->fieldInfo->FIELD_ITEM_LIST.add().ITEM_CODE = 9;
    mission->enemyCrossFireGauge = 1;
    mission->panelStatusList.add() = {.POSITION_CODE = 0, .STATUS = 1};
    mission->panelStatusList.add() = {.POSITION_CODE = 1, .STATUS = 0};
    mission->enemyItemPositionList.add() = {.POSITION_CODE = 2, .ITEM_CODE = 9};
    FirstTurn turn(data, {{._noMove = true}});
    turn.play();
    EXPECT_EQ(turn.battle.BattleInfo.GetCrossPoint(true), 100);
    EXPECT_LT(turn.battle.BattleInfo.GetCrossPoint(false), 100);
    EXPECT_TRUE(turn.battle.StageInfo.isRidePanel(0, false));
    EXPECT_FALSE(turn.battle.StageInfo.isRidePanel(1, false));
    EXPECT_TRUE(turn.battle.StageInfo.getItem(2, true));
}

TEST(SpecialBattles, AWeakUnitIsCapturedAndAStrongOneIsNot) {
    struct {
        const char* what;
        int hp, isCapturable, panel;
        bool isCaptured;
    } cases[] = {
        {"1 HP: for certain", 1, 1, 7, true},
        {"11 HP: never", 11, 1, 7, false},
        {"a unit that nobody can capture", 1, 0, 7, false},
        {"an empty panel", 1, 1, 0, false},
    };
    for (auto& test : cases) {
        auto data = duel(BattleType::StrategistMastery);
        data.BattleInfo->captureItemInfo.add() = {.ITEM_CODE = 3, .COUNT = 1};
        auto& target = *data.BattleInfo->enemyDeckInfo[1];
        target.NOW_HP = test.hp;
        target.CAPTURE_FLG = test.isCapturable;
        target.BOSS_FLG = 1;
        data.BattleInfo->areaInfo->WIN_DIV = int(MGDef::VICTORY_CONDITIONS::BOSS_CAPTURE);
        data.BattleInfo->areaInfo->TURN = 0;
        FirstTurn turn(data, {{._huntPanel = test.panel, ._huntItemID = 3}});
        turn.play();
        EXPECT_EQ(turn.unit(2, true).isCaptured(), test.isCaptured) << test.what;
        EXPECT_EQ(turn.unit(2, true).IsDead(), test.isCaptured) << test.what;
        EXPECT_EQ(turn.battle.BattleInfo.GetResult() == MGDef::RESULT::WIN, test.isCaptured) << test.what;
        EXPECT_EQ(turn.unit(1, true).HpNow(), 20) << "who throws an item doesn't attack";
    }
}

TEST(SpecialBattles, WhoHasFallenEndsABattleAndDecidesIt) {
    using enum MGDef::VICTORY_CONDITIONS;
    const struct {
        const char* who;
        MGDef::VICTORY_CONDITIONS toWin;
        int ownFallen, foeFallen; ///< by deck order; 0: nobody
        MGDef::RESULT result;
    } cases[] = {
        {"his hero", ANNIHILATION, 1, 0, MGDef::RESULT::LOSE},
        {"both heroes", HERO_KILL, 1, 1, MGDef::RESULT::DRAW},
        {"the servant that he was to catch", BOSS_CAPTURE, 0, 2, MGDef::RESULT::LOSE},
    };
    for (auto& test : cases) {
        auto data = duel(BattleType::Quest);
        data.BattleInfo->areaInfo->WIN_DIV = int(test.toWin);
        data.BattleInfo->enemyDeckInfo[1]->BOSS_FLG = 1;
        for (auto& unit : data.BattleInfo->deckInfo)
            if (unit->DECK_ORDER == test.ownFallen) unit->NOW_HP = 0;
        for (auto& unit : data.BattleInfo->enemyDeckInfo)
            if (unit->DECK_ORDER == test.foeFallen) unit->NOW_HP = 0;
        FirstTurn turn(data);
        turn.play();
        EXPECT_TRUE(turn.battle.PhaseManager.IsBattleFinished()) << test.who;
        EXPECT_EQ(turn.battle.BattleInfo.GetResult(), test.result) << test.who;
    }
}

TEST(SpecialBattles, NothingIsThrownWithoutAnItem) {
    auto data = duel(BattleType::StrategistMastery);
    data.BattleInfo->captureItemInfo.add() = {.ITEM_CODE = 3, .COUNT = 0};
    FirstTurn turn(data, {{._huntPanel = 7}, {._huntPanel = 7, ._huntItemID = 3}, move(2, 8)});
    turn.play();
    EXPECT_EQ(turn.unit(2, false).FieldNumber(), 8);
    EXPECT_LT(turn.unit(1, true).HpNow(), 20) << "the player keeps his attacks";
}

TEST(SpecialBattles, ARecordThatMakesNoSenseEndsAtOnce) {
    using Record = API_battle_getBattleInfo::result;
    const struct {
        const char* what;
        void (*spoil)(Record&);
        bool isRefused = true;
    } cases[] = {
        {"panel 9", [](Record& r) { r.enemyDeckInfo[0]->POSITION_CODE = 9; }},
        {"far behind the bench", [](Record& r) { r.enemyDeckInfo[1]->POSITION_CODE = INT_MIN; }},
        {"one panel twice", [](Record& r) { r.enemyDeckInfo[1]->POSITION_CODE = 4; }},
        {"one deck order twice", [](Record& r) { r.deckInfo[1]->DECK_ORDER = 1; }},
        {"no enemies", [](Record& r) { r.enemyDeckInfo.clear(); }},
        {"no way to win", [](Record& r) { r.areaInfo = nullptr; }},
        {"an entry without a unit", [](Record& r) { r.deckInfo[1]->charaInfo = nullptr; }, false},
    };
    for (auto& test : cases) {
        auto data = duel(BattleType::Quest);
        test.spoil(*data.BattleInfo);
        FirstTurn turn(data, {{._noMove = true}});
        turn.play();
        EXPECT_EQ(turn.battle.IsRefused(), test.isRefused) << test.what;
        EXPECT_TRUE(turn.battle.PhaseManager.IsBattleFinished()) << test.what;
        EXPECT_EQ(turn.battle.InputDataList.empty(), test.isRefused) << test.what;
    }
}

TEST(SpecialBattles, SkillsThatAnswerEachOtherComeToAnEnd) {
    using namespace MGDef::SKILL;
    auto data = duel(BattleType::Quest);
    for (auto* deck : {&data.BattleInfo->deckInfo, &data.BattleInfo->enemyDeckInfo}) {
        auto& hero = *(*deck)[0];
        hero.charaInfo->TOTAL_HP = hero.NOW_HP = 1'000'000;
        auto& revenge = hero.charaInfo->SKILL_INFO.add();
        revenge.SKILL_DIV = int(SKILL_DIV::ABILITY);
        revenge.START_TIMING_DIV = int(TIMING_CODE::NOW_SUFFER_DAMAGE);
        auto& effect = revenge.SKILL_EFFECT_INFO.add();
        effect.SKILL_EFFECT_DIV = int(SKILL_EFFECT_DIV::CODE0011_DAMAGE_DEAL);
        effect.ADD_DAMAGE = effect.HIT_COUNT = 1;
        effect.DAMAGE_RATIO = 100;
        effect.SKILL_TARGET_INFO = std::make_shared<API_common::skillTargetInfo>();
        effect.SKILL_TARGET_INFO->TARGET_DIV = int(TARGET_DIV::TARGET_UNIT);
    }
    FirstTurn turn(data, {{._noMove = true}});
    turn.play();
    const int lost = 1'000'000 - turn.unit(1, true).HpNow();
    EXPECT_GT(lost, 100);
    EXPECT_LT(lost, 1000);
}

TEST(SpecialBattles, TheComputerStrikesTheHeroAndSparesItsOwn) {
    struct Waiting : FirstTurn { // only the computer moves
        using FirstTurn::FirstTurn;
        void Input(InputData& input) override { input._noMove = true; }
    };
    const struct {
        const char* what;
        bool isItsOwn;
        int heroHp;
        bool heroFalls, servantFalls;
    } cases[] = {{"it strikes the hero", false, 1, true, false},
                 {"or else whom it can fell", false, 20, false, true},
                 {"and leaves its own hero out of it", true, 1, false, true}};
    for (auto type : {BattleType::Quest, BattleType::StageMaker, BattleType::StrategistMastery})
        for (auto& test : cases) {
            auto data = duel(type);
            data.ChrDic = {{1, 3}, {2, 5}};
            for (auto& unit : test.isItsOwn ? data.BattleInfo->enemyDeckInfo : data.BattleInfo->deckInfo) {
                unit->POSITION_CODE = data.ChrDic[unit->DECK_ORDER];
                unit->NOW_HP = unit->DECK_ORDER == 1 ? test.heroHp : 1;
            }
            Waiting turn(data);
            turn.play();
            EXPECT_EQ(turn.unit(1, test.isItsOwn).IsDead(), test.heroFalls) << test.what << ", type " << int(type);
            EXPECT_EQ(turn.unit(2, test.isItsOwn).IsDead(), test.servantFalls) << test.what << ", type " << int(type);
        }
}

TEST(SpecialBattles, TheLastTurnIsAnnouncedAndEndsIt) {
    struct Waiting : FirstTurn {
        using FirstTurn::FirstTurn;
        void Input(InputData& input) override { input._noMove = true; }
        Routine PlayMovieTrun(int turn, bool isLast) override {
            announced.emplace_back(turn, isLast);
            co_return;
        }
        std::vector<std::pair<int, bool>> announced;
    };
    auto data = duel(BattleType::Quest);
    data.BattleInfo->areaInfo->TURN = 3;
    Waiting battle(data);
    battle.battle.SetPresentation(true);
    battle.play();
    EXPECT_EQ(battle.announced, (std::vector<std::pair<int, bool>>{{2, false}, {3, true}}));
    EXPECT_EQ(battle.battle.BattleInfo.ForceBattleResult(), MGDef::RESULT_TYPE::TURN_EXCESS);
}

TEST(SpecialBattles, HisGoodTurnIsPraisedAndTheOpponentsIsNot) {
    struct Waiting : FirstTurn {
        using FirstTurn::FirstTurn;
        void Input(InputData& input) override { input._noMove = true; }
        Routine CreateBattleEvaluation(std::string_view) override {
            isPraised = true;
            co_return;
        }
        bool isPraised = false;
    };
    for (bool isGood : {false, true}) {
        auto data = duel(BattleType::Quest);
        for (auto& unit : data.BattleInfo->deckInfo) unit->charaInfo->ATTRIBUTE_CODE = isGood ? 1 : 3;
        for (auto& unit : data.BattleInfo->enemyDeckInfo) unit->charaInfo->ATTRIBUTE_CODE = 2; // 1 beats it, it beats 3
        Waiting turn(data);
        turn.battle.SetPresentation(true);
        turn.play();
        EXPECT_EQ(turn.isPraised, isGood);
    }
}

TEST(SpecialBattles, AutoPlayMovesHisOwnUnits) {
    struct Auto : FirstTurn {
        using FirstTurn::FirstTurn;
        bool IsAuto() override { return true; }
    };
    auto data = duel(BattleType::Quest);
    for (auto& foe : data.BattleInfo->enemyDeckInfo) foe->DECK_ORDER += 2; // a foe's number is none of his own
    Auto turn(data);
    turn.play();
    ASSERT_FALSE(turn.battle.InputDataList.empty());
    EXPECT_THAT(turn.battle.InputDataList[0].input._playerId, testing::AnyOf(1, 2));
}

TEST(SpecialBattles, EachSideIsAsWildAsItsOwnRecordSays) {
    auto data = duel(BattleType::Quest);
    for (auto* player : {&data.BattleInfo->myInfo, &data.BattleInfo->enemyPlayerInfo})
        *player = std::make_shared<API_battle_getBattleInfo::playerInfo>();
    data.BattleInfo->enemyPlayerInfo->SELECT_JUDGE_RANGE = 100;
    FirstTurn turn(data);
    turn.play(); // until somebody is to choose
    for (bool isEnemy : {false, true}) {
        std::set<int> panels;
        for (int i = 0; i < 20; ++i) panels.insert(turn.battle.AIManager.MoveCalculation(isEnemy).PanelIndex);
        EXPECT_EQ(panels.size() > 1, isEnemy) << "only the opponent's record lets it choose at random";
    }
}

TEST(SpecialBattles, TheComputerMovesNobodyWhomAnAilmentHolds) {
    FirstTurn turn(duel(BattleType::Quest));
    turn.tables.anyAilment = std::make_shared<applidata::SKILL_ERROR_STATUS_MST>();
    turn.tables.anyAilment->MOVE = 1; // it forbids that
    turn.tables.anyEffect = std::make_shared<applidata::TEST_SKILL_EFFECT_MASTER>();
    turn.tables.anyEffect->SKILL_EFFECT_DIV = int(MGDef::SKILL::SKILL_EFFECT_DIV::CODE0060_ADD_CONDITIONERROR);
    turn.play(); // until somebody is to choose
    for (int foe : {1, 2}) {
        EXPECT_NE(turn.battle.AIManager.MoveCalculation(true).DeckID, 0) << "there is still somebody to move";
        StatusError::give(turn.unit(foe, true), MGDef::SKILL::STATUSERROR_CODE::STONE, 0);
    }
    EXPECT_EQ(turn.battle.AIManager.MoveCalculation(true).DeckID, 0);
}

TEST(SpecialBattles, ASpectatorWaitsAsLongAsThePlayersThought) {
    struct Watcher : FirstTurn {
        using FirstTurn::FirstTurn;
        void SetThinkingSprite(bool isEnemy, bool isComplete) override {
            (isComplete ? chosen : begun)[isEnemy] = frames.time;
        }
        double begun[2] = {}, chosen[2] = {};
    };
    auto data = duel(BattleType::Watching);
    data.IsOwner = true;
    for (bool isEnemy : {false, true})
        for (int turn : {0, 1, 1}) { // a row that comes twice counts once
            auto& row = (isEnemy ? data.BattleInfo->enemyBattleLog : data.BattleInfo->myBattleLog).add();
            row.TURN = turn;
            row.DECK_ORDER = turn ? 2 : 0;
            row.POSITION_CODE_4 = 1;
            (turn ? row.POSITION_CODE_6 : row.POSITION_CODE_7) = 2;
            row.THINK_SECONDS = isEnemy ? 8 : 3;
        }
    for (bool isSkipped : {false, true}) {
        Watcher watcher(data);
        watcher.battle.SetPresentation(true);
        if (isSkipped) watcher.battle.WatchManager->SwitchIsTimeSkip();
        watcher.play();
        EXPECT_EQ(watcher.chosen[0] - watcher.begun[0], isSkipped ? 0 : 3);
        EXPECT_EQ(watcher.chosen[1] - watcher.begun[1], isSkipped ? 0 : 8);
        EXPECT_EQ(watcher.unit(2, false).FieldNumber(), 6);
        EXPECT_EQ(watcher.unit(2, true).FieldNumber(), 6);
    }
}

/// The deed that counts brings the player's hero nearer to its next level, once that is reached no further.
TEST(SpecialBattles, OnlyTheRightDeedsOfAVersusBattleCount) {
    for (auto type : {BattleType::PvP, BattleType::Quest}) {
        auto data = duel(type);
        auto hero = data.BattleInfo->deckInfo[0]->charaInfo;
        hero->ITEM_CODE = 5;
        hero->INTERVAL_GET_EXP = 9;
        auto info = data.BattleInfo->heroLevelUpInfo = std::make_shared<API_common::heroLevelUpInfo>();
        info->HERO_ITEM_CODE = 5;
        info->REQUIRE_EXP = 10;
        info->LEVEL_UP_DIV = int(MGDef::MASTERY_DIV::RECOVERY_HP);
        info->DETAIL_TEXT = "HPを回復";
        info->UNIT_NAME = "回";
        FirstTurn turn(data);
        auto& mastery = turn.battle.MasteryManager;
        mastery.AddMasteryPoint(MGDef::MASTERY_DIV::KILL);
        mastery.AddMasteryPoint(MGDef::MASTERY_DIV::RECOVERY_HP, 30);
        mastery.AddMasteryPoint(MGDef::MASTERY_DIV::RECOVERY_HP, 30);
        const bool isVersus = type == BattleType::PvP;
        EXPECT_EQ(mastery.CurrentPoint(), isVersus ? 39 : 9);
        EXPECT_EQ(mastery.Notices(),
                  isVersus ? std::vector<std::string>{"HPを回復(39/10回)"} : std::vector<std::string>{});
    }
}
