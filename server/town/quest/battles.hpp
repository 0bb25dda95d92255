#pragma once
#include "core/records/battle.hpp"
#include "core/records/quest.hpp"
#include "town/frame/tables.hpp"

// How the tables' battles become records: for a stage's waves and for lessons alike.
namespace town::quest {

using Battle = API_battle_getBattleInfo::result;
using Side = List<API_battle_getBattleInfo::deckInfo>;

inline constexpr int fieldPanels = 9, fieldUnits = 3;

/// Units as the tables place them: "tanuki 4 boss hp=10, snail 2", and those who wait: "mole, frog".
Side sideOf(const std::string& field, const std::string& bench = {});
inline Side foesOf(const Row& wave) { return sideOf(wave["field"], wave["bench"]); }

/// Gives a battle its opponent, and the task against him: "all", "hero" or "catch".
void setOpponent(Battle&, const std::string& name, Side foes, const std::string& thinks, const std::string& win);
/// One of the ways of quest-waves.tsv.
void setThinking(API_battle_getBattleInfo::playerInfo&, const std::string& thinks);
void setDrops(Battle&, const std::string& drops);
/// Its opponent's servants can be caught, with these: a word for each bottle.
void allowCatching(Battle&, const std::vector<std::string>& bottles);

// The page before a battle.

/// It shows the boss or the hero among these.
Ref<API_quest_getAreaList::areaInfo> areaOf(const std::string& name, const Side& foes, bool isNext);
List<API_quest_getAreaList::deckInfo> partyOf(const Side&);

/// Where each living unit stands, as the placement wants it: three on the field, if three live, and the bench without
/// gaps. Each keeps its `POSITION_CODE` as far as that can be.
List<API_battle_getBattleInfo::position> placesOf(const Side&);

/// Places a deck as he did when he last began a stage with these very units; else the first three in a wedge.
void placeAsBefore(int player, const Side& deck);
void rememberPlaces(int player, const Side& deck);

} // namespace town::quest
