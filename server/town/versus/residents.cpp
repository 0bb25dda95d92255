#include "town/versus/residents.hpp"
#include "town/frame/area.hpp"
#include "town/social/follows.hpp"
#include "town/versus/nearby.hpp"
#include "town/versus/standings.hpp"
#include <algorithm>

namespace town::versus {

static const Row& rowOf(int resident) { return *table("folk").find("id", resident); }

int strengthOf(int resident) { return rowOf(resident).number("strength"); }

void teach(API_battle_getBattleInfo::playerInfo& player, int strength) {
    const Row& mind = table("versus-strengths")[std::to_string(strength)];
    player.THINK_RANK = mind.number("depth");
    player.SELECT_JUDGE_RANGE = mind.number("range");
    player.GAMBLER_RATE = mind.number("daring");
}

bool isAnybodyAbout(int player) {
    return db().has("select 1 from player where seen > ? and id != ? and resident = ''", now() - 5 * aMinute, player);
}

std::optional<Time> residentDue(const Room& room) {
    const int owner = room.seats[Owner].player;
    if (isResident(owner)) return {};
    if (room.aimedAt) return replyOf(room.aimedAt) == Reply::Accept ? std::optional(room.since + 3) : std::nullopt;
    if (room.event().isForDisciples()) return room.since + 2;
    if (!room.watchword.empty() && room.watchword != randomWatchword && room.watchword != words("watchword-folk"))
        return {};
    return room.since + (isAnybodyAbout(owner) ? 30 : 6);
}

int residentFor(const Seat& seat, const Event& event) {
    const int player = seat.player, rating = seat.isSent || event.isForDisciples() ? seat.rating : ratingOf(player);
    const int last =
        db().value("select other.player from seat own join seat other using (room) "
                   "where own.player = ? and own.sent = ? and other.side != own.side order by room desc limit 1",
                   player, seat.isSent);
    // Whom he would rather not meet comes only when nobody else can.
    std::vector<std::tuple<bool, int, int>> nearest;
    for (auto& row : table("folk"))
        if (const int id = row.number("id"); takesPart(row, event))
            nearest.emplace_back(id == last || hasBlocked(player, id), std::abs(row.number("rating") - rating), id);
    std::ranges::sort(nearest);
    nearest.resize(std::min<std::size_t>(nearest.size(), 3));
    if (!std::get<bool>(nearest.at(0))) std::erase_if(nearest, [](auto& one) { return std::get<bool>(one); });
    return std::get<2>(pick(nearest));
}

void seatResident(Room& room, Side side, int resident) {
    const std::string& deck = rowOf(resident)["deck"];
    room.sit(side, resident, room.isLent ? lentDeck(deck) : currentDeck(resident));
    std::map<int, int> places;
    for (int order = 0; auto& entry : world::deck(deck)) places[++order] = entry->POSITION_CODE;
    Choice formation = formationOf(places);
    formation.seconds = 4;
    room.keep(0, side, formation);
}

} // namespace town::versus
