#include "battle/model/mg_def.hpp"
#include "core/records/battle.hpp"
#include "core/records/bbs.hpp"
#include "core/records/blacklist.hpp"
#include "core/records/common.hpp"
#include "core/records/follow.hpp"
#include "core/records/gym.hpp"
#include "core/records/pvp.hpp"
#include "core/records/unit.hpp"
#include "core/records/user.hpp"
#include "support/town_client.hpp"
#include "support/town_tables.hpp"
#include <gmock/gmock.h>

using testing::HasSubstr;
using enum API_follow_search::Status;
using enum API_gym_discipleUpdate::UPDATE_TYPE;

namespace {

constexpr int world = API_bbs_getMessageList::World, gymBoard = API_bbs_getMessageList::Gym,
              mine = API_bbs_getMessageList::Mine;

struct Neighbours : testing::Test {
    /// The refusal's text, or nothing.
    std::string write(TownClient& writer, int kind, int target, const std::string& text) {
        town.arrange("wait 5");
        const auto answer =
            writer.call<API_bbs_sendMessage::result>({{"bbs_type", kind}, {"target_cd", target}, {"body", text}});
        lastPost = answer->MESSAGE_ID;
        EXPECT_EQ(answer->SuccessFlg, !answer->ErrorInfo);
        return answer->ErrorInfo ? answer->ErrorInfo->errorMessage : "";
    }
    static List<API_common::BbsInfo> read(TownClient& reader, int kind, int target = 0, int request = 2,
                                          int order = 0) {
        return reader
            .call<API_bbs_getMessageList::result>(
                {{"bbs_type", kind}, {"target_cd", target}, {"request_div", request}, {"order_div", order}})
            ->BbsList;
    }
    static int follow(TownClient& player, int other) {
        return player.call<API_follow_updateStatus::result>({{"status", 1}, {"target_user_id", other}})->errorCode;
    }
    static auto gymOf(TownClient& player) { return player.call<API_gym_getDetail::result>(); }
    template <class R> static bool refuses(TownClient& player, const APIParameters& fields) {
        return player.call<R>(fields)->ErrorInfo->errorCode > 0;
    }

    TestTown town;
    TownClient yui{town, "stop"}, haru{town, "", "ハル"};
    int lastPost = 0;
};

} // namespace

TEST_F(Neighbours, APostIsRefusedWithAWord) {
    haru.call<API_blacklist_setList::result>({{"target_uid", yui.id}, {"del_flg", 0}});
    const struct {
        int kind, target;
        std::string text, refusal;
    } cases[] = {{0, haru.id, "やあ", "書き込めません"},
                 {0, 999999, "やあ", "書き込めません"},
                 {gymBoard, 101, "やあ", "書き込めません"},
                 {gymBoard, 0, "やあ", "書き込めません"},
                 {3, 0, "やあ", "書き込めません"},
                 {world, 0, " \n　", "1〜100文字"},
                 {world, 0, std::string(101, 'w'), "1〜100文字"},
                 {world, 0, "ひとらー", "不適切"}};
    for (auto& c : cases) EXPECT_THAT(write(yui, c.kind, c.target, c.text), HasSubstr(c.refusal)) << c.kind << c.text;
    EXPECT_TRUE(read(yui, mine, 0, 0).empty());
    for (auto* asTheClient : {"あのひとラーメンすき", "gmスタッフ"}) EXPECT_EQ(write(yui, 6, 100102, asTheClient), "");
    EXPECT_EQ(yui.arrange("tallied post"), "2") << "for her missions";
}

TEST_F(Neighbours, OnlyItsWriterAndTheBoardsOwnerDeleteAPost) {
    auto deletes = [&](TownClient& who) {
        return who.call<API_bbs_sendMessage::result>({{"bbs_type", mine}, {"delete_msg_id", lastPost}})->SuccessFlg;
    };
    write(yui, world, 0, "みなさんへ");
    EXPECT_FALSE(deletes(haru));
    EXPECT_TRUE(deletes(yui));
    write(yui, 0, haru.id, "ハルへ");
    EXPECT_TRUE(deletes(haru));
    EXPECT_TRUE(deletes(yui)) << "it has gone, as she wants";
}

TEST_F(Neighbours, HisOwnBoardIsReadHoweverHeComesThere) {
    auto unread = [&] { return haru.call<API_common_getGlobalInfo::result>()->globalInfo->toMeBBSCommentCount; };
    write(yui, 0, haru.id, "ハルへ");
    read(yui, 0, haru.id);
    EXPECT_EQ(unread(), 1);
    read(haru, 0, haru.id);
    EXPECT_EQ(unread(), 0);
}

