#include "battle/flow/battle_context.hpp"
#include "features/maker/wizard/create_stage_info.hpp"
#include "support/random_match.hpp"
#include "support/town_client.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <random>

namespace {

using Numbers = std::vector<int>;
enum ListType { Favourites = 2, New = 4, Released = 6, Stock };
enum { Publish = 1, Delete };
constexpr int residentsFirst = 100001;

struct MakersTown : testing::Test {
    TestTown town;
    TownClient yui{town, "deck kagura ram golem; own snail, wolf; exp ram 9000"};

    /// The codes of her units, one for each copy that she may place.
    Numbers copies() {
        Numbers codes;
        const APIParameters all{{"item_gp", 5}, {"offset", 1}, {"limit", 100}, {"param_div", 1}};
        const auto list = yui.call<API_unit_getList::result>(all);
        for (auto& unit : list->aryCharaInfo) codes.insert(codes.end(), unit->LEVEL, unit->ITEM_CODE);
        return codes;
    }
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
    static Numbers listed(TownClient& who, ListType type) {
        Numbers codes;
        const auto list = who.call<API_maker_getStageList::result>({{"list_type", int(type)}});
        for (auto& card : list->stageList) codes.push_back(card->STAGE_CODE);
        return codes;
    }
    static Ref<API_maker_startGame::result> starts(TownClient& who, const char* field, int code) {
        return who.call<API_maker_startGame::result>({{field, code}});
    }
    static Ref<API_maker_endGame::result> wins(TownClient& who, int battle) {
        return who.call<API_maker_endGame::result>({{"battle_id", battle}, {"v_div", 1}});
    }
    /// Plays a stage with random moves. How many units it had; 0 unless the battle took place and ended.
    int foughtOn(int code) {
        Competition_Data data{.BTType = BattleType::StageMaker};
        data.BattleInfo = yui.call<API_battle_getBattleInfo::result>(
            {{"battle_div", 4}, {"battle_id", starts(yui, "stage_code", code)->battle_id}});
        for (auto& unit : data.BattleInfo->deckInfo) data.ChrDic[unit->DECK_ORDER] = unit->POSITION_CODE;
        engine::Frames frames;
        RandomPlayer player(code);
        BattleContext battle(data, {frames, RandomMatch::tables(), nullptr, &player});
        player.battle = &battle;
        const auto running = battle.Play();
        for (int left = 100000; running && left > 0; --left) frames.step(100);
        return running || battle.InputDataList.empty() ? 0 : int(data.BattleInfo->enemyDeckInfo.size());
    }
    static Ref<API_maker_getWarStageList::result> defence(TownClient& who) {
        return who.call<API_maker_getWarStageList::result>({{"list_type", 2}});
    }
};

std::map<std::string, std::string> sent(const CreateStageInfo& stage) {
    std::map<std::string, std::string> form;
    for (auto& [field, text] : stage.SaveForm()) form[field] = text;
    return form;
}

} // namespace

TEST_F(MakersTown, AnyStageOpensAsItWasSavedAndIsFoughtToItsEnd) {
    std::mt19937 dice(5);
    auto below = [&](int count) { return int(dice() % count); };
    Numbers units = copies(), panels{0, 1, 2, 3, 4, 5, 6, 7, 8};
    for (int round = 0, code = 0; round < 40; ++round) {
        CreateStageInfo stage = opened(code);
        stage.Title = fmt::format("\"門\\{}", round);
        stage.BackGroudId = 1 + below(5), stage.FieldEffect = below(3), stage.FieldTurn = below(5);
        stage.Thought = below(6), stage.ThinkDepth = below(3), stage.Guardian = below(9);
        stage.TagIconList.clear(), stage.ItemIdList.clear(), stage.Election.clear();
        for (int tag = below(9); tag < 8 && stage.TagIconList.size() < 3; tag += 1 + below(3))
            stage.TagIconList.push_back(tag);
        for (auto& item : stage.EditInfo->fieldDropItemList)
            if (below(3) == 0) stage.ItemIdList.push_back(item->ITEM_CODE);
        stage.ItemPercent = stage.ItemIdList.empty() ? 0 : below(4);
        std::ranges::shuffle(units, dice), std::ranges::shuffle(panels, dice);
        const int count = 1 + below(std::min<int>(9, units.size())), fielded = 1 + below(count);
        for (int i = 0; i < count; ++i) stage.Election[i < fielded ? panels[i] : fielded - i - 1] = units[i];

        const auto saved = yui.call<API_maker_setEditInfo::result>(stage.SaveForm());
        ASSERT_EQ(saved->errorCode, 0) << round;
        stage.StageId = code = saved->STAGE_CODE;
        ASSERT_EQ(sent(opened(code)), sent(stage));
        EXPECT_EQ(foughtOn(code), count) << round;
    }
}

