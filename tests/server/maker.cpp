#include "core/records/maker.hpp"
#include "battle/flow/battle_context.hpp"
#include "core/records/battle.hpp"
#include "core/records/blacklist.hpp"
#include "core/records/gym.hpp"
#include "core/records/unit.hpp"
#include "core/records/user.hpp"
#include "support/random_match.hpp"
#include "support/random_stage.hpp"
#include "support/town_client.hpp"
#include "support/town_tables.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

using enum MGDef::RESULT;

namespace {

using Numbers = std::vector<int>;
using API_maker_getStageList::ListType;
using enum API_maker_setStageStatus::Action;
constexpr int residentsFirst = 100001;

struct MakersTown : testing::Test {
    TestTown town;
    TownClient yui{town, "deck kagura ram golem; own snail, wolf"};

    /// The codes of her units, one for each copy that she may place.
    Numbers copies() { return copiesOf(*yui.call<API_unit_getList::result>(makersUnits)); }
    CreateStageInfo opened(int code) {
        return CreateStageInfo(yui.call<API_maker_getEditInfo::result>({{"stage_code", code}}));
    }
    CreateStageInfo plain() {
        CreateStageInfo stage = opened(0);
        stage.Title = "門";
        stage.BackGroudId = 1;
        stage.Election = {{4, copies().at(0)}};
        return stage;
    }
    static int sets(TownClient& who, int code, int action) {
        return who.call<API_maker_setStageStatus::result>({{"stage_code", code}, {"action_div", action}})->errorCode;
    }
    static Numbers listed(TownClient& who, ListType type, const std::string& text = {}) {
        Numbers codes;
        const auto list = who.call<API_maker_getStageList::result>({{"list_type", type}, {"free_text", text}});
        for (auto& card : list->stageList) codes.push_back(card->STAGE_CODE);
        return codes;
    }
    static auto newest(TownClient& who) {
        return who.call<API_maker_getStageList::result>({{"list_type", ListType::NEW}})->stageList[0];
    }
    static Ref<API_maker_startGame::result> starts(TownClient& who, const char* field, int code) {
        return who.call<API_maker_startGame::result>({{field, code}});
    }
    static Ref<API_maker_endGame::result> wins(TownClient& who, int battle) {
        return who.call<API_maker_endGame::result>({{"battle_id", battle}, {"v_div", WIN}});
    }
    Competition_Data battleOn(const char* field, int code) {
        Competition_Data data{.BTType = BattleType::StageMaker};
        data.BattleInfo =
            yui.call<API_battle_getBattleInfo::result>({{"battle_div", API_battle_getBattleInfo::StageBattle},
                                                        {"battle_id", starts(yui, field, code)->battle_id}});
        for (auto& unit : data.BattleInfo->deckInfo) data.ChrDic[unit->DECK_ORDER] = unit->POSITION_CODE;
        return data;
    }
    /// Whether she has won. None unless the battle took place and ended.
    static std::optional<bool> fights(const Competition_Data& data, auto player) {
        engine::Frames frames;
        BattleContext battle(data, {frames, RandomMatch::tables(), nullptr, &player});
        player.battle = &battle;
        const auto running = battle.Play();
        for (int left = 100000; running && left > 0; --left) frames.step(100);
        if (running || battle.InputDataList.empty()) return {};
        return battle.BattleInfo.GetResult() == WIN;
    }
    static auto rewards(TownClient& who) {
        const auto home = who.call<API_user_mainPage::result>();
        return std::ranges::count(home->presentList, "メイカーズの褒賞", [](auto& one) { return one->PRESENT_TITLE; });
    }
    static auto warList(TownClient& who, API_maker_getWarStageList::ListType type) {
        return who.call<API_maker_getWarStageList::result>({{"list_type", type}});
    }
    static auto defence(TownClient& who) { return warList(who, API_maker_getWarStageList::DEFENSE); }
};

/// Chooses as the computer would.
struct Thinker : IBattleView {
    void Input(InputData& input) override {
        const auto choice = battle->AIManager.MoveCalculation(false);
        if (choice.IsCrossFire)
            input.CrossFirePanel(false) = choice.CrossFireIndex;
        else if (choice.DeckID != 0)
            input.Id(false) = choice.DeckID, input.PanelID(false) = choice.PanelIndex;
        else
            input.NoMove(false) = true;
    }
    BattleContext* battle = nullptr;
};

} // namespace

