#pragma once
#include "views/units/parsed_data_party_data.hpp"

// What pages say of a party's selected deck.

inline constexpr int MAX_FORMATION_COUNT = 8;

/// "コスト 25/28". With `warns`, red when it is more than the hero can pay.
std::string getCostInfoText(const ParsedData_PartyData&, bool warns);
/// "編成数 7/8"
std::string getMembertInfoText(const ParsedData_PartyData&);
/// What a player passes on about it.
std::string getShareWord(const ParsedData_PartyData&, std::string userName);