TEST_F(Neighbours, AGymsPostsAreNewToItsOtherMembersUntilTheyReadThem) {
    const auto unread = [](TownClient& who) {
        return who.call<API_common_getGlobalInfo::result>()->globalInfo->gymBBSCommentCount;
    };
    for (auto* who : {&yui, &haru}) who->arrange("join ishidan");
    write(yui, gymBoard, 101, "今夜は稽古");
    EXPECT_EQ(std::pair(unread(yui), unread(haru)), std::pair(0, 1)) << "neither one's own, nor those from before";
    read(haru, gymBoard, 101);
    EXPECT_EQ(unread(haru), 0);
    haru.call<API_blacklist_setList::result>({{"target_uid", yui.id}, {"del_flg", 0}});
    EXPECT_EQ(write(yui, gymBoard, 101, "だれか、いる？"), "");
    EXPECT_EQ(unread(haru), 0) << "she has blocked Yui, and wouldn't find it";
}

TEST_F(Neighbours, AGymsBoardIsSeenNowhereElse) {
    yui.arrange("join ishidan");
    write(yui, gymBoard, 101, "内緒");
    follow(haru, yui.id);
    for (auto [kind, target, request] : {std::tuple(gymBoard, 101, 2), {0, yui.id, 2}, {mine, 0, 3}})
        EXPECT_TRUE(read(haru, kind, target, request).empty()) << kind;
    EXPECT_FALSE(haru.call<API_bbs_goodMessage::result>({{"msg_id", lastPost}, {"good_flg", 1}})->SuccessFlg);
    EXPECT_EQ(read(yui, gymBoard, 101)[0]->BODY, "内緒");
}

TEST_F(Neighbours, PostsComeAtTheirHourAndFollowersLikeHis) {
    EXPECT_EQ(read(yui, world)[0]->USER_ID, 1009);
    EXPECT_EQ(read(yui, world, 0, 2, 1)[0]->GOOD_COUNT, 24);
    town.arrange("wait 1h");
    EXPECT_EQ(read(yui, world)[0]->USER_ID, 1023);
    write(yui, world, 0, "こんばんは");
    town.arrange("wait 60");
    EXPECT_EQ(read(yui, world)[0]->GOOD_COUNT, 2);
}

TEST_F(Neighbours, NothingWaitsForATimeThatTheMachinesClockHasTakenBack) {
    for (auto& [back, resident] : {std::pair("wait -9h", 1005), {"wait -400d", 1007}}) {
        follow(yui, resident);
        write(yui, world, 0, back);
        town.arrange(back);
        EXPECT_EQ(read(yui, world)[0]->BODY, back);
        town.arrange("wait 90");
        EXPECT_EQ(yui.call<API_follow_search::result>({{"status", Mirveks}})->newMirvekCount, 1) << back;
    }
}

TEST_F(Neighbours, ReportsTakePostsDownAndStopTheirWriterForADay) {
    TownClient aki(town, "", "アキ"), fuyu(town, "", "フユ");
    auto report = [](TownClient& who, int post) { return who.call<API_bbs_reportMessage::result>({{"msg_id", post}}); };
    for (int post = 0; post < 3; ++post) {
        write(yui, world, 0, "うるさい");
        EXPECT_TRUE(report(haru, lastPost)->SuccessFlg);
        EXPECT_FALSE(report(haru, lastPost)->SuccessFlg) << "once";
        report(aki, lastPost);
        EXPECT_EQ(read(haru, world)[0]->MESSAGE_ID, lastPost);
        report(fuyu, lastPost);
        EXPECT_NE(read(haru, world)[0]->MESSAGE_ID, lastPost);
    }
    EXPECT_THAT(write(yui, world, 0, "まだ言う"), HasSubstr("停止期間中"));
    const auto others = read(haru, world);
    report(haru, others[0]->MESSAGE_ID);
    report(haru, others[1]->MESSAGE_ID);
    EXPECT_THAT(report(haru, others[2]->MESSAGE_ID)->ErrorInfo->errorMessage, HasSubstr("これ以上"));
    town.arrange("wait 1d");
    EXPECT_EQ(write(yui, world, 0, "ごめん"), "");
}

