// The official battles to which a disciple goes by itself.
#include "core/records/battle.hpp"
#include "core/records/chara.hpp"
#include "core/records/pvp.hpp"
#include "core/records/unit.hpp"
#include "core/records/user.hpp"
#include "engine/io/database.hpp"
#include "support/town_client.hpp"
#include "support/versus_client.hpp"
#include <algorithm>
#include <gtest/gtest.h>

using enum MGDef::RESULT;

namespace {

struct DisciplesBattles : testing::Test {
    TestTown town;
    TownClient yui{town, "stop; rating 2400; own kagura; deck kagura ram golem wolf; deck tsubame boar"};

    static constexpr int kagura = 50110002;

    /// How many it has fought, as her home page tells.
    int fought() {
        const auto home = yui.call<API_user_mainPage::result>();
        said.clear();
        for (auto& line : home->activityList) said += line->ACTIVITY_TEXT;
        const auto& disciple = *home->miniCharaInfoList[0];
        rating = disciple.RATING_VALUE;
        return disciple.WIN_COUNT + disciple.LOSE_COUNT + disciple.DRAW_COUNT;
    }
    auto own() {
        return yui.call<API_pvp_getBattleList::result>({{"list_type", API_pvp_getBattleList::ListType::Mine}})
            ->battleList;
    }
    void sendsIt(int hero) {
        yui.call<API_chara_setMainDeck::result>(
            {{"item_group_code", hero}, {"change_type", API_chara_setMainDeck::DisciplesHero}});
    }

    std::string said;
    int rating = 0;
};

} // namespace

TEST_F(DisciplesBattles, OneADayWithItsOwnDeckAndForItselfAlone) {
    EXPECT_EQ(fought(), 0);
    sendsIt(kagura);
    EXPECT_EQ(yui.call<API_unit_getHeroList::result>()->SUB_CURRENT_DECK_GROUP_CODE, kagura);
    const int stars = yui.amount("star"), tickets = yui.amount("ticket-versus");
    town.arrange("wait 1d");
    EXPECT_EQ(fought(), 1);
    EXPECT_NE(said.find("公式戦"), std::string::npos) << said;
    const bool tellsOfAWin = said.find("勝ってきた") != std::string::npos;
    EXPECT_EQ(fought(), 1);
    EXPECT_EQ(said.find("公式戦"), std::string::npos) << "it tells of it once";

    const auto battle = own()[0];
    EXPECT_EQ(battle->VICTORY_DIV == int(WIN), tellsOfAWin);
    EXPECT_EQ(battle->ownerInfo->deckInfo[0]->ITEM_CODE, kagura);
    EXPECT_NE(battle->ownerInfo->userInfo->USER_NAME, "ユイ");
    EXPECT_TRUE(battle->ENABLE_VIEW);
    engine::Frames frames;
    VersusClient watcher(yui, frames);
    const auto watching = watcher.run(watcher.watches(battle->BATTLE_ID));
    for (int step = 0; watching && step < 100'000; ++step) frames.step(0.1);
    EXPECT_EQ(watcher.result() == WIN, battle->VICTORY_DIV == int(WIN)) << "a spectator sees the same end";
    EXPECT_EQ(yui.arrange("tallied watch"), "1") << "for his missions";

    yui.call<API_pvp_checkEndGame::result>({{"b_id", battle->BATTLE_ID}, {"v_div", LOSE}});
    yui.call<API_pvp_endGame::result>({{"b_id", battle->BATTLE_ID}, {"v_div", WIN}});
    const auto record = yui.call<API_user_getProfile::result>({{"user_id", yui.id}});
    EXPECT_EQ(record->battleInfo->currentRatio + record->battleInfo->totalWinCount, 2400);
    EXPECT_EQ(record->userInfo->WIN_COUNT + record->userInfo->LOSE_COUNT, 0);
    EXPECT_EQ(yui.amount("star") + yui.amount("ticket-versus"), stars + tickets);
}

TEST_F(DisciplesBattles, ALongAbsenceIsMadeUpForInSteps) {
    fought();
    town.arrange("wait 200d; wait day");
    EXPECT_EQ(fought(), 4);
    EXPECT_EQ(said.find("公式戦"), std::string::npos) << "nobody can watch these any more";
    fought();
    fought();
    EXPECT_EQ(fought(), 14);
    EXPECT_NE(said.find("公式戦"), std::string::npos) << said;
    EXPECT_EQ(fought(), 14);
    EXPECT_GT(rating, 0) << "it meets those of its own rank, not of hers";
    EXPECT_EQ(own().size(), 3) << "those of the last three days can be watched";
}

TEST_F(DisciplesBattles, OneThatFailsKeepsNobodyFromHome) {
    fought();
    engine::Database(town.playersFile()).run("drop table choice");
    town.arrange("wait 1d");
    EXPECT_EQ(fought(), 0);
}

TEST_F(DisciplesBattles, NoneWithADeckOverItsCost) {
    fought();
    yui.arrange("deck kagura golem stag kiln dragon fox ram saw teru");
    sendsIt(kagura);
    town.arrange("wait 1d");
    EXPECT_EQ(fought(), 0);
    EXPECT_NE(said.find("重くて"), std::string::npos) << said;
    EXPECT_EQ(yui.call<API_pvp_getDalvoraList::result>()->errorCd, API_chara_setMainDeck::COST_OVER);
    EXPECT_EQ(yui.call<API_pvp_getFreeBattleInfo::result>()->errorCd, API_chara_setMainDeck::COST_OVER);
    EXPECT_FALSE(yui.call<API_pvp_startGame::result>({{"a_cd", 1001}, {"deck_gp", kagura}, {"deck_code", 1}})->bID)
        << "nor may she fight with it";
}
