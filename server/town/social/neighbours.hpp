#pragma once

// How the residents answer what a player does. Each of these may be told of any player: only residents do something
// about it, a minute later.
namespace town::neighbours {

void wasFollowed(int who, int byPlayer);
void wasBlocked(int who, int byPlayer);
void wasWrittenTo(int who, int byPlayer);
void readWorldPost(int post, int ofPlayer);
/// Those who follow back only a winner.
void heardOfWin(int ofPlayer);

} // namespace town::neighbours
