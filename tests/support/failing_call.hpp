#pragma once
#include "support/player.hpp"

/// Lets the calls of any test fail, and the player try again, without the test's knowing: its own checks then prove
/// that nothing was lost or done twice. Each call fails first undone, then done but cut off; the third try goes well.
///
/// FAILING_CALLS names the paths, with blanks between them. CALLS_TO names a file that gets the path of each request,
/// and "told PATH" for each failure that the player heard of. `tools/failing_calls.py` sets both.
namespace failing_call {

void aim(Player&);
/// After each frame. When a failure has brought a question, he answers it here: `frame` plays on meanwhile.
void answer(Player&, const std::function<void()>& frame);
void report(Player&);

} // namespace failing_call
