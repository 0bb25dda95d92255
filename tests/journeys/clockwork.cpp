/*
 * Makes game time depend on the frames alone: the clock reads a fixed noon plus the seconds played
 * and skipped, and the carrier brings the town to the same second before it sends a request. Both
 * work on one shared record, which serves one Clockwork at a time.
 */
#include "journeys/clockwork.hpp"
#include <cstdlib>

namespace {

const double noon = engine::Date{2027, 1, 11, 12}.localTime();
constexpr double slowAnswer = 2.5; // seconds

/// The clocks and the carrier are plain functions: this is what they share.
struct {
    Player* player = nullptr;
    double skipped = 0; ///< seconds that passed without a frame
    long townTime = 0;
    std::string order;
} game;

double played() { return game.player ? game.player->screen.world.frames.unscaledTime : 0; }

} // namespace

Clockwork::Noon::Noon() {
    game = {.townTime = long(noon)};
    setenv("TOWN_TIME", std::to_string(game.townTime).c_str(), 1);
}

Clockwork::Noon::~Noon() { unsetenv("TOWN_TIME"); }

Clockwork::Clockwork(const std::string& content)
    : _clock(engine::clockSource, {[] { return noon + game.skipped + played(); }, played}),
      _carrier(engine::webCarrier,
               [](const engine::WebRequest& request) {
                   return engine::stream<engine::WebReply>([request](auto out) { return carry(request, out); });
               }),
      player(content) {
    // Until here played() gives 0, so the clock stands at noon while the player is built.
    game.player = &player;
}

void Clockwork::orders(const std::string& words) {
    if (std::exchange(game.order, words) == words) return;
    // These three are acted out in carry(), so the server itself is told to answer as usual.
    player.server.always(words == "silent" || words == "stall" || words == "slow" ? "" : words);
}

void Clockwork::arranges(const std::string& setUps) {
    // With the town brought level first, what its answer adds is just the time that the set-ups
    // took: from 1000 to 2800 skips 1800 seconds.
    windTown();
    const long after = std::stol(player.server.arrange(setUps + "; now"));
    game.skipped += double(after - std::exchange(game.townTime, after));
}

void Clockwork::windTown() {
    // Whole seconds only: at 103.7 against 100 the town waits 3, and the rest counts next time.
    const long behind = long(engine::now()) - game.townTime;
    if (behind > 0) game.player->server.arrange("wait " + std::to_string(behind));
    game.townTime += behind;
}

Routine Clockwork::carry(engine::WebRequest request, engine::Out<engine::WebReply> out) {
    co_await nextFrame();
    const bool isFile = request.url.starts_with("file:");
    if (!isFile && !request.url.starts_with(game.player->server.url))
        throw std::runtime_error("a request that leaves the town: " + request.url);
    const std::string order = isFile ? "" : game.order;
    const double sent = played();

    windTown();
    // A silent request never reaches the server; a stalled one is carried out there and only its
    // reply is lost.
    engine::WebReply reply = order == "silent" ? engine::WebReply() : request.sendAndWait();
    if (order == "slow") co_await until([&] { return played() - sent >= slowAnswer; });
    if (order == "silent" || order == "stall") {
        co_await until([&] { return request.timeout > 0 && played() - sent >= request.timeout; });
        reply = {.error = "no answer in time", .timedOut = true, .url = request.url};
    }
    if (request.progress && reply.ok()) request.progress(1);
    out(reply);
}
