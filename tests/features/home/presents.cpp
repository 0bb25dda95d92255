#include "core/records/chara.hpp"
#include "core/records/user.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/progress_bar.hpp"
#include "resources/minis/sprite_figure.hpp"
#include "support/evening.hpp"
#include "support/hooked.hpp"
#include "support/town_tables.hpp"
#include "support/unit_pages.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

struct Presents : Evening {
    static constexpr const char* dialog = "UIPageMypage_Present";
    /// It takes no tap while the unit grows.
    bool leavesDetail() {
        const auto isLeft = [&] {
            return player.tap("btCancelFront") || player.tap("btCancelBack"), !player.finds(detail);
        };
        return player.waitsFor(detail, 10) && player.until(isLeft, 10);
    }
};

TEST_F(Presents, AFirstEveningBringsTwoUnitsAndThenTomorrows) {
    ASSERT_TRUE(player.goesHome());
    look("home-present-waits", 7.5);
    EXPECT_EQ(player.text("recentLine"), "荷物が届いてるよ。\nタップして受け取って！");
    EXPECT_FALSE(player.finds("btNextPresent"));

    ASSERT_TRUE(goes("btDeshi", dialog));
    look("home-prize");
    EXPECT_EQ(player.text("_labelTitle"), "引っ越し祝い");
    EXPECT_FALSE(player.finds("btnLeft"));
    EXPECT_THAT(texts("_labelAmount"),
                testing::Contains(fmt::format("{}個", townNumber("home-presents", "welcome", "gives"))));
    for (int more = 2; more > 0; --more) {
        ASSERT_TRUE(player.tap("btnRight"));
        player.plays(1);
    }
    EXPECT_TRUE(player.finds("btnLeft") && !player.finds("btnRight"));
    ASSERT_TRUE(player.tap("btnLeft"));
    player.plays(1);
    EXPECT_TRUE(player.finds("btnRight"));

    ASSERT_TRUE(goes("btnReceive", "UIPageCommon_CharaMix"));
    look("home-get-shadow", 0.7);
    look("home-get-new", 2.2);
    for (auto* unit : {"daruma", "snail"}) {
        EXPECT_EQ(player.server.amount(unit), 0);
        ASSERT_TRUE(meetsUnit(player));
        EXPECT_EQ(player.server.amount(unit), 1);
        ASSERT_TRUE(leavesDetail());
    }

    ASSERT_TRUE(player.waitsFor(dialog));
    look("home-supplies");
    EXPECT_EQ(player.text("_gradeLabel"), "ひとり灯");
    ASSERT_TRUE(goes("btnPremium", "UIPageGem_Premium") && goes("btnClose", dialog));
    ASSERT_TRUE(goes("btnSuppliedReceive", dialog));
    ASSERT_TRUE(player.until([&] { return player.tap("btnReceive"), player.sees(home); })) << "the two login days";
    EXPECT_GE(player.server.amount("gem"), 250 + townNumber("home-presents", "welcome", "gives"));
    EXPECT_EQ(gemsInHeader(), player.server.amount("gem"));

    ASSERT_TRUE(goes("btNextPresent", "UIPageMyPage_TomorrowPresent"));
    look("home-tomorrow");
    EXPECT_EQ(texts("_title"), (std::vector<std::string>{"七夜のともしび", "まいばんの灯り", "支給品"}));
    EXPECT_EQ(texts("_countLabel"), (std::vector<std::string>{"あと6回", "", ""}));
    EXPECT_THAT(texts("_labelAmount"), testing::Not(testing::Contains("0個")));
    ASSERT_TRUE(goes("btInfo", "UIPageCommon_OkDialog"));
    ASSERT_TRUE(goes("btOk", "UIPageMyPage_TomorrowPresent"));
    EXPECT_TRUE(goes("btBack", home));
}

TEST_F(Presents, APassCountsByTheTownsDateNotByTheDevices) {
    static const auto system = engine::clockSource.now;
    Hooked clock(engine::clockSource.now, [] { return system() + 365 * 24 * 3600.; });
    ASSERT_TRUE(player.goesHome("unwrapped; own pass 9; wait 1d"));
    ASSERT_TRUE(goes("btDeshi", dialog));
    EXPECT_TRUE(player.text("_labelPremiumDate").ends_with("まで"));
    EXPECT_FALSE(player.finds("_premiumOffer"));
}

TEST_F(Presents, APassThatHeBuysBesideThemIsOfferedNoMore) {
    ASSERT_TRUE(player.goesHome("unwrapped; own gem-paid 300; send supplies gem 1") && goes("btDeshi", dialog));
    ASSERT_TRUE(goes("btnPremium", "UIPageGem_Premium") && goes("btnPremium", "UIPageCommon_YesNoDialog"));
    ASSERT_TRUE(goes("btOk", "UIPageCommon_OkDialog") && goes("btOk", dialog));
    EXPECT_FALSE(player.finds("_premiumOffer")) << "he might pay twice";
}

