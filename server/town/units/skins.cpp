// The looks of a unit. Buying one is the shop's.
#include "battle/model/mg_def.hpp"
#include "core/records/chara.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/wares.hpp"
#include "town/units/rows.hpp"
#include <algorithm>

namespace town {

using namespace units;

namespace {

struct Skin {
    const Item* good;
    int mark; ///< `ICON_DIV`
};

const std::vector<Skin>& skinsOf(const std::string& art) {
    static const auto all = [] {
        std::map<std::string, std::vector<Skin>> skins;
        for (auto& unit : world::units()) skins[unit->FILE_PATH];
        for (auto& good : items()) {
            if (good.kind != "skin") continue;
            const auto more = split(good.more);
            skins.at(more.at(0)).push_back({&good, wholeNumber(more.at(1)).value()});
        }
        return skins;
    }();
    return all.at(art);
}

/// Only for gems: the purchase dialog shows no other balance.
void offer(int player, API_common::skinInfo& to, const std::string& skin) {
    const auto ware = offeredWare(skin);
    if (!ware || ware->price.word != "gem") return;
    const Item& gem = item("gem");
    to.SHOP_ITEM_CODE = ware->code;
    to.TICKET_ITEM_CODE = gem.code;
    to.TICKET_ITEM_NAME = gem.name;
    to.TICKET_UNIT_NAME = gem.counted;
    to.TICKET_FILE_PATH = gem.path;
    to.TICKET_AMOUNT = ware->price.amount;
    to.OWNER_TICKET_AMOUNT = amountOf(player, gem.word);
    if (ware->ends()) to.END_DATE = dateText(ware->ends());
}

void setSkin(const Call& call, API_chara_setSkin::result& to) {
    const auto unit = owned(call.player, call.number("chara_id"));
    if (!unit) refuse(to.errorCode);
    std::string worn;
    if (const int code = call.number("skin_item_code"); code != world::unit(unit->art).ITEM_CODE) {
        auto& skins = skinsOf(unit->art);
        auto skin = std::ranges::find(skins, code, [](auto& one) { return one.good->code; });
        if (skin == skins.end() || !amountOf(call.player, skin->good->word)) refuse(to.errorCode);
        worn = skin->good->word;
    }
    db().run("update unit set skin = ? where id = ?", worn, unit->id);
}

} // namespace

void units::dress(int player, Unit& unit, const std::string& worn) {
    auto look = [&](const Item& good, int mark, bool isOwned) -> API_common::skinInfo& {
        auto& entry = describe(unit.SKIN_LIST.add(), {good.word});
        entry.ITEM_DETAIL = good.detail;
        entry.ICON_DIV = mark;
        entry.OWNER_GET_DIV = isOwned;
        entry.END_DATE = never;
        return entry;
    };
    const std::string art = unit.FILE_PATH;
    look(item(art), int(MGDef::SKIN_DIV::ORIGINAL), unit.OWNER_GET_DIV);
    for (auto& skin : skinsOf(art)) {
        auto& entry = look(*skin.good, skin.mark, amountOf(player, skin.good->word));
        offer(player, entry, skin.good->word);
        if (skin.good->word != worn) continue;
        unit.SKIN_ITEM_CODE = entry.ITEM_CODE;
        unit.FILE_PATH = entry.FILE_PATH;
        unit.ITEM_NAME = entry.ITEM_NAME;
        unit.ITEM_DETAIL = entry.ITEM_DETAIL;
    }
}

static const Area area([](Town& town) { town.on<API_chara_setSkin::result>(setSkin); });

} // namespace town
