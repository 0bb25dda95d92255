#pragma once
#include "views/units/parsed_data_servant.hpp"

/// How much the automatic formation wants a servant for this hero.
int RarePoint(const ParsedData_ServantStatic& servant, const ParsedData_ServantStatic& hero);

/// The servants that the game would take: first one after the other of the attributes that follow the hero's own, then
/// the best that he can still pay for. Never more than his cost, and eight at most.
std::vector<Ref<ParsedData_ServantUniq>> SetOmakaseFormation(const List<ParsedData_ServantUniq>& owned,
                                                             const ParsedData_ServantStatic& hero);
