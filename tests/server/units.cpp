#include "core/records/api_error_code.hpp"
#include "core/records/battle.hpp"
#include "core/records/chara.hpp"
#include "core/records/common.hpp"
#include "core/records/emblem.hpp"
#include "core/records/gacha.hpp"
#include "core/records/quest.hpp"
#include "core/records/unit.hpp"
#include "core/records/user.hpp"
#include "support/town_client.hpp"
#include "support/town_tables.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <set>

using testing::ElementsAre;

namespace {

constexpr int tsubame = 50110001, kagura = 50110002;
using Unit = Ref<API_common::charaInfo>;

struct Keeper : TownClient {
    using TownClient::TownClient;

    /// By its own look: a skin changes its path.
    Unit unit(const std::string& art) {
        for (auto list :
             {call<API_unit_getList::result>()->aryCharaInfo, call<API_unit_getHeroList::result>()->aryCharaInfo})
            for (auto& one : list)
                if (one->SKIN_LIST[0]->FILE_PATH == art) return one;
        throw std::runtime_error("he has no " + art);
    }
    int idOf(const std::string& art) { return unit(art)->CHARA_ID; }
    int setDeck(int hero, int deck, const std::vector<int>& ids) {
        APIParameters fields{{"item_code", hero}, {"deck_code", deck}};
        for (int place = 1; int id : ids) fields["position_code_" + std::to_string(place++)] = std::to_string(id);
        return call<API_chara_setDeckPosition::result>(fields)->isSuccess;
    }
    int choose(int hero, int deck, int change = API_chara_setMainDeck::CurrentHero) {
        return call<API_chara_setMainDeck::result>(
                   {{"item_group_code", hero}, {"deck_code", deck}, {"check_cost_flg", 1}, {"change_type", change}})
            ->errorCode;
    }
    Ref<API_chara_setLock::result> lock(const std::string& codes, int action = 1) {
        return call<API_chara_setLock::result>({{"item_codes", codes}, {"action_div", action}});
    }
};

struct TownUnits : testing::Test {
    TestTown town;
};

} // namespace

TEST_F(TownUnits, ADeckTakesOnlyHisOwnServantsOnceAndABattleOnlyOneWithinItsCost) {
    Keeper yui(town, "own kagura, golem, stag, kiln, crane, boar"),
        other(town, "deck tsubame dragon crane swallow heron moth golem stag fox; own kagura");
    const int hero = yui.idOf("tsubame"), ram = yui.idOf("ram");
    for (auto& ids : std::vector<std::vector<int>>{
             {ram}, {hero, ram, ram}, {hero, other.idOf("ram")}, {hero, yui.idOf("kagura")}, {yui.idOf("kagura"), ram}})
        EXPECT_EQ(yui.setDeck(tsubame, 1, ids), 0);
    EXPECT_EQ(yui.setDeck(tsubame, 4, {hero}), 0);
    EXPECT_EQ(yui.arrange("playing"), "はやての便り: tsubame ram rabbit dragon fox swallow heron wolf cat");

    const auto chooses = [&](const std::vector<const char*>& servants) {
        std::vector ids{hero};
        for (auto art : servants) ids.push_back(yui.idOf(art));
        EXPECT_EQ(yui.setDeck(tsubame, 2, ids), 1);
        return yui.choose(tsubame, 2);
    };
    EXPECT_EQ(chooses({"golem", "stag", "kiln", "dragon", "fox", "ram", "boar", "rabbit"}),
              API_chara_setMainDeck::COST_OVER);
    EXPECT_EQ(yui.unit("tsubame")->MAIN_DECK_CODE, 1);
    EXPECT_EQ(chooses({"ram", "rabbit", "dragon", "fox", "swallow", "heron", "wolf", "boar"}), 0) << "it costs just 28";
    EXPECT_EQ(yui.choose(50110003, 1), 1) << "a hero whom he hasn't got";
    EXPECT_EQ(yui.choose(50110991, 1), 0) << "a lent deck";

    EXPECT_EQ(other.choose(kagura, 1), 0) << "a hero comes with a deck that he can pay for";
    EXPECT_EQ(yui.choose(kagura, 1), 0);
    const std::string kaguras = yui.arrange("playing");
    EXPECT_THAT(kaguras, testing::StartsWith("大槌の道: kagura ram rabbit"));
    EXPECT_EQ(yui.setDeck(tsubame, 3, {hero, 0, ram}), 1) << "he has left a place free";
    EXPECT_EQ(yui.choose(tsubame, 3), 0);
    EXPECT_EQ(yui.arrange("playing"), "デッキ3: tsubame ram");

    yui.setDeck(tsubame, 1, {hero});
    yui.call<API_chara_setDeckInfo::result>(
        {{"item_group_code", tsubame}, {"deck_code", 1}, {"deck_name", "からっぽ"}});
    constexpr int inUse = 0;
    EXPECT_EQ(yui.choose(kagura, inUse), 0);
    EXPECT_EQ(yui.arrange("playing"), kaguras) << "what he did to tsubame's decks";
    EXPECT_EQ(yui.choose(kagura, 2, API_chara_setMainDeck::DeckInUse), 0);
    EXPECT_EQ(yui.call<API_unit_getHeroList::result>()->SUB_CURRENT_DECK_GROUP_CODE, tsubame) << "the disciple's";
}

