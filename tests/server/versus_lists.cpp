// Who can be challenged, which battles are listed for whom, and what a season leaves.
#include "battle/model/mg_def.hpp"
#include "core/records/battle.hpp"
#include "core/records/bbs.hpp"
#include "core/records/blacklist.hpp"
#include "core/records/chara.hpp"
#include "core/records/follow.hpp"
#include "core/records/library.hpp"
#include "core/records/mission.hpp"
#include "core/records/pvp.hpp"
#include "core/records/unit.hpp"
#include "core/records/user.hpp"
#include "support/town_client.hpp"
#include "support/town_tables.hpp"
#include <algorithm>
#include <gtest/gtest.h>

using enum API_battle_getBattleInfo::BattleDiv;
using enum API_pvp_getBattleList::ListType;
using enum API_pvp_startGame::Decks;

namespace {

struct VersusLists : testing::Test {
    TestTown town;
    TownClient yui{town, "stop"}, sora{town, {}, "ソラ"}, third{town, {}, "ミオ"};

    static APIParameters withDeck(APIParameters fields) {
        fields["deck_gp"] = "50110001";
        fields["deck_code"] = "1";
        return fields;
    }
    static int challenge(TownClient& by, const TownClient& whom) {
        return by.call<API_pvp_startGame::result>(withDeck({{"a_cd", 4001}, {"location_match_uid", whom.id}}))->bID;
    }
    static bool isNear(TownClient& player, const TownClient& other) {
        const auto near = player.call<API_pvp_getLocationPoolUserList::result>()->user_list;
        return std::ranges::count(near, other.id, [](auto& one) { return one->USER_ID; });
    }
    static int challengeOf(TownClient& player) {
        return player.call<API_pvp_getLocationPoolStatus::result>()->battle_id;
    }

    /// Yui and Sora begin a battle.
    int fight(APIParameters pool) {
        const int id = yui.call<API_pvp_startGame::result>(withDeck(pool))->bID;
        EXPECT_TRUE(id) << "Yui isn't let in";
        sora.call<API_pvp_joinGame::result>(withDeck({{"b_id", id}}));
        for (auto* side : {&yui, &sora})
            side->call<API_battle_setFormation::result>({{"battle_div", VersusBattle}, {"battle_id", id}});
        return id;
    }
    static bool isListed(TownClient& viewer, int type, int id) {
        const auto list = viewer.call<API_pvp_getBattleList::result>({{"list_type", type}, {"battle_id", id}});
        return std::ranges::count(list->battleList, id, &API_pvp_getBattleList::battleInfo::BATTLE_ID);
    }
};

} // namespace

TEST_F(VersusLists, OnlyWhoWaitsInThePoolCanBeChallengedAndByOneAtATime) {
    EXPECT_FALSE(challenge(yui, sora));
    sora.call<API_pvp_setLocation::result>({{"deck_div", LentDecks}});
    EXPECT_FALSE(isNear(yui, sora) || challenge(yui, sora)) << "with another kind of deck";

    for (auto* player : {&yui, &sora}) player->call<API_pvp_setLocation::result>({{"deck_div", OwnDecks}});
    EXPECT_TRUE(isNear(yui, sora));
    const int room = challenge(yui, sora);
    EXPECT_GT(room, 0);
    EXPECT_EQ(challengeOf(sora), room);
    EXPECT_FALSE(challenge(third, sora));
    EXPECT_TRUE(third.call<API_pvp_joinGame::result>(withDeck({{"b_id", room}}))->errorCd);

    EXPECT_FALSE(challenge(sora, yui)) << "crossed: both fail";
    EXPECT_TRUE(yui.call<API_pvp_joinWait::result>({{"b_id", room}})->errorCd);

    town.arrange("wait 11");
    EXPECT_FALSE(isNear(yui, sora) || challenge(yui, sora)) << "she hasn't asked for a while";
}

