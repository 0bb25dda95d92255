#include "core/records/user.hpp"
#include "engine/ui/panel.hpp"
#include "features/home/hub/ui_object_mypage_bottle_cell.hpp"
#include "support/calls.hpp"
#include "support/current_pages.hpp"
#include "support/evening.hpp"
#include "support/unit_pages.hpp"
#include "ui/as_written.hpp"
#include "ui/widgets/ui_common_object_tab_list4.hpp"
#include "views/menu/menu_cells.hpp"
#include "views/menu/ui_object_my_page_menu_view.hpp"

using Menu = Evening;

TEST_F(Menu, EachCellLeadsToItsModeAndBack) {
    const std::pair<const char*, const char*> ways[] = {
        {"PvPCell", "UIPageDalvoraList"},
        {"ExpeditionCell", "UIPageQuestSelect"},
        {"HeroesCell", "UIPageHeroesQuestSelect"},
        {"StageMakerCell", "UIPageStageMaker_Top"},
        {"IntrasquadGameCell", "UIPageFreeBattle_Top"},
        {"WatchingGameCell", "UIPageWatching_Main"},
        {"ShopCell", "UIPageShop_Main"},
    };
    const auto marked = [&] {
        std::string cells;
        for (std::string cell : {"PvPCell", "ExpeditionCell", "ShopCell"})
            if (player.screen.world.root().find(cell)->find("daily")->active()) cells += cell + " ";
        return cells;
    };
    ASSERT_TRUE(player.goesHome());
    knowsTheTown(player);
    EXPECT_EQ(marked(), "PvPCell ExpeditionCell ShopCell ") << "the day has something for him there";
    EXPECT_TRUE(player.text("dailyContentLabel").starts_with("0/")) << "medals from who is nearby";
    player.server.arrange("own ticket-daily 0; tally versus 9, quest-win 9");
    for (auto [cell, page] : ways) {
        SCOPED_TRACE(cell);
        ASSERT_TRUE(opensCell(player, cell));
        ASSERT_TRUE(player.waitsFor(page, 10)) << player.page();
        if (const auto* menu = player.screen.world.find<UIObject_MyPageMenuView>())
            EXPECT_TRUE(!menu->IsOpen() || player.finds(cell)) << "it lies open in the page's head";
        EXPECT_FALSE(player.finds("_emptyView")) << "there is somewhere to go";
        ASSERT_TRUE(goes("btBack", home));
    }
    EXPECT_EQ(marked(), "") << "he has had it all";
}

TEST_F(Menu, ACellWhosePictureIsMissingDoesNotLoadForGood) {
    player.registers();
    player.server.at("/appli/user/mainPage.json 1 spoilt=unknown");
    ASSERT_TRUE(player.goesHome());
    EXPECT_TRUE(player.until([&] { return !player.finds("loadingCircle"); }, 5));
}

TEST_F(Menu, ACellIsGreyWhileItIsShutAndThenItselfAgain) {
    ASSERT_TRUE(player.goesHome());
    player.screen.world.find<UIObject_MyPageMenuView>()->SetPickUpCell(
        UIObject_MyPageMenuView::MENU_CELL_TYPE::EXPEDITION);
    const Handle cell = player.screen.world.find<UIObject_ExpeditionCell>();
    const auto info = asks<API_user_mainPage::result>(player)->MenuInfo->ExpeditionCellInfo;
    const auto hears = [&](int isShut) {
        info->DISABLED_FLG = isShut;
        cell->SetCellInfo(info);
        player.plays(0.5);
        return std::pair(cell->object()->below<UILabel>()->color().r, bool(cell->object()->find("EF_HOME_CELL")));
    };
    const auto open = hears(0), shut = hears(1);
    EXPECT_TRUE(open.second && !shut.second) << "it glows no more";
    EXPECT_LT(shut.first, open.first);
    EXPECT_EQ(hears(1), shut);
    EXPECT_EQ(hears(0), open);
}

TEST_F(Menu, EachCardInTheMiddleGlowsAboveItsPicture) {
    using enum UIObject_MyPageMenuView::MENU_CELL_TYPE;
    ASSERT_TRUE(player.goesHome());
    auto menu = player.screen.world.find<UIObject_MyPageMenuView>();
    for (auto type : {PVP, EXPEDITION, PVP}) {
        menu->SetPickUpCell(type);
        player.plays(0.5);
        auto* glow = player.screen.world.find("EF_HOME_CELL");
        ASSERT_TRUE(glow);
        for (auto* panel : glow->all<UIPanel>())
            EXPECT_GE(panel->depth(), currentPages().CurrentPage()->PanelDepthOffset());
    }
}