TEST_F(TownUnits, ThePagesOfAListHoldEachServantOnce) {
    Keeper yui(town, fmt::format("servants 250; exp ram {}", stepsOf(3)[0] + stepsOf(3)[1]));
    EXPECT_EQ(yui.call<API_unit_getListSetting::result>()->total, 250);
    std::set<int> ids;
    for (auto [offset, count] : {std::pair{201, 50}, {1, 100}, {101, 100}, {301, 0}}) {
        auto page = yui.call<API_unit_getList::result>({{"offset", offset}, {"limit", 100}});
        EXPECT_EQ(page->total, count);
        for (auto& unit : page->aryCharaInfo) ids.insert(unit->CHARA_ID);
    }
    EXPECT_EQ(ids.size(), 250u);

    auto makers =
        yui.call<API_unit_getList::result>({{"param_div", API_unit_getListSetting::MakersUnits}})->aryCharaInfo;
    ASSERT_EQ(makers.size(), townRows("growth").size());
    EXPECT_EQ(std::tuple(makers[0]->FILE_PATH, makers[0]->LEVEL, makers[0]->LAYOUT_COUNT), std::tuple("ram", 1, 3));
}

TEST_F(TownUnits, ABookingIsPaidOnceAndAnOlderOneInSilence) {
    const auto taskThatCounts = [](const std::string& what) {
        const auto tasks = townRows("mastery");
        const auto task = std::ranges::find(tasks, what, [](auto& row) { return row.at("counts"); });
        return fmt::format("mastery tsubame {} 0; ", task - tasks.begin());
    };
    const struct {
        std::string setUps;
        int resultDiv, gained, servantsExp, task;
    } cases[] = {
        {"book quest won 20", 1, 33, 33, 1},
        {"own pass 7; book versus lost 10", 1, 26, 26, 1},
        {"book versus lost 10; own pass 7", 1, 13, 13, 1},                        // the pass came too late
        {"book quest lost 1; book quest lost 1; book quest lost 1", 1, 4, 12, 2}, // his task is held at its need
        {taskThatCounts("versus-battles") + "book versus lost 10", 1, 13, 13, 1},
        {taskThatCounts("versus-battles") + "book quest won 20", 1, 33, 33, 0},
        {taskThatCounts("versus-wins") + "book versus won 10", 1, 23, 23, 1},
        {taskThatCounts("exp") + "book quest won 20", 1, 33, 33, 33},
        {"book quest won 0", 2, 0, 0, 0},
        {"book quest won 20 lent", 3, 0, 0, 0},
    };
    Keeper patient(town, "book quest won 20");
    for (auto& [setUps, resultDiv, gained, servantsExp, task] : cases) {
        SCOPED_TRACE(setUps);
        Keeper yui(town, setUps);
        EXPECT_TRUE(yui.call<API_user_mainPage::result>()->tmpAddUnitExpFlg);
        auto result = yui.call<API_battle_addUnitExp::result>();
        EXPECT_EQ(result->resultDiv, resultDiv);
        EXPECT_EQ(result->affinityBonusInfo->deckAffinityUnitRatio, 36);
        ASSERT_EQ(result->unitResultList.size(), 8u);
        EXPECT_EQ(result->unitResultList[0]->GET_EXP, gained);
        EXPECT_EQ(result->heroResultInfo->charaInfo->INTERVAL_GET_EXP, task);
        EXPECT_TRUE(yui.call<API_battle_addUnitExp::result>()->actionDisabledFlg);
        for (auto art : {"ram", "cat"}) // the first of the deck, and the last
            EXPECT_EQ(yui.unit(art)->INTERVAL_GET_EXP, servantsExp) << art;
    }
    EXPECT_EQ(patient.call<API_battle_addUnitExp::result>()->resultDiv, 1) << "his waits for him";
    for (auto [servants, bonus] : {std::pair{"swallow heron", 10}, {"swallow wolf", 6}}) { // all are his kin, and half
        patient.arrange(fmt::format("deck tsubame {}; book quest won 20", servants));
        EXPECT_EQ(patient.call<API_battle_addUnitExp::result>()->affinityBonusInfo->VALUE, bonus) << servants;
    }
}

