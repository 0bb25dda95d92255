#pragma once
#include "town/versus/room.hpp"

namespace town::versus {

/// For who doesn't place his units himself: as he last placed this deck's, or else the usual way.
Choice formationFor(int player, const Deck&);

} // namespace town::versus
