#pragma once
#include "net/api/api_parameters.hpp"
#include "support/player.hpp"

/// Lets the calls of any test fail, and the player try again, without the test's knowing: its own checks then prove
/// that nothing was lost or done twice. Each call fails undone, done but cut off, and undone again; then it goes well.
///
/// FAILING_CALLS names the paths, with blanks between them. CALLS_TO names a file that gets the town's record of the
/// game's calls (server/http/trials.hpp), and what came of a failure: "asked" when the player was asked to try
/// again, "repeated" when the game did so by itself, else "dropped". `tools/failing_calls.py` sets both.
namespace failing_call {

void aim(Player&);
/// After each frame. When a call has failed, he sees it through here: `frame` plays on meanwhile.
void answer(Player&, const std::function<void()>& frame);
/// When the game ends or starts anew: its calls go with it.
void report(Player&);

/// For a call that the test makes itself, through the game's client: it neither fails nor counts as the game's.
inline APIParameters own(APIParameters fields = {}) {
    fields["order"] = "tqproto";
    return fields;
}

} // namespace failing_call