TEST_F(MakersTown, AnyStageOpensAsItWasSavedAndIsFoughtToItsEnd) {
    std::mt19937 dice(5);
    yui.arrange("exp ram 9000");
    for (int round = 0, code = 0; round < 40; ++round) {
        CreateStageInfo stage = opened(code);
        randomise(stage, copies(), dice);
        const auto saved = yui.call<API_maker_setEditInfo::result>(stage.SaveForm());
        ASSERT_EQ(saved->errorCode, 0) << round;
        stage.StageId = code = saved->STAGE_CODE;
        ASSERT_EQ(sent(opened(code)), sent(stage));
        const auto battle = battleOn("stage_code", code);
        EXPECT_EQ(battle.BattleInfo->enemyDeckInfo.size(), stage.Election.size());
        EXPECT_TRUE(fights(battle, RandomPlayer(round)).has_value()) << round;
        for (auto& foe : battle.BattleInfo->enemyDeckInfo)
            for (auto& skill : foe->charaInfo->SKILL_INFO)
                EXPECT_NE(skill->REQUIRED_SITUATION_DIV, int(MGDef::SKILL::SKILL_CONDITIONS_DIV::MY_HERO))
                    << skill->SKILL_NAME << " would never come: a stage has no hero";
    }
}

TEST_F(MakersTown, WhoLeavesItToTheComputerCatchesOneThatDodges) {
    const int code = yui.call<API_maker_setEditInfo::result>(plain().SaveForm())->STAGE_CODE;
    for (int round = 0; round < 20; ++round) {
        const auto battle = battleOn("stage_code", code);
        battle.BattleInfo->areaInfo->TURN = 50;
        EXPECT_EQ(fights(battle, Thinker()), true) << round;
    }
}

TEST_F(MakersTown, EachResidentsStageIsWonByTheDeckThatItsRowNames) {
    const auto decks = nlohmann::json::parse(engine::files::read(BUILD_DIR "/content/server/world.json"))["decks"];
    yui.arrange("join ishidan");
    int code = residentsFirst, dojo = 5000;
    for (auto& row : townRows("maker-stages")) {
        dojo += !row.at("dojo").empty();
        const auto& deck = decks.at(row.at("beaten by"));
        std::string arts;
        for (auto& unit : deck) arts += " " + unit["charaInfo"]["FILE_PATH"].get<std::string>();
        yui.arrange("deck" + arts + "; dice 1");

        bool won = false;
        for (int attempt = 0; attempt < 5 && !won; ++attempt) {
            auto battle = row.at("days") == "-" ? battleOn("war_stage_id", dojo) : battleOn("stage_code", code);
            for (auto& unit : deck) battle.ChrDic[unit["DECK_ORDER"]] = unit["POSITION_CODE"];
            won = fights(battle, Thinker()).value();
        }
        EXPECT_TRUE(won) << row.at("stage");
        ++code;
    }
    EXPECT_GT(code, residentsFirst);
}

