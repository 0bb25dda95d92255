#include "core/records/quest.hpp"
#include "battle/model/mg_def.hpp"
#include "core/records/battle.hpp"
#include "core/records/bind.hpp"
#include "core/records/chara.hpp"
#include "core/records/common.hpp"
#include "core/records/library.hpp"
#include "core/records/pvp.hpp"
#include "core/records/tutorial.hpp"
#include "core/records/unit.hpp"
#include "support/town_client.hpp"
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

using testing::ElementsAre;
using enum API_battle_getBattleInfo::BattleDiv;
using enum MGDef::RESULT;

namespace {

constexpr int tsubame = 50110001, kagura = 50110002;
constexpr int wood = 20200001, steel = 20200003, gold = 20200005;
const std::string valley = "cleared 100101 100102 100103";

struct Wanderer : TownClient {
    using TownClient::TownClient;

    int start(int stage, int hero = tsubame) {
        const auto answer =
            call<API_quest_startStage::result>({{"stage_code", stage}, {"deck_gp", hero}, {"deck_code", 1}});
        run = answer->stage_id;
        return answer->errorCd;
    }
    auto battle() { return call<API_battle_getBattleInfo::result>({{"battle_div", QuestBattle}, {"stage_id", run}}); }
    auto enter() {
        const auto info = battle();
        call<API_battle_setFormation::result>({{"battle_div", QuestBattle}});
        return info;
    }
    int end(bool won, APIParameters fields = {}) {
        fields["v_div"] = won ? "1" : "2", fields["s_div"] = "1";
        return call<API_quest_endGame::result>(fields)->quest_status;
    }
    int win(APIParameters fields = {}) { return enter(), end(true, fields); }
    bool catches(int bottle, int order, int hp, int turn) {
        return call<API_quest_capture::result>(
                   {{"c_item_cd", bottle}, {"d_order", order}, {"boss_hp", hp}, {"turn_no", turn}})
            ->successFlg;
    }
    /// As his list has it.
    auto stage(int code) {
        const auto list = call<API_quest_getStageList::result>({{"map_code", code / 100}});
        return list->stageList[code % 100 - 1];
    }
    auto reward() { return call<API_quest_getReward::result>({{"stage_id", run}}); }
    int ap() { return call<API_common_getGlobalInfo::result>()->globalInfo->CURRENT_EXPEDITION_AP; }
    auto step(int pid, APIParameters fields = {}) {
        fields["pid"] = std::to_string(pid);
        return call<API_tutorial_manageProgress::result>(fields);
    }

    int run = 0;
};

template <class L, class F> auto each(const L& list, F field) {
    std::vector<std::decay_t<std::invoke_result_t<F, decltype(*list[0])>>> values;
    for (auto& record : list) values.push_back(std::invoke(field, *record));
    return values;
}
auto states(const API_quest_getReward::result& reward) {
    return each(reward.achievementInfo, &API_quest_getReward::achievementInfo::IS_CLEAR);
}
auto states(const API_quest_getStageList::stageInfo& stage) {
    return each(stage.ACHIEVEMENT_INFO, &API_quest_getStageList::achievementInfo::IS_CLEAR);
}

struct TownQuests : testing::Test {
    TestTown town;
};

} // namespace

TEST_F(TownQuests, ARefusedStartCostsNothing) {
    const struct {
        const char *why, *setUps;
        int stage, hero = tsubame, code = 1;
    } cases[] = {
        {"the stage before it", "", 100102},
        {"a locked map", "cleared 100101", 100201},
        {"a rating", "", 200201},
        {"a lesson", "", 980101},
        {"no such stage", "", 7},
        {"action points", "ap 1", 100101},
        {"a ticket", "cleared 100102; own ticket-quest 0", 200101},
        {"a hero who isn't his", "", 100101, kagura},
        {"another's story", "cleared 100103", 300101},
        {"a deck that nobody lends", "", 100101, API_unit_getHeroList::StagesDeck},
        {"the cost", "deck tsubame dragon golem fox stag moth kiln book rabbit", 100101, tsubame,
         API_chara_setMainDeck::COST_OVER},
        {"its days", "cleared 100102; wait 12d", 200101},
    };
    for (auto& one : cases) {
        Wanderer yui(town, one.setUps);
        const auto before = std::pair(yui.ap(), yui.amount("ticket-quest") + yui.amount("ticket-heroes"));
        EXPECT_EQ(yui.start(one.stage, one.hero), one.code) << one.why;
        EXPECT_EQ(std::pair(yui.ap(), yui.amount("ticket-quest") + yui.amount("ticket-heroes")), before) << one.why;
        EXPECT_EQ(yui.arrange("run"), "24") << one.why;
    }
    Wanderer master(town, "rating 1500");
    EXPECT_EQ(master.start(200201), 0) << "his rating is just enough";
    EXPECT_EQ(master.ap(), 30 - master.stage(200201)->COST_AP) << "as he was told";
}