TEST_F(TownUnits, ACopyAndABattleBringAUnitWhatIsTold) {
    Keeper yui(town, "deck tsubame turtle; give turtle; book quest won 600");
    const auto numbers = [&] {
        const auto turtle = yui.unit("turtle");
        return std::array{turtle->LEVEL, turtle->TOTAL_HP, turtle->TOTAL_ATTACK, turtle->TOTAL_SPEED};
    };
    auto before = numbers();
    const auto expectGains = [&](const auto& told) {
        EXPECT_GT(told.CURRENT_LEVEL, before[0]);
        before = {told.CURRENT_LEVEL, before[1] + told.HP_PLUS, before[2] + told.ATTACK_PLUS,
                  before[3] + told.SPEED_PLUS};
        EXPECT_EQ(numbers(), before);
    };
    const int copy = yui.call<API_user_mainPage::result>()->tmpStockCharaList[0]->ID;
    expectGains(*yui.call<API_chara_selectOverlapProcessing::result>(
                        {{"tmp_id", copy}, {"result_div", API_chara_selectOverlapProcessing::Mix}})
                     ->LevelUpInfo);
    expectGains(*yui.call<API_battle_addUnitExp::result>()->unitResultList[0]);
}

TEST_F(TownUnits, CrystalsBuyAStepAndASpoilGivesAllBack) {
    const int step = stepsOf(3)[0], next = stepsOf(3)[1];
    Keeper yui(town, fmt::format("own soul {}; exp ram 10; exp wolf {}", step + next - 20, step + 10));
    auto levelUp = [&](int id) { return yui.call<API_unit_levelUp::result>({{"chara_id", id}})->successFlg; };
    auto sell = [&](const char* art) { return yui.call<API_chara_sellChara::result>({{"chara_id", yui.idOf(art)}}); };
    EXPECT_EQ(sell("ram")->errorCd, 1) << "before its first step";
    EXPECT_EQ(levelUp(yui.idOf("tsubame")), 0);
    EXPECT_EQ(levelUp(yui.idOf("ram")), 1);
    EXPECT_EQ(levelUp(yui.idOf("ram")), 0) << "a few are missing";
    EXPECT_EQ(yui.amount("soul"), next - 10);
    const auto steps = stepsOf(3);
    Keeper patient(town, fmt::format("own soul {}; exp ram {}", steps[3], steps[0] + steps[1] + steps[2]));
    EXPECT_EQ(patient.call<API_unit_levelUp::result>({{"chara_id", patient.idOf("ram")}})->successFlg, 1)
        << "its last step, too";
    EXPECT_EQ(patient.call<API_chara_sellChara::result>({{"chara_id", patient.idOf("ram")}})->afterDustPoint,
              steps[0] + steps[1] + steps[2] + steps[3]);
    patient.arrange(fmt::format("exp ram {}; give ram", steps[0] + steps[1] + steps[2] + steps[3]));
    EXPECT_EQ(patient.call<API_user_mainPage::result>()->tmpStockCharaList[0]->GET_DIV, API_common::OWNED_AT_MAX)
        << "nothing is left to mix a copy into";
    EXPECT_EQ(yui.unit("dragon")->NEXT_LEVEL_EXP, stepsOf(5)[0]) << "a rarer one takes more";

    EXPECT_EQ(sell("wolf")->errorCd, int(API_ERROR_CODE::A_OUT_OF_PERIOD)) << "not its week";
    auto sold = sell("ram");
    EXPECT_EQ(std::tuple(sold->afterDustPoint, sold->charaInfo->LEVEL), std::tuple(next - 10 + step, 1));
    yui.arrange("own boar, turtle");
    for (auto [art, sales] : {std::pair("ram", 2), {"boar", 3}, {"turtle", 4}}) { // one star: as often as he likes
        int sold = 0;
        do yui.arrange(fmt::format("exp {} {}", art, step));
        while (!sell(art)->errorCd && ++sold < 4);
        EXPECT_EQ(sold, sales) << art;
    }
    yui.arrange(fmt::format("wait 28d; exp ram {}", step));
    EXPECT_EQ(sell("ram")->errorCd, 0) << "its next week";
}

