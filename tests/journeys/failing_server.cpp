#include "engine/io/folders.hpp"
#include "support/held_pictures.hpp"
#include "support/logged.hpp"
#include "support/traveller.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <set>

// Each way into the game is gone once to hear which requests it makes, and then again for each of them, with the server
// failing just there. The ways with packages are long and many: of those only a sample, unless EVERY_REQUEST is set.

namespace {

namespace fs = std::filesystem;

struct Way {
    const char* name;
    const char* content;
    /// Brings the player to its beginning, on a new device, with a server that works.
    void (*begin)(Player&, Traveller&);
    bool (*go)(Player&, Traveller&) = [](Player&, Traveller& traveller) { return traveller.goesHome(); };
};
void PrintTo(const Way& way, std::ostream* to) { *to << way.name; }

void asNewcomer(Player&, Traveller&) {}
void withAccount(Player& player, Traveller&) { player.registers(); }
void atHome(Player& player, Traveller&) { ASSERT_TRUE(player.goesHome()); }

bool toAnotherDevice(Player& player, Traveller& traveller) {
    if (!traveller.fetchesCode()) return false;
    player.takes("heir of " + traveller.userID);
    Traveller heir(player);
    heir.declines = traveller.declines, heir.userID = traveller.userID, heir.code = traveller.code;
    heir.goesHome();
    traveller.told += heir.told, traveller.wasAsked |= heir.wasAsked, traveller.fault = heir.fault;
    EXPECT_EQ(AccountManager::Instance().UserID.get(), traveller.userID);
    return heir.fault.empty();
}

const Way ways[] = {
    {"FirstStart", "/content", asNewcomer},
    {"SecondStart", "/content", withAccount},
    {"Takeover", "/content", atHome, toAnotherDevice},
    {"FirstStartWithPackages", "/content/client", asNewcomer},
    {"SecondStartWithPackages", "/content/client", withAccount},
};

/// Nobody waits for these, so nobody is troubled with their failure.
bool goesUnsaid(const std::string& path) {
    static const std::set<std::string> paths = {
        "/appli/common/getGlobalInfo.json",        // the navigation's numbers: asked for again after five seconds
        "/appli/follow/getCurrentBattleList.json", // whose friends fight: the home page asks again and again
        "/appli/notice/getPushInfo.json",          // notifications: the old ones stay until the next start
    };
    return paths.contains(path);
}

class FailingServer : public testing::TestWithParam<Way> {
protected:
    /// Goes the way with this order aimed at one request.
    Traveller travel(const std::string& aimed, bool declines) {
        Traveller traveller(player);
        player.server.at("");
        takeNewDevice(aimed);
        GetParam().begin(player, traveller);
        player.server.at(aimed);
        traveller.declines = declines;
        if (!GetParam().go(player, traveller)) {
            const std::string shot = fmt::format("failing-{}-{}", GetParam().name, _devices);
            player.look(shot);
            ADD_FAILURE() << traveller.fault << ": build/shots/" << shot << ".png";
        }
        return traveller;
    }

    /// The requests of the last travel: how many for each path.
    std::map<std::string, int> heard() {
        std::map<std::string, int> counts;
        std::istringstream lines(player.server.heard());
        for (std::string path; std::getline(lines, path);) ++counts[path];
        return counts;
    }

    Player player{GetParam().content};

private:
    /// Fetching the large packages would take most of the time. So later devices get those of the first one for
    /// nothing, but for the one that is aimed at.
    void takeNewDevice(const std::string& aimed) {
        const fs::path last = engine::folders().cache;
        player.takes(std::to_string(++_devices));
        if (_devices == 2)
            _fetched = last / "packages";
        else
            fs::remove_all(last);
        if (!fs::exists(_fetched)) return;
        for (auto& file : fs::recursive_directory_iterator(_fetched)) {
            const std::string package = file.path().parent_path().filename();
            if (!file.is_regular_file() || file.file_size() < 2'000'000 ||
                aimed.find("/" + package + " ") != aimed.npos)
                continue;
            const auto to = fs::path(engine::folders().cache) / "packages" / file.path().lexically_relative(_fetched);
            fs::create_directories(to.parent_path()), fs::create_hard_link(file, to);
        }
    }

    int _devices = 0;
    fs::path _fetched;
};

} // namespace

TEST_P(FailingServer, SaysSoAndLeavesAWayOn) {
    const auto pictures = holdPictures();
    Logged log;
    ASSERT_EQ(travel("", false).told, "");
    ASSERT_FALSE(HasFailure());
    const auto requests = heard();
    ASSERT_FALSE(requests.empty());

    const bool samples = GetParam().content != std::string("/content") && !std::getenv("EVERY_REQUEST");
    int cases = 0;
    for (auto& [path, count] : requests)
        for (int nth = 1; nth <= count; ++nth)
            for (auto* order : {"status=500", "cut"}) // nothing is done; all is done, and the answer is lost
                for (bool declines : {false, true}) {
                    if (!declines && samples && cases++ % 7) break;
                    const std::string aimed = fmt::format("{} {} {}", path, nth, order);
                    SCOPED_TRACE(aimed + (declines ? ", declined" : ", retried"));
                    const Traveller traveller = travel(aimed, declines);
                    EXPECT_GE(heard()[path], nth) << "the way didn't lead there this time";
                    EXPECT_TRUE(!traveller.told.empty() || goesUnsaid(path));
                    if (!traveller.wasAsked) break;
                }
}

INSTANTIATE_TEST_SUITE_P(, FailingServer, testing::ValuesIn(ways), testing::PrintToStringParamName());

// It takes the ten real seconds that a call may last, so one call stands for all.
TEST(SilentServer, IsGivenUpAndAskedAgain) {
    Player player;
    Logged log;
    player.server.at("/appli/system/initialize.json 1 silent");
    Traveller traveller(player);
    EXPECT_TRUE(traveller.goesHome()) << traveller.fault;
    EXPECT_TRUE(traveller.wasAsked);
}
