#pragma once
#include "views/units/parsed_data_servant.hpp"

/// A slot of a deck, with the servant in it and what he costs there.
class UIDataServantCellInfo {
public:
    void SetServant(Ref<ParsedData_ServantUniq> servant) {
        _servant = std::move(servant);
        UniqID = _servant ? _servant->uniqID() : 0;
    }
    /// The deck's hero. Call it again when the servant changes: his cost isn't asked anew by itself.
    void SetHeroID(const ParsedData_ServantUniq& hero) {
        _heroID = hero.Code();
        if (_servant) _affinityCost = _servant->GetAffinityCost(&hero);
    }

    const Ref<ParsedData_ServantUniq>& Servant() const { return _servant; }
    int HeroID() const { return _heroID; }
    int AffinityCost() const { return _affinityCost; }
    int Cost() const { return !_servant ? 0 : _heroID < 1 ? _servant->COST() : _affinityCost; }
    int OriginalCost() const { return _servant ? _servant->COST() : 0; }

    int UniqID = 0;   ///< of the servant; kept when he isn't among the player's units
    int PartyID = -1; ///< the deck
    int Index = -1;   ///< the slot in it

private:
    int _affinityCost = 0, _heroID = -1;
    Ref<ParsedData_ServantUniq> _servant;
};
