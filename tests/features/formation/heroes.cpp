#include "core/records/unit.hpp"
#include "engine/ui/panel.hpp"
#include "features/formation/doors/ui_page_formation_main.hpp"
#include "in_formation.hpp"
#include "support/adventurer.hpp"
#include "support/home.hpp"
#include "support/outage.hpp"
#include "support/touches.hpp"
#include "support/town_client.hpp"
#include "support/unit_pages.hpp"
#include "views/units/sort/ui_object_formation_button_on_off.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

struct Heroes : InFormation {
    /// Taps his face in the columns, and waits until his cell rests.
    bool turnsTo(int heroCode) {
        for (auto* face : page().find("above")->all<UICommonObject_CharacterThumbnail>())
            if (face->CharacterInfo()->ItemCode == heroCode) player.screen.tap(face->object()->worldPosition().xy());
        player.plays(1);
        return std::abs(shown().worldPosition().x) < 1;
    }
};

TEST_F(Heroes, OneWhoHasMetHisTaskIsPromotedAndBringsHisRewards) {
    ASSERT_TRUE(arrives("mastery tsubame 4 7"));
    EXPECT_TRUE(labelWith("7/8", shown()) && labelWith("鋏の巻物", shown())) << "what he needs";
    EXPECT_FALSE(canPress("btLevelUp", shown()));
    ASSERT_TRUE(goes("btRewardList", "UIPageFormation_MasteryRewardListDialog"));
    EXPECT_TRUE(reads("遠征での勝利数") && reads("鋼のフレーム") && !reads("仲間にする"))
        << "from his present level on";
    player.look("formation-rewards");
    ASSERT_TRUE(goes("btClose", heroes));

    player.start();
    Adventurer adventurer(player);
    ASSERT_TRUE(player.goesHome("dice 1") && adventurer.setsOut(100101) && adventurer.beginsWave() &&
                adventurer.fights());
    ASSERT_TRUE(adventurer.goesOnTo({"UIPageQuestSelect", "UIPageStageSelect"}) && press("btMain") &&
                settlesAtHome(player));
    player.server.arrange("own scroll-scissors 0");
    ASSERT_TRUE(goes("btFormation", heroes) && reads("8/8") && press("btLevelUp"));
    EXPECT_TRUE(reads("4 ⇒ 5") && reads("アイテム不足"));
    EXPECT_FALSE(canPress("btOk"));

    player.start();
    ASSERT_TRUE(arrives("own scroll-scissors 3; unwrapped"));
    player.look("formation-mastery");
    ASSERT_TRUE(press("btLevelUp") && goes("btNo", heroes) && press("btLevelUp"));
    player.look("formation-promote");
    ASSERT_TRUE(goes("btOk", "UIPageCommon_MasteryLevelUp"));
    player.plays(1.5);
    ASSERT_TRUE(press("btClose") && player.until([&] { return player.sees(heroes) && reads("0/5"); }));
    EXPECT_EQ(player.text("_labelLevelUpItemCount"), "2巻");
    EXPECT_TRUE(labelWith("鋼のフレーム", shown())) << "what the next one brings";
    EXPECT_EQ(player.server.amount("emblem-swift-3"), 1);

    EXPECT_EQ(player.server.amount("moth"), 0) << "his friend waits among the presents";
    ASSERT_TRUE(press("btMain") && settlesAtHome(player) && goes("btDeshi", "UIPageMypage_Present"));
    ASSERT_TRUE(player.tap("btnReceive") && meetsUnit(player));
    EXPECT_EQ(player.server.amount("moth"), 1);
}