TEST_F(TownUnits, APromotionNeedsItsCountAndItsScrollsAndGivesItsRewards) {
    Keeper yui(town, "mastery tsubame 4 7; own scroll-scissors 1");
    auto promote = [&] { return yui.call<API_unit_heroLevelUp::result>({{"hero_item_code", tsubame}})->errorCode; };
    EXPECT_EQ(promote(), 1);
    yui.arrange("mastery tsubame 4 8; own scroll-scissors 0");
    EXPECT_EQ(promote(), 1);
    yui.arrange("own scroll-scissors 1");
    EXPECT_EQ(promote(), 0);
    EXPECT_THAT((std::vector{yui.unit("tsubame")->LEVEL, yui.amount("scroll-scissors"), yui.amount("emblem-swift-3")}),
                ElementsAre(5, 0, 1));
    yui.arrange("mastery tsubame 5 99; own gem 0, scroll-scissors 9");
    EXPECT_EQ(promote(), 0);
    EXPECT_EQ(yui.amount("gem"), townNumbers("mastery", "6", "rewards").back()) << "they come beside the frame";
    yui.arrange("mastery tsubame 7 99; own ticket-draw 0, scroll-scissors 9");
    EXPECT_EQ(promote(), 0);
    EXPECT_EQ(yui.amount("emblem-" + townRows("heroes")[0].at("late")), 1);
    EXPECT_GT(yui.amount("ticket-draw"), 0) << "they come beside the emblem";
    yui.arrange("mastery kagura 4 8; own scroll-scissors 0, scroll-stone 1, scroll-paper 1");
    EXPECT_EQ(yui.call<API_unit_heroLevelUp::result>({{"hero_item_code", kagura}})->errorCode, 0) << "his own scrolls";
    EXPECT_EQ(yui.amount("emblem-hammer-3"), 1) << "his own crest";
    EXPECT_EQ(yui.call<API_unit_getHeroLevelUpList::result>({{"hero_item_code", kagura}})->heroLevel, 5);
    yui.arrange("mastery tsubame 9 0");
    EXPECT_EQ(yui.call<API_unit_getHeroList::result>()->heroLevelUpList[0]->LEVEL, 10) << "his last task, too";
    yui.arrange("mastery tsubame 10 0; own scroll-scissors 9");
    EXPECT_EQ(promote(), 1);
    for (int hero = tsubame; hero < tsubame + 8; ++hero)
        EXPECT_EQ(yui.call<API_unit_getHeroLevelUpList::result>({{"hero_item_code", hero}})->heroLevelUpList.size(),
                  10u);
}

