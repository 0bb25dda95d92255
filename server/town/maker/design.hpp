#pragma once
#include "town/frame/area.hpp"

namespace town::maker {

/// All that the wizard sets. A design that is stored never changes: a stage that is saved gets a new one, and dojos and
/// battles keep the one that they began with.
struct Design {
    std::string title;
    int back = 0, effect = 0, turns = 0, drops = 0, thought = 0, depth = 0,
        guardian = 0; ///< values of maker-options.tsv
    std::vector<int> tags, items;
    /// Side by side, in deck order: the field as the challenger sees it, 0 at the back left, then the bench from -1 on;
    /// and the item code of who is there.
    std::vector<int> positions, units;

    static Design withId(int id);
    /// Returns its id.
    int store() const;

    /// What a new stage begins with.
    static Design blank();
    /// A row of maker-stages.tsv.
    static Design of(const Row&);
    /// None unless the wizard could have made it, with the caller's units.
    static std::optional<Design> sentWith(const Call&);

    /// In turns; 0: none.
    int turnLimit() const;
    /// Its units as they fight, with the wizard's positions.
    List<API_battle_getBattleInfo::deckInfo> lineUp() const;
    /// Gives a battle its place, its rules and its opponent.
    void setUp(API_battle_getBattleInfo::result& battle, int author) const;
};

/// The choices of one of the wizard's rows: "back", "tag".
std::vector<const Row*> optionsOf(std::string_view row);
/// What can be dropped, in the order of the wizard's page.
const List<API_battle_getBattleInfo::FIELD_DROP_INFO>& fieldItems();

/// Fills what the cards of stages and of dojos have in common.
template <class Card> void showOnCard(Card& card, const Design& design, int author) {
    card.TITLE = design.title;
    card.USER_NAME = nameOf(author);
    for (int tag : design.tags) card.tagList.add().TAG_CODE = tag;
    for (std::size_t i = 0; i < design.units.size(); ++i) {
        const auto& unit = *world::findUnit(design.units[i]);
        auto& entry = card.enemyDeckList.add();
        entry.DECK_ORDER = int(i) + 1;
        entry.POSITION_CODE = design.positions[i];
        made(entry.charaInfo).ITEM_CODE = unit.ITEM_CODE;
        entry.charaInfo->RARE_RANK = unit.RARE_RANK;
        entry.charaInfo->FILE_PATH = unit.FILE_PATH;
    }
}

} // namespace town::maker