TEST_F(TownQuests, ActionPointsComeBackOneByOneUntilTheirStoreIsFull) {
    Wanderer yui(town, "stop; ap 20; wait 9m");
    EXPECT_EQ(yui.ap(), 21);
    yui.arrange("ap 5; wait 1m");
    EXPECT_EQ(yui.ap(), 6) << "spending some doesn't delay the next";
    yui.arrange("wait 1d");
    EXPECT_EQ(yui.ap(), 30);
    yui.arrange("ap 5; wait -1d");
    EXPECT_EQ(yui.ap(), 5) << "a clock that is put back takes none";
}

TEST_F(TownQuests, AClearPaysEachMissionOnceAndOpensTheWay) {
    Wanderer yui(town, "cleared 100101 100102; own gem 0");
    auto maps = [&] {
        return yui.call<API_quest_getMapList::result>({{"map_div_group", API_quest_getMapList::HeroesStories}});
    };
    ASSERT_EQ(maps()->mapList[0]->LOCK_DIV, 0);
    EXPECT_EQ(yui.stage(100103)->OP_SCENARIO_ID, "100103001");

    ASSERT_EQ(yui.start(100103), 0);
    EXPECT_EQ(yui.ap(), 27);
    EXPECT_EQ(yui.battle()->autoDiv, int(MGDef::AUTO_DIV::NO_ATUO));
    EXPECT_EQ(yui.win({{"clear_turn", 6}, {"chara_hp2", 0}}), API_common_getGlobalInfo::STATUS_QUEST_REWARD);
    const auto first = yui.reward();
    EXPECT_THAT(states(*first), ElementsAre(1, 0, 0)) << "too slow, and one has fallen";
    EXPECT_EQ(first->releaseInfo->FILE_PATH, "kagura");
    EXPECT_EQ(first->ED_SCENARIO_ID, "100103002");
    EXPECT_THAT(states(*yui.reward()), ElementsAre(1, 0, 0)); // he was killed before he heard it
    EXPECT_EQ(yui.amount("gem"), 30);
    const int promised = yui.stage(100103)->BONUS_INFO->BASE_EXP;
    EXPECT_GE(yui.call<API_battle_addUnitExp::result>()->unitResultList[0]->GET_EXP, promised);
    EXPECT_GT(yui.call<API_library_getListSetting::result>()->ownerInfo->discover, 0) << "he has met his foes";
    EXPECT_EQ(maps()->talkList.size(), 1);
    EXPECT_EQ(maps()->talkList.size(), 0);

    EXPECT_EQ(yui.stage(100103)->OP_SCENARIO_ID, "") << "he has heard it";
    EXPECT_THAT(states(*yui.stage(100103)), ElementsAre(2, 0, 0));
    EXPECT_TRUE(yui.call<API_quest_getStageList::result>({{"map_code", 1001}})->talkList.empty())
        << "its tip has been told";
    ASSERT_EQ(yui.start(100103, kagura), 0);
    EXPECT_EQ(yui.battle()->autoDiv, int(MGDef::AUTO_DIV::CAN_ATUO)) << "a stage that he has won";
    yui.win({{"clear_turn", 5}});
    const auto second = yui.reward();
    EXPECT_THAT(states(*second), ElementsAre(2, 1, 1));
    EXPECT_FALSE(second->releaseInfo);
    EXPECT_EQ(second->ED_SCENARIO_ID, "");
    EXPECT_EQ(yui.amount("gem"), 30);
    EXPECT_EQ(yui.amount("scroll-stone"), 1) << "what he meets only later is paid, too";
    for (std::string counted : {"quest-win", "win"})
        EXPECT_EQ(yui.arrange("tallied " + counted), "2") << "the missions count both";
}

