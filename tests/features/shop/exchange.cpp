#include "engine/io/clock.hpp"
#include "engine/ui/button.hpp"
#include "shopper.hpp"
#include "support/calls.hpp"
#include "support/logged.hpp"
#include "support/town_tables.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

using testing::HasSubstr;

namespace {

constexpr const char *exchange = "UIPageGem", *asking = "UIPageGem_PurchaseYesNoDialog",
                     *package = "UIPageGem_PackageDialog", *pass = "UIPageGem_Premium",
                     *web = "UIPageCommon_WebViewDialog";

struct Exchange : Shopper {
    const int price = townNumber("shop-wares", "versus-5", "price"); ///< of five tickets
    const int purse = 4 * price + 10;
    const std::string pursed = "own gem " + std::to_string(purse) + ", gem-paid 0, ticket-versus 0";
    bool enters(const std::string& setUps) {
        return player.goesHome(setUps) && player.until([&] { return player.tap("btGem"); });
    }
    bool canPress(const char* button) {
        return player.screen.world.root().find(button)->get<engine::UIButton>()->enabled();
    }
};

} // namespace

TEST_F(Exchange, HeStatesHisAgeTradesMedalsAndBuysThePass) {
    ASSERT_TRUE(enters("unwrapped; own gem 250, gem-paid 0, medal-versus 5, medal-quest 22"));
    Calls ages("shop/setAge");
    ASSERT_TRUE(on("UIPageGem_CheckAge", "btnAge1") && on("UIPageCommon_YesNoDialog", "btNo") &&
                player.waitsFor("UIPageGem_CheckAge"));
    player.look("shop-age");
    const std::string age = player.text("age2");
    ASSERT_TRUE(goes("btnAge2", "UIPageCommon_YesNoDialog"));
    EXPECT_THAT(player.text("_messageLabel"), HasSubstr(age));
    ASSERT_TRUE(confirms() && player.waitsFor(exchange));
    EXPECT_THAT(ages.sent("age_div"), testing::ElementsAre("2"));
    EXPECT_EQ(AppGNaviStaticParam::Instance()->PurchaseLimit, 20000);
    player.look("shop-gem");

    // Without paid gems the pass leads back to the exchange.
    ASSERT_TRUE(picks("プレミアムパス 7日") && player.waitsFor(pass));
    player.plays(0.3);
    player.look("shop-premium");
    EXPECT_EQ(player.text("_requireGemLabel"), "100ジェム");
    ASSERT_TRUE(player.tap("btnPremium") && player.waitsFor("UIPageCommon_YesNoDialog"));
    EXPECT_THAT(player.text("_messageLabel"), HasSubstr("有償ジェムが不足"));
    ASSERT_TRUE(confirms() && on(exchange, "Tab3"));
    player.plays(0.3);
    player.look("shop-medals");
    ASSERT_TRUE(picks("有償ジェム 100個") && player.waitsFor(asking));
    player.look("shop-confirm");
    EXPECT_EQ(player.text("_ownerTicketLabel"), "所持数 5枚");
    ASSERT_TRUE(player.tap("btOk"));
    EXPECT_THAT(reads(), HasSubstr("有償ジェムを手に入れました"));
    EXPECT_EQ(player.text("_labelGemFree"), "100個");
    EXPECT_EQ(player.server.amount("medal-versus"), 0);

    player.plays(1);
    ASSERT_TRUE(on(exchange, "Tab1") && picks("プレミアムパス 7日") && on(pass, "btnPremium"));
    ASSERT_TRUE(on("UIPageCommon_YesNoDialog", "btNo") && on(pass, "btnPremium") && confirms());
    EXPECT_THAT(reads(), HasSubstr("まで使えます"));
    ASSERT_TRUE(player.waitsFor("UIPageMypage_Main"));
    expectGems(250);
    EXPECT_EQ(player.server.amount("pass"), 7);
    EXPECT_FALSE(AppGNaviStaticParam::Instance()->PremiumDate.empty());

    // The pass wakes the owl, and today's box waits among his presents.
    ASSERT_TRUE(player.tap("btRecommended") && on("UIPageMypage_RecommendedDialog", "btNavigation"));
    ASSERT_TRUE(tapsText("UIPageMypageDialog_NavigatorSelect", "_label", "夜ふかしのフミ") &&
                player.tap("CloseButton"));
    ASSERT_TRUE(player.waitsFor("UIPageMypage_RecommendedDialog"));
    player.plays(0.5);
    EXPECT_EQ(player.text("_navigatorNabel"), "夜ふかしのフミ");
    ASSERT_TRUE(on("UIPageMypage_RecommendedDialog", "bt_back") && on("UIPageMypage_Main", "btDeshi"));
    EXPECT_TRUE(player.until([&] {
        if (player.sees("UIPageMypage_Present") && shows("プレミアム支給品")) return true;
        player.tap("btnReceive") || player.tap("btnSuppliedReceive");
        return false;
    }));
}

