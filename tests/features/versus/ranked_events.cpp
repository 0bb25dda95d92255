// From the list of events to the last sheet of a battle's result.
#include "features/versus/events/ui_object_dalvora_list_view.hpp"
#include "rival.hpp"
#include "support/town_tables.hpp"

namespace {

constexpr const char *list = "UIPageDalvoraList", *detail = "UIPageDalvoraDetail";

struct RankedEvents : Rival {
    const std::string price = std::to_string(townNumber("versus-events", "moon", "tickets")); ///< だんご杯's
    bool entersList(const std::string& setUps) { return comesHome(setUps) && opens("PvPCell", list); }
    /// In the exchange, which he leaves then.
    bool buysTickets() {
        if (!player.waitsFor("UIPageGem") || !settles() || !press("Tab2") || !labelWith("対戦チケット")) return false;
        player.plays(0.6);
        player.screen.tap(labelWith("対戦チケット")->object()->worldPosition().xy());
        return answers("UIPageGem_PurchaseYesNoDialog", "btOk") && isTold("手に入れました") && closesFrontPage(player);
    }
};

} // namespace

TEST_F(RankedEvents, AWinOnTheLadderRaisesHisRankAndALossTakesItAgain) {
    ASSERT_TRUE(entersList(std::string("rating 190; own ticket-versus 0; ") + grown));
    look("list");
    player.server.arrange("dice 2"); // with these he wins
    ASSERT_TRUE(challenges("灯籠ダルボラ"));
    ASSERT_TRUE(fighter.waitsForHisTurn());
    EXPECT_TRUE(player.until([&] { return reads("戦った回数(1/2回)"); }, 1)) << "his hero's task";
    look("battle");
    ASSERT_TRUE(fighter.playsToTheEnd() && seesResult());
    ASSERT_TRUE(player.waitsFor("UIPageResult_PvP_RankUpEffect", 6));
    look("rank-up", 1.8);
    ASSERT_TRUE(seesResult());
    look("result-rank", 2);
    const std::string rating = player.text("_totalRatingLabel");
    EXPECT_GT(std::stod(rating), 20);
    EXPECT_TRUE(reads("Eまであと") && player.text("_bootyRatingLabel").starts_with("+"));

    ASSERT_TRUE(press("FollowButton") && isTold("フォローしました"));
    EXPECT_TRUE(reads("フォロー解除"));
    ASSERT_TRUE(goes("btnShare", "UIPageCommon_ShareDialog") && press("btShare"));
    EXPECT_TRUE(isTold("Name：ユイ\nDalvora：公式戦 灯籠ダルボラ\nRate：" + rating.substr(0, 2)));
    ASSERT_TRUE(closesFrontPage(player));
    const std::string opponent = player.text("_nameLabel");
    ASSERT_TRUE(goes("MessageButton", "UIPageMessageDialog_Write"));
    EXPECT_TRUE(reads("[Replay ID : ") && reads(opponent));
    ASSERT_TRUE(closesFrontPage(player) && press("ToNextButton"));
    player.plays(0.5);
    EXPECT_FALSE(canPress("FollowButton")) << "not while it counts";
    ASSERT_TRUE(press("ToNextButton")) << "skips";
    look("result-award", 0.1);
    EXPECT_EQ(player.text("_bootyVmLabel"), std::to_string(player.server.amount("star")));
    EXPECT_FALSE(reads("もう集めました"));
    EXPECT_EQ(player.text("_awardItemLabel"), "対戦チケットx1");
    EXPECT_EQ(player.server.amount("ticket-versus"), 1);
    ASSERT_TRUE(goes("ToNextButton", "UIPageCommon_GetExp") && goesHome());
    EXPECT_EQ(player.text("ratingLabel"), rating);

    player.server.arrange("rating 205; tally ranked-win 4");
    ASSERT_TRUE(opens("PvPCell", list));
    EXPECT_TRUE(reads("未参加")) << "each event has a rating of its own";
    ASSERT_TRUE(challenges("灯籠ダルボラ") && givesUp());
    ASSERT_TRUE(player.waitsFor("UIPageResult_PvP_RankDownEffect"));
    look("rank-down", 1.8);
    ASSERT_TRUE(seesResult());
    player.plays(2);
    EXPECT_TRUE(reads("Fまであと") && reads("1勝 1敗"));
    ASSERT_TRUE(press("ToNextButton") && press("ToNextButton"));
    EXPECT_TRUE(reads("今日のスターは\nもう集めました")) << "five wins";
    EXPECT_TRUE(goesHome());
}

TEST_F(RankedEvents, HeBuysTheTicketThatHeLacksAndFightsUnderTheEventsRule) {
    ASSERT_TRUE(entersList("own ticket-versus 0, gem 100; give star 58") && picks("だんご杯"));
    EXPECT_TRUE(reads("チケットが足りません") &&
                reads("勝利時獲得Exp " + std::to_string(townNumber("versus-events", "moon", "exp") + 10)));
    const std::string rule = player.text("_dalvoraRuhruLabel");
    ASSERT_TRUE(press("ChallengeButton") && answers("UIPageCommon_YesNoDialog", "btNo") && buysTickets() &&
                player.waitsFor(detail));
    EXPECT_EQ(player.text("_ticketNumLabel"), price + "枚(所持数5枚)");

    ASSERT_TRUE(press("CancelButton") && comesTo("RES_ID_UISCREENDALVORA")) << "the list beneath had the old count";
    ASSERT_TRUE(challenges("だんご杯") && fighter.waitsForHisTurn());
    EXPECT_EQ(player.server.amount("ticket-versus"), 5 - std::stoi(price));
    EXPECT_EQ(BattleEntry::GetData()->BattleInfo->SKILL_INFO[0]->SKILL_DETAIL, rule);
    ASSERT_TRUE(givesUp() && seesResult());
    look("result-cup", 3.2);
    EXPECT_EQ(player.text("_medalRankNameLabel"), "参加賞");
    ASSERT_TRUE(press("ToNextButton"));
    look("result-grade", 3.4);
    EXPECT_EQ(player.text("_gradeLabel"), "行灯");
    EXPECT_EQ(player.text("_nextGradeVmLabel"), "137");
    EXPECT_EQ(player.text("_awardItemLabel"), "なし");
    EXPECT_TRUE(goesHome());
}

