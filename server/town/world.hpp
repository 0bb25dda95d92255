#pragma once
#include "core/records/battle.hpp"
#include <map>

/// The units and decks of the game, as the content tool wrote them down.
class World {
public:
    /// Throws when the file can't be read.
    explicit World(const std::string& file);

    /// A unit by its item code, or none. Copy it before you change it.
    Ref<API_common::charaInfo> unit(int itemCode) const;
    /// Its name, by the name of its pictures.
    std::string nameOf(const std::string& art) const;
    /// What a new player begins with, the hero first.
    const List<API_battle_getBattleInfo::deckInfo>& starterDeck() const { return _starterDeck; }

private:
    std::map<int, Ref<API_common::charaInfo>> _units;
    List<API_battle_getBattleInfo::deckInfo> _starterDeck;
};
