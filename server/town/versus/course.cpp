#include "town/versus/course.hpp"
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/nearby.hpp"
#include "town/versus/referee.hpp"
#include "town/versus/residents.hpp"
#include <algorithm>

namespace town::versus {

using enum Room::State;
using Cause = Room::Cause;

namespace {

constexpr const char* seatNote = "versus.room";

void enter(Room& room, Room::State state, Time at) {
    room.state = state;
    room.since = at;
}

void decide(Room& room, Cause cause, std::array<Result, 2> verdict, Time at = now()) {
    if (room.state == Over) return;
    enter(room, Over, at);
    room.cause = cause;
    for (Side side : {Owner, Guest}) room.seats[side].verdict = verdict[side];
}

/// When a state that lasts so long at most is over. A resident waits until a laptop is opened again the next morning,
/// but not into the next season: there a battle that was left before would count.
Time endOf(const Room& room, Time limit) {
    if (!std::ranges::any_of(room.seats, [](const Seat& seat) { return isResident(seat.player); }))
        return room.since + limit;
    const Time seasonsEnd = startOfSeason(seasonOf(room.since) + 1) - 1;
    return std::clamp(seasonsEnd, room.since + 10 * aMinute, room.since + aDay);
}

/// Who is in time has won. If nobody is, both have lost.
void judgeLateness(Room& room, Time limit, auto isInTime) {
    const auto resultOf = [&](Side side) { return isInTime(side) ? Result::WIN : Result::LOSE; };
    if (const Time end = endOf(room, limit); now() > end)
        decide(room, Cause::Late, {resultOf(Owner), resultOf(Guest)}, end);
}

/// When the later of both choices of a turn was given; none while one is missing, or a resident still thinks.
std::optional<Time> bothGiven(const Room& room, int turn) {
    const auto owners = room.choice(turn, Owner), guests = room.choice(turn, Guest);
    if (!owners || !guests) return {};
    const Time given = room.since + std::max(owners->seconds, guests->seconds);
    return given <= now() ? std::optional(given) : std::nullopt;
}

/// The referee plays the log: the battle is over, or the next turn may be entered.
void referee(Room& room, Time at) {
    Referee referee(room);
    for (Side side : {Owner, Guest}) room.seats[side].board = referee.board(side);
    if (const auto verdict = referee.verdict()) return decide(room, Cause::Rules, *verdict, at);
    enter(room, Entering, at);
    for (Side side : {Owner, Guest})
        if (Seat& seat = room.seats[side]; isResident(seat.player)) {
            seat.entered = room.turns + 1;
            room.keep(seat.entered, side, referee.think(side));
        }
}

bool takeTickets(const Room& room) {
    const Good price{Event::ticket, room.event().tickets()};
    Store::Transaction both(db());
    for (auto& seat : room.seats)
        if (price.amount && !isResident(seat.player) && !take(seat.player, price)) return false;
    both.keep();
    return true;
}

void whileOpen(Room& room) {
    const int owner = room.seats[Owner].player;
    Time limit = room.since + (room.aimedAt ? 30 : 60);
    if (!isResident(owner)) limit = std::min(limit, room.called + 25);
    if (room.aimedAt && replyOf(room.aimedAt) == Reply::Refuse) limit = room.since + 3;
    if (const auto due = residentDue(room); due && *due <= std::min(now(), limit)) {
        seatResident(room, Guest, room.aimedAt ? room.aimedAt : residentFor(room.seats[Owner], room.event()));
        match(room, *due);
    } else if (now() > limit) {
        enter(room, Void, limit);
    }
}

void whilePlacing(Room& room) {
    if (const auto placed = bothGiven(room, 0)) {
        room.began = *placed;
        if (!takeTickets(room))
            enter(room, Void, *placed);
        else if (room.event().isForDisciples())
            enter(room, Alone, *placed);
        else
            referee(room, *placed);
    } else if (const Time end = endOf(room, 90); now() > end) {
        enter(room, Void, end);
    }
}

void whileEntering(Room& room) {
    const auto isReady = [&](Side side) { return room.seats[side].entered > room.turns; };
    if (isReady(Owner) && isReady(Guest))
        enter(room, Choosing, now());
    else
        judgeLateness(room, 90, isReady);
}

void whileChoosing(Room& room) {
    if (const auto chosen = bothGiven(room, room.turns + 1)) {
        ++room.turns;
        referee(room, *chosen);
    } else {
        judgeLateness(room, 60, [&](Side side) { return room.choice(room.turns + 1, side).has_value(); });
    }
}

/// True when anything has happened.
bool passTime(Room& room) {
    for (bool hasChanged = false;; hasChanged = true) {
        const Room::State before = room.state;
        switch (before) {
        case Open: whileOpen(room); break;
        case Placing: whilePlacing(room); break;
        case Entering: whileEntering(room); break;
        case Choosing: whileChoosing(room); break;
        default: break;
        }
        if (room.state == before) return hasChanged;
    }
}

} // namespace

std::optional<Room> findRoom(int id) {
    auto room = Room::load(id);
    if (!room) return room;
    // After the machine's clock was put back, its time begins anew: nobody waits until the old one comes again.
    const bool isAhead = room->state != Over && room->since > now();
    if (isAhead) room->since = room->called = now();
    if (passTime(*room) || isAhead) room->save();
    return room;
}

void goOn(Room& room) {
    passTime(room);
    room.save();
}

std::optional<Room> roomOf(int player) { return findRoom(note(player, seatNote)); }

void declineChallenges(int player) {
    db().run("update room set state = ?, since = ? where state = ? and aimed = ?", Void, now(), Open, player);
}

void leave(int player) {
    declineChallenges(player);
    auto room = roomOf(player);
    if (!room) return;
    dropNote(player, seatNote);
    const Side side = room->sideOf(player).value();
    if (room->state == Open || room->state == Placing) enter(*room, Void, now());
    if (room->state != Void) {
        concede(*room, side);
        book(*room, side, room->seats[side].verdict);
    }
    room->save();
}

void open(Room& room, int owner, const Deck& deck) {
    room.since = room.called = now();
    room.sit(Owner, owner, deck);
    setNote(owner, seatNote, room.id);
}

void match(Room& room, Time at) {
    room.seed = newSeed();
    enter(room, Placing, at);
}

void join(Room& room, int guest, const Deck& deck) {
    room.sit(Guest, guest, deck);
    match(room);
    room.save();
    leave(guest); // only now: this may be a challenge, which that would have made void
    setNote(guest, seatNote, room.id);
}

void concede(Room& room, Side side) {
    decide(room, Cause::Left,
           side == Owner ? std::array{Result::LOSE, Result::WIN} : std::array{Result::WIN, Result::LOSE});
}

void invalidate(Room& room) {
    if (room.state == Over) return;
    decide(room, Cause::Invalid, {Result::DRAW, Result::DRAW});
    for (auto& seat : room.seats)
        if (const int paid = room.event().tickets(); paid && !isResident(seat.player))
            give(seat.player, Good{Event::ticket, paid});
}

Room asWatched(Room room) {
    if (room.isPlaying() && !room.isRunning()) concede(room, isResident(room.seats[Owner].player) ? Guest : Owner);
    return room;
}

static const Area area([](Town& town) {
    // A versus battle is never resumed. Early: what that books shows on this very page.
    town.addTo<API_user_mainPage::result>([](const Call& call, auto&) { leave(call.player); }, Turn::Early);
});

} // namespace town::versus
