#pragma once
#include "town/frame/area.hpp"
#include "town/units/units.hpp"

// What only this area's own files share.
namespace town::units {

using Unit = API_common::charaInfo;

/// A row of the table `unit`. A hero's level is his mastery, his exp the count of his task.
struct Owned {
    int id = 0; ///< 0: he hasn't got it
    std::string art;
    int level = 1, exp = 0;
    std::string skin = {};
    Time got = 0;
};
Owned owned(int player, const std::string& art);
/// None for an id that isn't his.
std::optional<Owned> owned(int player, int id);
/// By id.
std::vector<Owned> servantsOf(int player);
void setGrowth(int id, int level, int exp);

Ref<Unit> recordOf(int player, const Owned&);
/// As nobody has it: at level 1, in its own look.
Ref<Unit> plainRecord(const std::string& art, int charaId);

inline constexpr const char* lockMark = "units.lock";

/// Its own look, then its skins; and what it wears in place of its own name and picture.
void dress(int player, Unit&, const std::string& skin);

/// A hero who has just come gets his three.
void giveDecks(int player, const std::string& hero);
int deckInUse(int player, const std::string& hero);

/// The row of mastery.tsv for the level after this one; at the top, the last.
const Row& taskAfter(int level);
/// What that level takes and gives.
Ref<API_common::heroLevelUpInfo> masteryInfo(int player, const std::string& hero, const Row& task);
/// Counts a battle for his present task, and tells how much that added.
int countForMastery(int player, const std::string& hero, const Booking&, int exp);
/// The good that his promotions use up.
std::string scrollOf(const std::string& hero);
API_common::itemInfo& describeOwned(API_common::itemInfo&, int player, const std::string& word, int amount);

} // namespace town::units