TEST_F(VersusLists, WhomSheHasBlockedDoesntMeetHer) {
    for (auto* player : {&yui, &sora}) player->call<API_pvp_setLocation::result>({{"deck_div", OwnDecks}});
    yui.call<API_blacklist_setList::result>({{"target_uid", sora.id}, {"del_flg", 0}});
    EXPECT_FALSE(isNear(sora, yui) || challenge(sora, yui));

    yui.call<API_pvp_startGame::result>(withDeck({{"a_cd", 1001}}));
    EXPECT_TRUE(sora.call<API_pvp_getOpponentList::result>({{"e_cd", 1001}})->opponentUserInfo.empty());
}

TEST_F(VersusLists, ASearchFindsWhoWantsTheSameBattleAndStillWaits) {
    const APIParameters secret = {{"a_cd", 4001}, {"password", "ないしょ"}, {"d_div", OwnDecks}};
    const auto finds = [&](APIParameters search) {
        const auto found = sora.call<API_pvp_getOpponentList::result>(search)->opponentUserInfo;
        return !found.empty() && found[0]->uid == yui.id;
    };
    const auto waits = [&] { return yui.call<API_pvp_startGame::result>(withDeck(secret))->bID; };
    ASSERT_TRUE(waits());
    EXPECT_TRUE(finds(secret));
    EXPECT_FALSE(finds({{"a_cd", 4001}, {"password", "ひみつ"}, {"d_div", OwnDecks}}));
    EXPECT_FALSE(finds({{"a_cd", 4001}, {"password", "ないしょ"}, {"d_div", LentDecks}}));

    const int thirds = third.call<API_pvp_startGame::result>(withDeck({{"a_cd", 1001}}))->bID;
    yui.call<API_pvp_joinGame::result>(withDeck({{"b_id", thirds}}));
    EXPECT_FALSE(finds(secret)) << "she has found another one";
    const APIParameters room = {{"b_id", waits()}};
    for (int asks = 0; asks < 2; ++asks) {
        town.arrange("wait 20");
        yui.call<API_pvp_joinWait::result>(room);
    }
    EXPECT_TRUE(finds(secret));
    town.arrange("wait 26");
    EXPECT_FALSE(finds(secret)) << "she hasn't asked for a while";
}

TEST_F(VersusLists, WhoIsFoundWhileSheStillSearchesPlaysTheDeckThatSheHasChosen) {
    constexpr int kagura = 50110002;
    yui.arrange("own kagura");
    yui.call<API_chara_setMainDeck::result>(
        {{"item_group_code", kagura}, {"change_type", API_chara_setMainDeck::DeckInUse}});
    yui.call<API_pvp_getOpponentList::result>({{"a_cd", 1001}});
    const auto found = sora.call<API_pvp_getOpponentList::result>({{"a_cd", 1001}})->opponentUserInfo;
    ASSERT_FALSE(found.empty());
    EXPECT_EQ(sora.call<API_pvp_joinGame::result>(withDeck({{"b_id", found[0]->bID}}))->heroFilePath, "kagura");
}

TEST_F(VersusLists, WhoThinksForAsLongAsHeMayIsntLate) {
    const int id = yui.call<API_pvp_startGame::result>(withDeck({{"a_cd", 1001}}))->bID;
    sora.call<API_pvp_joinGame::result>(withDeck({{"b_id", id}}));
    const auto goesOn = [&](TownClient& player) {
        const auto turn = player.call<API_pvp_turnWait::result>({{"b_id", id}});
        return !turn->errorCd && !turn->give_up;
    };
    town.arrange("wait 50"); // thirty seconds, and some for a slow device
    for (auto* player : {&yui, &sora})
        player->call<API_battle_setFormation::result>({{"battle_div", VersusBattle}, {"battle_id", id}});
    EXPECT_TRUE(goesOn(yui));
    town.arrange("wait 50");
    EXPECT_TRUE(goesOn(sora));
    town.arrange("wait 50");
    EXPECT_TRUE(goesOn(yui));

    const APIParameters claim = {{"b_id", id}, {"v_div", MGDef::RESULT::WIN}};
    EXPECT_EQ(yui.call<API_pvp_endGame::result>(claim)->winningStreakNum, 0) << "who leaves has won nothing";
}