TEST_F(Presents, WhatTheyBringIsThereAtOnceAndNoneIsLeft) {
    std::string twelve = "unwrapped; own gem 0; send gym mini-kagura";
    for (int more = 0; more < 11; ++more) twelve += "; send gym gem 1";
    ASSERT_TRUE(player.goesHome(twelve) && goes("btDeshi", dialog));
    ASSERT_TRUE(player.until([&] { return player.tap("btnReceive"), player.sees(home); }));
    EXPECT_EQ(gemsInHeader(), 11);
    player.plays(0.8);
    const auto* disciple = SpriteFigure::Find(*player.screen.world.find("disciple"));
    EXPECT_EQ(disciple->motions().at(disciple->playing()).name, "present_prize_after")
        << "he is still glad of the last one";
    player.plays(3);
    EXPECT_NE(player.text("recentLine"), "荷物が届いてるよ。\nタップして受け取って！");
    ASSERT_TRUE(goes("btDeshi", "UIPageMypage_MiniCharacter"));
    player.plays(0.3);
    EXPECT_TRUE(player.finds("btnLeft")) << "his new disciple is the next card";
}

TEST_F(Presents, OneThatHasGoneMeanwhileIsNoGain) {
    ASSERT_TRUE(player.goesHome("unwrapped; own gem 0; send gym gem 5") && goes("btDeshi", dialog));
    player.server.arrange("unwrapped"); // as when another device of his has taken it
    ASSERT_TRUE(goes("btnReceive", "UIPageCommon_OkDialog"));
    EXPECT_TRUE(player.text("_messageLabel").starts_with("その荷物は、もうありません"));
    ASSERT_TRUE(goes("btOk", home));
    EXPECT_EQ(gemsInHeader(), 0);
}

TEST_F(Presents, StarsThatHeIsGivenRaiseHisGradeAtOnce) {
    ASSERT_TRUE(player.goesHome("unwrapped; send gym star 600"));
    EXPECT_EQ(player.text("nowGradeLabel"), "ひとり灯");
    ASSERT_TRUE(goes("btDeshi", dialog));
    ASSERT_TRUE(goes("btnReceive", home));
    EXPECT_EQ(player.text("nowGradeLabel"), "灯籠");
    EXPECT_LT(player.screen.world.root().find("gaugeSlider")->get<engine::UIProgressBar>()->value(), 1);
    ASSERT_TRUE(goes("btNextPresent", "UIPageMyPage_TomorrowPresent"));
    EXPECT_THAT(texts("_labelAmount"),
                testing::Contains(fmt::format("{}個", townNumbers("versus-grades", "4", "supplies").back())));
    ASSERT_TRUE(goes("btBack", home));

    ASSERT_TRUE(goes("btGradeView", "UIPageMypageDialog_SuppliedProductInfo"));
    look("home-grades");
    EXPECT_EQ(player.text("_labelCurrentGrade"), "灯籠");
    EXPECT_THAT(texts("_labelNeedStar"), testing::Contains(std::to_string(townNumber("versus-grades", "4", "from"))));
    EXPECT_TRUE(goes("Sprite_banner", "UIPageGem_Premium"));
}

