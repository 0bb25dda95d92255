#pragma once

/// Reads all tables as the town does, and then founds one in memory, where a player asks for whatever needs no battle.
/// Throws what is wrong, and in which line.
void rehearse();
