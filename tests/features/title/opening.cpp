#include "engine/io/video.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "resources/movies/tq_movie_object_base.hpp"
#include "support/hooked.hpp"
#include "support/logged.hpp"
#include "support/player.hpp"
#include "ui/mask/ui_mask_loading_indicator.hpp"
#include <gtest/gtest.h>

TEST(Opening, TheTalePlaysByItselfAndTapsHurryIt) {
    Player player;
    for (bool taps : {false, true}) {
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
        ASSERT_TRUE(player.tap("btNext"));
        Logged log;
        ASSERT_TRUE(player.waitsFor("UIPageTutorial_Opening"));
        for (int part = 1; part <= 4; ++part) {
            player.plays(taps ? 0.3 : part == 1 ? 6.8 : 8.4);
            EXPECT_TRUE(player.sees("UIPageTutorial_Opening")) << part;
            taps ? player.screen.tap({0, 0}) : player.look("opening-" + std::to_string(part));
        }
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist", 4));
        EXPECT_EQ(log.lines, std::vector<std::string>());
        EXPECT_TRUE(UIMaskLoadingIndicator::IsLoadIndicatorEnable) << "nothing is left to download";
        player.start();
    }
}

TEST(Opening, AnAnswerToAQuestionAboveTheTaleLeavesTheTaleAlone) {
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main") && player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor("UIPageTutorial_Opening"));
    auto tale = [&] { return player.screen.world.root().below<TQMovieObjectBase>()->clip("_root").currentFrame(); };
    for (bool isEnding : {true, false}) {
        if (isEnding)
            player.screen.pointer.key(engine::Key::Escape);
        else
            AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogYesNoSender>("確認", "もう一度？"));
        player.plays(0.5);
        const int before = tale();
        ASSERT_TRUE(player.tap("btNo"));
        player.plays(0.5);
        EXPECT_LT(tale(), before + 40) << isEnding;
    }
    const int before = tale();
    player.screen.tap({0, 0}), player.plays(0.5);
    EXPECT_GT(tale(), before + 40);
}

TEST(Opening, TheFilmHoldsItsPageAndHomeFollowsEvenWithoutIt) {
    Player player;
    ASSERT_TRUE(player.goesHome());
    auto open = [] {
        TQUISystemManager::setScreenChange("RES_ID_UIScreenTutorial", {.subPage = "RES_ID_UIPAGETITLE_OPENINGMOVIE"});
    };
    Logged log;
    open();
    ASSERT_TRUE(player.until([&] { return log.count("opening_movie.mp4"); }, 5));
    ASSERT_TRUE(player.waitsFor("UIPageMypage_Main", 5));

    static engine::Video played;
    Hooked hook(engine::playVideo, [](const engine::Video& video) {
        played = video;
        return engine::after(40).map([](auto) { return true; });
    });
    open();
    player.plays(39);
    EXPECT_TRUE(played.endsOnTouch);
    EXPECT_EQ(player.page(), "") << "a long film isn't taken for a page that is stuck";
    EXPECT_TRUE(player.waitsFor("UIPageMypage_Main", 5));
}