TEST_F(Heroes, TheLastOwnedOneInViewLeadsAndAnotherMayTeachTheDisciple) {
    ASSERT_TRUE(arrives("own kagura; mastery kagura 10 0"));
    player.screen.drag({100, 300}, {-100, 300});
    player.screen.pointer.release();
    player.plays(1);
    EXPECT_TRUE(labelWith("マスタリー皆伝", shown()));
    ASSERT_TRUE(press("btDeshi"));
    EXPECT_TRUE(shown().find("btDeshi")->get<UIObjectFormation_ButtonOnOff>()->isOn());
    player.look("formation-max");
    ASSERT_TRUE(press("btChangeDeckName") && enters("_inputLabel", "火の用心") && goes("btConfirm", heroes));
    ASSERT_TRUE(turnsTo(50110006));
    EXPECT_TRUE(labelWith("千羽目の願い", shown()));
    EXPECT_FALSE(labelWith("編成する", shown()));
    player.look("formation-hint");

    ASSERT_TRUE(press("btBack") && settlesAtHome(player));
    EXPECT_TRUE(playing().starts_with("火の用心: kagura"));
    TownClient other(player.server);
    EXPECT_EQ(other
                  .call<API_unit_getMainDeckInfo::result>(
                      {{"target_user_id", AccountManager::Instance().getUserId()}, {"mascot_flg", 1}})
                  ->deckName,
              "火の用心");
    player.plays(1);
    ASSERT_TRUE(goes("btFormation", heroes));
    EXPECT_TRUE(labelWith("火の用心", shown()));
    EXPECT_NEAR(shown().worldPosition().x, 0, 1);
}

TEST_F(Heroes, WhoeverIsCurrentTheOthersStandBesideHimAndEachHasHisScrolls) {
    ASSERT_TRUE(arrives("own gen, kagura, scroll-stone 2, scroll-scissors 7; mastery tsubame 4 8; mastery kagura 4 8;"
                        "deck gen ram"));
    std::set<long> places;
    for (auto& cell : shown().parent()->children()) places.insert(std::lround(cell->worldPosition().x));
    EXPECT_EQ(places.size(), 8);
    EXPECT_TRUE(labelWith("石工のゲン爺", shown()));
    EXPECT_FALSE(shown().find("btDeshi")->get<UIObjectFormation_ButtonOnOff>()->isOn()) << "Tsubame teaches";
    EXPECT_EQ(player.text("_labelLevelUpItemCount"), "") << "his next promotion takes none";
    ASSERT_TRUE(turnsTo(50110002));
    EXPECT_EQ(player.text("_labelLevelUpItemCount"), "2巻");
    ASSERT_TRUE(turnsTo(50110001));
    EXPECT_EQ(player.text("_labelLevelUpItemCount"), "7巻");
    ASSERT_TRUE(press("btToFormation") && goes("btBack", "UIPageFormation_TransitionDialog"));
    ASSERT_TRUE(goes("bt_Formation", heroes));
    EXPECT_TRUE(labelWith("夜渡りツバメ", shown())) << "he comes back to the one whose deck he has seen";
}

TEST_F(Heroes, ManyRewardsAreReadByScrolling) {
    ASSERT_TRUE(player.goesHome("mastery tsubame 4 8"));
    knowsTheTown(player);
    asks<API_unit_getHeroList::result>(player, {{"item_gp", API_unit_getList::Units}, {"limit", 0}});
    auto list = Json::parse(player.server.last())["result"];
    for (auto& next : list["heroLevelUpList"])
        for (auto* items : {"REWARD_LIST", "REQUIRE_ITEM_LIST"}) {
            if (next[items].empty()) continue;
            const Json first = next[items][0];
            next[items] = Json::array({first, first, first, first, first, first});
            next[items][5]["ITEM_NAME"] = "六つめ";
        }
    player.server.at("/appli/unit/getHeroList.json 1 result=" + withoutBlanks(list));
    ASSERT_TRUE(goes("btFormation", heroes));
    player.look("formation-many-rewards");
    const auto scrolls = [&](Vec2 step) {
        const auto last = [] {
            const UILabel* found = nullptr;
            for (auto* label : page().all<UILabel>())
                if (label->text().starts_with("六つめ") && label->object()->activeInTree()) found = label;
            return found;
        };
        const Vec2 place = last()->object()->worldPosition().xy(), at = place - step * 5;
        const auto isSeen = [&] {
            const Vec2 now = last()->object()->worldPosition().xy();
            return last()->object()->above<engine::UIPanel>()->shows({now.x + 10, now.y});
        };
        EXPECT_FALSE(isSeen());
        for (int drags = 0; drags < 6; ++drags) swipes(player, at, at - step);
        return isSeen();
    };
    EXPECT_TRUE(scrolls({177, 0}));
    ASSERT_TRUE(press("btLevelUp"));
    player.look("formation-promote-many");
    EXPECT_TRUE(scrolls({0, -58}));
}