TEST_F(RankedEvents, TicketsThatHeBuysOnAnotherWayCountAsWell) {
    ASSERT_TRUE(entersList("own ticket-versus 0, gem 100"));
    ASSERT_TRUE(goes("TicketViewButton", "UIPageCommon_ItemList") && press("ShopButton") && buysTickets());
    ASSERT_TRUE(picks("だんご杯"));
    EXPECT_EQ(player.text("_ticketNumLabel"), price + "枚(所持数5枚)");
    EXPECT_FALSE(reads("チケットが足りません"));
    ASSERT_TRUE(press("btGem_sub") && buysTickets() && player.waitsFor(detail) && settles());
    EXPECT_EQ(player.text("_ticketNumLabel"), price + "枚(所持数10枚)");
}

TEST_F(RankedEvents, WhatKeepsHimOutIsToldEvenIfItCameWhileHeRead) {
    ASSERT_TRUE(entersList("own ticket-versus 5") && picks("だんご杯"));
    player.server.arrange("own ticket-versus 0");
    ASSERT_TRUE(press("ChallengeButton") && player.waitsFor("UIPageCommon_YesNoDialog"));
    EXPECT_TRUE(reads("対戦チケットが足りません"));
    ASSERT_TRUE(press("btNo") && buysTickets() && player.waitsFor(detail));
    EXPECT_TRUE(goes("ChallengeButton", "UIPageCharacterSelect"));
}

TEST_F(RankedEvents, AfterAPurchaseBothWaysBackLeadToTheList) {
    ASSERT_TRUE(comesHome("own ticket-versus 0, gem 100") && picksFromMenu(player, "btMenuPvP"));
    for (auto* way : {"CancelButton", "btBack"}) {
        ASSERT_TRUE(picks("だんご杯") && press("btGem_sub") && buysTickets() && player.waitsFor(detail)) << way;
        EXPECT_TRUE(goes(way, list)) << way;
    }
}

TEST_F(RankedEvents, TheirPagesTellTheTermsAndWhyOneIsLocked) {
    ASSERT_TRUE(entersList("own pass 3"));
    EXPECT_FALSE(player.finds("_lockObjectRoot")) << "the first ones are open";
    for (auto [button, page] : {std::pair{"TicketViewButton", "UIPageCommon_ItemList"},
                                {"btGradeView", "UIPageMypageDialog_SuppliedProductInfo"}})
        ASSERT_TRUE(goes(button, page) && closesFrontPage(player)) << button;

    ASSERT_TRUE(picks("灯籠ダルボラ"));
    look("detail-ladder");
    EXPECT_TRUE(reads("勝利時獲得Exp " + std::to_string(2 * (townNumber("versus-events", "ladder", "exp") + 10))) &&
                !canPress("PremiumButton"))
        << "doubled by his pass";
    for (auto [button, text] : {std::pair{"RankingButton", "研ぎ師シノ"},
                                {"InformationButton", "町いちばん"},
                                {"AwardInformationButton", "ランクG"}}) {
        ASSERT_TRUE(goes(button, "UIPageCommon_WebViewDialog"));
        EXPECT_TRUE(player.until([&] { return reads(text); }, 3)) << text;
        ASSERT_TRUE(closesFrontPage(player));
    }
    ASSERT_TRUE(goes("CancelButton", list) && picks("火花くらべ"));
    look("detail");
    EXPECT_FALSE(reads("だれでも参加できます")) << "some heroes only";
    for (auto [event, why] : {std::pair{"一本勝負", "からです"}, {"頂上決戦", "110.0以上になると"}}) {
        ASSERT_TRUE(goes("CancelButton", list) && picks(event) && press("ChallengeButton"));
        EXPECT_TRUE(isTold(why));
    }
    ASSERT_TRUE(goes("CancelButton", list));
    look("list-locked");
    EXPECT_TRUE(player.finds("_lockObjectRoot"));
    EXPECT_TRUE(goes("BackButton", "UIPageMypage_Main"));
}

TEST(DalvoraInfo, ItsPeriodHasTheDatesThatCanBeRead) {
    for (auto [start, end, text] :
         {std::tuple{"2018/04/01 09:05:00", "", "4月1日9時05分～"},
          {"soon", "2018-04-15 10:00:00", "4月15日10時00分まで"},
          {"2018/04/01 09:05:00", "2018/04/15 10:00:00", "4月1日9時05分～|4月15日10時00分まで"},
          {"", "", ""}})
        EXPECT_EQ(DalvoraInfoMapper::ToDalvoraInfo({.START_DATE = start, .END_DATE = end})->PeriodText("|"), text);
}
