#include "engine/io/folders.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/adventurer.hpp"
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
// MONKEY_SEED make it a longer game, or another one; a long one tells where he has never been.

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
    constexpr const char* failures[] = {"status=500", "status=404", "garbage", "blank",
                                        "cut",        "message",    "code=1",  "silent"};
    return dice.oneIn(400) ? "maintenance" : dice.oneIn(5) ? dice.oneOf(failures) : "";
}
std::string empty(Monkey& dice) { return dice.oneIn(3) ? "result={}" : ""; }
std::string absurd(Monkey& dice) {
    return dice.oneIn(20) ? "made" : dice.oneIn(2) ? fmt::format("spoilt={}", dice.roll() % 100000) : "";
}

const Weather weathers[] = {{"Failing", failing}, {"EmptyAnswers", empty, true}, {"AbsurdAnswers", absurd, true}};

/// What may be logged: the server's failure, his giving up on it, a tap in the one frame before the screen changes,
/// and that a desktop plays no film.
constexpr const char* excused[] = {"エラー発生 : ", "failed access by the WWW", "the player goes back to the title",
                                   "リクエストがある為", "the film can't be played here"};
constexpr double stuckAfter = 20;   // seconds in which no page and no question is free
constexpr double homeWithin = 1500; // seconds: he may have a quest to finish, or the tutorial
constexpr int framesOfAnOuting = 1500, outingsOfALife = 6;

const char* const means = "own gem 3000, star 90000, soul 5000, ticket-versus 20, ticket-quest 20, ticket-heroes 20, "
                          "ticket-draw 20, medal-quest 500, medal-versus 500, bottle-gold 9, kagura, fumi, gen, ram, "
                          "wolf, fox, skin-ram-snow, mini-kagura; ap 200; cleared 100101 100102 100103 100104 100201";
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

/// Where he is put in turn: cells of the menu, stages, screens to which no button leads, and nowhere.
const std::string beginnings[] = {
    "ShopCell",
    "100101",
    "StageMakerCell",
    "",
    "PvPCell",
    "RES_ID_UISCREENDEBUG",
    "IntrasquadGameCell",
    "300101",
    "RES_ID_UISCREENTITLE",
    "ExpeditionCell",
    "WatchingGameCell",
    "RES_ID_UISCREENGEM",
    "100202",
    "HeroesCell",
    "RES_ID_UISCREENMISSION",
    "RES_ID_UISCREENFORMATION",
    "RES_ID_UISCREENOTHER",
};

