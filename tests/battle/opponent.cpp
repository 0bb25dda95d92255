// The computer's choices, on the written battles.
#include "battle/flow/computer_match.hpp"
#include "core/records/bind.hpp"
#include "support/random_match.hpp"
#include <fstream>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

static nlohmann::json writtenBattleFile(const char* name) {
    std::ifstream file(SOURCE_DIR + std::string("/tests/battle/data/") + name);
    return nlohmann::json::parse(file);
}

TEST(MGAIManager, ThinksWithoutATraceAndChoosesWhatTheRulesAllow) {
    ComputerMatch match(writtenBattleFile("full-05.json"));
    for (int rank = 1; rank <= 3; ++rank) {
        int choices = 0;
        auto outcome = match.Play(rank, {{rank, rank}}, [&](BattleContext& battle) {
            const auto before = stateOf(battle);
            const auto choice = battle.AIManager.MoveCalculation(false);
            EXPECT_EQ(stateOf(battle), before);
            ++choices;
            auto& info = battle.BattleInfo;
            if (choice.IsCrossFire) {
                EXPECT_TRUE(info.GetCrossFireAvailable(false));
                auto* hero = info.GetHeroParam(true);
                if (hero && !hero->IsDead() && contains(info.Field(true), hero))
                    EXPECT_EQ(choice.CrossFireIndex, hero->FieldNumber()) << "a hero on the field is always the target";
            } else if (!choice.IsStable()) {
                auto* unit = info.getFieldChrParam(choice.DeckID, false);
                ASSERT_TRUE(unit && !unit->IsDead());
                EXPECT_TRUE(battle.StageInfo.onMovePanelCheck(unit->FieldNumber(), choice.PanelIndex, false));
            }
        });
        EXPECT_GT(choices, 1);
        EXPECT_LE(outcome.turns, 50);
    }
}

TEST(MGAIManager, AServersRecordSaysHowBoldItIs) {
    auto file = writtenBattleFile("full-05.json");
    for (int boldness : {0, 1}) {
        file["battleInfo"]["enemyPlayerInfo"]["GAMBLER_RATE"] = boldness;
        ComputerMatch match(file);
        int fired = 0;
        match.Play(1, {{1, 1}}, [&](BattleContext& battle) {
            const auto choice = battle.AIManager.MoveCalculation(false);
            if (!choice.IsCrossFire) return;
            ++fired;
            EXPECT_GT(battle.StageInfo.getCharaID(choice.CrossFireIndex, true), 0) << "at an empty panel";
        });
        EXPECT_EQ(fired > 0, boldness > 0);
    }
}

TEST(MGAILogic, ASituationChangesWhatCounts) {
    using enum LogicType;
    MGUserParam::Logic changes;
    auto& change = changes.add();
    change.PHASE_DIV = 22, change.FILL_PANEL = 100;
    EXPECT_EQ(MGAILogic(2, 2, {}).GetLogicVlue(3, FILL_PANEL), 6);
    EXPECT_EQ(MGAILogic(2, 2, changes).GetLogicVlue(3, FILL_PANEL), 9);
    EXPECT_EQ(MGAILogic(3, 1, changes).GetLogicVlue(3, FILL_PANEL), 3) << "another situation";
    EXPECT_EQ(MGAILogic(0, 5, {}).GetLogicVlue(3, ITEM_HEAL), 0) << "three against three";
    EXPECT_EQ(MGAILogic(1, 2, {}).GetLogicVlue(-3, DOWN_ALLY), -15);
}

TEST(MGAILogic, AListThatIsLeftOutIsNotAnEmptyOne) {
    const struct {
        const char* sent;
        std::size_t own, expected;
    } cases[] = {
        {R"({"LOGIC_DATA":[{}]})", 1, 1},
        {R"({"LOGIC_DATA":[{}],"LOGIC_DATA_READ":null})", 1, 1},
        {R"({"LOGIC_DATA":[{}],"LOGIC_DATA_READ":[]})", 1, 0},
        {R"({"LOGIC_DATA":[],"LOGIC_DATA_READ":[{},{}]})", 0, 2},
        {R"({"LOGIC_DATA_READ":[{},{}]})", 0, 0},
    };
    for (auto& test : cases) {
        const auto record = records::read<API_battle_getBattleInfo::playerInfo>(Json::parse(test.sent));
        const MGUserParam profile(records::clone(*record)); // as a battle takes it
        EXPECT_EQ(profile.LogicData.size(), test.own) << test.sent;
        EXPECT_EQ(profile.LogicDataRead.size(), test.expected) << test.sent;
    }
}

TEST(MGNpcBattleData, TellsTheServerOfEachTurnOfBothSides) {
    ComputerMatch match(writtenBattleFile("full-05.json"));
    match.Play(1, {}, [](BattleContext& battle) {
        const auto turn = std::size_t(battle.BattleInfo.TurnCount());
        for (bool isEnemy : {false, true}) {
            ASSERT_EQ(battle.NpcData[isEnemy].size(), turn) << "the beginning, and each turn that is over";
            auto data = nlohmann::json::parse(battle.NpcData[isEnemy].back().getJsonData());
            EXPECT_EQ(data["turn"], turn - 1);
            EXPECT_EQ(data["position_code"].size(), 9u);
            if (turn == 1) {
                EXPECT_EQ(data["choice_d_order"], 0);
                EXPECT_EQ(data["for_choice"], -1);
            }
        }
    });
}