TEST_F(MakersTown, TheResidentsStagesAreFoughtToTheirEnds) {
    const Numbers codes = listed(yui, New);
    EXPECT_EQ(codes.size(), 12u);
    for (int code : codes) EXPECT_GT(foughtOn(code), 0) << code;
}

TEST_F(MakersTown, RefusesWhatTheWizardCouldNotHaveMade) {
    const int own = plain().Election.at(4);
    const std::pair<const char*, std::string> faults[] = {
        {"title", " "},
        {"title", "一二三四五六七八九十一二三"},
        {"background_code", "99"},
        {"guardian_div", "-1"},
        {"tag_codes", "[0,1,2,3]"},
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
        EXPECT_NE(yui.call<API_maker_setEditInfo::result>(form)->errorCode, 0) << field << " " << value;
    }
    EXPECT_EQ(listed(yui, Stock), Numbers());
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
    EXPECT_NE(sets(ren, code, Delete), 0);
    EXPECT_EQ(listed(ren, New).at(0), code);
}

TEST_F(MakersTown, TheSixthPublicationStopsTheOldest) {
    TownClient ren(town, "", "レン");
    yui.arrange("made 6");
    const Numbers codes = listed(yui, Stock);
    for (int code : codes) {
        ASSERT_EQ(sets(yui, code, Publish), 0);
        ren.call<API_maker_setFavorite::result>({{"stage_code", code}, {"action_div", 1}});
    }
    EXPECT_EQ(listed(yui, Stock), Numbers{codes[0]});
    EXPECT_EQ(listed(yui, Released).size(), 5u);
    EXPECT_EQ(listed(ren, Favourites).size(), 5u);

    yui.arrange("wait 1h");
    const auto visited = yui.call<API_maker_getStageList::result>({{"list_type", int(Released)}})->stageList[0];
    EXPECT_EQ(Numbers({visited->CHALLENGER_COUNT, visited->GOOD_COUNT}), Numbers({5, 3}));
}

TEST_F(MakersTown, ADiscipleDefendsHisDojoAndRobsAnotherOnceADay) {
    yui.arrange("join ishidan");
    const auto before = defence(yui);
    const auto own = before->stageList[0];
    EXPECT_EQ(wins(yui, starts(yui, "war_stage_id", own->WAR_STAGE_ID)->battle_id)->robWarPoint, 0);
    EXPECT_EQ(defence(yui)->stageList[0]->defenseLevel, own->defenseLevel + 1);

    const auto target = yui.call<API_maker_getWarStageList::result>({{"list_type", 0}})->stageList[0];
    const int battle = starts(yui, "war_stage_id", target->WAR_STAGE_ID)->battle_id;
    ASSERT_GT(target->robWarPoint, 0);
    for (int times = 2; times--;) EXPECT_EQ(wins(yui, battle)->robWarPoint, target->robWarPoint);
    EXPECT_EQ(defence(yui)->warPoint, before->warPoint + target->robWarPoint);
    EXPECT_NE(starts(yui, "war_stage_id", target->WAR_STAGE_ID)->errorCode, 0);
    yui.arrange("wait 1d");
    EXPECT_EQ(starts(yui, "war_stage_id", target->WAR_STAGE_ID)->errorCode, 0);
}

TEST_F(MakersTown, ADojoOutlivesItsStageAndIsRaidedOnLaterDays) {
    yui.arrange("made 1");
    const int code = listed(yui, Stock).at(0);
    auto setsDojo = [&] { return yui.call<API_gym_setWarStage::result>({{"stage_code", code}})->ErrorInfo->errorCode; };
    EXPECT_NE(setsDojo(), 0) << "she has no gym";
    yui.arrange("found 紙の砦");
    ASSERT_EQ(setsDojo(), 0);
    ASSERT_EQ(sets(yui, code, Delete), 0);
    const auto before = defence(yui);

    yui.arrange("wait 3d");
    yui.call<API_user_mainPage::result>();
    const auto after = defence(yui);
    EXPECT_EQ(after->stageList[0]->DEFENSE_COUNT, 2);
    EXPECT_EQ(after->warPoint, before->warPoint - before->stageList[0]->lossWarPoint);
    EXPECT_EQ(after->bestWarPoint, before->warPoint);
}
