#pragma once
#include "core/records/battle.hpp"
#include "core/records/chara.hpp"
#include "core/records/unit.hpp"
#include <optional>

// The units that players own, one of each at most, their decks and their emblems. A unit goes by its word: "ram".
namespace town {

// ---- units

bool owns(int player, const std::string& art);
/// It is his from now on; nothing happens if it was. A hero comes with his three decks.
void addUnit(int player, const std::string& art);
/// Fills a servant's steps one after the other, and returns what is left over at the last level.
int addExp(int player, const std::string& art, int exp);

/// A record of its own, as this player has the unit, or would get it: with its growth, its skins and the one it wears.
Ref<API_common::charaInfo> unitOf(int player, const std::string& art);
/// The same in its own look, whatever it wears: as it waits in a box, at a stage or as a reward.
Ref<API_common::charaInfo> undressed(int player, const std::string& art);
/// Another's unit, or nobody's, as this player sees it: whether he has it, his lock-on, and which of its skins are his.
void showTo(int player, API_common::charaInfo&);
/// The word of a record's unit. Its `FILE_PATH` may be a skin's.
const std::string& artOf(const API_common::charaInfo&);

// ---- decks

/// In place of a hero's code: the decks that are lent.
using enum API_unit_getHeroList::LentGroup;

struct Deck {
    std::string name;
    List<API_common::charaInfo> units; ///< the hero first
    int number = 1;                    ///< among his three
    bool lent = false;

    const API_common::charaInfo& hero() const { return *units[0]; }
    /// Of its servants, each less what its kinship with the hero saves.
    int cost() const;
    bool isOverCost() const { return cost() > hero().COST; }
};

/// The error code for a deck that `isOverCost`.
using API_chara_setMainDeck::COST_OVER;

/// None unless he owns that hero. Number 0: the one that the hero uses.
std::optional<Deck> deckOf(int player, int heroCode, int number = 0);
/// The one that his current hero uses, and the one that his disciple plays.
Deck currentDeck(int player);
Deck discipleDeck(int player);
inline List<API_common::charaInfo> mainDeck(int player) { return currentDeck(player).units; }
/// A lent unit's id is this and its number in the library.
inline constexpr int lentIds = 900'000;
/// A deck of decks.txt, at level 1.
Deck lentDeck(const std::string& name);

/// What he last chose to fight with. The group may be one that is lent.
struct Chosen {
    int group, number;
};
Chosen chosenDeck(int player);

/// Adds a ninth hero to the list, under a lent group's code, with this deck as his three.
void offerLentDeck(API_unit_getHeroList::result&, int group, const Deck&);

// ---- battles

using enum API_battle_getBattleInfo::BattleDiv;

/// What every battle begins from: the field with all items, the kins, white light, and his own side with this deck.
/// A real player's units aren't placed yet.
API_battle_getBattleInfo::result battleRecord(int player, const Deck&);
/// Name, emblem and disciple.
Ref<API_battle_getBattleInfo::playerInfo> playerInfoOf(int player);
/// These as a battle wants them: in order from 1, at full HP, without places.
List<API_battle_getBattleInfo::deckInfo> forBattle(const List<API_common::charaInfo>& deck);
/// A quest's or a made stage's unit, at level 1.
Ref<API_common::charaInfo> foe(const std::string& art, int order);

/// He has faced these: call it when a battle of his own is sent.
void meet(int player, const List<API_battle_getBattleInfo::deckInfo>& others);
bool hasMet(int player, const std::string& art);

/// Exp that each win adds to the battle's own.
inline constexpr int winBonus = 10;
/// What lists promise for a win in a battle that brings so much Exp, or none.
constexpr int expOfAWin(int exp) { return exp > 0 ? exp + winBonus : 0; }
/// What a battle leaves for battle/addUnitExp. One that still waits is applied first, in silence.
struct Booking {
    enum Kind { Quest, Versus };
    Kind kind;
    bool won;
    int exp;               ///< the base
    std::string text = {}; ///< a line above the result: 「焼き芋の灯り」をクリア
};
void book(int player, const Deck&, const Booking&);

// ---- emblems

/// His emblem as it is sent: six layers from the top down.
std::string emblemOf(int player);
/// The same of parts as the tables write them: "star-1 frame-1 night".
std::string emblemOfParts(const std::string& parts);

} // namespace town