TEST_F(Neighbours, FollowingHasItsLimitsAndABlockEndsIt) {
    EXPECT_EQ(follow(yui, yui.id), 1);
    EXPECT_EQ(follow(yui, haru.id), 0);
    EXPECT_EQ(follow(yui, haru.id), API_follow_updateStatus::ERROR_CODE_A_FOLLOW_UPDATED);
    for (int resident : {1001, 1002, 1004, 1005, 1006, 1007, 1008, 1010, 1011}) follow(yui, resident);
    EXPECT_EQ(follow(yui, 1012), API_follow_updateStatus::ERROR_CODE_A_FOLLOW_OWNER_LIMIT);
    EXPECT_EQ(yui.arrange("tallied follow"), "10") << "for her missions";

    yui.call<API_blacklist_setList::result>({{"target_uid", 1004}, {"del_flg", 0}});
    town.arrange("wait 60");
    EXPECT_EQ(yui.call<API_common_getGlobalInfo::result>()->globalInfo->newMirvekCount, 4);
    std::vector<int> mirveks;
    const auto list = yui.call<API_follow_search::result>({{"status", Mirveks}});
    for (auto& user : list->userList) mirveks.push_back(user->USER_ID);
    EXPECT_EQ(mirveks, (std::vector{1005, 1007, 1010, 1011})) << "not those who want a win, never do, or are blocked";
    EXPECT_EQ(list->newMirvekCount, 4);
    EXPECT_NE(list->userList[0]->ICON_FILE_PATH, list->userList[1]->ICON_FILE_PATH) << "each has his own emblem";
    EXPECT_EQ(yui.call<API_follow_search::result>({{"status", Mirveks}})->newMirvekCount, 0);
    const auto left = yui.call<API_follow_updateStatus::result>({{"status", 0}, {"target_user_id", 1005}});
    EXPECT_EQ(left->targetUserInfo->FOLLOW_DIV, API_common::Follower) << "only Yui ceases to follow";

    haru.call<API_blacklist_setList::result>({{"target_uid", yui.id}, {"del_flg", 0}});
    EXPECT_TRUE(haru.call<API_follow_search::result>({{"search_uid", yui.id}})->userList[0]->FOLLOW_DIV == 0);
    EXPECT_EQ(follow(yui, haru.id), 1);
    haru.arrange("rating 1962");
    const auto recommended = haru.call<API_follow_search::result>({{"status", Recommended}});
    for (auto& user : recommended->userList)
        for (int other : {yui.id, 1003}) EXPECT_NE(user->USER_ID, other) << "blocked, or full";
}

TEST_F(Neighbours, HisDiscipleTellsOfAFollowerUntilHeLooks) {
    auto tells = [&] {
        const auto said = yui.call<API_user_mainPage::result>()->activityList;
        return std::ranges::any_of(said, [](auto& line) { return line->ACTIVITY_TEXT.starts_with("新しくフォロー"); });
    };
    yui.arrange("unwrapped; own gem 1");
    follow(haru, yui.id);
    EXPECT_TRUE(tells()) << "though she doesn't follow back";
    yui.call<API_follow_search::result>({{"status", Followers}});
    EXPECT_FALSE(tells());
}

TEST_F(Neighbours, NobodyDoesAMastersWorkInAnothersGym) {
    yui.arrange("found 灯籠組");
    TownClient aki(town, "found 別の組", "アキ");
    haru.call<API_gym_request::result>({{"gym_id", firstFounded()}});
    for (auto* who : {&haru, &aki}) {
        EXPECT_TRUE(refuses<API_gym_edit::result>(*who, {{"gym_id", firstFounded()}, {"name", "乗っ取り"}}));
        EXPECT_TRUE(refuses<API_gym_delete::result>(*who, {{"gym_id", firstFounded()}}));
        for (int gym : {firstFounded(), firstFounded() + 1})
            EXPECT_TRUE(refuses<API_gym_discipleUpdate::result>(
                *who, {{"gym_id", gym}, {"user_id", haru.id}, {"status", APPROVAL}}));
        for (int member : {yui.id, 1009})
            EXPECT_TRUE(refuses<API_gym_discipleLeave::result>(*who, {{"user_id", member}}));
    }
    EXPECT_TRUE(refuses<API_gym_edit::result>(yui, {{"gym_id", firstFounded()}, {"name", std::string(13, 'w')}}));
    EXPECT_TRUE(refuses<API_gym_request::result>(yui, {{"gym_id", 101}}));
    EXPECT_TRUE(refuses<API_gym_request::result>(haru, {{"gym_id", 104}}));
    const auto badges = yui.call<API_common_getGlobalInfo::result>()->globalInfo;
    EXPECT_EQ(badges->gymNewRequestCount, 1) << "the navigation tells her of it";
    EXPECT_EQ(gymOf(yui)->gymInfo->name, "灯籠組");
    EXPECT_EQ(gymOf(yui)->gymInfo->gymNewRequestCount, 0) << "she has seen it";
    EXPECT_EQ(gymOf(haru)->waitingGymInfo[0]->id, firstFounded());
}