TEST_F(VersusLists, ABattleByWatchwordIsListedOnlyForThoseWhoKnowOfIt) {
    third.call<API_follow_updateStatus::result>({{"status", 1}, {"target_user_id", yui.id}});
    const int secret = fight({{"a_cd", 4001}, {"password", "ないしょ"}});
    EXPECT_FALSE(isListed(third, 1, secret) || isListed(third, 2, secret) || isListed(third, 6, secret));
    EXPECT_TRUE(isListed(third, 3, secret) && isListed(third, 0, secret) && isListed(sora, 6, secret));

    const auto announcements = [&] {
        const auto told = third.call<API_follow_getCurrentBattleList::result>();
        return std::ranges::count(told->userBattleList, secret, [](auto& battle) { return battle->BATTLE_ID; });
    };
    EXPECT_EQ(announcements(), 1);
    EXPECT_EQ(announcements(), 0);

    EXPECT_TRUE(isListed(third, 2, fight({{"a_cd", 1001}})));
}

TEST_F(VersusLists, EachCallLetsAFewResidentsFightAndThoseWhomSheFollowsFirst) {
    const auto near = yui.call<API_pvp_getLocationPoolUserList::result>()->user_list;
    int followed = 0; // on some days one of them has followers enough
    for (auto& resident : near)
        followed += yui.call<API_follow_updateStatus::result>({{"status", 1}, {"target_user_id", resident->USER_ID}})
                        ->successFlg;
    const auto listed = [&](int type) {
        return yui.call<API_pvp_getBattleList::result>({{"list_type", type}})->battleList.size();
    };
    const auto first = listed(2);
    EXPECT_TRUE(first > 0 && first <= 4) << first;
    EXPECT_GE(int(listed(3)), followed);
}

TEST_F(VersusLists, ABattleThatWasLeftStandsAmongThoseOfItsTimeAndOfItsRank) {
    using Battle = API_pvp_getBattleList::battleInfo;
    const auto ended = [&](API_pvp_getBattleList::ListType type) {
        auto battles = yui.call<API_pvp_getBattleList::result>({{"list_type", type}})->battleList.items();
        std::erase_if(battles, [](auto& battle) { return battle->BATTLE_STATUS == 1; });
        return battles;
    };
    for (auto* player : {&yui, &sora}) player->arrange("rating 3000");
    const int left = fight({{"a_cd", 1001}});
    for (int look = 0; look < 2; ++look) {
        town.arrange("wait 20m");
        EXPECT_TRUE(std::ranges::is_sorted(ended(PickUp), std::greater(), &Battle::START_DATE));
        EXPECT_EQ(ended(HighRanked)[0]->BATTLE_ID, left);
    }
}

TEST_F(VersusLists, ResidentsFightOnThoughTheClockWasPutBack) {
    const auto newest = [&] {
        const auto told = yui.call<API_pvp_getBattleList::result>({{"list_type", PickUp}});
        int id = 0;
        for (auto& battle : told->battleList) id = std::max(id, battle->BATTLE_ID);
        return id;
    };
    const int before = newest();
    town.arrange("wait -3h");
    newest();
    town.arrange("wait 2m");
    EXPECT_GT(newest(), before);
}

