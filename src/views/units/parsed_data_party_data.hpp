#pragma once
#include "core/records/unit.hpp"
#include "views/units/ui_data_servant_cell_info.hpp"
#include <array>

/// A hero with his three decks of eight servants, for editing. What is changed here is saved by the formation pages.
class ParsedData_PartyData {
public:
    /// A deck's slots, some of them without a cell. Those who hold a deck share it.
    using Slots = std::array<Ref<UIDataServantCellInfo>, 8>;
    using Deck = Ref<Slots>;
    using Servant = Ref<ParsedData_ServantUniq>;

    ParsedData_PartyData();

    void setHeroParam(Ref<API_common::charaInfo> record);
    /// Takes the hero's decks from the hero list, with servants from among the player's units. A hero without a main
    /// deck keeps his decks empty.
    void setDeckInfo(const List<API_unit_getHeroList::deckInfo>& decks, const std::vector<Servant>& owned);
    /// Takes over all that the other has; both change the same decks from then on.
    void setPartyData(const ParsedData_PartyData& other);

    /// Selects a deck and gives it. Any index but 0 to 2 gives the selected one.
    const Deck& GetPartyServantInfo(int index);
    int SelectPartyIndex() const { return _selectPartyIndex; }
    void SelectPartyIndex(int index) { _selectPartyIndex = index; }

    // Each of these changes the selected deck.

    void UpdatePartyData(const ParsedData_PartyData& other) { SetCurrentPartyData(other.selected()); }
    /// Puts the servant where the cell is, unless that one is another hero's.
    void UpdatePartyData(const UIDataServantCellInfo& cell, Servant servant);
    /// Puts the servant into the first free slot, if there is one.
    void SetServantData(Servant servant);
    void SetCurrentPartyData(Deck deck);
    /// The same with new slots, which nobody shares: these in their order, of which some may be none.
    void SetCurrentServants(const std::vector<Servant>&);
    void RemoveServantData(const Servant& servant);
    void ClearServantData();

    /// Gives each slot of the selected deck a cell.
    void CreateCurrentPartyCell();
    /// What the servants of the selected deck cost together.
    int GetMainPartyCost() const;
    static int getAttachedMemberNum(const Slots&);

    const Servant& heroParam() const { return _heroParam; }
    const std::vector<std::string>& deckNameList() const { return _deckNameList; }
    /// Of the selected deck.
    std::string DeckName() const;
    void DeckName(std::string);
    /// Those of the selected deck, in the order of their slots.
    std::vector<Servant> Servants() const;
    /// The same with none for each free slot.
    std::vector<Servant> Places() const;
    bool Holds(const ParsedData_ServantUniq&) const;
    /// Was a deck changed since the last save?
    bool updateFlag() const { return _updateFlag; }
    void CancelUpdate() { _updateFlag = false; }

private:
    const Deck& selected() const;

    Servant _heroParam;
    std::array<Deck, 3> _arrayParty;
    std::vector<std::string> _deckNameList;
    bool _updateFlag = false;
    int _selectPartyIndex = 0;
};
