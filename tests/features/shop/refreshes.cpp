// After a purchase the page below fetches its data anew. He hasn't asked for that, so a failure isn't his concern; one
// that keeps a page from opening is.
#include "shopper.hpp"
#include "support/logged.hpp"
#include "support/outage.hpp"
#include "ui/screens.hpp"

TEST_F(Shopper, AFailedCallIsLoggedAndAskedAboutOnlyWhereAPageNeedsIt) {
    const struct {
        const char *screen, *subPage, *page, *endpoint;
    } places[] = {
        {SCREEN_LIST::MYPAGE, "", home, "user/mainPage"},
        {SCREEN_LIST::SHOP, "", "UIPageShop_Main", "gacha/getList"},
        {SCREEN_LIST::QUEST, "", "UIPageQuestSelect", "quest/getMapList"},
        {SCREEN_LIST::DALVORA, "", "UIPageDalvoraList", "pvp/getDalvoraList"},
        {SCREEN_LIST::FORMATION, "", "UIPageFormation_Main", "unit/getHeroList"},
        {SCREEN_LIST::OTHER, "RES_ID_UIPAGEOTHER_LIBRARY", "UIPageOther_Library", "library/getListSetting"},
        {SCREEN_LIST::OTHER, "RES_ID_UIPAGEOTHER_SKINLIST", "UIPageOther_SkinList", "chara/getSkinListSetting"},
    };
    ASSERT_TRUE(player.goesHome("own gem 1000, gem-paid 0"));
    knowsTheTown(player);
    for (auto& place : places) {
        SCOPED_TRACE(place.page);
        const Logged log;
        const auto lines = [&] { return log.count(std::string(place.endpoint) + ".json"); };
        beginOutage(player, place.endpoint, "status=500");
        TQUISystemManager::setScreenChange(place.screen, {.subPage = place.subPage, .isForceSamePage = true});
        ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
        EXPECT_EQ(lines(), 1);
        player.server.at("");
        ASSERT_TRUE(player.tap("btOk") && player.waitsFor(place.page));

        ASSERT_TRUE(picksFromMenu(player, "btMenuItem") && on("UIPageGem", "Tab2") && picks("対戦チケット") &&
                    on("UIPageGem_PurchaseYesNoDialog", "btOk"));
        reads();
        player.plays(1);
        const Handle<Object> page = player.screen.world.find(place.page);
        beginOutage(player, place.endpoint, "status=500");
        ASSERT_TRUE(on("UIPageGem", "btnClose"));
        player.plays(8);
        EXPECT_FALSE(player.isAsked());
        EXPECT_TRUE(page && player.sees(place.page)) << "it stays as it is";
        EXPECT_EQ(lines(), 2);
    }
}
