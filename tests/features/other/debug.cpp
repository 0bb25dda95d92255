#include "core/records/pvp.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "engine/ui/popup_list.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "features/other/debug/ui_object_debug_tool_swap_cell.hpp"
#include "support/evening.hpp"
#include "support/logged.hpp"
#include "support/town_client.hpp"

struct Debug : Evening {
    static constexpr const char* menu = "UIPageDebug_Title";

    void SetUp() override {
        player.registers();
        settings.bootToDebugMenu = true;
        player.takes("first");
        ASSERT_TRUE(player.waitsFor(menu));
    }
    void TearDown() override { settings = before; }

    TQGameSettings& settings = *TQGameSettings::Instance();
    const TQGameSettings before = settings;
};

TEST_F(Debug, EachPageDoesItsJob) {
    look("debug-menu");
    ASSERT_TRUE(goes("btDialogTest", "UIPageDebug_DialogTest") && goes("btTest", "UIPageCommon_OkDialog"));
    ASSERT_TRUE(goes("btOk", "UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_titleLabel"), "テスト2");
    ASSERT_TRUE(goes("btOk", "UIPageDebug_DialogTest")) << "the third never comes";
    ASSERT_TRUE(goes("btClose", menu));

    ASSERT_TRUE(goes("btGuardianTest", "UIPageDebug_GuardianTest") && goes("btPlay", "UIPageCommon_GuardianCutin"));
    EXPECT_EQ(player.screen.framesPerSecond, 60);
    look("debug-guardian", 1);
    ASSERT_TRUE(player.waitsFor("UIPageDebug_GuardianTest", 10) && goes("btBack", menu));
    EXPECT_EQ(player.screen.framesPerSecond, 30);

    for (auto [button, page] : {std::pair{"btPostTextureTest", "UIPageDebug_CheckTwitterPostTexture"},
                                {"btTextureCheck", "UIPageDebug_CheckSkin"},
                                {"btBannerCheck", "UIPageDebug_CheckImage"},
                                {"btSoundTest", "UIPageDebug_CheckSound"},
                                {"btCheckResID", "UIPageDebug_CheckResID"}}) {
        ASSERT_TRUE(goes(button, page) && player.tap("UIObject_DebugCell")) << button;
        look(std::string("debug-") + button);
        EXPECT_NE(player.text("_source"), "") << button;
        ASSERT_TRUE(goes("btClose", menu));
    }

    ASSERT_TRUE(goes("btSkillCheck", "UIPageDebug_SKillCheck") && player.tap("UIObject_DebugCell"));
    look("debug-skills");
    EXPECT_TRUE(player.text("_detail").find("EFFECT") != std::string::npos) << player.text("_detail");
    ASSERT_TRUE(goes("btClose", menu));

    ASSERT_TRUE(goes("btMovieTest", "UIPageDebug_CheckStory") && player.tap("_storyId"));
    player.type("30001");
    ASSERT_TRUE(goes("btPlay", "UIPageTalk_Story"));
    ASSERT_TRUE(goes("SkipButton", "UIPageDebug_CheckStory"));
    ASSERT_TRUE(goes("btClose", menu));

    ASSERT_TRUE(player.tap("btDownloadTest"));
    player.plays(0.2);
    ASSERT_TRUE(player.waitsFor(menu, 10) && player.tap("btMaintenanceTest"));
    EXPECT_TRUE(player.until([&] { return player.text("_labelTitle") == "<テスト>タイトル"; }, 5));
}

TEST_F(Debug, TheMadeUpResultsAreShownWithoutAFault) {
    for (std::string kind : {"RankUp", "RankDown", "Tournament"}) {
        SCOPED_TRACE(kind);
        Logged log;
        ASSERT_TRUE(player.waitsFor(menu) && player.tap("btResultTest_" + kind));
        ASSERT_TRUE(player.until([&] { return player.finds("UIPageResult_PvP"); }, 10));
        look("debug-" + kind, 12);
        if (kind == "RankUp") {
            ASSERT_TRUE(player.tap("ToNextButton"));
            EXPECT_TRUE(player.until([&] { return player.finds("upsetSparks"); }, 5));
            EXPECT_TRUE(player.finds("friendsSparks") && !player.finds("streakSparks"));
            look("debug-award", 0.3);
        }
        // Through all that the page has to show, until it is left.
        EXPECT_TRUE(player.until([&] { return player.screen.tap({0, -500}), !player.finds("UIPageResult_PvP"); }, 40));
        EXPECT_EQ(log.lines, std::vector<std::string>());
        player.start();
    }
}

