#include "support/odd_answer.hpp"
#include "core/util/under_way.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/logged.hpp"
#include "support/monkey.hpp"
#include "support/traveller.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <map>

namespace {

const char* const notes = std::getenv("ODD_NOTES");
const char* const aimed = std::getenv("ODD_ANSWER");

constexpr double stuckAfter = 40, homeWithin = 900; // seconds: he may have a quest to finish, or the tutorial
constexpr double pokesFor = 4;
constexpr int mostPictures = 3;
/// Pages that say nothing of who calls.
constexpr std::string_view bystanders[] = {"UIPageCommon_YesNoDialog", "UIPageCommon_OkDialog",
                                           "UIPageCommon_LoadSequence"};

enum class Stage { Unaimed, Watching, Over } stage = Stage::Unaimed;
std::string heard;                 ///< the requests so far
std::map<std::string, int> counts; ///< of those, by path
int lastFrame = 0;
std::size_t storedBefore = 0;

void note(const std::string& line) { std::ofstream(std::string(notes) + ".txt", std::ios::app) << line << "\n"; }

std::string newestPage(Player& player) {
    std::string newest = "start";
    for (auto* page : player.screen.world.root().all<TQUIContentBase>())
        if (page->name().starts_with("UIPage") && !std::ranges::count(bystanders, page->name())) newest = page->name();
    return newest;
}

/// Changes when anything on his device does.
std::size_t stored() {
    std::size_t sum = 0;
    for (auto& file : std::filesystem::recursive_directory_iterator(engine::folders().data))
        if (file.is_regular_file()) sum += std::hash<std::string>()(engine::files::read(file.path()));
    return sum;
}

/// What he does once the answer has come. Each step throws what is amiss.
class Aftermath {
public:
    explicit Aftermath(Player& player) : _player(player) {
        player.server.always(""), player.server.next("");
        player.screen.pointer.cancel();
        player.patience = 10;
    }
    ~Aftermath() {
        for (auto& line : _log.lines) note("logged " + line.substr(0, line.find('\n')));
    }

    void plays() {
        looks();
        if (stored() != storedBefore) note("stored");
        if (!std::getenv("ODD_RESTART")) {
            for (int pictures = 1; pictures < mostPictures && goesOn(); ++pictures) looks();
            _player.until([&] { return _monkey.plays(), false; }, pokesFor);
            findsHome("no way home");
        }
        _player.start();
        _player.until([&] { return _player.tap("btNext") && _player.sees("UIPageTitle_Main"); }, 10);
        findsHome("no way home after a restart");
    }

private:
    /// The question or the page that he could touch; empty while he must wait.
    std::string freeThing() {
        if (_player.isAsked()) return "question " + _player.text("_messageLabel");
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
                still = !now.empty() && now == std::exchange(before, now) ? still + 1 : 0;
                return still == 45;
            },
            stuckAfter);
        picture();
        if (!still) throw std::runtime_error("stuck");
        if (Traveller(_player).isDark()) throw std::runtime_error("dark");
    }

    void picture() {
        _player.screen.canvas.setScreen({320, 568});
        _player.screen.shot().write(fmt::format("{}-{}.png", notes, ++_pictures));
        std::string seen = freeThing();
        std::erase(seen, '\n');
        note("saw " + seen);
    }

    /// Says yes to what he is told, or taps through what is shown. False when that leads nowhere.
    bool goesOn() {
        _player.screen.canvas.setScreen({});
        const std::string before = freeThing();
        if (!_player.tap("btOk") && !_player.tap("btOK")) return false;
        return _player.until([&] { return freeThing() != before; }, 2);
    }

    void findsHome(const char* otherwise) {
        const bool found = _player.until(
            [&] {
                if (_player.sees("UIPageMypage_Main") && !_player.isAsked() && !Monkey::isPupil()) return true;
                if (_player.sees("UIPageCommon_ErrorPopup")) throw std::runtime_error("the game has ended");
                return _monkey.leaves(), false;
            },
            homeWithin);
        if (!found) picture(), throw std::runtime_error(otherwise + (", after " + _monkey.lately()));
    }

    Player& _player;
    Monkey _monkey{_player, 1};
    Logged _log;
    int _pictures = 0;
};

[[noreturn]] void takeOver(Player& player) {
    stage = Stage::Over;
    note("met " + newestPage(player));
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
    player.server.at(aimed ? aimed : "");
    if (aimed) return;
    std::istringstream lines(engine::WebRequest::get(player.server.url + "control/spoilable").sendAndWait().body);
    for (std::string line; std::getline(lines, line);) note("spoilable " + line);
}

void odd_answer::watch(Player& player) {
    if (stage != Stage::Watching) return;
    const int frame = player.screen.world.frames.frame;
    const bool missedFrames = std::exchange(lastFrame, frame) != frame - 1; // those of a touch
    if (!missedFrames && !UnderWay::count()) return;
    engine::WebRequest::awaitAll(player.patience);
    const std::string now = player.server.heard();
    if (!now.starts_with(heard)) return void(stage = Stage::Over); // the test aims at calls itself
    std::istringstream lines(now.substr(std::exchange(heard, now).size()));
    for (std::string path; lines >> path;) {
        const std::string call = fmt::format("{} {} ", path, ++counts[path]);
        if (!aimed)
            note(fmt::format("call {}{} {}", call, newestPage(player), frame));
        else if (std::string_view(aimed).starts_with(call))
            storedBefore = stored(), takeOver(player);
    }
}
