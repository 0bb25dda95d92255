#pragma once
#include "core/records/bind.hpp"
#include <map>

/// Gives a result the longest names and largest numbers that the game allows: what players type at its limit, in wide
/// signs; each name of the town's tables as the longest of its kind; amounts and counts at their caps. Unlike a spoilt
/// result it could be true, so a page has to show it well.
void fill(Json& result, const records::Record&);
/// The same for the amounts that come with every answer.
void fill(std::map<std::string, std::string>& baseParam);