TEST_F(Neighbours, RequestsLapseAgentsMoveOnAndTheAbsentAreReleased) {
    yui.call<API_gym_request::result>({{"gym_id", 105}});
    haru.call<API_gym_setAgent::result>({{"policy", 1}});
    town.arrange("wait 71h");
    EXPECT_EQ(gymOf(yui)->waitingGymInfo.size(), 1u);
    EXPECT_EQ(gymOf(haru)->gymInfo->id, 101);
    town.arrange("wait 26h");
    EXPECT_TRUE(gymOf(yui)->waitingGymInfo.empty());
    EXPECT_EQ(gymOf(haru)->gymInfo->id, 102);

    yui.arrange("join tsukimi");
    for (int visits = 0; visits < 2; ++visits) {
        town.arrange("wait 8d");
        EXPECT_EQ(gymOf(yui)->gymInfo->id, 102) << "she is away for less than nine days";
    }
    town.arrange("wait 10d");
    EXPECT_EQ(gymOf(yui)->gymInfo->id, 0);
}

TEST_F(Neighbours, AnAgentBringsHimBackButNotWhereHeHasPartedByHand) {
    auto gymOnAnotherDay = [&](const std::string& span) {
        town.arrange("wait " + span);
        gymOf(haru);
        town.arrange("wait 2m");
        return gymOf(haru)->gymInfo->id;
    };
    haru.call<API_gym_setAgent::result>({{"policy", 2}});
    town.arrange("wait 61");
    haru.call<API_gym_discipleUpdate::result>({{"gym_id", 102}, {"user_id", haru.id}, {"status", REJECTION}});
    EXPECT_EQ(gymOnAnotherDay("1d"), 0) << "he has withdrawn that request";
    EXPECT_EQ(gymOf(haru)->myAgentPolicy, 0) << "it has no other";
    haru.call<API_gym_setAgent::result>({{"policy", 2}});
    EXPECT_EQ(gymOnAnotherDay("1d"), 102);
    EXPECT_EQ(gymOnAnotherDay("20d"), 102) << "the only one that suits it";
    const auto posts = read(haru, gymBoard, 102);
    EXPECT_EQ(std::ranges::count_if(posts, [](auto& post) { return post->BODY.find("ハル") != std::string::npos; }), 1);

    haru.call<API_gym_discipleLeave::result>({{"user_id", haru.id}});
    EXPECT_EQ(gymOnAnotherDay("1d"), 0);
    haru.call<API_gym_setAgent::result>({{"policy", 2}});
    EXPECT_EQ(gymOnAnotherDay("1d"), 102);
}

TEST_F(Neighbours, AGymsRewardsComeOnceAMonth) {
    auto presents = [&](TownClient& who) { return std::stoi(who.arrange("gym-presents")); };
    yui.arrange("found 灯籠組; war-points 1900; war-points 900");
    const auto detail = gymOf(yui);
    EXPECT_EQ(std::tuple(detail->warPoint, detail->bestWarPoint), std::tuple(900, 1900));
    EXPECT_THAT(detail->memberLogList[0]->body, HasSubstr("1,800に届きました"));
    EXPECT_EQ(presents(yui), 3 + 30);
    haru.arrange("join ishidan");
    gymOf(haru);
    EXPECT_EQ(presents(haru), 3 + 30) << "a disciple has them, too";
    yui.call<API_gym_delete::result>({{"gym_id", firstFounded()}});
    yui.arrange("found 二代目; war-points 1900");
    gymOf(yui);
    EXPECT_EQ(presents(yui), 3 + 30) << "whatever gyms he goes through";
    yui.arrange("wait 31d");
    yui.call<API_common_getGlobalInfo::result>();
    EXPECT_EQ(presents(yui), 2 * (3 + 30)) << "also when he doesn't look at his gym";
}

TEST_F(Neighbours, AGymsRewardThatHeHadBeforeIsListedAsCrystals) {
    const auto crystals = [&] {
        const auto detail = gymOf(yui);
        return std::ranges::count(detail->warRewardList, "魂結晶",
                                  [](auto& line) { return line->itemInfo->ITEM_NAME; });
    };
    yui.arrange("found 灯籠組; war-points 9000");
    EXPECT_EQ(crystals(), 0);
    yui.arrange("own emblem-torii");
    EXPECT_EQ(crystals(), 0) << "this month it has brought the emblem";
    yui.arrange("wait 31d");
    EXPECT_EQ(crystals(), 1);
}

