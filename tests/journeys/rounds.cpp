#include "engine/stream/census.hpp"
#include "support/adventurer.hpp"
#include "support/current_pages.hpp"
#include "support/home.hpp"
#include "ui/screens.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>

// Whoever plays for hours keeps nothing of the screens that he has left. ROUNDS makes the evening longer.

namespace {

/// Those that need nothing handed in. The quest and the battle below lead through the others.
constexpr const char* screens[] = {
    SCREEN_LIST::FORMATION,      SCREEN_LIST::SHOP,         SCREEN_LIST::QUEST,          SCREEN_LIST::HEROES,
    SCREEN_LIST::DALVORA,        SCREEN_LIST::EMBLEM,       SCREEN_LIST::MIRVEK,         SCREEN_LIST::OTHER,
    "RES_ID_UISCREENFREEBATTLE", "RES_ID_UISCREENWATCHING", "RES_ID_UISCREENSTAGEMAKER", "RES_ID_UISCREENGYM",
    "RES_ID_UISCREENBLACKLIST",  "RES_ID_UISCREENMISSION",  "RES_ID_UISCREENGEM",        "RES_ID_UISCREENTITLE",
};

struct Census {
    std::size_t objects = 0, textures = engine::assets::textures().size();
    int subscriptions = engine::subscriptionCount();
    double megabytes = 0; ///< resident

    explicit Census(Player& player) {
        player.screen.world.root().each([&](Object&) { ++objects; });
        long pages;
        std::ifstream("/proc/self/statm") >> pages >> pages;
        megabytes = double(pages) * sysconf(_SC_PAGESIZE) / (1 << 20);
    }
};

void goesRound(Player& player) {
    auto looks = [&] { player.screen.shot(); }; // pictures reach the graphics card only when they are drawn
    for (auto* screen : screens) {
        const Handle<TQUIContentBase> before = &currentScreen();
        TQUISystemManager::setScreenChange(screen);
        ASSERT_TRUE(player.until([&] { return !before && !player.page().empty(); })) << screen;
        player.plays(0.5), looks();
    }
    ASSERT_TRUE(player.goesHome("ap 100"));

    Adventurer adventurer(player);
    ASSERT_TRUE(adventurer.setsOut(100101));
    while (player.sees("UIPageStageProgress")) {
        looks();
        ASSERT_TRUE(adventurer.beginsWave());
        looks();
        ASSERT_TRUE(adventurer.fights() && adventurer.goesOnTo({"UIPageStageProgress", "UIPageStageSelect"}));
    }
    TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    ASSERT_TRUE(settlesAtHome(player));
    player.plays(3), looks();
}

} // namespace

TEST(Rounds, LeaveNothingBehind) {
    Player player;
    ASSERT_TRUE(player.goesHome("stop; dice 3; cleared 100101; deck kagura ram golem wolf"));
    knowsTheTown(player);
    const int rounds = std::getenv("ROUNDS") ? std::atoi(std::getenv("ROUNDS")) : 4;
    std::vector<Census> counts;
    for (int round = 1; round <= rounds; ++round) {
        ASSERT_NO_FATAL_FAILURE(goesRound(player)) << "round " << round << ", on " << player.page();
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
