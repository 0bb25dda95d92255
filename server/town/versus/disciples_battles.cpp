// A disciple fights an official battle of its own each day, with the deck that its master has set for it. That counts
// for the disciple alone.
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/placing.hpp"
#include "town/versus/referee.hpp"
#include "town/versus/residents.hpp"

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
    seatResident(room, Guest, residentFor(room.seats[Owner], room.event()));
    playOut(room);

    const Seat& own = room.seats[Owner];
    const bool won = own.verdict == Result::WIN, lost = own.verdict == Result::LOSE;
    countDiscipleBattle(player, won, lost, ratingAfter(room, Owner, own.verdict, own.rating), 0);
    if (now() > room.began + replayLasts)
        room.erase(); // it tells only of what can be watched
    else if (won || lost)
        tally(player, won ? "sent-win" : "sent-loss");
}

/// One for each day that has passed, after a long absence for the last two weeks. What is more than a call's share
/// follows at his next ones.
void fightDaily(int player) {
    constexpr int mostACall = 4, mostInAll = 14;
    const int today = dayOf(), noted = note(player, dayNote),
              first = std::max(noted ? noted : today, today - mostInAll), next = std::min(first + mostACall, today);
    for (int day = first; day < next; ++day) {
        try {
            Store::Transaction fighting(db());
            fightOn(player, day);
            fighting.keep();
        } catch (const std::exception& error) { // it would keep him from home for good
            log(fmt::format("a disciple's battle is dropped: {}", error.what()));
        }
    }
    if (next != noted) setNote(player, dayNote, next); // else each visit would be kept as a first answer
}

const Area area([](Town& town) {
    // Early: the disciple tells of it on this very page.
    town.addTo<API_user_mainPage::result>([](const Call& call, auto&) { fightDaily(call.player); }, Turn::Early);
});

} // namespace
} // namespace town::versus