TEST_F(Debug, ARunningBattleIsWatchedByItsId) {
    constexpr auto asking = "UIPageDebug_WatchingInputId";
    auto enters = [&](const std::string& id) { return player.tap("_battleIdInputLabel") && (player.type(id), true); };
    ASSERT_TRUE(goes("btWatchingTest", asking));
    for (auto [id, told] : {std::pair{"", "IDを入力して下さい。"}, {"999999", "試合が存在しません。"}}) {
        ASSERT_TRUE(enters(id) && goes("DecisionButton", "UIPageCommon_OkDialog"));
        EXPECT_EQ(player.text("_messageLabel"), told);
        ASSERT_TRUE(goes("btOk", asking));
    }

    TownClient other(player.server, "stop");
    const auto newest = [&] {
        return other.call<API_pvp_getBattleList::result>({{"list_type", API_pvp_getBattleList::ListType::PickUp}})
            ->battleList[0];
    };
    auto battle = newest();
    while (battle->BATTLE_STATUS != 1) other.arrange("wait 60"), battle = newest(); // each minute one begins
    player.server.always("status=500");
    ASSERT_TRUE(enters(std::to_string(battle->BATTLE_ID)) && player.tap("DecisionButton"));
    player.plays(4);
    EXPECT_TRUE(player.sees(asking)) << "a silent server doesn't mean that there is no battle";
    player.server.always("");
    ASSERT_TRUE(goes("DecisionButton", "UIPageMainGame"));
    look("debug-watching", 6);
}

TEST_F(Debug, TheGameBehindTheMenuWorksWithoutTheTitle) {
    ASSERT_TRUE(player.tap("btToMypage") && settlesAtHome(player));
    knowsTheTown(player);
    EXPECT_TRUE(goes("btDeshi", "UIPageMypage_Present")) << "it tells the analytics service";
}

TEST_F(Debug, TheSwapToolPutsAPictureWhereItsFamilyIsShown) {
    ASSERT_TRUE(player.tap("btSwapTexture"));
    player.plays(1);
    player.screen.drag({0, -22}, {0, 200}); // out of the way of the button
    player.screen.pointer.release();
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMYPAGE");
    ASSERT_TRUE(player.until([&] { return player.finds("_bannerThumbnailPicture"); }));
    player.plays(2);
    const Handle<UISprite> pickup = player.screen.world.root().find("_bannerThumbnailPicture")->get<UISprite>();
    const std::string before = pickup->sprite();
    ASSERT_TRUE(player.tap("_selectDownButton") && player.tap("_excuteButton"));
    look("debug-swap");
    EXPECT_NE(pickup->sprite(), before);

    const auto textures = [&] {
        std::string names;
        for (auto* widget : player.screen.world.root().all<UITexture>())
            if (widget->texture()) names += widget->texture()->name() + " ";
        return names;
    };
    player.screen.world.root().find("_categoryPopupList")->get<UIPopupList>()->setValue("背景");
    const std::string view = textures();
    ASSERT_TRUE(player.tap("_selectDownButton") && player.tap("_excuteButton"));
    look("debug-swap-view");
    EXPECT_NE(textures(), view);
    EXPECT_TRUE(player.tap("btCloseWindow") && !player.finds("_excuteButton"));

    const ResourceSwapInfo slot{
        .SwapTargetList = {"a01", "b01", "a99", "b01", "c02"}, .Selected = "a99", .Filter = "01"};
    EXPECT_EQ(slot.Candidates(), (std::vector<std::string>{"a01", "a99", "b01"}));
}

TEST_F(Debug, InProductionNoneOpens) {
    settings.currentEnvironment = ENVIRONMENT_KIND::PRODUCTION;
    ASSERT_TRUE(player.tap("btDialogTest"));
    player.plays(2);
    EXPECT_TRUE(player.sees(menu));

    for (auto* urls : {&settings.apiBaseURL, &settings.dbURL, &settings.versionInfoJsonURL})
        (*urls)[ENVIRONMENT_KIND::PRODUCTION] = (*urls)[ENVIRONMENT_KIND::LOCAL];
    player.start();
    EXPECT_TRUE(player.waitsFor("UIPageTitle_Main")) << "whatever the setting says";
}
