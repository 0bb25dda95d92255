/*
 * Plays the first start on a new device by touching what a player would touch, up to the home page
 * or the first story. The tests go the way once with all its refusals and a restart, once with a
 * server that fails, and once with packages to fetch. giveName() and declineTwitter() hold
 * stretches that tests share, and must be called on the page where each begins. The last test
 * needs no player and compares version texts only.
 */
#include "engine/io/clock.hpp"
#include "features/title/ui_object_bundle_download.hpp"
#include "features/title/ui_page_title_main.hpp"
#include "support/calls.hpp"
#include "support/home.hpp"
#include "support/player.hpp"
#include <gtest/gtest.h>

// The game as a player meets it. build/shots/run-N-….png shows each step.

namespace {

// Where a new player arrives after registering: two tests end here instead of going through the
// tutorial.
constexpr const char* firstStory = "UIPageTalk_StoryMovieBack";

/// From the title to the page for the name, terms agreed to and a name typed.
void giveName(Player& player, const std::string& name) {
    // A failed ASSERT leaves only this function. The test itself goes on, and stumbles at its next
    // wait.
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    ASSERT_TRUE(player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist"));
    ASSERT_TRUE(player.tap("agreement"));
    ASSERT_TRUE(player.tap("_inputLabel"));
    player.type(name);
    ASSERT_TRUE(player.tap("btConfirm"));
}

void declineTwitter(Player& player) {
    // The title's text alone isn't enough: the touch has to wait until there is a page to take it.
    ASSERT_TRUE(player.until([&] { return player.text("_titleLabel") == "Twitter連携" && !player.page().empty(); }));
    ASSERT_TRUE(player.tap("btNo"));
}

} // namespace

TEST(FirstRun, RegistersANewPlayerAndKnowsHimAgain) {
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    player.plays(5);
    player.look("run-1-title");
    EXPECT_EQ(player.text("_labelUserID"), "");

    ASSERT_TRUE(player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist"));
    player.look("run-2-name");
    // The tap's result doesn't matter. Half a second is left for a page to change, so that a
    // wrongly accepted form would show.
    player.tap("btConfirm");
    player.plays(0.5);
    EXPECT_TRUE(player.sees("UIPageTitle_Regist")) << "not without a name and the terms";

    // This button opens the terms to read; "agreement", touched further down, is what agrees to
    // them.
    ASSERT_TRUE(player.tap("btAgreement"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_WebViewDialog"));
    EXPECT_TRUE(player.until([&] { return player.text("pageTitle") == "利用規約"; }, 5));
    player.look("run-3-terms");
    ASSERT_TRUE(player.tap("btn_back"));
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist"));

    ASSERT_TRUE(player.tap("agreement"));
    ASSERT_TRUE(player.tap("_inputLabel"));
    // A full-width space: the text isn't empty, so it takes more than a check for length to refuse
    // it.
    player.type("　");
    ASSERT_TRUE(player.tap("btConfirm"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    player.look("run-4-refused");
    EXPECT_EQ(player.text("_messageLabel"), "スペース以外の文字を入力して下さい");
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist"));

    ASSERT_TRUE(player.tap("_inputLabel"));
    player.type("ユイ");
    ASSERT_TRUE(player.tap("btConfirm"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_YesNoDialog"));
    player.look("run-5-sure");
    ASSERT_TRUE(player.tap("btOk"));
    declineTwitter(player);
    ASSERT_TRUE(skipsTutorial(player) && settlesAtHome(player));
    player.plays(1);
    player.look("run-6-home");
    // Copied as text, to be compared with what the title shows after the restart.
    const std::string id = AccountManager::Instance().UserID;
    EXPECT_FALSE(id.empty());
    // Counting starts before the clock jumps, so that the one request expected below can't be
    // missed.
    Calls refreshes("common/getGlobalInfo");
    engine::missedTime += 601;
    player.plays(2);
    EXPECT_EQ(refreshes.sent("").size(), 1u) << "what the header shows follows from his first evening on";

    // The same device starts again, so the title knows the ID and btNext leads home without asking
    // for a name.
    player.start();
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    EXPECT_EQ(player.text("_labelUserID"), "User ID " + id);
    ASSERT_TRUE(player.tap("btNext"));
    EXPECT_TRUE(settlesAtHome(player)) << "straight in";
}

TEST(FirstRun, AFailingServerLeavesAWayOn) {
    Player player;
    // This order holds for every request until it is taken back, while next() further down spoils
    // a single one.
    player.server.always("status=500");
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    player.look("run-8-no-server");
    ASSERT_TRUE(player.tap("btNo"));
    // The old question must be gone first, or the next wait would be content with it and prove
    // nothing.
    ASSERT_TRUE(player.until([&] { return !player.isAsked(); }));
    ASSERT_TRUE(player.until([&] { return player.isAsked(); })) << "he hears that the title comes";
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.until([&] { return !player.isAsked(); }));
    ASSERT_TRUE(player.until([&] { return player.isAsked(); })) << "which asks once more";
    // The server has to work again before the tap, because the tap is what sends the request once
    // more.
    player.server.always("");
    ASSERT_TRUE(player.tap("btOk"));

    giveName(player, "ユイ");
    ASSERT_TRUE(player.waitsFor("UIPageCommon_YesNoDialog"));
    // Given while the question is still open, so that it strikes the request that btOk sends. The
    // second btOk then repeats it with success.
    player.server.next("status=500");
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    ASSERT_TRUE(player.tap("btOk"));
    declineTwitter(player);
    EXPECT_TRUE(player.waitsFor(firstStory));
}

TEST(FirstRun, FetchesItsPackagesBesideTheRegistration) {
    Player player("/content/client");
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    ASSERT_TRUE(player.tap("btNext"));
    // With packages to fetch, a notice stands between the title and the page for the name.
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    player.look("run-a-notice");
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Regist"));
    ASSERT_TRUE(player.tap("agreement"));
    ASSERT_TRUE(player.tap("_inputLabel"));
    player.type("ユイ");
    ASSERT_TRUE(player.tap("btConfirm"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_YesNoDialog"));
    ASSERT_TRUE(player.tap("btOk"));
    declineTwitter(player);
    // Where the rest came meanwhile, there is nothing to wait for.
    player.until([&] { return player.sees("UIPageCommon_BootTips") || player.sees(firstStory); });
    // The wait above ends with either page and its result is dropped; a player stuck before both
    // is caught by the check for the story.
    if (player.sees("UIPageCommon_BootTips")) {
        player.look("run-b-tips");
        EXPECT_TRUE(player.until([&] { return player.tap("NextButton"); }));
    }
    EXPECT_TRUE(player.waitsFor(firstStory));
    // Both kinds must be complete by the time the story starts, whether or not he had to wait at
    // the tips.
    EXPECT_TRUE(UIObjectBundleDownload::Missing(true).empty());
    EXPECT_TRUE(UIObjectBundleDownload::Missing(false).empty());
}

TEST(Title, ComparesVersionsByTheirNumbers) {
    // Parts count as numbers: 10 is more than 9, though "1.10.0" sorts before "1.9.9" as text. A
    // part that only one side has decides nothing, so 2.0 passes for 2.0.1, and a text without
    // numbers never makes the game outdated.
    for (auto [needed, has, outdated] : {std::tuple{"1.10.0", "1.9.9", true},
                                         {"1.9.9", "1.10.0", false},
                                         {"1.0", "1.0.0", false},
                                         {"2.0.1", "2.0", false},
                                         {"x", "1.0", false},
                                         {"", "1.0", false}})
        EXPECT_EQ(UIPageTitle_Main::IsOutdated(needed, has), outdated) << needed << " " << has;
}
