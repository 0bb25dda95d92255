#include "app/tutorial/app_tutorial_manager.hpp"
#include "features/shop/draw/ui_object_gacha_gacha_info.hpp"
#include "features/shop/draw/ui_object_gacha_gacha_menu.hpp"
#include "shopper.hpp"
#include "support/calls.hpp"
#include "support/current_pages.hpp"
#include "support/outage.hpp"
#include "support/town_tables.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <set>

using testing::HasSubstr;

namespace {

constexpr const char *tent = "UIPageShop_Main", *box = "UIPageCommon_GachaBox", *arrival = "UIPageCommon_CharaMix";
constexpr const char* results = "UIPageGacha_ResultList";

struct Draw : Shopper {
    std::string boxInTheMiddle() {
        player.plays(1);
        auto* current = player.screen.world.find<UIObjectGacha_GachaMenu>()->Current();
        return std::abs(current->object()->worldPosition().x) < 1 ? current->PageInfo()->GACHA_NAME : "none";
    }
    bool slidesTo(const std::string& name) {
        for (int i = 0; i < 5 && boxInTheMiddle() != name; ++i) player.tap("btSlideRight");
        return boxInTheMiddle() == name;
    }

    /// Taps through the box and a unit's arrival; of a copy he makes what `choice` says. Returns the button he took.
    std::string meetsUnit(const std::string& choice) {
        std::string taken;
        int frame = 0;
        auto hurries = [&] {
            if (++frame % 8 == 0) player.screen.tap({0, 300});
        };
        player.until([&] {
            if (player.sees(arrival))
                for (auto& button : {choice, std::string("btNext")})
                    if (player.tap(button)) return taken = button, true;
            return hurries(), false;
        });
        player.until([&] {
            if (player.sees("UIPageCommon_YesNoDialog")) player.tap("btOk");
            if (player.sees("UIPageCommon_ServantDetail")) player.tap("btCancelFront") || player.tap("btCancelBack");
            if (player.sees(arrival)) hurries();
            return player.sees(box) || player.sees(tent) || player.sees(results);
        });
        return taken;
    }
    int waiting() {
        const auto stock = player.server.arrange("stock");
        return stock.empty() ? 0 : 1 + int(std::ranges::count(stock, ','));
    }
};

} // namespace

TEST_F(Draw, TheBoxesSlideRoundAndEachTellsOfItself) {
    ASSERT_TRUE(visitsMerchant(fmt::format("own gem {}, gem-paid 0", aDraw() - 1)));
    EXPECT_EQ(boxInTheMiddle(), "月見のつづら");
    const auto* moon = player.screen.world.find<UIObjectGacha_GachaMenu>()->Current()->object();
    const std::string period = moon->find("_labelGachaPeriod")->below<UILabel>()->text();
    const std::string start = period.substr(period.find("～") - 11, 11);
    EXPECT_FALSE(period.ends_with(start)) << period;
    EXPECT_FALSE(player.finds("_emptyView"));
    player.look("shop-main");
    ASSERT_TRUE(goes("btTips", "UIPageCommon_OkDialog") && goes("btOk", tent) && player.tap("btGachaPlay1"));
    EXPECT_EQ(reads(), "必要なジェムが不足しています。");
    ASSERT_TRUE(on(tent, "objThumbnail") && on("UIPageCommon_ServantDetail", "btCancelFront"));

    ASSERT_TRUE(on(tent, "btSlideLeft"));
    EXPECT_EQ(boxInTheMiddle(), townRows("shop-boxes").back()["name"]);
    ASSERT_TRUE(slidesTo("金のつづら"));
    player.look("shop-single");
    EXPECT_FALSE(player.tap("btGachaPlay6"));
    ASSERT_TRUE(player.tap("btInfo") && player.waitsFor("UIPageCommon_WebViewDialog"));
    player.plays(0.5);
    player.look("shop-odds");
    EXPECT_EQ(player.text("pageTitle"), "金のつづらの提供割合");
    ASSERT_TRUE(player.tap("btn_back") && player.waitsFor(tent));

    player.screen.drag({-100, 0}, {100, 0});
    player.screen.pointer.release();
    EXPECT_EQ(boxInTheMiddle(), "星くずのつづら");
    ASSERT_TRUE(player.tap("btnShare") && player.waitsFor("UIPageCommon_ShareDialog"));
}

TEST_F(Draw, WhileTheMerchantIsAwayTheRestOfTheTownIsOpen) {
    ASSERT_TRUE(player.goesHome());
    knowsTheTown(player);
    beginOutage(player, {"gacha/getList", "chara/getSaleList"}, "status=500");
    ASSERT_TRUE(opensCell(player, "ShopCell") && givesUp(player));
    ASSERT_TRUE(player.until([&] { return player.tap("btNext"); }, 10)) << "nothing lies over the title";
    EXPECT_TRUE(player.waitsFor("UIPageMypage_Main"));
}

