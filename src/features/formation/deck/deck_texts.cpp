#include "features/formation/deck/deck_texts.hpp"
#include "core/word_list.hpp"

std::string getCostInfoText(const ParsedData_PartyData& party, bool warns) {
    const int cost = party.GetMainPartyCost(), budget = party.heroParam()->COST();
    return formatText("[C8B491FF]コスト[-] [{0}]{1}/{2}[-]", warns && cost > budget ? "FF0000" : "FFFFFF", cost,
                      budget);
}

std::string getMembertInfoText(const ParsedData_PartyData& party) {
    return formatText("[C8B491FF]編成数[-] {0}/{1}", party.Servants().size(), MAX_FORMATION_COUNT);
}

/// "【雪】ホムラヅノ" is "ホムラヅノ".
static std::string withoutTitle(const std::string& name) {
    constexpr std::string_view bracket = "】";
    const auto at = name.find(bracket);
    return at == name.npos ? name : name.substr(at + bracket.size());
}

std::string getShareWord(const ParsedData_PartyData& party, std::string userName) {
    while (userName.ends_with('\0')) userName.pop_back();
    std::string members;
    for (auto& servant : party.Servants()) members += (members.empty() ? "" : "、") + withoutTitle(servant->Name());
    return formatText(WORD_LIST::SHARE_MESSAGE_PARTY_CONSTRACTION, userName, party.DeckName(),
                      party.heroParam()->Name(), members);
}
