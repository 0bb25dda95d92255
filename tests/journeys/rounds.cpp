#include "engine/stream/census.hpp"
#include "features/versus/rival.hpp"
#include "journeys/open_screens.hpp"
#include "journeys/sightings.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <malloc.h>

// Whoever plays for hours keeps nothing of the screens that he has left. ROUNDS makes the evening longer.

namespace {

struct Census {
    std::size_t objects = 0, textures = engine::assets::textures().size();
    int subscriptions = engine::subscriptionCount();
    double megabytes = 0; ///< resident

    explicit Census(Player& player) {
        player.screen.world.root().each([&](Object&) { ++objects; });
        malloc_trim(0); // what the allocator keeps of freed memory varies by 15 MB from run to run
        long pages;
        std::ifstream("/proc/self/statm") >> pages >> pages;
        megabytes = double(pages) * sysconf(_SC_PAGESIZE) / (1 << 20);
    }
};

struct Rounds : Rival {
    /// Pictures reach the graphics card only when they are drawn.
    void looks() { player.screen.shot(); }

    void visitsScreens() {
        for (auto* screen : openScreens) {
            const Handle<TQUIContentBase> before = &currentScreen();
            TQUISystemManager::setScreenChange(screen);
            ASSERT_TRUE(player.until([&] { return !before && !player.page().empty(); })) << screen;
            player.plays(0.5), looks();
        }
        ASSERT_TRUE(player.goesHome("ap 100; own ticket-versus 5"));
    }

    /// A stage tells its story only once, so he asks for it.
    void hearsAStory() {
        UIPageTalk_AppTalk::PlayAppTalk("100101001", currentPages(), [](const std::string& script) {
            const auto story = std::make_shared<UIPageTalk_AppTalk::Sender>(script, SCREEN_LIST::MYPAGE);
            TQUISystemManager::setScreenChange(UIPageTalk_AppTalk::RES_ID_SCREEN, {.sender = story});
        });
        ASSERT_TRUE(player.waitsFor("UIPageTalk_Story"));
        looks();
        ASSERT_TRUE(adventurer.goesOnTo({"UIPageMypage_Main"}) && settlesAtHome(player));
    }

    void clearsAStage() {
        ASSERT_TRUE(adventurer.setsOut(100101));
        while (player.sees("UIPageStageProgress")) {
            looks();
            ASSERT_TRUE(adventurer.beginsWave());
            looks();
            ASSERT_TRUE(adventurer.fights() && adventurer.goesOnTo({"UIPageStageProgress", "UIPageStageSelect"}));
        }
        ASSERT_TRUE(press("btMain") && settlesAtHome(player));
    }

    void fightsAnotherPlayer() {
        ASSERT_TRUE(entersLadder() && choosesHero() && places() && fighter.waitsForHisTurn());
        looks();
        ASSERT_TRUE(fighter.playsToTheEnd() && seesResult());
        looks();
        ASSERT_TRUE(goesHome());
    }

    void goesRound() {
        Sightings sightings(player);
        ASSERT_NO_FATAL_FAILURE(visitsScreens());
        ASSERT_NO_FATAL_FAILURE(hearsAStory());
        ASSERT_NO_FATAL_FAILURE(clearsAStage());
        ASSERT_NO_FATAL_FAILURE(fightsAnotherPlayer());
        player.plays(3), looks();
        // That one ends the game, and the next start would take with it all that was left behind.
        EXPECT_THAT(sightings.missed("UIScreen"), testing::ElementsAre("UIScreenMaintenance"));
    }
};

} // namespace

TEST_F(Rounds, LeaveNothingBehind) {
    ASSERT_TRUE(comesHome("cleared 100101; deck kagura ram golem wolf"));
    const int rounds = std::getenv("ROUNDS") ? std::atoi(std::getenv("ROUNDS")) : 3;
    std::vector<Census> counts;
    for (int round = 1; round <= rounds; ++round) {
        ASSERT_NO_FATAL_FAILURE(goesRound()) << "round " << round << ", on " << player.page();
        auto& now = counts.emplace_back(player);
        fmt::print("round {}: {} objects, {} textures, {} subscriptions, {:.1f} MB\n", round, now.objects, now.textures,
                   now.subscriptions, now.megabytes);
    }
    auto &second = counts.at(1), &last = counts.back();
    EXPECT_EQ(last.objects, second.objects);
    EXPECT_EQ(last.textures, second.textures);
    EXPECT_EQ(last.subscriptions, second.subscriptions);
#if !__has_feature(address_sanitizer) // it holds freed memory back
    EXPECT_LT(last.megabytes, second.megabytes * 1.05);
    EXPECT_LT(last.megabytes, 400);
#endif
}