TEST_F(Draw, TheNavigatorsAdviceLeadsToTheFreeBoxOnce) {
    ASSERT_TRUE(player.goesHome());
    knowsTheTown(player);
    ASSERT_TRUE(goes("btRecommended", "UIPageMypage_RecommendedDialog") && player.tap("bt_start"));
    ASSERT_TRUE(player.waitsFor(tent));
    EXPECT_EQ(boxInTheMiddle(), "今夜のおまけ");
    ASSERT_TRUE(goes("btMain", "UIPageMypage_Main") && opensCell(player, "ShopCell") && player.waitsFor(tent));
    EXPECT_EQ(boxInTheMiddle(), "月見のつづら");
}

TEST_F(Draw, TheBoxWaitsForATapAndThenPlaysToItsEnd) {
    ASSERT_TRUE(visitsMerchant(fmt::format("own gem {}; dice 2", sixDraws())));
    ASSERT_TRUE(on(tent, "btGachaPlay6") && confirms() && player.waitsFor(box));
    for (auto [name, wait] : {std::pair{"falls", 0.5}, {"lands", 0.3}, {"waits", 8}})
        player.plays(wait), player.look(std::string("shop-box-") + name);
    ASSERT_TRUE(player.sees(box));
    player.screen.tap({0, 0});
    for (auto [name, wait] :
         {std::pair{"shakes", 0.6}, {"opens", 0.35}, {"bottles", 0.7}, {"bottle", 1.1}, {"swells", 0.35}})
        player.plays(wait), player.look(std::string("shop-box-") + name);
    EXPECT_TRUE(player.waitsFor(arrival, 3));
}