TEST_F(Exchange, WhoTapsOnBuysNothingUnread) {
    ASSERT_TRUE(enters("own gem 130") && statesAge() && on(exchange, "Tab2"));
    ASSERT_TRUE(picks("金のびん") && player.waitsFor(asking));
    const Vec2 yes = player.screen.world.root().find("btOk")->worldPosition().xy(); // its price lies below
    for (double rhythm : {0.2, 0.4, 0.6}) {
        ASSERT_TRUE(player.tap("btNo") && player.waitsFor(exchange));
        player.plays(1);
        for (int taps = 0; taps < 4; ++taps) player.screen.tap(yes), player.plays(rhythm);
        EXPECT_EQ(player.server.amount("gem"), 130) << rhythm;
        ASSERT_TRUE(player.waitsFor(asking));
    }
    ASSERT_TRUE(player.tap("btOk"));
    EXPECT_THAT(reads(), HasSubstr("金のびん"));
    expectGems(70);
}

TEST_F(Exchange, WithALongPassHeIsToldWhyHeGetsNoOther) {
    ASSERT_TRUE(enters("unwrapped; own pass 90, gem-paid 300") && statesAge() && picks("プレミアムパス 30日"));
    ASSERT_TRUE(on(pass, "btnPremium") && confirms());
    EXPECT_EQ(reads(), "パスは、まだたっぷり残っています。");
    EXPECT_EQ(player.server.amount("gem-paid"), 300);
}

TEST_F(Exchange, APackageIsSoldOutAndItsGoodsAreInHisList) {
    ASSERT_TRUE(enters("own gem 450, gem-paid 0, ticket-gold 0") && statesAge() && player.tap("Tab2"));
    ASSERT_TRUE(picks("今週の福袋") && player.waitsFor(package));
    player.look("shop-package");
    EXPECT_THAT(player.text("_salesPeriodLabel"), HasSubstr("あと"));
    const auto cost = std::to_string(townNumber("shop-wares", "lucky", "price"));
    EXPECT_EQ(player.text("_ticketItemAmountLabel"), "ジェム" + cost + "個");
    EXPECT_THAT(texts("_itemLabel"),
                testing::Contains(fmt::format("魂結晶 {}個", townNumbers("shop-wares", "lucky", "gives").back())));
    ASSERT_TRUE(player.tap("PurchaseButton") && player.waitsFor(asking));
    EXPECT_EQ(player.text("_productLabel"), "今週の福袋 1個");
    EXPECT_EQ(player.text("_ticketLabel"), "ジェム " + cost + "個");
    ASSERT_TRUE(player.tap("btNo"));
    expectGems(450);
    ASSERT_TRUE(picks("今週の福袋") && on(package, "PurchaseButton") && on(asking, "btOk"));
    reads();
    expectGems(250);

    player.plays(1);
    player.look("shop-items");
    EXPECT_TRUE(player.finds("home-stamp-sold-out"));
    ASSERT_TRUE(picks("今週の福袋") && player.waitsFor(package));
    EXPECT_EQ(player.text("_productInventoryFiguresLabel"), "0/1");
    EXPECT_FALSE(canPress("PurchaseButton"));
    ASSERT_TRUE(player.tap("BackButton") && player.waitsFor(exchange));
    player.server.arrange("wait week");
    ASSERT_TRUE(picks("今週の福袋") && player.waitsFor(package));
    EXPECT_TRUE(canPress("PurchaseButton")) << "in a new week it is there anew, though the page is old";
    ASSERT_TRUE(player.tap("BackButton") && on(exchange, "btItemList") && player.waitsFor("UIPageCommon_ItemList"));
    player.plays(0.5);
    EXPECT_TRUE(shows("金のつづら券"));
}

