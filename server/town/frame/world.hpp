#pragma once
#include "core/records/battle.hpp"
#include <map>

// The units, decks and rules of content/world, as records. They are everybody's: `records::clone` one to change it.
namespace town::world {

using Unit = API_common::charaInfo;

/// In the order of units.tsv, at level 1. A unit's word, its "art", is its `FILE_PATH`.
const List<Unit>& units();
/// Throws for a word that is no unit's.
const Unit& unit(std::string_view art);
/// None when there is none.
const Unit* findUnit(std::string_view art);
const Unit* findUnit(int itemCode);
inline bool isHero(const Unit& unit) { return unit.ITEM_DIV_CODE == API_common::HERO; }

/// A deck of decks.txt, the hero first, each unit with its panel or its place on the bench.
const List<API_battle_getBattleInfo::deckInfo>& deck(const std::string& name);
/// A skill of versus-rules.txt.
const API_common::skillInfo& rule(const std::string& name);
/// A whole battle between two such decks, with the field, its items and the kins.
const API_battle_getBattleInfo::result& sampleBattle();
/// One of that field's items, by its word in items.tsv.
const API_battle_getBattleInfo::FIELD_DROP_INFO& fieldItem(std::string_view word);

/// A talk's script as common/getTalkData sends it; empty when there is none.
std::string talk(const std::string& id);

} // namespace town::world
