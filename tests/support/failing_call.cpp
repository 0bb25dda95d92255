#include "support/failing_call.hpp"
#include "ui/mask/ui_mask_dialog.hpp"

namespace {

const char* const aimed = std::getenv("FAILING_CALL");
bool answered = false;

bool hasFailed(Player& player) {
    std::string path;
    int nth;
    std::istringstream(aimed) >> path >> nth;
    std::istringstream heard(player.server.heard());
    for (std::string line; std::getline(heard, line);) nth -= line == path;
    return nth <= 0;
}

void note(const std::string& lines) {
    if (const char* file = std::getenv("CALLS_TO")) std::ofstream(file, std::ios::app) << lines << "\n";
}

} // namespace

void failing_call::aim(Player& player) {
    answered = false;
    if (aimed) player.server.at(aimed);
}

void failing_call::answer(Player& player, const std::function<void()>& frame) {
    if (!aimed || answered) return;
    const Handle<UIMaskDialog_Base> dialog = player.screen.world.find<UIMaskDialog_Base>();
    if (!dialog || !hasFailed(player)) return;
    answered = true;
    for (int frames = 0; dialog && frames < 300; ++frames, frame())
        if (player.isAsked()) {
            note("told " + player.text("_messageLabel"));
            player.tap("btOk");
        }
    frame(), frame(); // the call goes out again, and its answer comes
}

void failing_call::report(Player& player) {
    if (std::getenv("CALLS_TO")) note(player.server.heard());
}
