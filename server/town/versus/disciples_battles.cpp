// A disciple fights an official battle of its own each day, with the deck that its master has set for it. That counts
// for the disciple alone.
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/placing.hpp"
#include "town/versus/residents.hpp"
#include "town/versus/residents_battles.hpp"

namespace town::versus {
namespace {

/// The first day on which it hasn't fought yet.
constexpr const char* dayNote = "versus.disciple's day";

/// Shortly before that day's end.
void fightOn(int player, int day) {
    const Deck deck = discipleDeck(player);
    if (deck.isOverCost()) return;
    Room room{.eventKey = Event::ladder().key(), .began = startOfDay(day + 1) - 15 * aMinute};
    room.sit(Owner, player, deck, true);
    room.keep(0, Owner, formationFor(player, deck));
    seatResident(room, Guest, residentFor(player, room.event(), true));
    playOut(room);

    const Seat& own = room.seats[Owner];
    const bool won = own.verdict == Result::WIN, lost = own.verdict == Result::LOSE;
    countDiscipleBattle(player, won, lost, ratingAfter(room, Owner, own.verdict, own.rating), 0);
    if (won || lost) tally(player, won ? "disciple's win" : "disciple's loss");
    if (now() > room.began + replayLasts) room.erase();
}

/// One for each day that has passed. After a long absence the later ones follow at his next calls.
void fightDaily(int player) {
    constexpr int mostACall = 4;
    const int first = note(player, dayNote, dayOf()), next = std::min(first + mostACall, dayOf());
    for (int day = first; day < next; ++day) fightOn(player, day);
    setNote(player, dayNote, next);
}

const Area area([](Town& town) {
    // Early: the disciple tells of it on this very page.
    town.addTo<API_user_mainPage::result>([](const Call& call, auto&) { fightDaily(call.player); }, Turn::Early);
});

} // namespace
} // namespace town::versus
