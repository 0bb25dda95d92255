#include "views/units/parsed_data_party_data.hpp"
#include <algorithm>

using Party = ParsedData_PartyData;

using Cell = Ref<UIDataServantCellInfo>;

static bool isFree(const Cell& cell) { return !cell || !cell->Servant(); }

static void put(Cell& cell, Party::Servant servant) {
    if (!cell) cell = std::make_shared<UIDataServantCellInfo>();
    cell->SetServant(std::move(servant));
}

Party::ParsedData_PartyData() {
    for (auto& deck : _arrayParty) deck = std::make_shared<Slots>();
}

void Party::setHeroParam(Ref<API_common::charaInfo> record) {
    _heroParam = std::make_shared<ParsedData_ServantUniq>(std::move(record));
}

void Party::setDeckInfo(const List<API_unit_getHeroList::deckInfo>& decks, const std::vector<Servant>& owned) {
    const int main = _heroParam->MAIN_DECK_CODE();
    if (main < 1 || std::size_t(main) > _arrayParty.size()) return;
    _selectPartyIndex = main - 1;
    _deckNameList.clear();
    for (auto& deck : decks) {
        if (deck->DECK_GROUP_CODE != _heroParam->Code()) continue;
        _deckNameList.push_back(deck->DECK_NAME);
        auto slots = std::make_shared<Slots>();
        for (auto& place : deck->CHARA_INFO_LIST) {
            const int index = place->POSITION_CODE - 2; // the hero stands on place 1
            if (place->LEADER_FLG || index < 0 || std::size_t(index) >= slots->size()) continue;
            auto cell = std::make_shared<UIDataServantCellInfo>();
            auto unit = std::ranges::find(owned, place->CHARA_ID, [](auto& u) { return u->uniqID(); });
            if (unit != owned.end()) cell->SetServant(*unit);
            cell->UniqID = place->CHARA_ID;
            cell->PartyID = deck->DECK_CODE;
            cell->Index = index;
            cell->SetHeroID(*_heroParam);
            (*slots)[std::size_t(index)] = cell;
        }
        if (deck->DECK_CODE >= 1 && std::size_t(deck->DECK_CODE) <= _arrayParty.size())
            _arrayParty[std::size_t(deck->DECK_CODE) - 1] = slots;
    }
}

void Party::setPartyData(const Party& other) {
    _heroParam = other._heroParam;
    _deckNameList = other._deckNameList;
    _arrayParty = other._arrayParty;
    _selectPartyIndex = other._selectPartyIndex;
}

const Party::Deck& Party::selected() const { return _arrayParty.at(std::size_t(_selectPartyIndex)); }

const Party::Deck& Party::GetPartyServantInfo(int index) {
    if (index >= 0 && std::size_t(index) < _arrayParty.size()) _selectPartyIndex = index;
    return selected();
}

void Party::SetCurrentPartyData(Deck deck) {
    _arrayParty.at(std::size_t(_selectPartyIndex)) = std::move(deck);
    _updateFlag = true;
}

void Party::UpdatePartyData(const UIDataServantCellInfo& cell, Servant servant) {
    if (cell.HeroID() != _heroParam->Code() || cell.Index < 0 || std::size_t(cell.Index) >= selected()->size()) return;
    put((*selected())[std::size_t(cell.Index)], std::move(servant));
    _updateFlag = true;
}

void Party::SetServantData(Servant servant) {
    auto slot = std::ranges::find_if(*selected(), isFree);
    if (slot == selected()->end()) return;
    put(*slot, std::move(servant));
    _updateFlag = true;
}

void Party::RemoveServantData(const Servant& servant) {
    if (!servant) return;
    auto slot = std::ranges::find_if(*selected(),
                                     [&](auto& cell) { return !isFree(cell) && cell->UniqID == servant->uniqID(); });
    if (slot != selected()->end()) (*slot)->SetServant(nullptr);
    _updateFlag = true;
}

void Party::ClearServantData() {
    for (auto& cell : *selected())
        if (cell) cell->SetServant(nullptr);
    _updateFlag = true;
}

void Party::CreateCurrentPartyCell() {
    for (auto& cell : *selected())
        if (!cell) cell = std::make_shared<UIDataServantCellInfo>();
}

int Party::GetMainPartyCost() const {
    int cost = 0;
    for (auto& cell : *selected())
        if (!isFree(cell)) cost += cell->Servant()->GetAffinityCost(_heroParam.get());
    return cost;
}

void Party::SetCurrentServants(const std::vector<Servant>& servants) {
    auto slots = std::make_shared<Slots>();
    for (std::size_t i = 0; i < std::min(servants.size(), slots->size()); ++i) put((*slots)[i], servants[i]);
    SetCurrentPartyData(slots);
}

std::string Party::DeckName() const {
    return _selectPartyIndex < std::ssize(_deckNameList) ? _deckNameList[_selectPartyIndex] : "";
}

void Party::DeckName(std::string name) {
    _deckNameList.resize(std::max(_deckNameList.size(), _arrayParty.size()));
    _deckNameList[_selectPartyIndex] = std::move(name);
}

std::vector<Party::Servant> Party::Places() const {
    std::vector<Servant> places;
    for (auto& cell : *selected()) places.push_back(cell ? cell->Servant() : nullptr);
    return places;
}

std::vector<Party::Servant> Party::Servants() const {
    auto servants = Places();
    std::erase(servants, nullptr);
    return servants;
}

bool Party::Holds(const ParsedData_ServantUniq& servant) const {
    return std::ranges::any_of(*selected(),
                               [&](auto& cell) { return !isFree(cell) && cell->UniqID == servant.uniqID(); });
}

int Party::getAttachedMemberNum(const Slots& slots) { return 8 - int(std::ranges::count_if(slots, isFree)); }
