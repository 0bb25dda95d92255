// Soul crystals buy a servant's next step; in its week, the merchant turns its steps back into crystals.
#include "core/records/api_error_code.hpp"
#include "core/records/chara.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/sales.hpp"
#include "town/units/rows.hpp"

namespace town {

using namespace units;

namespace {

constexpr int saleEnded = int(API_ERROR_CODE::A_OUT_OF_PERIOD);

Ref<Unit> ownServant(const Call& call) {
    const auto row = owned(call.player, call.number("chara_id"));
    return row && !world::isHero(world::unit(row->art)) ? recordOf(call.player, *row) : nullptr;
}

void levelUp(const Call& call, API_unit_levelUp::result& to) {
    const auto unit = ownServant(call);
    if (!unit || unit->LEVEL >= unit->MAX_LEVEL || !take(call.player, Good{"soul", unit->NEXT_LEVEL_EXP}))
        refuse(to.errorCode);
    setGrowth(unit->CHARA_ID, unit->LEVEL + 1, 0);
    to.successFlg = 1;
}

/// The unit stays, in its decks too.
void sellChara(const Call& call, API_chara_sellChara::result& to) {
    to.beforeDustPoint = to.afterDustPoint = amountOf(call.player, "soul");
    const auto unit = ownServant(call);
    if (!unit) refuse(to.errorCd);
    const auto sale = saleOf(call.player, artOf(*unit));
    if (!sale) refuse(to.errorCd, saleEnded);
    if (!sale->isOpen() || unit->LEVEL < 2) refuse(to.errorCd);

    setGrowth(unit->CHARA_ID, 1, 0);
    noteSale(call.player, artOf(*unit));
    give(call.player, Good{"soul", expHeld(*unit)});
    to.charaInfo = ownServant(call);
    to.afterDustPoint = amountOf(call.player, "soul");
}

} // namespace

static const Area area([](Town& town) {
    town.on<API_unit_levelUp::result>(levelUp);
    town.on<API_chara_sellChara::result>(sellChara);
});

} // namespace town