int setting(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

class Monkeys : public testing::TestWithParam<Weather> {
protected:
    int frame() const { return player.screen.world.frames.frame; }
    bool isHome() { return player.sees("UIPageMypage_Main") && !player.isAsked() && !Monkey::isPupil(); }
    bool isFree() { return !player.page().empty() || player.isAsked(); }

    void order(const std::string& words) {
        player.server.always(words);
        noteCalls();
        _order = words.substr(0, words.find('='));
        // A silent server is given up at once: the ten seconds would be real ones.
        if (auto calls = AppWWWManager::Instance()) calls->_timeoutSec = words == "silent" ? 0.02 : 10;
    }

    /// A game that the server has closed, or that he has ended, is started again.
    void startsAgainIfEnded() {
        const bool isClosed = player.scenes.active() == "maintenance";
        if (!isClosed && !player.sees("UIPageCommon_ErrorPopup")) return;
        player.plays(1);
        if (traveller.isDark()) fail("the game's last page is dark");
        monkey.seen.insert(isClosed ? "UIScreenMaintenance" : "UIPageCommon_ErrorPopup");
        order("");
        player.start();
    }

    /// On a new device: mostly past the tutorial and well off.
    void beginsALife(int life) {
        order("");
        player.takes(std::to_string(life));
        if ((life + seed) % 4 == 0) return;
        ASSERT_TRUE(player.goesHome(means));
        if (life % 2) player.server.arrange(monkey.oneIn(2) ? "join ishidan" : "found 猿組" + std::to_string(life));
    }

    void setsOut() {
        player.server.arrange(monkey.oneOf(fortunes));
        const std::string& place = beginnings[_begun++ % std::size(beginnings)];
        if (place.starts_with("RES_ID_"))
            TQUISystemManager::setScreenChange(place);
        else if (place.ends_with("Cell"))
            opensCell(player, place);
        else if (!place.empty())
            player.server.arrange(means), Adventurer(player).setsOut(std::stoi(place));
    }

    void goesOut(int frames) {
        if (isHome() && settlesAtHome(player)) setsOut();
        for (const int end = frame() + frames; frame() < end;) {
            const int pause = frame() + 100 + int(monkey.roll() % 200);
            player.until([&] {
                startsAgainIfEnded();
                if (monkey.oneIn(30)) order(GetParam().order(monkey));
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
        order("");
        if (!player.until(canGoOn, stuckAfter)) fail(isFree() ? "dark" : "stuck");
    }

    void findsHome() {
        order("");
        const bool found = player.until(
            [&] {
                startsAgainIfEnded();
                if (isHome()) return true;
                monkey.leaves();
                readsLog();
                return false;
            },
            homeWithin);
        if (!found) fail("no way home");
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
        order("");
        player.start();
    }

    void readsLog() {
        for (; _read < log.lines.size() && !GetParam().lies; ++_read) {
            const std::string& line = log.lines[_read];
            if (std::ranges::none_of(excused, [&](auto words) { return line.find(words) != line.npos; }))
                ADD_FAILURE() << line << "\nafter " << monkey.lately();
        }
    }

    void noteCalls() {
        std::istringstream lines(player.server.heard());
        for (std::string path; std::getline(lines, path);)
            if (path.starts_with("/appli/")) _met[path] |= !_order.empty();
        player.server.at("");
    }

    void tellWhatHeMissed() {
        std::vector<std::string> pages, calls;
        for (auto& file : engine::files::list(engine::folders().content + "/resources/templates"))
            if (const auto name = file.substr(0, file.find('.'));
                (name.starts_with("UIPage") || name.starts_with("UIScreen")) && !monkey.seen.contains(name))
                pages.push_back(name);
        for (auto& [path, misbehaved] : _met)
            if (misbehaved) calls.push_back(path);
        fmt::print("never seen: {}\nmet with an order: {}\n", fmt::join(pages, " "), fmt::join(calls, " "));
    }

    const int seed = setting("MONKEY_SEED", 1);
    Player player;
    Monkey monkey{player, unsigned(seed)};
    Traveller traveller{player};
    Logged log;

private:
    int _begun = (seed - 1) * 5; ///< the next of the beginnings
    std::size_t _read = 0;       ///< lines of the log
    std::string _order;
    std::map<std::string, bool> _met; ///< the endpoints that he has called: did one of the calls meet an order?
};

} // namespace

TEST_P(Monkeys, NothingHangsOrGoesDarkAndHeFindsHomeAgain) {
    const auto pictures = holdPictures();
    const int frames = setting("MONKEY_FRAMES", 6000);
    const bool isLong = frames > 6000;
    for (int outing = 0; frame() < frames && !HasFatalFailure(); ++outing) {
        if (outing % outingsOfALife == 0) beginsALife(outing / outingsOfALife);
        goesOut(framesOfAnOuting);
        findsHome();
        if (isLong) fmt::print("{} frames, {} screens and pages\n", frame(), monkey.seen.size());
    }
    readsLog();
    EXPECT_GT(monkey.seen.size(), 12u) << "he has hardly been anywhere";
    if (isLong) tellWhatHeMissed();
}

INSTANTIATE_TEST_SUITE_P(, Monkeys, testing::ValuesIn(weathers), testing::PrintToStringParamName());