TEST_F(Draw, SixComeOneByOneAndHeIsBackAtTheSameBox) {
    ASSERT_TRUE(
        visitsMerchant("own ticket-draw 5, soul 0, golem, turtle, boar, mole, kiln, snail, frog, crab, moth; dice 3"));
    ASSERT_TRUE(slidesTo("闇商人のつづら") && player.tap("btGachaPlay6") &&
                player.waitsFor("UIPageCommon_YesNoDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "つづら券を5枚使用します。");
    ASSERT_TRUE(confirms());
    std::multiset<std::string> taken;
    for (int unit = 0; unit < 6; ++unit) taken.insert(meetsUnit(taken.contains("btMix") ? "btExchange" : "btMix"));
    EXPECT_THAT(taken, testing::IsSupersetOf({"btNext", "btMix", "btExchange"}));

    ASSERT_TRUE(player.sees(tent));
    EXPECT_EQ(boxInTheMiddle(), "闇商人のつづら");
    EXPECT_EQ(waiting(), 0);
    EXPECT_EQ(player.server.amount("ticket-draw"), 0);
    EXPECT_EQ(player.server.arrange("tallied mix"), "1");
    EXPECT_GT(player.server.amount("soul"), 0);
}

TEST_F(Draw, KilledInTheMiddleHeFindsExactlyTheRestAtHome) {
    ASSERT_TRUE(visitsMerchant(fmt::format("own gem {}, gem-paid 0; dice 2", sixDraws() + 50)));
    ASSERT_TRUE(on(tent, "btGachaPlay6") && confirms());
    meetsUnit("btMix"), meetsUnit("btMix");
    player.takes("first");
    ASSERT_TRUE(entersTown(player));
    ASSERT_TRUE(player.waitsFor("UIPageMypage_GetCreature"));
    EXPECT_EQ(waiting(), 4);
    expectGems(50);
    Calls settled("chara/selectOverlapProcessing");
    ASSERT_TRUE(player.tap("btGet"));
    player.until(
        [&, frame = 0]() mutable {
            if (player.sees("UIPageCommon_ServantDetail")) player.tap("btCancelFront") || player.tap("btCancelBack");
            if (player.sees("UIPageCommon_YesNoDialog")) player.tap("btOk");
            if (player.sees(arrival) && !player.tap("btMix") && !player.tap("btNext") && ++frame % 8 == 0)
                player.screen.tap({0, 300});
            return player.sees("UIPageMypage_Main");
        },
        120);
    EXPECT_EQ(settled.sent("tmp_id").size(), 4u);
    EXPECT_EQ(waiting(), 0);
}

TEST_F(Draw, WhateverBefallsTheAnswerItIsPaidOnce) {
    int gems = 10 * aDraw();
    ASSERT_TRUE(visitsMerchant(fmt::format("own gem {}, gem-paid 0", gems)));
    for (std::string mishap : {"cut", "garbage", "status=500", "code=9001"}) {
        SCOPED_TRACE(mishap);
        player.server.at("/appli/gacha/execute.json 1 " + mishap);
        ASSERT_TRUE(on(tent, "btGachaPlay1"));
        player.tap("btGachaPlay1");
        ASSERT_TRUE(confirms());
        player.tap("btOk");
        ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
        player.server.restart();
        ASSERT_TRUE(player.tap("btOk") && player.waitsFor(box));
        expectGems(gems -= aDraw());
        EXPECT_EQ(waiting(), 1);
        meetsUnit("btMix");
    }

    // Killed before he hears, he finds it at home.
    player.server.at("/appli/gacha/execute.json 1 cut");
    ASSERT_TRUE(on(tent, "btGachaPlay1") && confirms() && player.until([&] { return player.isAsked(); }));
    player.takes("first");
    ASSERT_TRUE(entersTown(player) && player.waitsFor("UIPageMypage_GetCreature"));
    EXPECT_EQ(texts("_labelCreatureName").size(), 1u);
    expectGems(gems - aDraw());
}

TEST_F(Draw, WhoTapsOnWhileItBeginsDrawsOnce) {
    ASSERT_TRUE(visitsMerchant(fmt::format("own gem {}, gem-paid 0", 3 * sixDraws())));
    const engine::Vec2 button = player.screen.world.root().find("btGachaPlay6")->worldPosition().xy();
    EXPECT_THAT(texts("onePrice"), testing::Contains(fmt::format("{}個", aDraw())));
    EXPECT_THAT(texts("sixPrice"), testing::Contains(fmt::format("{}個", sixDraws())));
    ASSERT_TRUE(on(tent, "btGachaPlay6") && player.waitsFor("UIPageCommon_YesNoDialog"));
    EXPECT_THAT(player.text("_messageLabel"), HasSubstr(fmt::format("を{}個", sixDraws())));
    ASSERT_TRUE(player.tap("btNo") && on(tent, "btGachaPlay6") && confirms());
    ASSERT_TRUE(player.until([&] {
        if (player.sees("UIPageCommon_YesNoDialog")) player.tap("btOk");
        player.screen.pointer.press(button), player.screen.pointer.release();
        return player.sees(box);
    }));
    expectGems(2 * sixDraws());
    EXPECT_EQ(waiting(), 6);
}

TEST_F(Draw, OnlyAGoldBottleTakesTheTimeForFireworks) {
    ASSERT_TRUE(visitsMerchant("own ticket-gold 1; dice 3"));
    std::vector<int> frames;
    for (auto* name : {"金のつづら", "今夜のおまけ"}) {
        ASSERT_TRUE(slidesTo(name) && player.tap("btGachaPlay1") && confirms() && player.waitsFor(box));
        player.plays(2);
        player.screen.tap({0, 0});
        frames.push_back(0);
        ASSERT_TRUE(player.until([&] {
            if (++frames.back() == 100 && frames.size() == 1) player.screen.shot(), player.screen.keep("shop-box-gold");
            return player.finds(arrival);
        }));
        meetsUnit("btMix");
    }
    EXPECT_NEAR(frames[0] - frames[1], 12, 1);
}

TEST_F(Draw, TheSkinsOnSaleAreOneTapAwayAndLeadBack) {
    ASSERT_TRUE(visitsMerchant(""));
    ASSERT_TRUE(goes("btMenuSkin", "UIPageOther_SkinList"));
    EXPECT_TRUE(player.finds("UIObject_SkinOnSale"));
    EXPECT_TRUE(goes("btBack", tent));
}

TEST_F(Draw, AnEndedBoxIsRefusedAndNoBoxesLeaveAWayOn) {
    ASSERT_TRUE(visitsMerchant("own gem 500, gem-paid 0"));
    player.server.arrange("wait week");
    ASSERT_TRUE(on(tent, "btGachaPlay1") && confirms());
    EXPECT_EQ(reads(), "公開期間は終了しました。");
    expectGems(500);
    player.plays(1);

    player.server.at("/appli/gacha/execute.json 1 result={}");
    ASSERT_TRUE(on(tent, "btGachaPlay1") && confirms() && player.until([&] { return player.isAsked(); }, 10));
    ASSERT_TRUE(player.tap("btOk") && player.until([&] { return !player.finds("btOk"); }));
    expectGems(400); // the new week's box was there

    player.server.at("/appli/gacha/getList.json 1 result={}\n/appli/chara/getSaleList.json 1 result={}");
    ASSERT_TRUE(player.waitsFor(tent));
    currentPages().PageOpen("RES_ID_UIPAGECOMMON_GACHABOX"); // without a draw
    player.plays(0.2);
    ASSERT_TRUE(player.waitsFor(tent));
    EXPECT_FALSE(player.finds("btGachaPlay1") || player.finds("btSellCreature"));
    EXPECT_TRUE(player.finds("_emptyView"));
    EXPECT_TRUE(player.tap("btMain") && settlesAtHome(player));
}

TEST_F(Draw, ATicketThatHasGoneElsewhereIsGoneHereOnceItIsRefused) {
    ASSERT_TRUE(visitsMerchant("own ticket-gold 1") && slidesTo("金のつづら"));
    EXPECT_EQ(player.text("_requireItemNumLabel"), "1枚");
    player.server.arrange("own ticket-gold 0");
    ASSERT_TRUE(player.tap("btGachaPlay1") && confirms());
    reads();
    player.plays(1);
    EXPECT_EQ(player.text("_requireItemNumLabel"), "0枚");
    ASSERT_TRUE(player.tap("btGachaPlay1"));
    EXPECT_EQ(reads(), "必要な金のつづら券が不足しています。");
}

TEST_F(Draw, ANewDaysTicketIsThereWhileHeStandsInTheTent) {
    ASSERT_TRUE(visitsMerchant("own ticket-daily 0") && slidesTo("今夜のおまけ") && player.tap("btGachaPlay1"));
    EXPECT_EQ(reads(), "必要な今夜のおまけ券が不足しています。");
    player.server.arrange("wait day");
    ASSERT_TRUE(on(tent, "btGachaPlay1") && confirms());
    EXPECT_TRUE(player.waitsFor(box));
}

TEST_F(Draw, WhatTheExchangeGivesIsThereAtOnce) {
    ASSERT_TRUE(visitsMerchant("own gem 250, gem-paid 0, ticket-gold 0, soul 10"));
    ASSERT_TRUE(on(tent, "btGemBuy") && on("UIPageGem", "Tab2") && picks("今週の福袋"));
    ASSERT_TRUE(on("UIPageGem_PackageDialog", "PurchaseButton") && on("UIPageGem_PurchaseYesNoDialog", "btOk"));
    reads();
    player.plays(1);
    ASSERT_TRUE(on("UIPageGem", "btnClose") && on(tent, "btSellCreature") &&
                player.waitsFor("UIPageShop_SellCreature"));
    EXPECT_EQ(player.text("_labelCurrentCrystalNum"), "60");
    ASSERT_TRUE(player.tap("btShop") && player.waitsFor(tent));
    ASSERT_TRUE(slidesTo("金のつづら") && player.tap("btGachaPlay1") && confirms());
    EXPECT_TRUE(player.waitsFor(box));
}

TEST_F(Draw, TheTutorialsSixCanBeDrawnAnewAndCostNothing) {
    ASSERT_TRUE(player.goesHome("own gem 250, gem-paid 0; dice 4"));
    AccountManager::Instance().TutorialStep = "S0210_GACHA";
    auto tutorial = AppTutorialManager::Instance();
    tutorial->UpdateTutorialStep();
    tutorial->StartTutorial(currentPages());
    for (auto way : {"btRetry", "btNext"}) {
        for (int unit = 0; unit < 6; ++unit) ASSERT_FALSE(meetsUnit("btMix").empty()) << way << unit;
        ASSERT_TRUE(on(results, "UICommonObject_CharacterThumbnail") && player.waitsFor(detail));
        constexpr engine::Vec2 close{-248, -508}; // 引きなおす lies below it
        for (int taps = 0; taps < 4; ++taps) player.screen.tap(close), player.plays(0.3);
        ASSERT_TRUE(player.waitsFor(results)) << "who taps a card away twice gives nobody up unread";
        player.look("shop-results");
        ASSERT_TRUE(player.tap(way));
    }
    EXPECT_TRUE(player.until([&] { return tutorial->NowStep() == AppTutorialManager::S0220_SHOP; }));
    expectGems(250);
}

TEST(PickupRiddle, NamesUpToThreeWithoutTheirTitles) {
    List<API_common::charaInfo> pickups;
    for (auto name : {"【十五夜】ツキウサギ", "センバヅル", "ガンドウ"}) {
        pickups.add().ITEM_NAME = name;
        const auto riddle = UIObjectGacha_GachaMenu::getShareWord(pickups);
        EXPECT_THAT(riddle, testing::AllOf(HasSubstr("ツキウサギ"), HasSubstr(pickups.size() > 1 ? name : ""),
                                           testing::Not(HasSubstr("】"))));
    }
    pickups.add();
    EXPECT_THAT(UIObjectGacha_GachaMenu::getShareWord(pickups), HasSubstr("ピックアップ無し"));
}
