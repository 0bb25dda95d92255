#include "town/shop/sales.hpp"
#include "core/records/chara.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/limits.hpp"
#include "town/units/units.hpp"
#include <algorithm>

namespace town {

std::optional<Sale> saleOf(int player, const std::string& art) {
    constexpr int oneStar = 10, timesAWeek = 3;
    const auto& unit = world::unit(art);
    if (world::isHero(unit) || unit.ATTRIBUTE_CODE != weekOfFour()) return {};
    if (unit.RARE_RANK == oneStar) return Sale{0, 0};
    return Sale{timesAWeek, timesAWeek - timesDone(player, "sold " + art, Per::Week)};
}

void noteSale(int player, const std::string& art) { countDone(player, "sold " + art, Per::Week); }

int expHeld(const API_common::charaInfo& unit) {
    int exp = unit.INTERVAL_GET_EXP;
    for (auto& step : unit.LEVEL_UP_INFO)
        if (step->LEVEL < unit.LEVEL) exp += step->REQUIRE_EXP;
    return exp;
}

static void getSaleList(const Call& call, API_chara_getSaleList::result& to) {
    to.dustPoint = amountOf(call.player, "soul");
    for (auto& kind : world::units()) {
        const auto sale = saleOf(call.player, kind->FILE_PATH);
        if (!sale) continue;
        auto& entry = to.saleCharaList.add();
        entry.charaInfo = unitOf(call.player, kind->FILE_PATH);
        entry.enableSaleFlg = entry.charaInfo->LEVEL > 1;
        entry.sellingPrice = entry.enableSaleFlg ? expHeld(*entry.charaInfo) : 0;
        entry.endDate = dateText(endOfWeek() - 1);
        entry.saleLimitCount = sale->limit;
        entry.remainSaleCount = sale->left;
    }
    // What he owns comes first.
    std::ranges::stable_partition(to.saleCharaList.items(),
                                  [](auto& entry) { return entry->charaInfo->CHARA_ID != 0; });
}

static const Area area([](Town& town) { town.on<API_chara_getSaleList::result>(getSaleList); });

} // namespace town
