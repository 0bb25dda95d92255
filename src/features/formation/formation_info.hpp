#pragma once
#include "views/units/parsed_data_party_data.hpp"

class TQUIContentManager;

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

    Ref<API_unit_getHeroList::result> HeroList;
    std::vector<Party> PartyDataList;
    List<ParsedData_ServantUniq> ServantDataList; ///< the newest first
};