TEST_F(MakersTown, RefusesWhatTheWizardCouldNotHaveMade) {
    const int own = plain().Election.at(4);
    const std::pair<const char*, std::string> faults[] = {
        {"title", " "},
        {"title", "[b]門"},
        {"title", "ひとらー"},
        {"title", "門😀"},
        {"title", "門\n番"},
        {"title", "一二三四五六七八九十一二三"},
        {"background_code", "99"},
        {"guardian_div", "-1"},
        {"tag_codes", "[0,1,2,3]"},
        {"tag_codes", std::string(200'000, '[') + std::string(200'000, ']')},
        {"field_drop_items", "[1]"},
        {"field_drop_items", "[]"},
        {"stage_code", std::to_string(residentsFirst)},
        {"enemy_unit_positions", "{}"},
        {"enemy_unit_positions", R"({"4":50110001})"},
        {"enemy_unit_positions", fmt::format(R"({{"9":{}}})", own)},
        {"enemy_unit_positions", fmt::format(R"({{"-1":{}}})", own)},
        {"enemy_unit_positions", fmt::format(R"({{"0":{0},"1":{0},"2":{0},"3":{0},"4":{0},"5":{0},"6":{0}}})", own)}};
    for (auto& [field, value] : faults) {
        APIParameters form = plain().SaveForm();
        form[field] = value;
        EXPECT_NE(yui.call<API_maker_setEditInfo::result>(form)->errorCode, 0) << field << " " << value.substr(0, 80);
    }
    EXPECT_EQ(listed(yui, ListType::STOCK), Numbers());
}

TEST_F(MakersTown, OnlyItsAuthorPublishesAStageAndOnlyAsHeHasWonIt) {
    TownClient ren(town, "", "レン");
    CreateStageInfo stage = plain();
    const int code = stage.StageId = yui.call<API_maker_setEditInfo::result>(stage.SaveForm())->STAGE_CODE;
    EXPECT_NE(starts(ren, "stage_code", code)->errorCode, 0);

    const int battle = starts(yui, "stage_code", code)->battle_id;
    stage.Guardian = 2;
    yui.call<API_maker_setEditInfo::result>(stage.SaveForm());
    wins(yui, battle);
    EXPECT_NE(sets(yui, code, Publish), 0) << "she has won what it was before";

    wins(yui, starts(yui, "stage_code", code)->battle_id);
    EXPECT_NE(sets(ren, code, Publish), 0);
    EXPECT_EQ(sets(yui, code, Publish), 0);
    EXPECT_EQ(yui.arrange("tallied stage-published"), "1") << "for her missions";
    EXPECT_NE(sets(ren, code, Delete), 0);
    EXPECT_EQ(listed(ren, ListType::NEW).at(0), code);
    EXPECT_EQ(listed(ren, ListType::SEARCH, "ユイ"), Numbers{code}) << "by its author's name";

    EXPECT_EQ(std::ranges::count(listed(ren, ListType::RECOMMENDED), code), 1);
    const int attempt = starts(ren, "stage_code", code)->battle_id;
    EXPECT_FALSE(newest(ren)->WINNER_FLG);
    wins(ren, attempt);
    EXPECT_TRUE(newest(ren)->WINNER_FLG);
    EXPECT_EQ(std::ranges::count(listed(ren, ListType::RECOMMENDED), code), 0);
    for (auto* what : {"win", "stage-played"}) EXPECT_EQ(ren.arrange("tallied " + std::string(what)), "1") << what;
}

TEST_F(MakersTown, TheSixthPublicationStopsTheOldest) {
    TownClient ren(town, "", "レン");
    yui.arrange("made 6");
    const Numbers codes = listed(yui, ListType::STOCK);
    auto pins = [&](int code) {
        return ren
            .call<API_maker_setFavorite::result>({{"stage_code", code}, {"action_div", API_maker_setFavorite::Add}})
            ->errorCode;
    };
    for (int code : codes) {
        ASSERT_EQ(sets(yui, code, Publish), 0);
        pins(code);
    }
    EXPECT_EQ(listed(yui, ListType::STOCK), Numbers{codes[0]});
    EXPECT_EQ(listed(yui, ListType::RELEASE).size(), 5u);
    EXPECT_EQ(listed(ren, ListType::FAVORITE).size(), 5u);
    EXPECT_EQ(rewards(yui), 5);

    yui.arrange("wait 1h");
    const auto visited = yui.call<API_maker_getStageList::result>({{"list_type", ListType::RELEASE}})->stageList[0];
    EXPECT_EQ(Numbers({visited->CHALLENGER_COUNT, visited->WINNER_COUNT, visited->GOOD_COUNT}), Numbers({5, 3, 3}));

    ren.call<API_blacklist_setList::result>({{"target_uid", yui.id}, {"del_flg", 0}});
    for (int place = 0; place < 10; ++place) EXPECT_EQ(pins(residentsFirst + place), 0) << "he can't see hers";
    EXPECT_NE(pins(residentsFirst + 10), 0);
}

TEST_F(MakersTown, ADiscipleDefendsHisDojoAndRobsAnotherOnceADay) {
    yui.arrange("join ishidan");
    const auto before = defence(yui);
    const auto own = before->stageList[0];
    EXPECT_EQ(wins(yui, starts(yui, "war_stage_id", own->WAR_STAGE_ID)->battle_id)->robWarPoint, 0);
    EXPECT_EQ(defence(yui)->stageList[0]->defenseLevel, own->defenseLevel + 1);

    const auto target = warList(yui, API_maker_getWarStageList::ATTACK)->stageList[0];
    const int battle = starts(yui, "war_stage_id", target->WAR_STAGE_ID)->battle_id;
    ASSERT_GT(target->robWarPoint, 0);
    for (int times = 2; times--;) EXPECT_EQ(wins(yui, battle)->robWarPoint, target->robWarPoint);
    EXPECT_EQ(defence(yui)->warPoint, before->warPoint + target->robWarPoint);
    EXPECT_EQ(rewards(yui), 1);
    EXPECT_NE(yui.arrange("gym-presents"), "0") << "the lines that her gym has reached";
    EXPECT_NE(starts(yui, "war_stage_id", target->WAR_STAGE_ID)->errorCode, 0);
    yui.arrange("wait 1d");
    EXPECT_EQ(starts(yui, "war_stage_id", target->WAR_STAGE_ID)->errorCode, 0);
    EXPECT_EQ(warList(yui, API_maker_getWarStageList::ATTACK)->stageList[0]->warPoint, target->warPoint)
        << "a resident's gym has recovered";
}

TEST_F(MakersTown, ADojoThatIsSetAnewIsNoOtherForWhoHasRobbedIt) {
    TownClient ren(town, "found 紙の砦; made 2", "レン");
    yui.arrange("join ishidan");
    auto attacks = [&](int stage) {
        ren.call<API_gym_setWarStage::result>({{"stage_code", stage}});
        return starts(yui, "war_stage_id", defence(ren)->stageList[0]->WAR_STAGE_ID);
    };
    const Numbers stages = listed(ren, ListType::STOCK);
    EXPECT_GT(wins(yui, attacks(stages[0])->battle_id)->robWarPoint, 0);
    const int left = defence(ren)->warPoint;
    EXPECT_NE(attacks(stages[1])->errorCode, 0);
    EXPECT_EQ(defence(ren)->warPoint, left) << "the gym has no new points either";
}

TEST_F(MakersTown, ADojoOutlivesItsStageAndIsRaidedOnLaterDays) {
    yui.arrange("made 1");
    const int code = listed(yui, ListType::STOCK).at(0);
    auto setsDojo = [&](int stage) {
        return yui.call<API_gym_setWarStage::result>({{"stage_code", stage}})->ErrorInfo->errorCode;
    };
    EXPECT_NE(setsDojo(code), 0) << "she has no gym";
    yui.arrange("found 紙の砦");
    EXPECT_NE(setsDojo(yui.call<API_maker_setEditInfo::result>(plain().SaveForm())->STAGE_CODE), 0)
        << "maybe unbeatable";
    ASSERT_EQ(setsDojo(code), 0);
    ASSERT_EQ(sets(yui, code, Delete), 0);
    const auto before = defence(yui);

    yui.arrange("wait 30d"); // raided thrice, however long she was away
    yui.call<API_user_mainPage::result>();
    const auto after = defence(yui);
    EXPECT_EQ(after->stageList[0]->DEFENSE_COUNT, 2);
    EXPECT_EQ(after->warPoint, before->warPoint - before->stageList[0]->lossWarPoint);
    EXPECT_EQ(after->bestWarPoint, before->warPoint);
}