TEST_F(TownQuests, ADiscipleIsFreedOnceAndEachStartTakesItsPrice) {
    constexpr int festival = 200301;
    Wanderer yui(town, "cleared 100104; own soul 0");
    const int price = yui.stage(festival)->REQUIRE_ITEM_COUNT;
    yui.arrange("own star " + std::to_string(2 * price));
    for (bool isFirst : {true, false}) {
        ASSERT_EQ(yui.start(festival), 0);
        yui.win();
        const auto reward = yui.reward();
        EXPECT_EQ(bool(reward->releaseInfo), isFirst);
        EXPECT_EQ(yui.amount("star"), isFirst ? price : 0);
        EXPECT_EQ(reward->CurrentVm, yui.amount("star")) << "the bar shows what he has left";
    }
    EXPECT_EQ(yui.amount("mini-tanuki"), 1);
    EXPECT_EQ(yui.amount("soul"), 0) << "a second one has come, as crystals";
}

TEST_F(TownQuests, AMissionIsMetByWhatItAsksFor) {
    Wanderer yui(town, "cleared 100104 100202; give kagura, ticket-heroes 2; own gem 10");
    yui.arrange("own bottle-gold 2, bottle-steel 0, bottle-wood 0");
    ASSERT_EQ(yui.start(100201), 0); // clear it, catch its target, win with Kagura
    const auto battle = yui.battle();
    EXPECT_EQ(battle->fieldInfo->FIELD_TYPE, int(MGDef::FIELD_EFFECT::ATTRIBUTE_UP)) << "its own rule";
    for (auto& foe : battle->enemyDeckInfo)
        EXPECT_EQ(foe->OWNER_GET_FLG, yui.amount(foe->charaInfo->FILE_PATH)) << "whom he lacks is marked as such";
    for (int wave = 0; wave < 2; ++wave) {
        yui.enter();
        ASSERT_TRUE(yui.catches(gold, 1, 1, 1));
        yui.end(true);
    }
    EXPECT_THAT(states(*yui.reward()), ElementsAre(1, 1, 0));
    EXPECT_EQ(yui.arrange("tallied capture"), "2");
    EXPECT_THAT(yui.arrange("stock"), testing::HasSubstr(", ")) << "both have come home";
    ASSERT_EQ(yui.start(100201, kagura), 0);
    yui.win(), yui.win();
    EXPECT_THAT(states(*yui.reward()), ElementsAre(2, 2, 1));
    yui.arrange("own bottle-gold 1");
    ASSERT_EQ(yui.start(100201), 0);
    yui.enter();
    ASSERT_TRUE(yui.catches(gold, 1, 1, 1)) << "one that isn't the target";
    yui.end(true), yui.reward();
    EXPECT_TRUE(yui.stage(100201)->CLEAR_FLG && yui.stage(100201)->CAPTURE_FLG) << "a retreat takes nothing back";

    for (int isFirstTry : {0, 1}) { // clear it, lose nobody, don't continue
        ASSERT_EQ(yui.start(100203), 0);
        yui.enter();
        if (!isFirstTry) yui.call<API_quest_continue::result>();
        yui.win(), yui.win();
        const auto reward = yui.reward();
        EXPECT_THAT(states(*reward), ElementsAre(isFirstTry + 1, isFirstTry, isFirstTry));
        for (int lost : {1, 2})
            EXPECT_THAT(reward->achievementInfo[lost]->DETAIL, testing::StartsWith("コンティニューせず"));
    }

    EXPECT_EQ(yui.arrange("tallied heroes-win"), "0");
    ASSERT_EQ(yui.start(300301, API_unit_getHeroList::StagesDeck), 0);
    yui.win(), yui.reward();
    EXPECT_EQ(yui.arrange("tallied heroes-win"), "1");
    EXPECT_EQ(yui.call<API_battle_addUnitExp::result>()->resultDiv, API_battle_addUnitExp::LentDeck);
}