TEST_F(TownUnits, OnlyItsOwnSkinThatHeOwnsIsWorn) {
    Keeper yui(town, "own skin-fox-night, skin-rabbit-moon");
    auto wear = [&](const char* art, int code) {
        return yui.call<API_chara_setSkin::result>({{"chara_id", yui.idOf(art)}, {"skin_item_code", code}})->errorCode;
    };
    const int night = yui.unit("fox")->SKIN_LIST[1]->ITEM_CODE;
    EXPECT_EQ(wear("ram", night), 1);
    EXPECT_EQ(wear("ram", yui.unit("ram")->SKIN_LIST[1]->ITEM_CODE), 1);
    EXPECT_EQ(wear("rabbit", yui.unit("rabbit")->SKIN_LIST[1]->ITEM_CODE), 0);
    EXPECT_EQ(wear("fox", night), 0);
    EXPECT_EQ(yui.unit("fox")->FILE_PATH, "skin-fox-night");
    EXPECT_EQ(wear("fox", yui.unit("fox")->ITEM_CODE), 0);
    EXPECT_EQ(yui.unit("fox")->FILE_PATH, "fox");
    EXPECT_EQ(yui.unit("rabbit")->FILE_PATH, "skin-rabbit-moon") << "what the fox wears";
}

TEST_F(TownUnits, WhatABoxAStageOrATaskHasIsShownInItsOwnLook) {
    Keeper yui(town, "cleared 100102; own rabbit, skin-rabbit-moon, carp, skin-carp-gold");
    for (auto art : {"rabbit", "carp"}) {
        const auto unit = yui.unit(art);
        yui.call<API_chara_setSkin::result>(
            {{"chara_id", unit->CHARA_ID}, {"skin_item_code", unit->SKIN_LIST[1]->ITEM_CODE}});
        ASSERT_NE(yui.unit(art)->FILE_PATH, art);
    }
    const auto stages = yui.call<API_quest_getStageList::result>({{"map_code", 2001}});
    EXPECT_EQ(stages->stageList[0]->CAPTURE_CHARA_INFO->FILE_PATH, "rabbit");
    const auto boxes = yui.call<API_gacha_getList::result>();
    std::set<std::string> pickups;
    for (auto& page : boxes->gachaPageList)
        for (auto& draw : page->gachaList)
            for (auto& unit : draw->pickupList) pickups.insert(unit->FILE_PATH);
    EXPECT_THAT(pickups, testing::Contains("rabbit"));
    constexpr int ougi = 50110007;
    const auto tasks = yui.call<API_unit_getHeroLevelUpList::result>({{"hero_item_code", ougi}});
    EXPECT_EQ(tasks->heroLevelUpList[4]->REWARD_LIST[0]->charaInfo->FILE_PATH, "carp") << "his friend";
}

