#include "support/failing_call.hpp"
#include "support/logged.hpp"
#include "ui/mask/ui_mask_dialog.hpp"
#include <fmt/format.h>
#include <map>

namespace {

constexpr int mostCalls = 30; // of one endpoint
const char* const paths = std::getenv("FAILING_CALLS");
std::map<std::string, int> answered; ///< for each path, the request that he was last asked about
bool answers = false;

/// A path whose last request has failed, and brought no question yet.
std::string takeFailed(Player& player) {
    std::map<std::string, int> counts;
    std::vector<std::string> heard;
    std::istringstream lines(player.server.heard());
    for (std::string path; std::getline(lines, path); ++counts[path]) heard.push_back(path);
    for (auto path = heard.rbegin(); path != heard.rend(); ++path) {
        const int nth = counts[*path];
        const bool failed = nth % 3 && nth < 3 * mostCalls && std::string_view(paths).find(*path) != std::string::npos;
        if (failed && std::exchange(answered[*path], nth) != nth) return *path;
    }
    return {};
}

void note(const std::string& lines) {
    if (const char* file = std::getenv("CALLS_TO")) std::ofstream(file, std::ios::app) << lines << "\n";
}

} // namespace

void failing_call::aim(Player& player) {
    if (!paths) return;
    answered.clear();
    std::string orders;
    std::istringstream all(paths);
    for (std::string path; all >> path;)
        for (int call = 0; call < mostCalls; ++call)
            orders += fmt::format("{0} {1} status=500\n{0} {2} cut\n", path, 3 * call + 1, 3 * call + 2);
    player.server.at(orders);
}

void failing_call::answer(Player& player, const std::function<void()>& frame) {
    if (!paths || std::exchange(answers, true)) return;
    while (const Handle<UIMaskDialog_Base> dialog = player.screen.world.find<UIMaskDialog_Base>()) {
        const std::string path = takeFailed(player);
        if (path.empty()) break;
        note("told " + path);
        for (int frames = 0; dialog && frames < 300; ++frames, frame())
            if (player.isAsked()) player.tap("btOk");
        std::erase_if(Logged::lines, [](auto& line) { return line.starts_with("エラー発生 : "); });
        for (int frames = 0; frames < 6; ++frames) frame(); // the call goes out again, and its answer comes
    }
    answers = false;
}

void failing_call::report(Player& player) {
    if (std::getenv("CALLS_TO")) note(player.server.heard());
}