TEST_F(VersusLists, AnOldBattleIsForgottenUnlessAPostOrAListLeadsToIt) {
    const auto newestStaged = [&] {
        return third.call<API_pvp_getBattleList::result>({{"list_type", PickUp}})->battleList[0]->BATTLE_ID;
    };
    const auto isKept = [&](int id) {
        return third.call<API_battle_getBattleInfo::result>({{"battle_div", WatchedBattle}, {"battle_id", id}})
                   ->battleId == id;
    };
    std::vector<int> fought; // two more than a list holds
    for (int n = 0; n < 22; ++n) {
        fought.push_back(fight({{"a_cd", 4001}, {"password", "ないしょ"}}));
        town.arrange("wait 1");
    }
    yui.call<API_bbs_sendMessage::result>(
        {{"bbs_type", API_bbs_getMessageList::World}, {"body", "[Replay ID : " + std::to_string(fought[0]) + "]"}});
    const int staged = newestStaged();
    sora.call<API_user_mainPage::result>();
    EXPECT_TRUE(isListed(sora, 6, fought.back())) << "her newest stands in her list";

    town.arrange("wait 3d");
    EXPECT_TRUE(isKept(fought[1]) && isKept(staged));
    town.arrange("wait 2d");
    EXPECT_FALSE(isKept(fought[1]));
    EXPECT_FALSE(isKept(staged));
    EXPECT_TRUE(isKept(fought[0]) && isKept(fought[2]) && isKept(10001));
    sora.call<API_user_mainPage::result>();
    EXPECT_TRUE(isListed(sora, 6, fought[2])) << "her disciple's latest take no place of hers";
    EXPECT_GT(fight({{"a_cd", 1001}}), staged) << "no id is given twice";
}

TEST_F(VersusLists, HerDeckStandsWhereItStoodInTheBattleBefore) {
    const auto meetsSora = [&](int deck = 1) {
        yui.call<API_user_mainPage::result>(); // so she leaves the battle before
        const int id =
            yui.call<API_pvp_startGame::result>({{"a_cd", 1001}, {"deck_gp", 50110001}, {"deck_code", deck}})->bID;
        sora.call<API_pvp_joinGame::result>(withDeck({{"b_id", id}}));
        return yui.call<API_battle_getBattleInfo::result>({{"battle_div", VersusBattle}, {"battle_id", id}});
    };
    sora.arrange("deck tsubame golem");
    const auto battle = meetsSora();
    EXPECT_EQ(yui.call<API_library_getListSetting::result>()->ownerInfo->discover, 1)
        << "whom she has met, her library shows";
    APIParameters places = {{"battle_div", VersusBattle}, {"battle_id", battle->battleId}};
    for (int order = 1; order <= int(battle->deckInfo.size()); ++order) {
        places["d_order" + std::to_string(order)] = std::to_string(order);
        places["position_code" + std::to_string(order)] = std::to_string(order <= 3 ? 9 - order : 3 - order);
    }
    yui.call<API_battle_setFormation::result>(places);
    yui.call<API_battle_setFormation::result>({{"battle_div", VersusBattle}, {"battle_id", meetsSora(2)->battleId}});
    const auto last = meetsSora()->lastDeckInfo;
    ASSERT_FALSE(last.empty()) << "her other deck stands on its own";
    EXPECT_EQ(last[0]->POSITION_CODE, 8) << "her hero";
}

TEST_F(VersusLists, ADiscipleBringsHisMastersDeckButNotToATournamentOrAmongLentDecks) {
    yui.arrange("join ishidan; own ticket-versus 9");
    const auto heroIn = [&](APIParameters pool) {
        yui.call<API_pvp_getOpponentList::result>(pool); // it has her own deck in mind
        pool["deck_gp"] = std::to_string(API_unit_getHeroList::MastersDeck);
        const int id = yui.call<API_pvp_startGame::result>(pool)->bID;
        const auto battle =
            yui.call<API_battle_getBattleInfo::result>({{"battle_div", VersusBattle}, {"battle_id", id}});
        return id ? battle->deckInfo[0]->charaInfo : nullptr;
    };
    const auto masters = heroIn({{"a_cd", 1001}}), lent = heroIn({{"a_cd", 4001}, {"d_div", LentDecks}});
    ASSERT_TRUE(masters && lent);
    EXPECT_EQ(lent->ITEM_CODE, masters->ITEM_CODE);
    EXPECT_GT(masters->LEVEL, 1);
    EXPECT_EQ(lent->LEVEL, 1);
    EXPECT_FALSE(heroIn({{"a_cd", 2001}}));
}

