#pragma once
#include "views/units/parsed_data_party_data.hpp"

class TQUIContentManager;
struct GoodsChanged;

/// The player's heroes, their decks and all his servants: one picture that the formation's pages share and change. The
/// top page puts it into the screen's store.
class FormationInfo {
public:
    using Party = Ref<ParsedData_PartyData>;

    FormationInfo(Ref<API_unit_getHeroList::result> heroList, const List<API_common::charaInfo>& units);
    /// The one in the store. Throws when there is none.
    static Ref<FormationInfo> Of(TQUIContentManager&);

    /// None for a code that is no hero's.
    Party GetParty(int heroItemCode) const;
    /// What that hero's next mastery takes and gives; none when the server names nothing.
    Ref<API_common::heroLevelUpInfo> GetLevelUp(int heroItemCode) const;

    /// None for an id that none of his servants has.
    Ref<ParsedData_ServantUniq> GetServant(int uniqueID) const;
    /// In place of the one with its id. Decks keep the one that they hold.
    void UpdateServant(Ref<ParsedData_ServantUniq>);
    /// Is that servant in the deck that this hero has selected?
    bool isAtMainParty(int heroItemCode, int uniqueID) const;

    Ref<API_unit_getHeroList::result> HeroList;
    std::vector<Party> PartyDataList;
    List<ParsedData_ServantUniq> ServantDataList; ///< the newest first
    Ref<GoodsChanged> Goods;                      ///< the last change that it knows of
};

/// What a button can tell of itself: whose deck it stands for, and which servant.
struct FormationButtonParam {
    int partyID = -1;
    Ref<ParsedData_ServantUniq> servant;
};
