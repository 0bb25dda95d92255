#include "town/shop/stock.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/sales.hpp"
#include "town/units/units.hpp"
#include <algorithm>

namespace town {

namespace {

using Result = API_common::getUnitResult;

using enum API_common::GET_DIV;
using enum API_common::SkinGetDiv;
constexpr int expForACrystal = 5; ///< of what a mix leaves over

/// The Exp that it can still take.
int roomOf(const API_common::charaInfo& unit) {
    int room = -expHeld(unit);
    for (auto& step : unit.LEVEL_UP_INFO) room += step->REQUIRE_EXP;
    return room;
}

Ref<API_common::skinInfo> skinInfo(const std::string& word, bool owned) {
    auto skin = std::make_shared<API_common::skinInfo>();
    describe(*skin, {word}).ITEM_DETAIL = item(word).detail;
    skin->OWNER_GET_DIV = owned;
    return skin;
}

/// The record of one that arrives while nothing has happened yet. The client copies the numbers "before" over the
/// unit's, also for a new one.
Ref<Result> reckon(int player, const Arrival& arrival, bool owned, bool ownsSkin) {
    auto result = std::make_shared<Result>();
    const auto& unit = *(result->charaInfo = unitOf(player, arrival.art));
    // Nothing can take it from him any more, and the page that presents it mustn't call it "not owned".
    result->charaInfo->OWNER_GET_DIV = unit.SKIN_LIST[0]->OWNER_GET_DIV = 1;
    result->ID = arrival.id;
    result->GET_DIV = !owned ? NEW : unit.LEVEL < unit.MAX_LEVEL ? OWNED : OWNED_AT_MAX;
    result->BEFORE_LEVEL = result->CURRENT_LEVEL = unit.LEVEL;
    result->BEFORE_NEXT_LEVEL_EXP = result->NEXT_LEVEL_EXP = unit.NEXT_LEVEL_EXP;
    result->BEFORE_INTERVAL_GET_EXP = result->INTERVAL_GET_EXP = unit.INTERVAL_GET_EXP;
    result->BEFORE_ATTACK = unit.TOTAL_ATTACK;
    result->BEFORE_SPEED = unit.TOTAL_SPEED;
    result->BEFORE_HP = unit.TOTAL_HP;
    result->BEFORE_POINT = amountOf(player, "soul");
    if (owned) {
        const Row& worth = table("experience")[std::to_string(unit.RARE_RANK / 10)];
        result->EXP_POINT = worth.number("mixed");
        result->GET_POINT = worth.number("crystals");
        result->OVER_EXP_POINT = std::max(result->EXP_POINT - roomOf(unit), 0);
        result->OVER_GET_POINT = result->OVER_EXP_POINT / expForACrystal;
    }
    if (!arrival.skin.empty()) {
        result->SKIN_INFO = skinInfo(arrival.skin, ownsSkin);
        result->SKIN_GET_DIV = ownsSkin ? OwnedSkin : NewSkin;
    }
    return result;
}

void mix(int player, const std::string& art, Result& result) {
    addExp(player, art, result.EXP_POINT);
    give(player, Good{"soul", result.OVER_GET_POINT});
    tally(player, "mix");

    const auto& after = *(result.charaInfo = unitOf(player, art));
    result.CURRENT_LEVEL = after.LEVEL;
    result.NEXT_LEVEL_EXP = after.NEXT_LEVEL_EXP;
    result.INTERVAL_GET_EXP = after.INTERVAL_GET_EXP;
    result.ATTACK_PLUS = after.TOTAL_ATTACK - result.BEFORE_ATTACK;
    result.SPEED_PLUS = after.TOTAL_SPEED - result.BEFORE_SPEED;
    result.HP_PLUS = after.TOTAL_HP - result.BEFORE_HP;
}

bool ownsSkinOf(int player, const Arrival& arrival) { return !arrival.skin.empty() && amountOf(player, arrival.skin); }

} // namespace

int toStock(int player, const Arrival& arrival) {
    return db().insert("insert into stock (player, art, skin) values (?, ?, ?)", player, arrival.art, arrival.skin);
}

std::vector<Arrival> stockOf(int player) {
    auto all = db().all<Arrival>("select art, skin, id from stock where player = ? order by id", player);
    for (auto& arrival : all)
        if (!findItem(arrival.skin)) arrival.skin.clear(); // an update has taken it out of goods.tsv
    return all;
}

List<Result> announce(int player, const std::vector<Arrival>& arrivals) {
    List<Result> results;
    std::set<std::string> before;
    for (auto& arrival : arrivals) {
        results.add(reckon(player, arrival, owns(player, arrival.art) || before.contains(arrival.art),
                           ownsSkinOf(player, arrival) || before.contains(arrival.skin)));
        before.insert({arrival.art, arrival.skin});
    }
    return results;
}

List<Result> announce(int player, const std::vector<int>& ids) {
    auto arrivals = stockOf(player);
    std::erase_if(arrivals, [&](auto& arrival) { return !std::ranges::count(ids, arrival.id); });
    return announce(player, arrivals);
}

Ref<Result> receive(int player, const Arrival& arrival, Choice choice) {
    auto result = reckon(player, arrival, owns(player, arrival.art), ownsSkinOf(player, arrival));
    if (result->SKIN_INFO) give(player, Good{arrival.skin});
    if (result->GET_DIV == NEW) {
        addUnit(player, arrival.art);
        result->charaInfo = unitOf(player, arrival.art);
    } else if (result->GET_DIV == OWNED_AT_MAX || choice == Choice::Crystals)
        give(player, Good{"soul", result->GET_POINT});
    else
        mix(player, arrival.art, *result);
    return result;
}

Ref<Result> settle(int player, int id, Choice choice) {
    const auto stock = stockOf(player);
    const auto arrival = std::ranges::find(stock, id, &Arrival::id);
    if (arrival == stock.end()) return nullptr;
    db().run("delete from stock where id = ?", id);
    return receive(player, *arrival, choice);
}

static const Area area([](Town& town) {
    // No id comes twice: a client that sends an old one again must find nothing.
    town.table("stock", "id integer primary key autoincrement, player integer, art text, skin text");
    town.index("stock", "player");
    town.question("stock", [](int player, auto&) {
        Goods waiting;
        for (auto& arrival : stockOf(player)) waiting.push_back({arrival.art});
        return waiting.text();
    });
});

} // namespace town
