#include "town/versus/residents_battles.hpp"
#include "town/frame/area.hpp"
#include "town/versus/course.hpp"
#include "town/versus/referee.hpp"
#include "town/versus/residents.hpp"
#include "town/versus/standings.hpp"
#include <algorithm>

namespace town::versus {
namespace {

constexpr const char* latestNote = "versus.latest battle";

/// The table stands in the order of their ratings.
const Table& folk() { return table("folk"); }

const Row& neighbourOf(const Row& resident) {
    return *folk().atPlace(resident.place == int(folk().size()) ? resident.place - 1 : resident.place + 1);
}

Event eventFor(const Row& a, const Row& b) {
    const Event drawn(pick(table("versus-events")).key);
    return !drawn.isFree() && drawn.isOpen() && takesPart(a, drawn) && takesPart(b, drawn) ? drawn : Event::ladder();
}

Room fight(int id, const Row& owner, const Row& guest, const Event& event, Time began) {
    Room room{.id = id, .eventKey = event.key(), .began = began};
    seatResident(room, Owner, owner.number("id"));
    seatResident(room, Guest, guest.number("id"));
    playOut(room);
    return room;
}

/// The first is the loss that one of them has pinned to the board: fought until it is one.
void fightTheLostOne() {
    for (;;) {
        Store::Transaction attempt(db());
        const Room room =
            fight(firstBattleId, table("folk")["tome"], table("folk")["denji"], Event::ladder(), founded() - 4 * aDay);
        if (room.seats[Guest].verdict == Result::WIN) return attempt.keep();
    }
}

/// Battle `firstBattleId + n` is that of the n-th resident. False when it was fought already, or there is none.
bool fightOld(int id) {
    const Row* resident = folk().atPlace(id - firstBattleId);
    if ((!resident && id != firstBattleId) || db().has("select 1 from room where id = ?", id)) return false;
    if (resident)
        fight(id, *resident, neighbourOf(*resident), Event::ladder(), founded() - (1 + resident->place) * anHour);
    else
        fightTheLostOne();
    return true;
}

int oldBattleOf(int resident) { return firstBattleId + folk().find("id", resident)->place; }

const Area area([](Town& town) {
    // The id of one that lasts into the assault time, which few do.
    town.question("long-battle", [](int, auto&) {
        constexpr int turns = 16;
        for (int tries = 0;; ++tries) {
            Store::Transaction attempt(db());
            const Row& owner = *folk().atPlace(1 + tries % int(folk().size()));
            const Room room = fight(0, owner, neighbourOf(owner), Event::ladder(), now() - anHour);
            if (room.turns >= turns) return attempt.keep(), std::to_string(room.id);
        }
    });
});

} // namespace

void stageResidentsBattles(const std::vector<int>& followed) {
    int left = 4;
    const Time minute = now() / aMinute, staged = note<Time>(theTown, "versus.staged");
    for (Time due = std::max(staged, minute - 3) + 1; due <= minute; ++due, --left) {
        const Row& owner = *folk().atPlace(1 + int(due * 7 % Time(folk().size()))); // nobody twice in a row
        const Room room = fight(0, owner, neighbourOf(owner), eventFor(owner, neighbourOf(owner)), due * aMinute);
        for (auto& seat : room.seats) setNote(seat.player, latestNote, room.id);
    }
    setNote(theTown, "versus.staged", minute);

    std::vector<int> old;
    for (int player : followed)
        if (isResident(player)) old.push_back(oldBattleOf(player));
    for (auto& resident : folk()) old.push_back(firstBattleId + resident.place);
    for (int id : old)
        if (left > 0 && fightOld(id)) --left;
}

int latestBattleOf(int resident) {
    constexpr Time fresh = replayLasts - aDay;
    if (const auto room = Room::load(note(resident, latestNote)); room && now() < room->began + fresh) return room->id;
    if (now() < founded() + fresh) return oldBattleOf(resident);
    const Row& owner = *folk().find("id", resident);
    const int id = fight(0, owner, neighbourOf(owner), Event::ladder(), now() - anHour).id;
    setNote(resident, latestNote, id);
    return id;
}

std::optional<Room> findBattle(int id) {
    if (id >= firstBattleId && id < firstRoomId) fightOld(id);
    return findRoom(id);
}

} // namespace town::versus
