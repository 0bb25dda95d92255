#pragma once
#include "core/records/battle.hpp"

// The units that players own, one of each at most, and their decks. A unit goes by its word: "ram".
namespace town {

bool owns(int player, const std::string& art);
/// It is his from now on; nothing happens if it was. A hero comes with his first deck.
void addUnit(int player, const std::string& art);
/// Fills step after step, and returns what is left over at the last level.
int addExp(int player, const std::string& art, int exp);

/// A record of its own, as this player has the unit, or would get it.
Ref<API_common::charaInfo> unitOf(int player, const std::string& art);

/// His current hero and the deck that he uses, the hero first.
List<API_common::charaInfo> mainDeck(int player);
/// These as a battle wants them: in order from 1, at full HP, without places.
List<API_battle_getBattleInfo::deckInfo> forBattle(const List<API_common::charaInfo>& deck);

/// His emblem as it is sent: six layers from the top down.
std::string emblemOf(int player);
/// The same of parts as the tables write them: "star-1 frame-1 night".
std::string emblemOfParts(const std::string& parts);

} // namespace town
