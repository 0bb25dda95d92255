#pragma once
#include "town/frame/clock.hpp"
#include <optional>

namespace town {

/// A row of the table `player`. The residents of folk.tsv are players like any other.
struct Player {
    int id;
    std::string name;
    std::string resident; ///< his key in folk.tsv; empty for a real player, and for who has left that table
    Time born;            ///< when he registered; a resident at the start of his `period`
    Time seen;            ///< his last call
    int days;             ///< on how many days he has come, today too
};

std::optional<Player> findPlayer(int id);
/// Empty for nobody.
std::string nameOf(int player);
bool isResident(int player);
/// No resident ever has, nor who was one.
bool hasRegistered(int player);
/// The id of a key of folk.tsv.
int residentId(std::string_view who);

} // namespace town