TEST_F(Menu, ACellThatOpensWhileAnotherClosesWaitsItsTurn) {
    using enum UIObject_MyPageMenuView::MENU_CELL_TYPE;
    ASSERT_TRUE(player.goesHome());
    look("home-calm", 1.5);
    auto menu = player.screen.world.find<UIObject_MyPageMenuView>();
    std::string told;
    menu->OnOpenCellObservable().subscribe(&*menu, [&] { told += "open "; });
    menu->OnCloseCellObservable().subscribe(&*menu, [&] { told += "closed "; });

    EXPECT_THROW(menu->CloseOpenningCell(), std::logic_error);
    menu->OpenCell(PVP);
    EXPECT_THROW(menu->OpenCell(EXPEDITION), std::logic_error);
    menu->CloseOpenningCell();
    menu->OpenCell(EXPEDITION);
    look("home-cell-open", 2);
    EXPECT_EQ(told, "open closed open ");
    EXPECT_TRUE(player.finds("ExpeditionCell"));
    EXPECT_FALSE(player.finds("PvPCell") || player.finds("btDeshi"));

    player.open("RES_ID_UIPAGECOMMON_CHARAMIX"); // it fails: there is nobody to present
    ASSERT_TRUE(player.until([&] { return player.tap("btOk"); }));
    EXPECT_TRUE(player.until([&] { return player.finds("btDeshi") && player.tap("PvPCell"); }, 10))
        << "all is back in its place";
}

TEST_F(Menu, TheBannersComeInTurnAndEachLeadsOn) {
    const std::pair<const char*, const char*> banners[] = {
        {"3", "UIPageShop_Main"},     {"4", "UIPageGem_Premium"},          {"5", "UIPageGem"},
        {"6", "UIObject_SkinOnSale"}, {"7", "UIPageCommon_WebViewDialog"},
    };
    ASSERT_TRUE(player.goesHome());
    for (auto [order, page] : banners) {
        SCOPED_TRACE(page);
        const std::string name = std::string("UIObject_MypageBannerCell") + order;
        const Handle<Object> banner = player.screen.world.root().find(name);
        ASSERT_TRUE(player.until([&] { return std::abs(banner->worldPosition().x + 104) < 0.01; }, 25));
        ASSERT_TRUE(player.tap(name));
        EXPECT_TRUE(player.until([&] { return player.finds(page) && !player.page().empty(); }, 5));
        if (player.finds("UIPageGem"))
            EXPECT_EQ(player.screen.world.find<UICommonObject_TabList4>()->Current(), 2) << "it praises the medals'";
        ASSERT_TRUE(comesAgain());
    }
}

TEST_F(Menu, AFollowedPlayersBattleIsAnnouncedAndStaysWhileHeIsAsked) {
    player.registers();
    player.server.at(
        R"(/appli/follow/getCurrentBattleList.json 1 result={"pollingFlg":1,"userBattleList":)"
        R"([{"BATTLE_ID":7,"USER_NAME":"[b]アカリ"},{"BATTLE_ID":8,"USER_NAME":"コタ","dispTitle":"決勝！"}]})"
        "\n"
        R"(/appli/follow/getCurrentBattleList.json 2 result={"pollingFlg":1,"polling":60})");
    ASSERT_TRUE(player.goesHome("unwrapped"));
    ASSERT_TRUE(player.until([&] { return player.finds("notificationButton"); }));
    look("home-followed", 1.5);
    EXPECT_EQ(player.text("messageLabel"), "[b]アカリさんが対戦を開始しました。");

    ASSERT_TRUE(goes("notificationButton", "UIPageCommon_YesNoDialog"));
    EXPECT_EQ(player.text("_messageLabel"), asWritten("[b]アカリ") + "が試合中です。観戦しますか？");
    player.plays(20);
    EXPECT_EQ(player.text("messageLabel"), "[b]アカリさんが対戦を開始しました。");
    ASSERT_TRUE(goes("btNo", home));
    EXPECT_TRUE(player.until([&] { return player.text("messageLabel") == "決勝！"; }, 2));
    ASSERT_TRUE(goes("notificationButton", "UIPageCommon_YesNoDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "コタが試合中です。観戦しますか？");
    ASSERT_TRUE(goes("btNo", home));
    const Calls asked("follow/getCurrentBattleList");
    EXPECT_TRUE(player.until([&] { return !player.finds("notificationButton"); }, 7));
    player.plays(5);
    EXPECT_EQ(asked.sent("").size(), 1u) << "it leaves the town in peace";
}

TEST_F(Menu, ACrystalsSlotCountsDownByTheClock) {
    using enum UIObject_MypageBottleCell::CRYSTAL_CREATE_STATUS;
    const std::string name = "UIObjectMypage_CreateCell";
    const auto text = engine::files::read(BUILD_DIR "/content/resources/templates/" + name + ".tpl");
    ASSERT_TRUE(player.goesHome());
    auto* slot = engine::Template(text, name).make(player.screen.world.root())->get<UIObject_MypageBottleCell>();
    const struct {
        int status, secondsLeft;
        UIObject_MypageBottleCell::CRYSTAL_CREATE_STATUS stands;
        const char* says;
    } cases[] = {{1, 3 * 3600 + 5 * 60 + 30, GENERATION_IN, "03:05"}, {1, -60, GENERATED, ""}, {4, 600, LOCKED, ""}};
    for (auto [status, secondsLeft, stands, says] : cases) {
        auto info = std::make_shared<API_user_mainPage::createInfo>();
        info->STATUS = status;
        info->END_DATE = engine::localDate(engine::now() + secondsLeft).text("yyyy-MM-dd HH:mm:ss");
        slot->CellInfo(info);
        EXPECT_EQ(slot->GetCurrentStatus(), stands);
        EXPECT_EQ(player.text("labelTime"), says);
        EXPECT_EQ(player.finds("bgLock"), stands == LOCKED);
    }
}
