#pragma once
#include "town/frame/call.hpp"
#include "town/social/boards.hpp"

// What a player may do on the boards.
namespace town {

/// The board that a call names. The caller's own is that of a player like any other.
Board boardOf(const Call&);

bool mayWrite(int player, Board);
/// His own, and any on his board.
bool mayDelete(int player, const Post&);
/// Another's, once.
bool mayReport(int player, const Post&);

} // namespace town
