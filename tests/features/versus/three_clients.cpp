// Two whole games in processes of their own meet by a watchword, and a third watches them.
#include "core/settings/tq_game_settings.hpp"
#include "rival.hpp"
#include "support/random_match.hpp"
#include <spawn.h>
#include <thread>

namespace {

/// Each game's time runs as fast as its process can: one may wait long for another.
constexpr double forever = 1e5;

struct ThreeClients : Rival {
    std::vector<pid_t> players;

    /// None plays on when this has failed.
    void TearDown() override {
        for (pid_t process : players) kill(process, SIGKILL), waitpid(process, nullptr, 0);
    }
    /// Starts this program again, as a player of this town who reports into files that begin so.
    void startsPlayer(const std::string& report) {
        std::string program = "/proc/self/exe", all = "--gtest_also_run_disabled_tests",
                    filter = "--gtest_filter=ThreeClients.DISABLED_OneOfThePlayers";
        setenv("VERSUS_TOWN", player.server.url.c_str(), true);
        setenv("VERSUS_REPORT", report.c_str(), true);
        char* words[] = {program.data(), all.data(), filter.data(), nullptr};
        pid_t process = 0;
        ASSERT_EQ(posix_spawn(&process, words[0], nullptr, nullptr, words, environ), 0);
        players.push_back(process);
    }
    /// On a slow machine a search may run out before the other one searches. Then he searches again.
    bool meets() {
        while (adventurer.goesOnTo({"UIPageElection", "UIPageCommon_YesNoDialog"}, forever)) {
            if (player.sees("UIPageElection")) return true;
            player.tap("btNo");
        }
        return false;
    }
    /// False when the other one came too late, and he is told so.
    bool comesToFight() {
        return player.tap("CompleatButton") &&
               player.until([&] { return MGManager::InitEnd() || player.sees("UIPageCommon_OkDialog"); }, forever) &&
               MGManager::InitEnd();
    }
    /// The field as the rules have left it.
    std::string seesTheEnd() {
        return player.until([] { return MGManager::Battle().PhaseManager.IsBattleFinished(); }, forever)
                   ? stateOf(MGManager::Battle())
                   : "";
    }
};

} // namespace

TEST_F(ThreeClients, DISABLED_OneOfThePlayers) {
    if (!getenv("VERSUS_TOWN")) GTEST_SKIP() << "the test below starts it";
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    const std::string report = getenv("VERSUS_REPORT");
    player.server.url = getenv("VERSUS_TOWN");
    TQGameSettings::Instance()->moveServer(player.server.url);
    player.start();
    ASSERT_TRUE(player.goesHome());
    knowsTheTown(player);
    ASSERT_TRUE(givesWatchword("ないしょ") && choosesHero());
    ASSERT_TRUE(meets() && comesToFight());
    engine::files::write(report + "-id", std::to_string(BattleEntry::GetData()->BTID));

    while (fighter.waitsForHisTurn(forever)) ASSERT_TRUE(fighter.playsATurn());
    engine::files::write(report + "-end", seesTheEnd());
    ASSERT_TRUE(seesResult());
    EXPECT_TRUE(goesHome());
}

TEST_F(ThreeClients, MeetByAWatchwordAndSeeTheSameEnd) {
    ASSERT_TRUE(player.goesHome());
    knowsTheTown(player);
    const std::string reports[] = {player.server.playersFile() + "-a", player.server.playersFile() + "-b"};
    for (auto& report : reports) startsPlayer(report);
    for (int waits = 0; waits < 1800 && !std::filesystem::exists(reports[0] + "-id"); ++waits)
        std::this_thread::sleep_for(std::chrono::milliseconds(100));

    ASSERT_TRUE(opens("WatchingGameCell", "UIPageWatching_Main") && press("ToSearchButton"));
    ASSERT_TRUE(enters("_battleIDInput", engine::files::read(reports[0] + "-id")) && press("SearchButton"));
    ASSERT_TRUE(press("WatchButton") && answers("UIPageCommon_YesNoDialog", "btOk") &&
                player.until(&MGManager::InitEnd));
    const std::string end = seesTheEnd();
    EXPECT_NE(end, "");

    for (auto& report : reports) {
        int status = -1;
        waitpid(players.front(), &status, 0);
        players.erase(players.begin());
        EXPECT_EQ(status, 0);
        EXPECT_EQ(engine::files::read(report + "-end"), end);
    }
}
