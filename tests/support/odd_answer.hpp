#pragma once
#include "support/player.hpp"

/// Any test leads the way to its calls. One of them gets an empty or absurd answer, and the test's own course ends
/// there: the player must be free and see something, pokes about, finds home, and gets there again after a restart.
///
/// ODD_NOTES is a path without its ending: PATH.txt gets what happened, PATH-1.png and so on what he saw. ODD_ANSWER is
/// "PATH N ORDER", counted from the server's start; without it the notes tell which page makes which call. With
/// ODD_RESTART he starts the game again on the spot, instead of going home. `tools/odd_answers.py` sets them.
namespace odd_answer {

void aim(Player&);
/// After each frame.
void watch(Player&);

} // namespace odd_answer
