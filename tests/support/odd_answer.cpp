/*
 * Follows a test's calls through one stage variable shared by the whole process. aim sets it to
 * Watching, and watch hooks into each new call manager, whose completed calls reach hasAnswered.
 * Without an aim that only writes notes; with one, the matching call sets Met, and the next watch
 * hands the player to Aftermath and then ends the test by an exception. Without ODD_NOTES the
 * stage stays Unaimed and watch does nothing.
 */
#include "support/odd_answer.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/logged.hpp"
#include "support/misfits.hpp"
#include "support/monkey.hpp"
#include "support/pupil.hpp"
#include "support/traveller.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

const char* const notes = std::getenv("ODD_NOTES");
const char* const aimed = std::getenv("ODD_ANSWER");

constexpr double stuckAfter = 40, homeWithin = 400; // seconds: he may have a battle to finish
constexpr double pokesFor = 3;
constexpr int mostPictures = 4;
/// Pages that say nothing of who calls.
constexpr std::string_view bystanders[] = {"UIPageCommon_YesNoDialog", "UIPageCommon_OkDialog",
                                           "UIPageCommon_LoadSequence"};

enum class Stage { Unaimed, Watching, Met, Over } stage = Stage::Unaimed;
Handle<AppWWWManager> listened; ///< each start of the game has its own
std::size_t storedBefore = 0;

// Opens and closes the file for each line, so what was noted stays even if the process dies later.
void note(const std::string& line) { std::ofstream(std::string(notes) + ".txt", std::ios::app) << line << "\n"; }

std::string ask(Player& player, const std::string& door) {
    return engine::WebRequest::get(player.server.url + "control/" + door).sendAndWait().body;
}

std::string newestPage(Player& player) {
    std::string newest = "start";
    for (auto* page : player.screen.world.root().all<TQUIContentBase>())
        if (page->name().starts_with("UIPage") && !std::ranges::count(bystanders, page->name())) newest = page->name();
    return newest;
}

/// Changes when anything on his device does.
std::size_t stored() {
    // A sum doesn't depend on the order in which the directory is walked. It covers contents only,
    // not names.
    std::size_t sum = 0;
    for (auto& file : std::filesystem::recursive_directory_iterator(engine::folders().data))
        if (file.is_regular_file()) sum += std::hash<std::string>()(engine::files::read(file.path()));
    return sum;
}

/// What he does once the answer has come. Each step throws what is amiss.
class Aftermath {
public:
    explicit Aftermath(Player& player) : _player(player) {
        player.server.always(""), player.server.next(""), player.server.at("");
        player.screen.pointer.cancel();
        player.patience = 10;
    }
    // Runs before takeOver writes its verdict, whether plays returned or threw, so the logged
    // lines stand above "sound" or "fault".
    ~Aftermath() {
        for (auto& line : _log.lines) note("logged " + line.substr(0, line.find('\n')));
    }

    void plays() {
        looks();
        if (std::getenv("ODD_RESTART")) return restarts();
        // Compared before he pokes about, as his own touches may store something too.
        if (stored() != storedBefore) note("stored");
        while (_pictures < mostPictures && goesOn()) looks();
        _player.screen.canvas.setScreen({});
        // The test is always false, so the monkey gets a turn each frame until the time is up.
        _player.until([&] { return _monkey.plays(), false; }, pokesFor);
        findsHome("no way home");
        // If his device differs from when the answer came, the game must also be able to start
        // from what it holds now.
        if (stored() != storedBefore) restarts();
    }

private:
    void restarts() {
        _player.screen.canvas.setScreen({});
        _player.start();
        _player.until([&] { return _player.sees("UIPageTitle_Main") && _player.tap("btNext"); }, 20);
        findsHome("no way home after a restart");
    }

    /// The question or the page that he could touch; empty while he must wait.
    std::string freeThing() {
        // Asked before the loading count, so an open question counts as free even while calls are
        // pending.
        if (_player.isAsked()) return "question " + _player.text("_messageLabel");
        if (hasEnded()) return "the end of the game";
        const auto calls = AppWWWManager::Instance();
        return calls && calls->LoadingCount() ? "" : _player.page();
    }

    /// Waits until nothing more happens by itself, and keeps a picture.
    void looks() {
        std::string before;
        int still = 0; // frames
        _player.until(
            [&] {
                const std::string now = freeThing();
                // The empty string resets the count but leaves before as it was. The 45 frames in
                // a row make 1.5 seconds at the player's 30 frames a second.
                still = !now.empty() && now == std::exchange(before, now) ? still + 1 : 0;
                return still == 45;
            },
            stuckAfter);
        picture();
        // After a timeout, still is zero only if the last frame had nothing free or something new.
        // A count of 1 to 44 passes. The picture comes first so that a stuck screen is kept as
        // well.
        if (!still) throw std::runtime_error("stuck");
        if (!_player.until([&] { return !Traveller(_player).isDark(); }, 3)) throw std::runtime_error("dark");
    }

    void picture() {
        _player.screen.canvas.setScreen({320, 568});
        // The count numbers the files from 1 and also limits the rounds in plays.
        _player.screen.shot().write(fmt::format("{}-{}.png", notes, ++_pictures));
        std::string seen = freeThing();
        std::erase(seen, '\n');
        note("saw " + seen);
        for (auto& misfit : misfits(_player.screen.world.root()))
            note(fmt::format("misfit {} {}: {}", misfit.label, misfit.fault,
                             misfit.text.substr(0, misfit.text.find('\n'))));
    }

