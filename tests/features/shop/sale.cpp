#include "shopper.hpp"
#include "support/current_pages.hpp"
#include "support/town_tables.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

constexpr const char* list = "UIPageShop_SellCreature";

struct Sale : Shopper {
    const int spent = stepsOf(3)[0] + 10;

    /// The first in the list is the only one of this week's attribute that he has grown.
    void SetUp() override {
        ASSERT_TRUE(visitsMerchant(fmt::format("own soul 10, skin-ram-snow; exp ram {}", spent)) &&
                    on("UIPageShop_Main", "btSellCreature") && player.waitsFor(list));
    }

    bool offersTheFirst() {
        player.screen.tap({-176, 220});
        return player.until([&] {
            return player.sees(detail) && (player.tap("btExchangeCrystal") || (player.tap("btFrontToBack"), false));
        }) && player.waitsFor("UIPageCommon_YesNoDialog");
    }
    /// Closes what lies above, until this page is in front.
    bool returnsTo(const char* page) {
        return player.until([&] {
            if (!player.page().empty() && !player.sees(page))
                player.tap("btOk") || player.tap("btCancelBack") || player.tap("btCancelFront");
            return player.sees(page);
        });
    }
};

} // namespace

TEST_F(Sale, AGrownServantGivesItsExpBack) {
    player.plays(0.3);
    player.look("shop-sell");
    ASSERT_TRUE(goes("btInfo", "UIPageCommon_OkDialog") && goes("btOk", list) && player.tap("btInfoSelector"));
    EXPECT_EQ(player.text("_labelInfoDisplay"), "スピード");
    ASSERT_TRUE(offersTheFirst());
    EXPECT_THAT(player.text("_messageLabel"), testing::HasSubstr(std::to_string(10 + spent)));
    ASSERT_TRUE(confirms());
    EXPECT_EQ(reads(), "解放値をスポイルし、\n魂結晶に還元しました。");
    ASSERT_TRUE(returnsTo(list));
    EXPECT_EQ(player.text("_labelCurrentCrystalNum"), std::to_string(10 + spent));
    EXPECT_EQ(player.server.amount("soul"), 10 + spent);
    EXPECT_TRUE(shows("残り回数 : 2 / 3"));

    player.screen.tap({-176, 220});
    ASSERT_TRUE(player.waitsFor(detail));
    EXPECT_EQ(player.text("_labelHaveCrystal"), fmt::format("{}個", 10 + spent));
    EXPECT_EQ(player.text("backLevel"), "(0/4)");
    EXPECT_TRUE(shows("残り2回"));
    player.tap("btExchangeCrystal");
    player.plays(0.5);
    EXPECT_TRUE(player.sees(detail)) << "nothing is left to give back";
    ASSERT_TRUE(returnsTo(list));
    EXPECT_TRUE(goes("btBack", "UIPageShop_Main"));
}

TEST_F(Sale, ASkinThatAServantPutsOnShowsInTheList) {
    player.screen.tap({-176, 220});
    ASSERT_TRUE(player.until(
        [&] { return player.tap("btEquip") || (player.tap("btShowSkinList") || player.tap("btBackToFront"), false); }));
    player.plays(1);
    ASSERT_TRUE(returnsTo(list));
    const auto* card = currentPages().CurrentPage()->object()->below<UICommonObject_CharacterThumbnail>();
    EXPECT_EQ(card->CharacterInfo()->FILE_PATH(), "skin-ram-snow");
}

TEST_F(Sale, CrystalsFromTheExchangeCountAtOnce) {
    ASSERT_TRUE(player.tap("btGem_sub") && on("UIPageGem", "Tab2") && picks("今週の福袋"));
    ASSERT_TRUE(on("UIPageGem_PackageDialog", "PurchaseButton") && on("UIPageGem_PurchaseYesNoDialog", "btOk"));
    reads();
    player.plays(1);
    ASSERT_TRUE(on("UIPageGem", "btnClose") && player.waitsFor(list));
    EXPECT_TRUE(player.until([&] { return player.text("_labelCurrentCrystalNum") == "60"; }, 3));
}

TEST_F(Sale, WhenNothingIsTakenAnyMoreHeIsLedBack) {
    player.server.arrange("wait 21d");
    ASSERT_TRUE(offersTheFirst() && confirms());
    ASSERT_TRUE(returnsTo("UIPageShop_Main")) << player.page();
    EXPECT_FALSE(player.finds("btSellCreature"));
    EXPECT_EQ(player.server.amount("soul"), 10);
}