TEST_F(TownQuests, WhoWearsASkinDoesAllThatHeDidBefore) {
    Wanderer yui(town, "cleared 100103 100104; own kagura, ticket-heroes 1, ticket-versus 1; exp ram 500");
    yui.arrange("own skin-kagura-festival, skin-ram-snow");
    const auto dresses = [&](const auto& units, const char* art) {
        const auto unit = *std::ranges::find(units, art, &API_common::charaInfo::FILE_PATH);
        yui.call<API_chara_setSkin::result>(
            {{"chara_id", unit->CHARA_ID}, {"skin_item_code", unit->SKIN_LIST[1]->ITEM_CODE}});
        return unit->CHARA_ID;
    };
    dresses(yui.call<API_unit_getHeroList::result>()->aryCharaInfo, "kagura");
    const int ram = dresses(yui.call<API_unit_getList::result>()->aryCharaInfo, "ram");

    yui.call<API_chara_setMainDeck::result>(
        {{"item_group_code", kagura}, {"change_type", API_chara_setMainDeck::CurrentHero}});
    const auto seen = yui.call<API_unit_getMainDeckInfo::result>({{"target_user_id", yui.id}})->deckInfo;
    ASSERT_EQ(seen[0]->FILE_PATH, "skin-kagura-festival") << "who plays, as others see him";
    ASSERT_EQ(yui.start(300101, kagura), 0) << "a stage for him alone";
    yui.win(), yui.reward();
    ASSERT_EQ(yui.start(100201, kagura), 0);
    yui.win(), yui.win();
    EXPECT_EQ(states(*yui.reward())[2], 1) << "its mission asks for him";
    EXPECT_TRUE(yui.call<API_pvp_startGame::result>({{"a_cd", 3001}, {"deck_gp", kagura}, {"deck_code", 1}})->bID)
        << "an event for four heroes";
    EXPECT_EQ(yui.call<API_chara_sellChara::result>({{"chara_id", ram}})->errorCd, 0);
}

TEST_F(TownQuests, WhoHasNoBottleFindsOneWhereHeNeedsIt) {
    Wanderer yui(town, "cleared 100101 100102; own bottle-gold 0, bottle-steel 0, bottle-wood 0");
    ASSERT_EQ(yui.start(100102), 0);
    EXPECT_EQ(yui.enter()->autoDiv, int(MGDef::AUTO_DIV::CAN_ATUO));
    yui.end(true);
    const auto battle = yui.enter();
    EXPECT_EQ(battle->quest_div, API_battle_getBattleInfo::CatchTask);
    EXPECT_EQ(battle->autoDiv, int(MGDef::AUTO_DIV::NO_ATUO)) << "the computer throws no bottle, and would lose it";
    EXPECT_TRUE(yui.catches(wood, 1, 1, 1)) << "it holds whom he must catch";
}

TEST_F(TownQuests, ASkinThatHeHasComesAsCrystalsAndIsCalledSo) {
    Wanderer yui(town, "cleared 100203 100301 100302; own skin-tsubame-dawn, soul 0");
    const auto stages = yui.call<API_quest_getStageList::result>({{"map_code", 1003}});
    const std::string before = stages->stageList[2]->ACHIEVEMENT_INFO[2]->ITEM_NAME;
    ASSERT_EQ(yui.start(100303), 0);
    for (int wave = 0; wave < 3; ++wave) yui.win({{"clear_turn", 1}});
    const auto skin = yui.reward()->achievementInfo[2];
    EXPECT_EQ(std::tuple(before, skin->ITEM_NAME, skin->AMOUNT), std::tuple("魂結晶", "魂結晶", yui.amount("soul")));
}

