// From the match to the first turn. Nothing here fails in a void room: its pages would ask again for good, and only
// formationWait can send them home.
#include "town/versus/placing.hpp"
#include "core/records/pvp.hpp"
#include "town/frame/area.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/course.hpp"
#include "town/versus/residents.hpp"
#include <algorithm>
#include <set>

namespace town::versus {
namespace {

using enum Room::State;
using Places = std::map<int, int>;
constexpr int onField = 3;

/// A deck's last formation is kept with its units' codes, for which alone it is good.
std::string formationNote(const Deck& deck) {
    return fmt::format("versus.formation {} {}", artOf(deck.hero()), deck.lent ? 0 : deck.number);
}

void noteFormation(int player, const Deck& deck, const Places& places) {
    std::vector<int> pairs;
    for (auto [order, place] : places)
        pairs.insert(pairs.end(), {deck.units[std::size_t(order - 1)]->ITEM_CODE, place});
    setNote(player, formationNote(deck), pairs);
}

List<API_battle_getBattleInfo::position> lastFormation(int player, const Deck& deck) {
    const auto pairs = note<std::vector<int>>(player, formationNote(deck));
    List<API_battle_getBattleInfo::position> last;
    if (pairs.size() != 2 * deck.units.size()) return last;
    for (std::size_t i = 0; i < deck.units.size(); ++i) {
        if (pairs[2 * i] != deck.units[i]->ITEM_CODE) return {};
        last.add() = {int(i + 1), deck.units[i]->CHARA_ID, pairs[2 * i + 1]};
    }
    return last;
}

void getBattleInfo(const Call& call, API_battle_getBattleInfo::result& to) {
    const auto room = findRoom(call.number("battle_id"));
    const auto side = room ? room->sideOf(call.player) : std::nullopt;
    if (!side) return;
    to = recordOf(*room, *side);
    to.lastDeckInfo = lastFormation(call.player, room->entrant(*side).deck);
    meet(call.player, to.enemyDeckInfo);
    if (room->event().isForDisciples() && to.enemyPlayerInfo) {
        to.autoDiv = int(MGDef::AUTO_DIV::FORCE_ATUO);
        to.enemyPlayerInfo->NPC_FLG = 1;
        to.enemyPlayerInfo->USER_NAME = describeSeat(*room, other(*side), call.player)->USER_NAME;
        teach(*to.myInfo, disciplesStrength);
        teach(*to.enemyPlayerInfo, strengthOf(to.enemyPlayerInfo->USER_ID));
    }
}

Places usualPlaces(int units) {
    Places usual;
    for (int n = 1; n <= units; ++n) usual[n] = n <= onField ? 1 + 2 * n : onField - n;
    return usual;
}

/// What the call says, if every unit has a place of its own and three stand on the field; else the usual one.
Places placesSent(const Call& call, int units) {
    Places sent;
    std::set<int> taken;
    for (int n = 1; n <= units; ++n) {
        const int order = call.number(fmt::format("d_order{}", n)),
                  place = call.number(fmt::format("position_code{}", n));
        if (order >= 1 && order <= units && place < 9 && taken.insert(place).second) sent[order] = place;
    }
    const auto standing = std::ranges::count_if(sent, [](auto& unit) { return unit.second >= 0; });
    return int(sent.size()) == units && standing == std::min(units, onField) ? sent : usualPlaces(units);
}

void setFormation(const Call& call, API_battle_setFormation::result& to) {
    to.successFlg = 1;
    auto room = findRoom(call.number("battle_id"));
    const auto side = room ? room->sideOf(call.player) : std::nullopt;
    if (!side || room->state != Placing || room->choice(0, *side)) return;
    const Deck deck = room->entrant(*side).deck;
    Choice formation = formationOf(placesSent(call, int(deck.units.size())));
    formation.seconds = int(now() - room->since);
    room->keep(0, *side, formation);
    noteFormation(call.player, deck, placesOf(formation));
    goOn(*room);
}

void formationWait(const Call& call, API_pvp_formationWait::result& to) {
    const auto room = findRoom(call.number("b_id"));
    const auto side = room ? room->sideOf(call.player) : std::nullopt;
    if (!side || room->state == Void || room->state == Open) {
        to.is_Enemy_Escape = 1;
        to.dInfo.add(); // older clients look at the flag only then
        return;
    }
    if (room->state == Placing) return;
    for (Side whose : {Owner, Guest}) {
        const Deck deck = room->entrant(whose).deck;
        for (auto [order, place] : placesOf(room->choice(0, whose).value())) {
            auto& unit = *deck.units[std::size_t(order - 1)];
            (whose == side ? to.own_dInfo : to.dInfo).add() = {deck.number,    order, unit.CHARA_ID, unit.ITEM_NAME,
                                                               unit.FILE_PATH, place, place >= 0};
        }
    }
}

const Area area([](Town& town) {
    town.on<API_battle_getBattleInfo::result>("battle_div", VersusBattle, getBattleInfo);
    town.on<API_battle_setFormation::result>("battle_div", VersusBattle, setFormation);
    town.onPoll<API_pvp_formationWait::result>(formationWait);
});

} // namespace

Choice formationFor(int player, const Deck& deck) {
    Places places = usualPlaces(int(deck.units.size()));
    for (auto& last : lastFormation(player, deck)) places[last->DECK_ORDER] = last->POSITION_CODE;
    return formationOf(places);
}

} // namespace town::versus