TEST_F(Exchange, APackageWhoseTimeIsUpCannotBeBought) {
    ASSERT_TRUE(enters("own gem 450; wait week; stop; wait 604798") && statesAge() && player.tap("Tab2"));
    ASSERT_TRUE(picks("今週の福袋") && player.waitsFor(package));
    engine::missedTime += 3;
    player.plays(0.6);
    EXPECT_EQ(player.text("_salesPeriodLabel"), "時間切れ");
    EXPECT_FALSE(canPress("PurchaseButton"));

    player.server.arrange("wait 3");
    ASSERT_TRUE(on(package, "BackButton") && picks("今週の福袋") && player.waitsFor(package));
    EXPECT_TRUE(canPress("PurchaseButton")) << "the new week's";
}

TEST_F(Exchange, OfAWareThatLacksItsPictureHeIsTold) {
    ASSERT_TRUE(enters("") && statesAge() && on(exchange, "btnClose") && player.waitsFor(home));
    player.server.at(R"(/appli/shop/getList.json 1 result={"CheckAgeFlg":1,"shopItem":[{"SHOP_DIV_CODE":1,)"
                     R"("ITEM_NAME":"提灯","END_DATE":"2027-01-31T10:00:00Z","IS_ENABLE":1,"REMAIN_SECOND":-1}]})");
    Logged log;
    ASSERT_TRUE(on(home, "btGem") && picks("提灯"));
    EXPECT_EQ(reads(), "データを正しく読み込めませんでした。");
    EXPECT_GT(log.count("FILE_PATH"), 0);
    EXPECT_GT(log.count("(2027-01-31T10:00:00Z)"), 0) << "its end reads as none";
}

TEST_F(Exchange, WhateverBefallsTheAnswerItIsPaidOnce) {
    ASSERT_TRUE(enters(pursed) && statesAge() && player.tap("Tab2"));
    player.plays(0.2);
    EXPECT_TRUE(shows("ジェム" + std::to_string(price) + "個"));
    int bought = 0;
    for (std::string mishap : {"cut", "garbage", "code=9001"}) {
        SCOPED_TRACE(mishap);
        player.server.at("/appli/shop/execute.json 1 " + mishap);
        ASSERT_TRUE(picks("対戦チケット") && on(asking, "btOk"));
        player.tap("btOk");
        ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
        player.server.restart();
        ASSERT_TRUE(player.tap("btOk"));
        EXPECT_THAT(reads(), HasSubstr("手に入れました"));
        expectGems(purse - price * ++bought);
        EXPECT_EQ(player.server.amount("ticket-versus"), 5 * bought);
        player.plays(1);
    }

    player.server.arrange("own gem 3"); // spent on another device
    ASSERT_TRUE(picks("対戦チケット") && on(asking, "btOk"));
    EXPECT_EQ(reads(), "ジェムが足りません。");
    expectGems(3);
    EXPECT_TRUE(player.until([&] { return player.text("_labelGemSum") == "3個"; }, 2)) << "the page counts anew";
    EXPECT_TRUE(player.finds("home-tag-short")) << "he can't pay for them any more";
}

TEST_F(Exchange, KilledOnTheWayHeHasPaidOnceOrNotAtAll) {
    const struct {
        const char* when;
        bool pays;
    } kills[] = {{"asked", false}, {"cut", true}, {"answered", true}};
    ASSERT_TRUE(player.goesHome(pursed));
    knowsTheTown(player);
    int bought = 0;
    for (auto [when, pays] : kills) {
        SCOPED_TRACE(when);
        ASSERT_TRUE(on(home, "btGem") && on(exchange, "Tab2") && picks("対戦チケット") && player.waitsFor(asking));
        if (when == std::string("cut")) player.server.at("/appli/shop/execute.json 1 cut");
        if (pays)
            ASSERT_TRUE(player.tap("btOk") &&
                        player.until([&] { return player.isAsked() || player.sees("UIPageCommon_OkDialog"); }));
        player.takes("first");
        ASSERT_TRUE(player.goesHome());
        bought += pays;
        expectGems(purse - price * bought);
        EXPECT_EQ(player.server.amount("ticket-versus"), 5 * bought);
    }
}

TEST_F(Exchange, FromItsLegalPageHomeIsHome) {
    const auto goesHome = [&] {
        return player.until(
                   [&] { return player.sees(exchange) || (player.sees("UIPageGem_CheckAge") && statesAge()); }) &&
               goes("btnExchangeAct", web) && goes("btn_back", exchange) && goes("btnSettlement", web) &&
               tapsText(web, "", "ホームへもどる") && player.waitsFor(home, 10);
    };
    EXPECT_TRUE(enters("") && goesHome()) << player.page();
    knowsTheTown(player);
    EXPECT_TRUE(opensCell(player, "ShopCell") && on("UIPageShop_Main", "btGemBuy") && goesHome()) << player.page();
}
