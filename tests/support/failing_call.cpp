#include "support/failing_call.hpp"
#include "core/util/under_way.hpp"
#include "support/logged.hpp"
#include "ui/mask/ui_mask_dialog.hpp"
#include <fstream>
#include <map>
#include <sstream>

namespace {

constexpr double repeatedWithin = 6; // seconds: the game lets five pass at most
/// He notices a failure a few frames late, and a question's dim takes touches while it fades. The test loses neither.
constexpr int framesAfterwards = 8;

const char* const paths = std::getenv("FAILING_CALLS");

struct Failure {
    double at;
    bool wasAsked = false;
};
std::map<std::string, Failure> failures; ///< by call: those that no further try has followed yet
bool testHasFailedOne = false;           ///< since the last of ours: the question is then the test's to answer
std::pair<int, int> underWay;            ///< a frame ago: how much, and how many questions of that
bool answers = false;

double now(Player& player) { return player.screen.world.frames.time; }

void note(const std::string& line) {
    if (const char* file = std::getenv("CALLS_TO")) std::ofstream(file, std::ios::app) << line << "\n";
}

/// The game does without these until the next start or visit, so he doesn't wait for them.
bool isAnExtra(const std::string& call) {
    const std::string path = call.substr(0, call.find('#'));
    return path == "/appli/notice/getPushInfo.json" || path == "/appli/follow/getCurrentBattleList.json" ||
           path == "/appli/user/getTodayRecommend.json";
}

void readRecord(Player& player) {
    std::istringstream lines(engine::WebRequest::get(player.server.url + "control/tried").sendAndWait().body);
    for (std::string line; std::getline(lines, line);) {
        const std::string call = line.substr(0, line.find(' '));
        if (auto before = failures.extract(call)) note(call + (before.mapped().wasAsked ? " asked" : " repeated"));
        note(line);
        if (line.ends_with("answered")) continue;
        testHasFailedOne = !line.ends_with("on trial");
        if (testHasFailedOne) continue;
        if (isAnExtra(call))
            note(call + " dropped");
        else
            failures[call] = {now(player)};
    }
}

/// Asking in every frame would take most of the time. Calls are under way, and so is a question.
void readRecordIfCalled(Player& player) {
    const int questions = player.screen.world.find<UIMaskDialog_Base>() ? 1 : 0;
    const auto before = std::exchange(underWay, {UnderWay::count(), questions});
    if (underWay != before || UnderWay::count() > questions) readRecord(player);
}

void triesAgain(Player& player) {
    if (failures.empty() || testHasFailedOne || !player.isAsked() ||
        player.text("_messageLabel").find("リトライ") == std::string::npos)
        return;
    player.tap("btOk");
    for (auto& [call, failure] : failures) failure = {now(player), true};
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
    engine::WebRequest request{player.server.url + "control/trials", "POST"};
    request.body = paths;
    request.sendAndWait();
}

void failing_call::answer(Player& player, const std::function<void()>& frame) {
    if (!paths || answers) return;
    answers = true;
    readRecordIfCalled(player);
    for (int owed = 0; !failures.empty() || owed-- > 0; readRecordIfCalled(player)) {
        if (!failures.empty()) owed = framesAfterwards;
        triesAgain(player);
        givesUpWaiting(player);
        frame();
    }
    answers = false;
}

void failing_call::report(Player& player) {
    if (paths) readRecord(player);
    failures.clear();
}