TEST_F(VersusLists, ABattleTellsTheHerosTaskIfItCountsForIt) {
    const auto taskIn = [&](int event) {
        const int id = fight({{"a_cd", event}});
        return yui.call<API_battle_getBattleInfo::result>({{"battle_div", VersusBattle}, {"battle_id", id}})
            ->heroLevelUpInfo;
    };
    yui.arrange("mastery tsubame 5 2");
    ASSERT_TRUE(taskIn(1001));
    EXPECT_EQ(taskIn(1001)->LEVEL_UP_DIV, int(MGDef::MASTERY_DIV::OFFICIAL_GAME_JOIN));
    EXPECT_EQ(yui.call<API_battle_addUnitExp::result>()->heroResultInfo->charaInfo->INTERVAL_GET_EXP, 3)
        << "the first one has counted";
    EXPECT_FALSE(taskIn(4001)) << "a free one";
}

TEST_F(VersusLists, OnlyADaysFirstWinsBringStars) {
    const auto starsOfAWin = [&] {
        const int before = yui.amount("star");
        fight({{"a_cd", 1001}});
        for (auto* player : {&sora, &yui}) player->call<API_user_mainPage::result>(); // she gives it up
        return yui.amount("star") - before;
    };
    const auto hasTitle = [&](const char* name) {
        const auto all = third.call<API_user_getProfile::result>({{"user_id", yui.id}})->decorationInfo;
        return std::ranges::any_of(all, [&](auto& title) { return title->decorationName == name && title->getFlg; });
    };
    EXPECT_EQ(starsOfAWin(), 20);
    EXPECT_FALSE(hasTitle("負け知らず"));
    for (int win = 2; win <= 5; ++win) EXPECT_EQ(starsOfAWin(), 30) << "on a streak";
    const int tickets = yui.amount("ticket-versus");
    EXPECT_EQ(starsOfAWin(), 0);
    EXPECT_GT(yui.amount("ticket-versus"), tickets) << "the battle's prize comes all the same";
    for (int stars : {30, 40}) { // Yui, who is far ahead, gives up twice
        const int before = sora.amount("star");
        fight({{"a_cd", 1001}});
        for (auto* player : {&yui, &sora}) player->call<API_user_mainPage::result>();
        EXPECT_EQ(sora.amount("star") - before, stars) << "for her own upset and streak";
    }
    town.arrange("wait day");
    EXPECT_EQ(starsOfAWin(), 20);

    const auto record = third.call<API_user_getProfile::result>({{"user_id", yui.id}});
    EXPECT_EQ(record->userInfo->WIN_COUNT, 7);
    EXPECT_EQ(record->battleInfo->heroBattleInfo[0]->totalWinCount, 7);
    EXPECT_EQ(record->battleInfo->continuousWinCount, 6);
    EXPECT_TRUE(hasTitle("負け知らず")) << "a loss takes no title";
    EXPECT_FALSE(hasTitle("だんご杯")) << "she has won nothing there";

    const int before = sora.amount("star");
    for (int loss = 2; loss <= 22; ++loss) starsOfAWin();
    EXPECT_EQ(sora.amount("star") - before, 19 * 5) << "twenty battles a day pay who gives up";

    town.arrange("wait day");
    for (auto [who, whom, stars] : {std::tuple{&yui, &sora, 30}, {&sora, &yui, 40}}) {
        who->call<API_follow_updateStatus::result>({{"status", 1}, {"target_user_id", whom->id}});
        EXPECT_EQ(starsOfAWin(), stars) << "more when each follows the other";
    }
}