TEST_F(TownUnits, FiveAreLockedAtMostAndEveryUnitHasAWay) {
    Keeper yui(town);
    EXPECT_EQ(yui.lock(R"({"0":1012,"1":1010,"2":1011,"3":1010})")->lockCount, 3);
    auto refused = yui.lock(R"({"0":1013,"1":1014,"2":1015})");
    EXPECT_EQ(std::pair(refused->errorCode, refused->lockCount), std::pair(3007, 3));
    for (auto nonsense : {"", "[1013]", R"({"0":"x"})", R"({"0":7})"})
        EXPECT_EQ(yui.lock(nonsense)->errorCode, 1) << nonsense;
    std::vector<int> locked;
    for (auto list = yui.call<API_chara_getLockList::result>(); auto& entry : list->lockList)
        locked.push_back(entry->charaInfo->ITEM_CODE);
    EXPECT_THAT(locked, ElementsAre(1012, 1010, 1011));

    int highest = 0, daily = 0; // the plan has a line for each unit and kind of way, and sorts them by their order
    for (auto plan = yui.call<API_chara_getObtainPlan::result>(); auto& unit : plan->obtainMeansList) {
        std::set<std::pair<int, std::string>> kinds;
        for (const int before = highest; auto& way : unit->obtainMeansList[0]->obtainMeansDetailList) {
            EXPECT_GT(way->MEANS_ORDER, before) << way->TEXT;
            EXPECT_TRUE(kinds.emplace(way->MEANS_ORDER, way->START_DATE).second) << way->TEXT;
            highest = std::max(highest, way->MEANS_ORDER);
            daily += way->START_DATE.empty() && way->TEXT.find("今夜のおまけ") != std::string::npos;
        }
    }
    EXPECT_EQ(daily, int(locked.size())) << "each may be in a box that is always there";

    for (auto [first, count] : {std::pair{1009, 32}, {tsubame, 8}})
        for (int code = first; code < first + count; ++code) {
            auto means = yui.call<API_chara_getObtainMeans::result>({{"item_code", code}})->obtainMeansInfo;
            ASSERT_FALSE(means->obtainMeansList.empty()) << code;
            EXPECT_EQ(means->obtainMeansList[0]->ITEM_CODE, code);
            EXPECT_NE(yui.call<API_unit_getShareInfo::result>({{"item_code", code}})->secretText, "");
        }

    constexpr int ram = 1009, komainu = 1016, tanuki = 1019, stag = 1023, crane = 1033, rabbit = 1040;
    const auto waysTo = [&](int code) {
        std::string told;
        for (auto means = yui.call<API_chara_getObtainMeans::result>({{"item_code", code}})->obtainMeansInfo;
             auto& step : means->obtainMeansList) {
            told += step->ITEM_NAME + "\n";
            for (auto& detail : step->obtainMeansDetailList) told += detail->TEXT + "\n";
        }
        return told;
    };
    for (auto [code, way] : {std::pair(komainu, "よろず交換所で買う"),
                             {crane, "月見のつづらをあける\n"},               // this week's box
                             {ram, "岩戸のつづらをあける（"},                 // next week's, with its date
                             {ram, "ジェム\n遠征「石には紙を」のミッション"}, // what a draw takes
                             {rabbit, "遠征「月のおやつ」で捕獲する"},
                             {tanuki, "木栓のびん\n"}, // who must be caught fits into any
                             {stag, "金のびん\n"}})
        EXPECT_THAT(waysTo(code), testing::HasSubstr(way));
    yui.arrange("own komainu");
    EXPECT_THAT(waysTo(komainu), testing::Not(testing::HasSubstr("交換所"))) << "it is sold out for him now";
    town.arrange("wait week");
    EXPECT_THAT(waysTo(crane), testing::HasSubstr("月見のつづらをあける（")) << "it comes again in three weeks";
}

TEST_F(TownUnits, AnEmblemHasOneOwnedLayerOfEachKindInAnyOrder) {
    Keeper yui(town);
    const std::pair<const char*, int> cases[] = {
        {"e300020205000202990201030204990203990", 1},
        {"e300020205000202990201031204990203990", 0}, // a colour that he lacks
        {"e300020205000202990201030201000203990", 0}, // two centres
        {"e300020205000202990201030204990000000", 0},
        {"e300020", 0},
    };
    for (auto [id, kept] : cases)
        EXPECT_EQ(yui.call<API_emblem_setEmblem::result>({{"emblem_data", id}})->successFlg, kept) << id;
    const auto editor = yui.call<API_emblem_getEmblem::result>();
    EXPECT_EQ(editor->emblemData, cases[0].first);
    const auto part = std::ranges::find(editor->partsList, 60201030, &API_emblem_getEmblem::partsInfo::ITEM_CODE);
    EXPECT_FALSE((*part)->COLOR_LIST[1]->OWNER_FLG) << "he lacks that colour";
    for (auto& shown : editor->partsList) EXPECT_TRUE(shown->COLOR_LIST[0]->OWNER_FLG) << shown->ITEM_NAME;
    EXPECT_EQ(yui.arrange("tallied emblem"), "1");
}
