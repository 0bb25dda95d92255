#include "core/settings/tq_game_settings.hpp"
#include "engine/ui/sprite.hpp"
#include "features/other/debug/ui_object_debug_tool_swap_cell.hpp"
#include "support/evening.hpp"

struct Debug : Evening {
    static constexpr const char* menu = "UIPageDebug_Title";

    void SetUp() override {
        player.registers();
        settings.bootToDebugMenu = true;
        player.start();
        ASSERT_TRUE(player.waitsFor(menu));
    }
    void TearDown() override {
        settings.bootToDebugMenu = false;
        settings.currentEnvironment = ENVIRONMENT_KIND::LOCAL;
    }

    TQGameSettings& settings = *TQGameSettings::Instance();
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

    ASSERT_TRUE(goes("btWatchingTest", "UIPageDebug_WatchingInputId"));
    for (auto [id, told] : {std::pair{"", "IDを入力して下さい。"}, {"999999", "試合が存在しません。"}}) {
        ASSERT_TRUE(player.tap("_battleIdInputLabel"));
        player.type(id);
        ASSERT_TRUE(goes("DecisionButton", "UIPageCommon_OkDialog"));
        EXPECT_EQ(player.text("_messageLabel"), told);
        ASSERT_TRUE(goes("btOk", "UIPageDebug_WatchingInputId"));
    }
    ASSERT_TRUE(goes("CancelButton", menu));

    ASSERT_TRUE(goes("btPostTextureTest", "UIPageDebug_CheckTwitterPostTexture") && player.tap("UIObject_DebugCell"));
    look("debug-resources");
    EXPECT_NE(player.text("_source").find(".png"), std::string::npos);
    ASSERT_TRUE(goes("btClose", menu));

    ASSERT_TRUE(goes("btMovieTest", "UIPageDebug_CheckStory") && player.tap("_storyId"));
    player.type("30001");
    ASSERT_TRUE(goes("btPlay", "UIPageTalk_Story"));
    ASSERT_TRUE(goes("SkipButton", "UIPageDebug_CheckStory"));
    ASSERT_TRUE(goes("btClose", menu));

    ASSERT_TRUE(player.tap("btResultTest_RankUp"));
    EXPECT_TRUE(player.until([&] { return player.finds("UIPageResult_PvP"); }, 10));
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
}