TEST_F(VersusLists, ANearbyBattleBringsMedalsOnceADayFromEachOpponent) {
    const auto medalsOfAWin = [&] {
        for (auto* player : {&yui, &sora}) player->call<API_pvp_setLocation::result>({{"deck_div", OwnDecks}});
        const int before = yui.amount("medal-versus");
        fight({{"a_cd", 4001}, {"location_match_uid", sora.id}});
        for (auto* player : {&sora, &yui}) player->call<API_user_mainPage::result>(); // she gives it up
        return yui.amount("medal-versus") - before;
    };
    EXPECT_EQ(medalsOfAWin(), 2);
    EXPECT_EQ(yui.call<API_pvp_getFreeBattleInfo::result>()->currentNearbyBattleReward, 2);
    EXPECT_EQ(medalsOfAWin(), 0);
    yui.arrange("wait day; tally nearby-medal 4");
    EXPECT_EQ(medalsOfAWin(), 1) << "five a day";
    for (auto* counted : {"win", "nearby"}) EXPECT_EQ(yui.arrange("tallied " + std::string(counted)), "3") << counted;
}

TEST_F(VersusLists, ItsFirstWinsOfADayBringADisciplesMasterStars) {
    yui.arrange("own mini-gen; rating 2000");
    const auto disciples = [&] { return yui.call<API_user_mainPage::result>()->miniCharaInfoList; };
    yui.call<API_chara_updateMascot::result>(
        {{"chara_id", disciples()[1]->CHARA_ID}, {"action_div", API_chara_updateMascot::Choose}});
    using enum MGDef::RESULT;
    const auto starsOf = [&](MGDef::RESULT result) {
        const int before = yui.amount("star"),
                  id = yui.call<API_pvp_startGame::result>(withDeck({{"a_cd", 4002}}))->bID;
        town.arrange("wait 3");
        yui.call<API_battle_setFormation::result>({{"battle_div", VersusBattle}, {"battle_id", id}});
        town.arrange("wait 4");
        yui.call<API_pvp_endGame::result>({{"b_id", id}, {"v_div", result}});
        return std::to_string(yui.amount("star") - before) + " ";
    };
    std::string stars;
    for (auto result : {WIN, WIN, WIN, WIN, LOSE}) stars += starsOf(result);
    EXPECT_EQ(stars, "5 5 5 0 0 ");
    EXPECT_EQ(yui.arrange("tallied disciple-battle"), "5");
    const auto inUse = disciples()[1];
    EXPECT_EQ(std::tuple(inUse->WIN_COUNT, inUse->LOSE_COUNT, inUse->TOTAL_VM), std::tuple(4, 1, 15));
    EXPECT_GT(inUse->BEST_RATING_VALUE, inUse->RATING_VALUE) << "before it lost";
    EXPECT_LT(inUse->BEST_RATING_VALUE, 2000) << "hers isn't its own";
    town.arrange("wait day");
    EXPECT_EQ(starsOf(WIN), "5 ") << "each day anew";
}