TEST_F(Presents, CopiesAreMixedOrBecomeCrystalsAndWhoQuitsFindsTheRest) {
    player.registers();
    ASSERT_TRUE(entersTown(player, "own wolf, soul 100; give wolf 3, crane"));
    constexpr const char* waiting = "UIPageMypage_GetCreature";
    const auto reachesThem = [&] {
        return player.until([&] {
            if (!player.page().empty() && !player.sees(waiting) && !player.sees(home) && player.finds(home) &&
                !player.tap("btOK"))
                closesFrontPage(player);
            return player.sees(waiting);
        });
    };
    ASSERT_TRUE(reachesThem());
    look("home-pending");
    ASSERT_TRUE(goes("btGet", "UIPageCommon_CharaMix"));
    look("home-get-again", 3);
    ASSERT_TRUE(goes("btExchange", "UIPageCommon_YesNoDialog"));
    ASSERT_TRUE(goes("btNo", "UIPageCommon_CharaMix"));
    ASSERT_TRUE(goes("btExchange", "UIPageCommon_YesNoDialog"));
    ASSERT_TRUE(goes("btOk", "UIPageCommon_CharaMix"));
    look("home-get-soul", 4.5);
    const int crystals = player.server.amount("soul");
    EXPECT_GT(crystals, 100);
    EXPECT_EQ(player.text("_lblCrystalNum"), std::to_string(crystals));
    player.screen.tap({});

    player.plays(1);
    ASSERT_TRUE(goes("btMix", "UIPageCommon_CharaMix"));
    look("home-get-mix", 1.5);
    ASSERT_TRUE(player.waitsFor(detail));
    EXPECT_EQ(player.server.arrange("tallied mix"), "1");

    player.start();
    ASSERT_TRUE(entersTown(player) && reachesThem());
    EXPECT_EQ(texts("_labelCreatureName").size(), 2u);
    ASSERT_TRUE(goes("btGet", "UIPageCommon_CharaMix"));
    ASSERT_TRUE(meetsUnit(player, "btExchange"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_CharaMix"));
    look("home-get-five", 3);
    ASSERT_TRUE(meetsUnit(player) && leavesDetail());
    EXPECT_TRUE(player.waitsFor(home));
    EXPECT_EQ(player.server.amount("soul"), crystals + (crystals - 100));
    EXPECT_EQ(player.server.amount("crane"), 1);
}

TEST_F(Presents, ACopyThatAnotherDeviceHasSettledBringsNothing) {
    ASSERT_TRUE(player.goesHome("unwrapped; own wolf; send gym wolf") && goes("btDeshi", dialog));
    ASSERT_TRUE(goes("btnReceive", "UIPageCommon_CharaMix"));
    player.plays(3);
    const int id = asks<API_user_mainPage::result>(player)->tmpStockCharaList[0]->ID;
    asks<API_chara_selectOverlapProcessing::result>(
        player, {{"tmp_id", id}, {"result_div", API_chara_selectOverlapProcessing::Crystals}});
    const int crystals = player.server.amount("soul");
    ASSERT_TRUE(goes("btExchange", "UIPageCommon_YesNoDialog") && goes("btOk", "UIPageCommon_OkDialog"));
    EXPECT_TRUE(goes("btOk", home));
    EXPECT_EQ(player.server.amount("soul"), crystals);
}

TEST_F(Presents, ASkinIsSeenBesideTheUnitThatBringsIt) {
    player.registers();
    player.server.at(R"(/appli/user/mainPage.json 1 result={"tmpStockCharaList":[{"GET_DIV":1,"SKIN_GET_DIV":1,)"
                     R"("SKIN_INFO":{"FILE_PATH":"skin-ram-snow"},"charaInfo":{"FILE_PATH":"ram","RARE_RANK":30}}]})");
    ASSERT_TRUE(entersTown(player) && goes("btGet", "UIPageCommon_CharaMix"));
    look("home-get-skin", 3);
    constexpr float halfAPage = 320, halfAnIcon = 54;
    EXPECT_LT(player.screen.world.root().find("skin")->find("_skinIcon")->worldPosition().x, halfAPage - halfAnIcon);
}

TEST_F(Presents, AMixThatFillsAUnitWarnsHimAndLeavesOnlyCrystalsForTheNextCopy) {
    constexpr const char* arrival = "UIPageCommon_CharaMix";
    const auto steps = stepsOf(3);
    const int lacking = 10, all = std::accumulate(steps.begin(), steps.end(), 0);
    const int left = (townNumber("experience", "3", "mixed") - lacking) / 5,
              crystals = left + townNumber("experience", "3", "crystals");
    ASSERT_TRUE(
        player.goesHome(fmt::format("unwrapped; own wolf, soul 0; exp wolf {}; send gym wolf 2", all - lacking)));
    ASSERT_TRUE(goes("btDeshi", dialog) && goes("btnReceive", arrival));
    ASSERT_TRUE(goes("btMix", "UIPageCommon_YesNoDialog"));
    EXPECT_THAT(texts("_labelMixCrystalNum"),
                testing::ElementsAre(testing::HasSubstr(std::to_string(townNumber("experience", "3", "mixed")))));
    const auto worth = testing::HasSubstr(std::to_string(townNumber("experience", "3", "crystals")));
    EXPECT_THAT(player.text("_labelExchangeCrystalNum"), worth);
    EXPECT_TRUE(player.text("_messageLabel").ends_with(fmt::format("魂結晶[FFFFFFFF]{}[-]個[-]", left)))
        << player.text("_messageLabel");
    ASSERT_TRUE(goes("btNo", arrival) && goes("btMix", "UIPageCommon_YesNoDialog")) << "no means no";
    ASSERT_TRUE(player.tap("btOk") && leavesDetail());

    ASSERT_TRUE(player.waitsFor(arrival));
    player.plays(3);
    EXPECT_FALSE(player.tap("btMix"));
    EXPECT_THAT(player.text("_labelExchangeCrystalNext"), worth);
    ASSERT_TRUE(player.tap("btNext"));
    player.plays(4.5);
    EXPECT_EQ(player.text("_lblCrystalNum"), std::to_string(crystals));
    EXPECT_EQ(player.server.amount("soul"), crystals);
}