TEST_F(TownQuests, LifeAndPlacesAreCarriedFromWaveToWave) {
    Wanderer yui(town, valley);
    ASSERT_EQ(yui.start(100104), 0);
    // A fallen unit, one with more life than it has, and two on one panel.
    ASSERT_EQ(yui.win({{"clear_turn", 4},
                       {"chara_hp1", 5},
                       {"chara_hp2", 0},
                       {"position_code2", -102},
                       {"chara_hp3", 99},
                       {"position_code3", 7}}),
              21);
    EXPECT_EQ(yui.end(true), API_common_getGlobalInfo::STATUS_QUEST_WAIT_NEXT); // sent again, it wins no second wave

    const auto next = yui.enter();
    EXPECT_EQ(next->lastTurn, 4);
    EXPECT_EQ(next->deckInfo[0]->NOW_HP, 5);
    EXPECT_EQ(next->deckInfo[2]->NOW_HP, next->deckInfo[2]->charaInfo->TOTAL_HP);
    using Place = API_battle_getBattleInfo::position;
    EXPECT_THAT(each(next->lastDeckInfo, &Place::DECK_ORDER), ElementsAre(1, 3, 4, 5, 6, 7, 8, 9));
    EXPECT_THAT(each(next->lastDeckInfo, &Place::POSITION_CODE), ElementsAre(7, 1, 5, -1, -2, -3, -4, -5));
    town.restart();
    EXPECT_EQ(records::write(*yui.battle()), records::write(*next));

    yui.end(true, {{"clear_turn", 9}, {"chara_hp2", 9}});
    EXPECT_EQ(yui.battle()->lastTurn, 9) << "each wave counts on";
    EXPECT_EQ(yui.battle()->deckInfo[1]->NOW_HP, 0);
    yui.arrange("own gem 10");
    yui.enter();
    yui.call<API_quest_continue::result>();
    const auto anew = yui.battle();
    for (auto& member : anew->deckInfo)
        EXPECT_EQ(member->NOW_HP, member->charaInfo->TOTAL_HP) << "a continue heals all, and raises the fallen";
}

TEST_F(TownQuests, EachDeckStandsWhereItStoodLast) {
    Wanderer yui(town, "ap 900");
    for (bool isAgain : {false, true})
        for (auto [deck, panel] : {std::pair{"deck kagura ram golem wolf", 0}, {"deck kagura wolf crab ram", 8}}) {
            yui.arrange(deck);
            ASSERT_EQ(yui.start(100101, kagura), 0);
            const auto battle = yui.battle();
            if (isAgain) EXPECT_EQ(battle->lastDeckInfo[0]->POSITION_CODE, panel) << deck;
            // The second entry needn't be the second unit.
            yui.call<API_battle_setFormation::result>(
                {{"battle_div", QuestBattle}, {"d_order2", 1}, {"position_code2", panel}});
        }
    yui.call<API_quest_startStage::result>({{"stage_code", 100101}, {"deck_gp", kagura}, {"deck_code", 2}});
    EXPECT_EQ(yui.battle()->deckInfo.size(), 1u) << "in her second deck, there is only Kagura";
}

TEST_F(TownQuests, ABottleIsSpentOnceAndComesBackWithAContinue) {
    Wanderer yui(town, valley + "; own bottle-gold 1, bottle-steel 0, bottle-wood 9, gem 12");
    ASSERT_EQ(yui.start(100104), 0);
    const auto lost = yui.enter();
    const auto bottles = [](auto& battle) {
        return each(battle.captureItemInfo, &API_battle_getBattleInfo::captureItemInfo::COUNT);
    };
    EXPECT_THAT(bottles(*lost), ElementsAre(2, 1));
    EXPECT_FALSE(yui.catches(steel, 1, 1, 1)); // he carries none
    EXPECT_FALSE(yui.catches(wood, 1, 11, 1));
    EXPECT_TRUE(yui.catches(gold, 1, 1, 2));
    EXPECT_TRUE(yui.catches(gold, 1, 1, 2)); // the replay asks again
    EXPECT_EQ(yui.amount("bottle-wood") + yui.amount("bottle-gold"), 8);
    EXPECT_EQ(yui.battle()->capturedList.size(), 1);

    for (int asked = 0; asked < 2; ++asked) EXPECT_EQ(yui.call<API_quest_continue::result>()->successFlg, 1);
    EXPECT_EQ(yui.amount("gem"), 2);
    EXPECT_EQ(yui.amount("bottle-wood") + yui.amount("bottle-gold"), 10);
    const auto again = yui.enter();
    EXPECT_NE(again->battleId, lost->battleId);
    EXPECT_EQ(bottles(*again), bottles(*lost)) << "those that he has thrown are in his pouch again";
    EXPECT_TRUE(again->capturedList.empty());
    EXPECT_EQ(yui.call<API_quest_continue::result>()->successFlg, 0);

    yui.arrange("cleared 100104 100201; own gem 10");
    EXPECT_TRUE(yui.stage(100202)->CONTINUE_DISABLED_FLG) << "he is told before";
    ASSERT_EQ(yui.start(100202), 0);
    EXPECT_TRUE(yui.enter()->CONTINUE_DISABLED_FLG) << "he isn't asked";
    EXPECT_EQ(yui.call<API_quest_continue::result>()->successFlg, 0);
}