    /// Says yes to what he is told, or taps through what is shown. False when that leads nowhere.
    bool goesOn() {
        _player.screen.canvas.setScreen({});
        const std::string before = freeThing();
        auto leadsOn = [&] { return freeThing() != before; };
        if (_player.tap("btOk") || _player.tap("btOK")) return _player.until(leadsOn, 2);
        auto& finger = _player.screen.pointer;
        const auto here = finger.objectsAt({0, 0}), there = finger.objectsAt({-300, 500});
        // The same object on top in the middle and near a corner means that one area covers the
        // page, so a tap anywhere will do. Otherwise the page has things of its own to choose
        // from.
        if (here.empty() || there.empty() || here.front() != there.front()) return false;
        for (int taps = 0; taps < 5; ++taps)
            if (_player.screen.tap({0, 0}), _player.until(leadsOn, 1.5)) return true;
        return false;
    }

    bool hasEnded() { return _player.scenes.active() == "maintenance" || _player.sees("UIPageCommon_ErrorPopup"); }

    bool isHome() {
        const bool debugs = TQGameSettings::Instance()->bootToDebugMenu;
        return !_player.isAsked() &&
               (_player.sees("UIPageMypage_Main") || (debugs && _player.sees("UIPageDebug_Title")));
    }

    /// In the tutorial its next step will do.
    void findsHome(const char* otherwise) {
        // Remembered at the start: for a pupil, any change from this step counts as having found
        // the way.
        const std::string step = AccountManager::Instance().TutorialStep.get();
        const bool found = _player.until(
            [&] {
                // Asked anew each frame, since he may enter or leave the tutorial on the way.
                if (Monkey::isPupil() ? AccountManager::Instance().TutorialStep.get() != step : isHome()) return true;
                if (hasEnded()) _player.start();
                if (_player.sees("UIPageTitle_Regist")) return Traveller(_player).beginsTutorial();
                if (!_player.page().starts_with("UIPageTutorial"))
                    _monkey.leaves();
                else if (!_player.tap("btOk")) // he may be told something, above the talk or below it
                    Pupil(_player).acts();
                return false;
            },
            homeWithin);
        if (!found) picture(), throw std::runtime_error(otherwise + (", after " + _monkey.lately()));
    }

    Player& _player;
    // A fixed seed makes the same choices each time, so a fault can be met again.
    Monkey _monkey{_player, 1};
    Logged _log;
    int _pictures = 0;
};

void hasAnswered(Player& player, const std::string& path) {
    const int nth = std::stoi(ask(player, "count" + path));
    if (!aimed) {
        const std::string answer = player.server.last();
        // Counts the characters from "result": to the end. When it is missing, find gives npos,
        // the minimum turns that into the full size, and the difference is 0.
        const auto size = answer.size() - std::min(answer.find("\"result\":"), answer.size());
        return note(
            fmt::format("call {} {} {} {} {}", path, nth, newestPage(player), player.screen.world.frames.frame, size));
    }

    std::string aimedPath;
    int aimedNth = 0;
    std::istringstream(aimed) >> aimedPath >> aimedNth;
    // Only marks the moment, as this runs inside the call's own callback; the next watch takes
    // over. The count is asked from the server afterwards and may already have passed the number
    // aimed at, hence no test for equality.
    if (path == aimedPath && nth >= aimedNth) stage = Stage::Met, storedBefore = stored();
}

[[noreturn]] void takeOver(Player& player) {
    // Must come first: the aftermath steps frames, each of them calls watch, and a stage still at
    // Met would take over again.
    stage = Stage::Over;
    try {
        Aftermath(player).plays();
        note("sound");
    } catch (const std::exception& fault) {
        note(std::string("fault ") + fault.what());
    }
    // The one exception that ends a test without a word.
    throw testing::AssertionException({testing::TestPartResult::kSuccess, __FILE__, __LINE__, ""});
}

} // namespace

void odd_answer::aim(Player& player) {
    if (!notes) return;
    stage = stage == Stage::Unaimed ? Stage::Watching : Stage::Over; // only the test's first player
    if (stage == Stage::Over) return;
    if (aimed) {
        engine::WebRequest order{player.server.url + "control/once", "POST"};
        // The server gets the whole order; hasAnswered later reads only its path and number.
        order.body = aimed;
        return void(order.sendAndWait());
    }
    std::istringstream lines(ask(player, "spoilable"));
    for (std::string line; std::getline(lines, line);) note("spoilable " + line);
}

void odd_answer::watch(Player& player) {
    if (stage == Stage::Met) takeOver(player);
    const Handle<AppWWWManager> calls = AppWWWManager::Instance();
    // Each manager is hooked once. Without the comparison, every frame would wrap the handler in
    // another one.
    if (stage != Stage::Watching || !calls || calls.get() == listened.get()) return;
    listened = calls;
    calls->onCallApiCompleted = [&player, before = calls->onCallApiCompleted](auto& path, auto& fields, auto& header) {
        // The game's own handler goes first, so what it stores is already part of the storedBefore
        // snapshot.
        if (before) before(path, fields, header);
        if (stage == Stage::Watching) hasAnswered(player, "/" + path);
    };
}