TEST_F(Neighbours, AResidentDiscipleWinsEveryFifthDayAndOnceInALongAbsence) {
    yui.arrange("found 灯籠組; wait 2m");
    yui.call<API_gym_discipleUpdate::result>({{"gym_id", firstFounded()}, {"user_id", 1024}, {"status", APPROVAL}});
    for (int day = 1; day <= 10; ++day) {
        town.arrange("wait 1d");
        gymOf(yui);
    }
    EXPECT_THAT(gymOf(yui)->memberLogList[0]->body, HasSubstr("見習いコタが公式戦に勝ちました"));
    EXPECT_EQ(yui.arrange("gym-presents"), "100");
    town.arrange("wait 12d");
    gymOf(yui);
    EXPECT_EQ(yui.arrange("gym-presents"), "150");
}

TEST_F(Neighbours, WinsOnTheLadderPayHisMasterAndMakeHimWelcome) {
    const auto beatsHer = [&] {
        APIParameters entry{{"a_cd", 1001}, {"deck_gp", 50110001}, {"deck_code", 1}};
        entry["b_id"] = std::to_string(haru.call<API_pvp_startGame::result>(entry)->bID);
        yui.call<API_pvp_joinGame::result>(entry);
        for (auto* side : {&haru, &yui})
            side->call<API_battle_setFormation::result>(
                {{"battle_div", API_battle_getBattleInfo::VersusBattle}, {"battle_id", entry["b_id"]}});
        yui.call<API_user_mainPage::result>(); // she gives it up
        haru.call<API_pvp_endGame::result>({{"b_id", entry["b_id"]}, {"v_div", MGDef::RESULT::WIN}});
    };
    yui.arrange("found 灯籠組");
    haru.call<API_gym_request::result>({{"gym_id", firstFounded()}});
    yui.call<API_gym_discipleUpdate::result>({{"gym_id", firstFounded()}, {"user_id", haru.id}, {"status", APPROVAL}});
    follow(haru, 1001);
    const int wanted = townNumbers("gyms", "togiya", "takes")[0];
    for (int wins = 0; wins < wanted; ++wins) beatsHer();
    EXPECT_EQ(yui.arrange("gym-presents"), std::to_string(50 * wanted)) << "her stars";

    follow(haru, 1006);
    haru.call<API_gym_discipleLeave::result>({{"user_id", haru.id}});
    haru.call<API_gym_request::result>({{"gym_id", 103}});
    town.arrange("wait 5m");
    EXPECT_EQ(gymOf(haru)->gymInfo->id, 103);
    EXPECT_EQ(haru.call<API_follow_search::result>({{"status", Mirveks}})->userList.size(), 2u)
        << "both follow only a winner back: one was followed before, the other since";
}

TEST_F(Neighbours, AUnitInAnothersDeckTellsWhatTheOnlookerHas) {
    haru.arrange("deck kagura ram fox");
    yui.arrange("own skin-ram-snow; lock ram");
    const auto deck = yui.call<API_unit_getMainDeckInfo::result>({{"target_user_id", haru.id}})->deckInfo;
    const auto disciples = yui.call<API_unit_getMainDeckInfo::result>({{"target_user_id", haru.id}, {"mascot_flg", 1}});
    EXPECT_EQ(disciples->deckInfo[0]->FILE_PATH, "tsubame") << "her disciple goes on with its own";
    EXPECT_FALSE(deck[0]->OWNER_GET_DIV) << "only Haru has Kagura";
    EXPECT_TRUE(deck[1]->OWNER_GET_DIV && deck[1]->OWNER_LOCK_FLG && deck[1]->SKIN_LIST[1]->OWNER_GET_DIV);
    EXPECT_TRUE(deck[2]->OWNER_GET_DIV && !deck[2]->OWNER_LOCK_FLG) << "she has locked only the ram";
}

TEST_F(Neighbours, ADeckThatIsLentCanBeLookedAtBeforeTheBattle) {
    yui.arrange("join ishidan");
    const auto nameOf = [&](int group, int place) {
        return yui.call<API_unit_getDeckInfo::result>({{"deck_group_code", group}, {"place_code", place}})->deckName;
    };
    EXPECT_EQ(nameOf(API_unit_getHeroList::MastersDeck, 0), "千段の石がき");
    EXPECT_EQ(nameOf(API_unit_getHeroList::StagesDeck, 300301), "門番と鶴");
}
