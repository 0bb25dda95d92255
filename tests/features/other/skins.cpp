#include "core/widgets.hpp"
#include "support/evening.hpp"
#include "support/outage.hpp"
#include "support/town_tables.hpp"

struct Skins : Evening {
    static constexpr const char* list = "UIPageOther_SkinList";
    bool opens(const std::string& setUps) { return player.goesHome(setUps) && picksFromMenu(player, "btMenuSkin"); }
};

TEST_F(Skins, OneThatHeBuysMovesToHisOwn) {
    ASSERT_TRUE(opens("own gem 1000, kagura, fumi, daruma, ram, skin-ram-snow") && player.waitsFor(list));
    look("other-skins");
    const auto ofHeroes = std::ranges::count_if(player.screen.world.root().all<UISprite>(), [](auto* mark) {
        return mark->name() == "_mastery" && mark->object()->activeInTree() &&
               mark->sprite().starts_with("CommonUI_ico_mastery_");
    });
    EXPECT_EQ(ofHeroes, 3) << "the looks of Tsubame, Kagura and Fumi have the mark of their mastery";
    ASSERT_TRUE(player.tap("Tab2"));
    look("other-skins-sale");
    const auto onSale = texts("_ticketLabel");
    ASSERT_FALSE(onSale.empty());
    for (auto& price : onSale) EXPECT_TRUE(price.starts_with("ジェム ") && !price.ends_with(" 0個")) << price;

    ASSERT_TRUE(goes("UIObject_SkinOnSale", detail));
    look("other-skin-detail");
    for (auto* button : player.screen.world.root().all<UIButton>())
        if (button->name() == "btBuy" && button->object()->activeInTree()) {
            EXPECT_NEAR(button->object()->worldPosition().x, 0, 20) << "the one that he has tapped is in the middle";
            break;
        }
    constexpr Vec2 twice{48, -388}; // on 購入, and then on 購入する
    for (int taps = 0; taps < 4; ++taps) player.screen.tap(twice), player.plays(0.3);
    EXPECT_EQ(player.server.amount("gem"), 1000) << "he hasn't read what he is asked";
    ASSERT_TRUE(player.waitsFor("UIObjectCommon_SkinConfirm"));
    EXPECT_TRUE(std::ranges::count(onSale, "ジェム " + player.text("_priceLabel"))) << player.text("_priceLabel");
    ASSERT_TRUE(player.until(
        [&] {
            if (player.sees(detail) && player.server.amount("gem") < 1000) return true;
            if (!player.sees(detail)) player.tap("btOk") || player.tap("btOK");
            return false;
        },
        10))
        << player.page();
    EXPECT_EQ(gemsInHeader(), player.server.amount("gem"));
    EXPECT_TRUE(player.finds("btEquip")) << "it can be put on here";
    beginOutage(player, "chara/getSkinListSetting", "status=500");
    ASSERT_TRUE(goes("btCancelFront", list));
    player.plays(8);
    player.server.at("");
    ASSERT_TRUE(goes("UIObject_SkinOnSale", detail) && goes("btCancelFront", list));
    player.plays(1);
    EXPECT_EQ(texts("_ticketLabel").size(), onSale.size() - 1) << "the next page that closes asks again";
}

TEST_F(Skins, OneFromTheExchangeIsThereAtOnce) {
    const auto owned = [&] {
        player.plays(1);
        return std::ranges::count_if(player.screen.world.root().all<UIButton>(), [](auto* button) {
            return button->name() == "UIObject_SkinThumbnail" && button->object()->activeInTree();
        });
    };
    ASSERT_TRUE(opens("own carp, medal-versus 20") && player.waitsFor(list));
    knowsTheTown(player);
    const auto before = owned();
    ASSERT_TRUE(picksFromMenu(player, "btMenuItem") && goes("Tab3", "UIPageGem"));
    ASSERT_TRUE(player.until([&] { return tapsLabel(player, "_labelItem", "【登竜】"); }, 10));
    ASSERT_TRUE(goes("btOk", "UIPageCommon_OkDialog") && goes("btOk", "UIPageGem"));
    ASSERT_TRUE(player.until([&] { return player.sees(list) || (player.tap("btnClose"), false); }, 10));
    EXPECT_EQ(owned(), before + 1);
}

TEST_F(Skins, WhoIsRefusedOneOfLastWeekFindsThisWeeks) {
    std::string always; // he has those that are sold in every week
    for (auto& ware : townRows("shop-wares"))
        if (ware["tab"] == "skins" && ware["ends"].empty()) always += ", " + ware["gives"];
    ASSERT_TRUE(opens("own gem 300, fumi, daruma, ram" + always));
    ASSERT_TRUE(player.waitsFor(list) && player.tap("Tab2"));
    player.plays(1);
    EXPECT_EQ(texts("_ticketLabel"), std::vector<std::string>{"ジェム 300個"});
    EXPECT_TRUE(player.text("_labelLimitDate").ends_with("まで"));
    player.server.arrange("wait week");
    ASSERT_TRUE(goes("UIObject_SkinOnSale", detail) && player.until([&] { return player.tap("btBuy"); }, 5));
    ASSERT_TRUE(player.waitsFor("UIObjectCommon_SkinConfirm"));
    EXPECT_NE(player.text("_confirmLabel").find("所持していません"), std::string::npos) << "Kagura isn't his";
    ASSERT_TRUE(goes("btOk", "UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "その品の販売は、もう終わりました。");
    ASSERT_TRUE(goes("btOk", "UIObjectCommon_SkinConfirm") && goes("btNo", detail) && goes("btCancelFront", list));
    player.plays(1);
    EXPECT_EQ(texts("_ticketLabel"), std::vector<std::string>{"ジェム 200個"});
}

TEST_F(Skins, AFailingPageIsTriedThriceAndThenHeIsAsked) {
    player.registers();
    std::string orders;
    for (int nth = 1; nth <= 6; ++nth)
        orders += "/appli/chara/getSkinList.json " + std::to_string(nth) + " status=500\n";
    player.server.at(orders);
    ASSERT_TRUE(opens(""));
    ASSERT_TRUE(player.until([&] { return player.isAsked() && player.tap("btOk"); }, 10));
    ASSERT_TRUE(player.waitsFor(list, 10));
    EXPECT_TRUE(player.finds("UIObject_SkinThumbnail"));
}