TEST_F(VersusLists, ATournamentIsAmongThoseWhoMayEnterIt) {
    const std::string price = std::to_string(townNumber("versus-events", "keep", "tickets"));
    for (auto* player : {&yui, &sora}) player->arrange("rating 1100; own ticket-versus " + price);
    yui.arrange("deck tsubame golem");
    const int battle = fight({{"a_cd", 2003}});
    sora.call<API_user_mainPage::result>(); // she gives it up
    const auto result = yui.call<API_pvp_endGame::result>({{"b_id", battle}, {"v_div", MGDef::RESULT::WIN}});
    EXPECT_EQ(result->tournamentInfo->medalRankName, "参加賞") << "she is last of 14";
    for (auto* player : {&yui, &sora}) EXPECT_EQ(player->amount("ticket-versus"), 0);

    const auto events = yui.call<API_pvp_getDalvoraList::result>()->dalvoraList;
    const auto event = std::ranges::find(events, 2003, [](auto& one) { return one->DALVORA_CODE; });
    const auto yuis = yui.call<API_battle_addUnitExp::result>()->unitResultList[0],
               soras = sora.call<API_battle_addUnitExp::result>()->unitResultList[0];
    EXPECT_EQ(yuis->charaInfo->FILE_PATH, "golem") << "her own deck grows";
    EXPECT_GE(yuis->GET_EXP, (*event)->BONUS_INFO->BASE_EXP) << "as its page promises for a win";
    EXPECT_LT(soras->GET_EXP, yuis->GET_EXP);

    const std::string ranking = yui.page("web/dalvora?pdiv=1&e_cd=2003");
    EXPECT_TRUE(ranking.find("貸本屋ヨミ") != std::string::npos && ranking.find("島守りネム") == std::string::npos)
        << ranking;
    EXPECT_NE(ranking.find("14位　ユイ"), std::string::npos) << ranking;

    const auto heroes =
        yui.call<API_battle_getStageInfo::result>({{"battle_div", VersusBattle}, {"code", 3001}})->SELECT_HERO_LIST;
    EXPECT_TRUE(std::ranges::any_of(heroes, [](auto& hero) {
        return hero->SELECT_DIV == int(API_battle_getStageInfo::NO_SELECT);
    })) << "that one is for some heroes only";
}

TEST_F(VersusLists, ABattleThatDoesntCountGivesBothTheirTicketsBack) {
    const int price = townNumber("versus-events", "moon", "tickets");
    for (auto* player : {&yui, &sora}) player->arrange("own ticket-versus " + std::to_string(price));
    const int battle = fight({{"a_cd", 2001}});
    ASSERT_EQ(yui.amount("ticket-versus"), 0);
    yui.call<API_pvp_checkEndGame::result>({{"b_id", battle}, {"v_div", MGDef::RESULT::WIN}}); // before its end
    for (auto* player : {&yui, &sora}) EXPECT_EQ(player->amount("ticket-versus"), price);
}

TEST_F(VersusLists, ABattleLeftBeforeASeasonsEndCountsInThatSeason) {
    yui.arrange("rating 2400");
    fight({{"a_cd", 1001}});
    town.arrange("wait 15d");
    const auto home = yui.call<API_user_mainPage::result>();
    EXPECT_LT(home->lastSeasonInfo->USER_RATING, 2400) << "she has lost it";
    EXPECT_EQ(home->currentSeasonInfo->USER_RATING, home->lastSeasonInfo->USER_RATING / 2);
    EXPECT_FALSE(home->lastSeasonInfo->seasonRewardInfo.empty());
    EXPECT_TRUE(std::ranges::count(home->presentList, "第8シーズンの褒賞", [](auto& one) {
        return one->PRESENT_TITLE;
    })) << "and it has come";

    const auto profile = third.call<API_user_getProfile::result>({{"user_id", yui.id}});
    for (auto& rank : profile->reachedRankInfo) EXPECT_EQ(rank->reachedCount, 1) << rank->rank;
}

