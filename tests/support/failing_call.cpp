#include "support/failing_call.hpp"
#include "core/util/under_way.hpp"
#include "support/logged.hpp"
#include "ui/mask/ui_mask_dialog.hpp"
#include <fstream>
#include <map>
#include <sstream>

namespace {

constexpr double repeatedWithin = 6; // seconds: the game lets five pass at most

const char* const paths = std::getenv("FAILING_CALLS");

struct Failure {
    double at;
    bool wasAsked = false;
};
std::map<std::string, Failure> failures; ///< by path: those that no further try has followed yet
bool testHasFailedOne = false;           ///< since the last of ours: the question is then the test's to answer
bool wasUnderWay = false, answers = false;

double now(Player& player) { return player.screen.world.frames.time; }

void note(const std::string& line) {
    if (const char* file = std::getenv("CALLS_TO")) std::ofstream(file, std::ios::app) << line << "\n";
}

/// The game does without these until the next start or visit, so he doesn't wait for them.
bool isAnExtra(const std::string& path) {
    return path == "/appli/notice/getPushInfo.json" || path == "/appli/follow/getCurrentBattleList.json" ||
           path == "/appli/user/getTodayRecommend.json";
}

void readRecord(Player& player) {
    std::istringstream lines(engine::WebRequest::get(player.server.url + "control/tried").sendAndWait().body);
    for (std::string line; std::getline(lines, line);) {
        const std::string path = line.substr(0, line.find(' '));
        if (auto before = failures.extract(path)) note(path + (before.mapped().wasAsked ? " asked" : " repeated"));
        note(line);
        if (line.ends_with("answered")) continue;
        testHasFailedOne = !line.ends_with("on trial");
        if (testHasFailedOne) continue;
        if (isAnExtra(path))
            note(path + " dropped");
        else
            failures[path] = {now(player)};
    }
}

/// Asking in every frame would take most of the time.
void readRecordIfCalled(Player& player) {
    const int dialogs = player.screen.world.find<UIMaskDialog_Base>() ? 1 : 0;
    if (std::exchange(wasUnderWay, UnderWay::count() > dialogs) || wasUnderWay) readRecord(player);
}

void triesAgain(Player& player) {
    if (testHasFailedOne || !player.isAsked() || player.text("_messageLabel").find("リトライ") == std::string::npos)
        return;
    player.tap("btOk");
    for (auto& [path, failure] : failures) failure = {now(player), true};
    std::erase_if(Logged::lines, [](auto& line) { return line.starts_with("エラー発生 : "); });
}

void givesUpWaiting(Player& player) {
    std::erase_if(failures, [&](auto& failure) {
        const bool isDropped = now(player) > failure.second.at + repeatedWithin;
        if (isDropped) note(failure.first + " dropped");
        return isDropped;
    });
}

} // namespace

void failing_call::aim(Player& player) {
    if (!paths) return;
    failures.clear();
    engine::WebRequest request{player.server.url + "control/trials", "POST"};
    request.body = paths;
    request.sendAndWait();
}

void failing_call::answer(Player& player, const std::function<void()>& frame) {
    if (!paths || answers) return;
    answers = true;
    for (readRecordIfCalled(player); !failures.empty(); readRecordIfCalled(player)) {
        triesAgain(player);
        givesUpWaiting(player);
        frame();
    }
    answers = false;
}

void failing_call::report(Player& player) {
    if (paths) readRecord(player);
}