TEST_F(TownQuests, CatchesAreHisUnlessHeLoses) {
    const struct {
        const char* how;
        std::function<void(Wanderer&)> ends;
        const char* stock;
    } cases[] = {
        {"a retreat", [](Wanderer& yui) { yui.reward(); }, "mole"},
        {"home from the title", [](Wanderer& yui) { yui.call<API_quest_endGame::result>({{"v_div", LOSE}}); }, "mole"},
        {"another stage", [](Wanderer& yui) { yui.start(100101); }, "mole"},
        {"a continue in a later wave",
         [](Wanderer& yui) {
             yui.enter();
             EXPECT_TRUE(yui.call<API_quest_continue::result>()->successFlg);
             yui.win(), yui.win();
             EXPECT_EQ(yui.reward()->openQuestMapCode, 1002) << "the map that this clear opens";
         },
         "mole"},
        {"a defeat", [](Wanderer& yui) { yui.enter(), yui.end(false), yui.reward(); }, ""},
        {"home out of a battle",
         [](Wanderer& yui) { yui.enter(), yui.call<API_quest_endGame::result>({{"v_div", LOSE}}); }, ""},
    };
    for (auto& one : cases) {
        Wanderer yui(town, valley);
        yui.start(100104);
        yui.enter();
        ASSERT_TRUE(yui.catches(gold, 1, 1, 1));
        yui.end(true);
        one.ends(yui);
        EXPECT_THAT(yui.arrange("stock"), testing::MatchesRegex(std::string(one.stock) + "( 1)?")) << one.how;
        EXPECT_EQ(yui.arrange("tallied loss"), *one.stock ? "0" : "1") << one.how;
        EXPECT_EQ(yui.call<API_battle_addUnitExp::result>()->resultDiv, API_battle_addUnitExp::Gained)
            << one.how << ": a wave that he has won brings Exp";
    }
}

TEST_F(TownQuests, ALessonPaysOnlyAfterItWasBegun) {
    Wanderer yui(town, "own bottle-wood 0");
    auto lesson = [&](int pid) {
        return yui.call<API_tutorial_manageIntroQuest::result>({{"pid", pid}, {"area_code", 96010101}});
    };
    EXPECT_TRUE(lesson(40)->captureList.empty());
    for (std::size_t lanterns : {1, 0}) {
        lesson(30);
        EXPECT_EQ(lesson(40)->captureList.size(), lanterns);
        EXPECT_EQ(yui.amount("bottle-wood"), 5);
    }
}

TEST_F(TownQuests, TheFirstDrawIsHisOnlyWhenHeLeavesIt) {
    Wanderer yui(town, "own soul 0; dice 3");
    auto names = [](auto answer) {
        return each(answer->gachaResult, [](auto& unit) { return unit.charaInfo->FILE_PATH; });
    };
    auto servants = [&] { return yui.call<API_unit_getListSetting::result>()->total; };
    const int before = servants();
    const auto first = names(yui.step(210));
    EXPECT_EQ(names(yui.step(210)), first);
    const auto kept = names(yui.step(210, {{"retry_flg", 1}}));
    EXPECT_NE(kept, first);
    EXPECT_TRUE(yui.step(211, {{"tmp_id", 6}, {"result_div", API_chara_selectOverlapProcessing::Mix}})->LevelUpInfo);
    yui.step(211, {{"tmp_id", 6}, {"result_div", API_chara_selectOverlapProcessing::Crystals}});
    EXPECT_EQ(servants(), before);

    yui.arrange("own " + kept[0]);
    yui.step(220);
    EXPECT_GT(yui.amount("soul"), 0) << "the copy that he gave for crystals";
    EXPECT_NE(yui.arrange("tallied mix"), "0") << "one of which he said nothing";
    for (auto& art : kept) EXPECT_EQ(yui.amount(art), 1) << art;
    EXPECT_EQ(yui.step(210, {{"retry_flg", 1}})->totalCount, 0);
    EXPECT_EQ(yui.arrange("stock"), "");
}
