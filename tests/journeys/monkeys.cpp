#include "engine/io/location.hpp"
#include "journeys/clockwork.hpp"
#include "journeys/errands.hpp"
#include "journeys/sightings.hpp"
#include "support/held_pictures.hpp"
#include "support/home.hpp"
#include "support/logged.hpp"
#include "support/monkey.hpp"
#include "support/traveller.hpp"
#include <algorithm>
#include <cstdlib>
#include <fmt/ranges.h>
#include <gtest/gtest.h>

// The monkey goes out again and again, while the server misbehaves, and must find home each time. MONKEY_FRAMES and
// MONKEY_SEED make it a longer game, or another one; a long one tells where he has never been. The same seed plays the
// same game, so what he finds can be looked at again. tools/monkeys.py lets several go out at once.

namespace {

struct Weather {
    const char* name;
    /// The order for all calls of the next while.
    std::string (*order)(Monkey&);
    /// Do answers come that no page can show? Then the log may say so.
    bool lies = false;
};
void PrintTo(const Weather& weather, std::ostream* to) { *to << weather.name; }

std::string failing(Monkey& dice) {
    constexpr const char* failures[] = {"status=500", "status=404", "garbage", "blank", "cut",
                                        "message",    "code=1",     "silent",  "stall"};
    if (dice.oneIn(100)) return "maintenance";
    return dice.oneIn(5) ? dice.oneOf(failures) : dice.oneIn(8) ? "slow" : "";
}
std::string empty(Monkey& dice) { return dice.oneIn(3) ? "result={}" : ""; }
std::string absurd(Monkey& dice) {
    return dice.oneIn(20) ? "made" : dice.oneIn(2) ? fmt::format("spoilt={}", dice.roll() % 100000) : "";
}

const Weather weathers[] = {{"Failing", failing}, {"EmptyAnswers", empty, true}, {"AbsurdAnswers", absurd, true}};

/// What may be logged: the server's failure, at the start too, his giving up on it, a wish for another screen while he
/// is leaving this one, and that a desktop plays no film.
constexpr const char* excused[] = {"エラー発生 : ",
                                   ": appli/", // a call that nobody asks about, named by its path
                                   "failed access by the WWW",
                                   "the server has ended the game",
                                   "POST Failed...",
                                   "the player goes back to the title",
                                   "Screen切替NGです",
                                   "the film can't be played here",
                                   "Jsonファイル取得エラー",
                                   "DBの取得に失敗しました",
                                   "マニフェストバンドルの取得に失敗しました"};
constexpr double stuckAfter = 40; // seconds in which no page and no question is free
constexpr int homeWithin = 40000; // frames: he may have a quest to finish, or the tutorial
constexpr int framesOfAnOuting = 1500, framesOfATutorial = 20000, outingsOfALife = 6;

/// What happens to him between two outings.
const char* const fortunes[] = {
    means,
    "wait 1d",
    "wait 15d",
    "own gem 0, star 0, ticket-quest 0, ticket-versus 0; ap 0",
    "give ram 2, crane, surprise; send gym gem 5",
    "tally win 10, quest-win 5, watch; book quest won 300; exp ram 300",
    "follow akari ganzo; rating 1190",
    "mastery kagura 4 80; servants 60",
    "made 2",
};

/// How he begins on a new device, with his means and past the tutorial. None: it is his first start.
const char* const lives[] = {"found 猿組", "join ishidan", "unwrapped", "follow akari",
                             "made 2",     "rating 1500",  nullptr};

int setting(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

class Monkeys : public testing::TestWithParam<Weather> {
protected:
    int frame() const { return player.screen.world.frames.frame; }
    bool isHome() { return player.sees("UIPageMypage_Main") && !player.isAsked() && !Monkey::isPupil(); }
    bool isNewcomer() {
        return Monkey::isPupil() || (TQUtil_DataRecorder::IsInit() && !AccountManager::Instance().hasAccount());
    }
    bool isFree() { return !player.page().empty() || player.isAsked(); }

    /// A game that the server has closed is started again.
    void startsAgainIfEnded() {
        if (player.scenes.active() != "maintenance") return;
        player.plays(1);
        if (traveller.isDark()) fail("the game's last page is dark");
        player.tap(monkey.oneIn(2) ? "btOk" : "btOfficialSite");
        player.start();
    }

    void beginsALife(int count) {
        const char* life = lives[(count + seed - 1) % std::size(lives)];
        clockwork.orders("");
        player.takes(std::to_string(count));
        if (!life) return;
        player.registers();
        clockwork.arranges(fmt::format("{}; {}", means, life));
    }

    void comesAgain() { TQUISystemManager::backToTitle(), player.goesHome(); }

    void setsOut() {
        const Errand& errand = errands()[_begun++ % errands().size()];
        if (*errand.setUps) {
            comesAgain(); // what a new day brings would spoil them
            clockwork.arranges(fmt::format("{}; {}", means, errand.setUps));
            comesAgain(); // the home page must hear of them
        } else {
            clockwork.arranges(monkey.oneOf(fortunes));
            if (!monkey.oneIn(5)) clockwork.arranges(means);
        }
        if (const auto step = errand.leads(player); isLong && !step.empty())
            fmt::print("'{}' ends at {}, on {}\n", errand.way, step, player.page());
    }

    void goesOut() {
        if (isHome() && settlesAtHome(player)) setsOut();
        for (const int begun = frame(); frame() < begun + (isNewcomer() ? framesOfATutorial : framesOfAnOuting);) {
            const int pause = frame() + 100 + int(monkey.roll() % 200);
            player.until([&] {
                startsAgainIfEnded();
                if (monkey.oneIn(30)) clockwork.orders(GetParam().order(monkey));
                if (monkey.oneIn(10000)) player.start(); // the device ends the game
                monkey.plays();
                readsLog();
                return frame() >= pause;
            });
            holdsStill();
        }
    }

    /// What he has begun comes to an end, at the latest when the server is well again.
    void holdsStill() {
        player.screen.pointer.cancel();
        auto canGoOn = [&] {
            startsAgainIfEnded();
            return isFree() && frame() % 4 == 0 && !traveller.isDark();
        };
        if (player.until(canGoOn, 5)) return;
        clockwork.orders("");
        if (!player.until(canGoOn, stuckAfter)) fail(isFree() ? "dark" : "stuck");
    }

    void findsHome() {
        clockwork.orders("");
        // Counted in frames of the game: some of his touches take many.
        for (const int end = frame() + homeWithin; !isHome(); player.plays(0.01)) {
            if (frame() > end) return fail("no way home");
            startsAgainIfEnded();
            monkey.leaves();
            readsLog();
        }
    }

    /// He starts anew then, so that one game tells of more than one fault.
    void fail(const std::string& what) {
        const std::string shot = fmt::format("monkey-{}-{}-{}", GetParam().name, seed, frame());
        std::vector<std::string> pages;
        for (auto* page : player.screen.world.root().all<TQUIContentBase>()) pages.push_back(page->name());
        player.screen.canvas.setScreen({}), player.look(shot);
        ADD_FAILURE() << fmt::format("{} on {}: build/shots/{}.png\nafter {}\nlast logged: {}", what,
                                     fmt::join(pages, " "), shot, monkey.lately(),
                                     log.lines.empty() ? "" : log.lines.back());
        clockwork.orders("");
        player.start();
    }

    void readsLog() {
        for (; _read < log.lines.size() && !GetParam().lies; ++_read) {
            const std::string& line = log.lines[_read];
            if (player.finds("UIPageDebug_DialogTest")) continue; // it is there to provoke a refusal
            if (std::ranges::none_of(excused, [&](auto words) { return line.find(words) != line.npos; }))
                ADD_FAILURE() << fmt::format("{}\nin frame {}, after {}", line, frame(), monkey.lately());
        }
    }

    static constexpr int shortGame = 6000;
    const int seed = setting("MONKEY_SEED", 1), frames = setting("MONKEY_FRAMES", shortGame);
    const bool isLong = frames > shortGame;
    Clockwork clockwork{seed % 3 ? "/content" : "/content/client"}; // every third one has to download his packages
    Player& player = clockwork.player;
    Monkey monkey{player, unsigned(seed)};
    Traveller traveller{player};
    Logged log;
    Sightings sightings{player};

private:
    int _begun = (seed - 1) * 13; ///< the next of the errands
    std::size_t _read = 0;        ///< lines of the log
};

} // namespace

TEST_P(Monkeys, NothingHangsOrGoesDarkAndHeFindsHomeAgain) {
    const auto pictures = holdPictures();
    engine::location() = std::make_unique<engine::FixedLocation>(engine::Location::Place{35, 135});
    for (int outing = 0; frame() < frames; ++outing) {
        if (outing % outingsOfALife == 0) beginsALife(outing / outingsOfALife);
        goesOut();
        findsHome();
        if (isLong)
            fmt::print("{} frames, {} screens and pages\n", frame(), sightings.seen.size()), std::fflush(stdout);
    }
    readsLog();
    EXPECT_GT(sightings.seen.size(), 12u) << "he has hardly been anywhere";
    if (isLong) fmt::print("never seen: {}\n", fmt::join(sightings.missed(), " "));
}

INSTANTIATE_TEST_SUITE_P(, Monkeys, testing::ValuesIn(weathers), testing::PrintToStringParamName());
