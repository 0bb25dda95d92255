#pragma once
#include "core/records/common.hpp"
#include <optional>

// Which servants can be turned back into soul crystals: each week those of one attribute, in the fourth week none.
namespace town {

struct Sale {
    int limit; ///< how often in this week; 0: as often as he likes
    int left;

    bool isOpen() const { return !limit || left > 0; }
};
/// None for a unit that isn't taken this week.
std::optional<Sale> saleOf(int player, const std::string& art);
/// He has sold it once more.
void noteSale(int player, const std::string& art);

/// All the Exp that a servant holds.
int expHeld(const API_common::charaInfo&);

} // namespace town