TEST_F(VersusLists, AResidentWaitsUntilTheNextMorningButNotIntoTheNextSeason) {
    yui.arrange("rating 2400");
    for (int day = 2; day <= 14; ++day) town.arrange("wait day");
    const auto stateAfter = [&](const char* span) {
        const int id = yui.call<API_pvp_startGame::result>(withDeck({{"a_cd", 1001}}))->bID;
        town.arrange("wait 7");
        yui.call<API_battle_setFormation::result>({{"battle_div", VersusBattle}, {"battle_id", id}});
        town.arrange(span);
        const auto watched = yui.call<API_pvp_getBattleLog::result>({{"battle_id", id}, {"get_turn", 1}});
        EXPECT_EQ(watched->victoryDiv, int(MGDef::RESULT::LOSE)) << "for spectators she has given up";
        const auto list = yui.call<API_pvp_getBattleList::result>({{"list_type", BattleID}, {"battle_id", id}});
        EXPECT_EQ(list->battleList[0]->VICTORY_DIV, int(MGDef::RESULT::LOSE));
        return yui.call<API_pvp_turnWait::result>({{"b_id", id}});
    };
    const auto firstTurn = stateAfter("wait 12h");
    EXPECT_EQ(firstTurn->give_up, 0);
    EXPECT_EQ(firstTurn->remainTime, 30) << "seconds to choose";
    EXPECT_EQ(stateAfter("wait 12h")->give_up, int(MGDef::RESULT::LOSE)) << "he has lost";
    const auto home = yui.call<API_user_mainPage::result>();
    EXPECT_LT(home->lastSeasonInfo->USER_RATING, 2400);
    EXPECT_EQ(home->currentSeasonInfo->USER_RATING, home->lastSeasonInfo->USER_RATING / 2) << "both count there";
}

TEST_F(VersusLists, TheReplayPinnedToTheWorldBoardCanAlwaysBeWatched) {
    for (auto* span : {"wait 0d", "wait 2d", "wait 5d"}) {
        town.arrange(span);
        const auto board = yui.call<API_bbs_getMessageList::result>({{"bbs_type", API_bbs_getMessageList::World}});
        const auto post =
            std::ranges::find_if(board->BbsList, [](auto& one) { return one->BODY.starts_with("いい勝負だった"); });
        ASSERT_NE(post, board->BbsList.end());
        const std::string link = "[Replay ID : ", &text = (*post)->BODY;
        const auto found = yui.call<API_pvp_getBattleList::result>(
            {{"list_type", None}, {"battle_id", std::stoi(text.substr(text.find(link) + link.size()))}});
        EXPECT_TRUE(found->battleList[0]->ENABLE_VIEW) << span;
    }
}

TEST_F(VersusLists, ASeasonsPrizeIsForWhoHasFoughtAndEachThatHeFoughtHalvesTheRating) {
    yui.arrange("rating 800");
    third.arrange("rating 800");
    fight({{"a_cd", 1001}});
    sora.call<API_user_mainPage::result>(); // she gives it up
    yui.call<API_user_mainPage::result>();

    const auto prizesOf = [](TownClient& player) {
        const auto home = player.call<API_user_mainPage::result>();
        return home->lastSeasonInfo->seasonRewardInfo.size();
    };
    town.arrange("wait 14d");
    EXPECT_EQ(prizesOf(yui), 3);
    EXPECT_EQ(prizesOf(third), 0);
    town.arrange("wait 14d");
    EXPECT_EQ(prizesOf(yui), 0);
    for (auto* player : {&yui, &sora}) { // Yui's still waits for her, and Sora comes only now
        const auto presents = player->call<API_user_mainPage::result>()->presentList;
        EXPECT_EQ(std::ranges::count(presents, "第8シーズンの褒賞", [](auto& one) { return one->PRESENT_TITLE; }), 1)
            << (player == &yui ? "Yui" : "Sora");
    }

    const auto missions = yui.call<API_mission_getMissionList::result>()->mission_list;
    const auto rated = std::ranges::find(missions, int(API_mission_getMissionList::CountsInTenths),
                                         [](auto& mission) { return mission->MISSION_DIV; });
    const auto record = third.call<API_user_getProfile::result>({{"user_id", yui.id}})->battleInfo;
    EXPECT_EQ(record->totalBestRatio, 840);
    EXPECT_EQ((*rated)->USER_COUNT, 840) << "the mission for a rating counts the best";
    EXPECT_EQ(record->currentRatio, 420) << "once: she has sat out the second";
    EXPECT_EQ(record->heroBattleInfo[0]->totalWinCount, 1);
}