TEST_F(Heroes, AVisitThatShowsNoneLeavesTheCurrentOne) {
    ASSERT_TRUE(arrives("own kagura") && turnsTo(50110002) && press("btBack") && settlesAtHome(player));
    EXPECT_TRUE(playing().starts_with("大槌の道: kagura"));
    player.server.arrange("deck tsubame ram rabbit");
    const std::string current = playing();
    beginOutage(player, "unit/getHeroList", "status=500");
    ASSERT_TRUE(player.tap("btFormation") && leavesForTitle(player));
    EXPECT_EQ(player.server.arrange("playing"), current);
}

TEST_F(Heroes, WhomHeHasChosenStaysCurrentThoughTheNavigationHasntHeardOfHim) {
    ASSERT_TRUE(arrives("own kagura, gen; deck gen ram") && turnsTo(50110002));
    player.server.at("/appli/common/getGlobalInfo.json 1 cut");
    ASSERT_TRUE(picksFromMenu(player, "btMenuTeamBattle") && player.waitsFor("UIPageFreeBattle_Top"));
    ASSERT_TRUE(goes("btFormation_sub", heroes) && press("btMain") && settlesAtHome(player));
    EXPECT_TRUE(playing().starts_with("大槌の道: kagura"));
}

TEST_F(Heroes, WhatHeBuysInTheExchangeIsThereAtOnce) {
    const auto buys = [&](const std::string& tab, const std::string& ware, std::vector<const char*> buttons) {
        return picksFromMenu(player, "btMenuItem") && press(tab) && pressAt(ware, "btnPurchase") &&
               std::ranges::all_of(buttons, [&](auto* button) { return press(button); }) && player.sees("UIPageGem") &&
               press("btnClose") && press("btUpperMenu");
    };
    ASSERT_TRUE(arrives("own kagura, gem 1000, soul 0, medal-quest 2; mastery kagura 4 8; deck kagura ram"));
    beginOutage(player, "unit/getHeroList", "status=500");
    ASSERT_TRUE(buys("Tab3", "石の巻物", {"btOk", "btOk"}));
    player.server.at("");
    ASSERT_TRUE(press("btInfo") && press("btOk"));
    player.plays(1);
    EXPECT_EQ(player.text("_labelLevelUpItemCount"), "1巻") << "the page has asked again";
    ASSERT_TRUE(press("btLevelUp") && canPress("btOk") && goes("btNo", heroes));

    ASSERT_TRUE(goes("btToFormation", editor) && buys("Tab2", "今週の福袋", {"PurchaseButton", "btOk", "btOk"}));
    ASSERT_TRUE(taps("ram") && press("btFrontToBack"));
    player.plays(1);
    EXPECT_EQ(player.text("_labelHaveCrystal"), "50個");
}

TEST_F(Heroes, TheSkinsAndTheLibraryLeadBackHere) {
    ASSERT_TRUE(arrives("deck kagura ram") && goes("member1", detail));
    EXPECT_EQ(player.text("_labelName"), unitOf(player, "ram")->Name());
    ASSERT_TRUE(goes("btCancelFront", heroes) && goes("member2", editor)) << "a free place";
    ASSERT_TRUE(goes("btBack", "UIPageFormation_TransitionDialog") && goes("bt_Formation", heroes));
    EXPECT_TRUE(goes("btMenuSkin", "UIPageOther_SkinList") && goes("btBack", heroes));
    EXPECT_TRUE(goes("btMenuLibrary", "UIPageOther_Library") && goes("btBack", heroes));
    ASSERT_TRUE(press("btMain") && settlesAtHome(player));
    EXPECT_EQ(playing(), "大槌の道: kagura ram") << "he has chosen no other hero";
}

TEST_F(Heroes, AnOpenerMayHaveHimAskedAtOnceWhetherToPromote) {
    ASSERT_TRUE(arrives("own kagura"));
    auto sender = std::make_shared<UIPageFormation_Main_Sender>(50110002);
    sender->OpenMode = UIPageFormation_Main_Sender::OPEN_MODE::REQUEST_LEVELUP;
    currentPages().PageOpen(sender->RES_ID, {.sender = sender});
    ASSERT_TRUE(player.waitsFor("UIPageFormation_HeroLevelUpConfirmDialog", 10));
    EXPECT_TRUE(reads("カグラ") && reads("ジェム")) << "who is promoted, and what that brings";
    ASSERT_TRUE(goes("btNo", heroes));
    EXPECT_TRUE(goes("btToFormation", editor)) << "he is asked only once";
}
