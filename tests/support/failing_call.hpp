#pragma once
#include "support/player.hpp"

/// Lets one call of any test fail, and the player try again, without the test's knowing: its own checks then prove that
/// nothing was lost or done twice. `tools/failing_calls.py` does that for call after call.
///
/// FAILING_CALL is the call, as `LocalServer::at` takes it: "/appli/gacha/execute.json 1 cut". CALLS_TO names a file
/// that gets the paths of all requests, and a line for what the player was told.
namespace failing_call {

void aim(Player&);
/// After each frame. When the failure has brought a question, he answers it here: `frame` plays on meanwhile.
void answer(Player&, const std::function<void()>& frame);
void report(Player&);

} // namespace failing_call
