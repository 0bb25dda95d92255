#include "features/formation/deck/deck_texts.hpp"
#include "core/word_list.hpp"
#include "views/units/unit_texts.hpp"

std::string getCostInfoText(const ParsedData_PartyData& party, bool warns) {
    const int cost = party.GetMainPartyCost(), budget = party.heroParam()->COST();
    return formatText(WORD_LIST::FORMATION_UI_COST, warns && cost > budget ? "FF0000" : "FFFFFF", cost, budget);
}

std::string getMembertInfoText(const ParsedData_PartyData& party) {
    return WORD_LIST::FORMATION_UI_MEMBER_NUM + formatText("{0}/{1}", party.Servants().size(), MAX_FORMATION_COUNT);
}

std::string getShareWord(const ParsedData_PartyData& party, std::string userName) {
    while (userName.ends_with('\0')) userName.pop_back();
    std::string members;
    for (auto& servant : party.Servants()) members += (members.empty() ? "" : "、") + withoutTitle(servant->Name());
    return formatText(WORD_LIST::SHARE_MESSAGE_PARTY_CONSTRACTION, userName, party.DeckName(),
                      party.heroParam()->Name(), members);
}
