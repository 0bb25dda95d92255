#include "features/formation/formation_info.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include <algorithm>

FormationInfo::FormationInfo(Ref<API_unit_getHeroList::result> heroList, const List<API_common::charaInfo>& units)
    : HeroList(std::move(heroList)) {
    for (auto& unit : units) ServantDataList.add(std::make_shared<ParsedData_ServantUniq>(unit));
    std::ranges::stable_sort(ServantDataList.items(), std::greater(), &ParsedData_ServantUniq::GET_TIME);
    for (auto& hero : HeroList->aryCharaInfo) {
        auto& party = *PartyDataList.emplace_back(std::make_shared<ParsedData_PartyData>());
        party.setHeroParam(hero);
        party.setDeckInfo(HeroList->aryDeckInfo, ServantDataList.items());
    }
}

Ref<FormationInfo> FormationInfo::Of(TQUIContentManager& pages) {
    if (auto info = pages.Stack().get<FormationInfo>()) return info;
    throw std::runtime_error("the formation's top page hasn't been there");
}

FormationInfo::Party FormationInfo::GetParty(int heroItemCode) const {
    const auto found =
        std::ranges::find(PartyDataList, heroItemCode, [](auto& party) { return party->heroParam()->Code(); });
    return found == PartyDataList.end() ? nullptr : *found;
}

Ref<API_common::heroLevelUpInfo> FormationInfo::GetLevelUp(int heroItemCode) const {
    auto& all = HeroList->heroLevelUpList;
    const auto found = std::ranges::find(all, heroItemCode, &API_common::heroLevelUpInfo::HERO_ITEM_CODE);
    return found == all.end() ? nullptr : *found;
}

Ref<ParsedData_ServantUniq> FormationInfo::GetServant(int uniqueID) const {
    const auto found = std::ranges::find(ServantDataList, uniqueID, &ParsedData_ServantUniq::uniqID);
    return found == ServantDataList.end() ? nullptr : *found;
}

void FormationInfo::UpdateServant(Ref<ParsedData_ServantUniq> servant) {
    std::ranges::replace(ServantDataList.items(), GetServant(servant->uniqID()), servant);
}

bool FormationInfo::isAtMainParty(int heroItemCode, int uniqueID) const {
    const auto party = GetParty(heroItemCode);
    const auto servant = GetServant(uniqueID);
    return party && servant && party->Holds(*servant);
}
