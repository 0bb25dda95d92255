#pragma once
#include "town/frame/clock.hpp"
#include "town/shop/items.hpp"

// What players own, and the four operations that all areas share: give, take, send, tally.
namespace town {

/// How many he has. "gem" counts free and paid ones, "gem-paid" the paid share. Of a unit, a skin, a disciple or an
/// emblem's part (in all the colours named) it is 1 or 0; of the pass the days that have begun.
int amountOf(int player, const std::string& word);

/// Gives at once. `why` is what the history of his gems says of it.
/// - A servant waits in the stock; returned are the ids of those rows. A hero arrives.
/// - A skin, disciple or emblem part that brings nothing new becomes soul crystals. The pass grows by days.
/// - What would go beyond 99,999 is sent as a present.
std::vector<int> give(int player, const Goods&, std::string_view why = "ごほうび");

/// What giving him this would bring: a skin, disciple or part that he has already comes as soul crystals.
Good asReceived(int player, const Good&);

/// All of it or nothing. Free gems go first.
[[nodiscard]] bool take(int player, const Goods&, std::string_view why = "支払い");
/// Sets a good that is neither gems nor stars.
void setAmount(int player, const Good&);

/// A present of the kind that this row of home-presents.tsv tells: with its goods and title, unless others are named.
/// Each good is a row of the table `present (id, parcel, player, kind, title, word, amount, sent, ends, taken)`.
struct Parcel {
    Goods goods = {};
    std::string title = {};
    Time ends = 0; ///< 0: it waits for good
};
void send(int player, std::string_view kind, Parcel = {});

/// Counts an event for missions and titles, when it is booked.
void tally(int player, std::string_view what, int times = 1);
struct Tally {
    int total = 0, today = 0;
};
Tally tallyOf(int player, std::string_view what);

/// The bar at the top takes these as they are, so fill them last.
template <class R> void tellPurse(R& to, int player) {
    to.CurrentGem = amountOf(player, "gem");
    to.CurrentVm = amountOf(player, "star");
    if constexpr (requires { to.CompensationGem; }) to.CompensationGem = amountOf(player, "gem-paid");
}

/// Could he hold one more of it?
bool hasRoom(int player, const std::string& word);

/// All the stars that he was ever given.
int starsEarned(int player);
/// When his premium pass ends or has ended; 0 if he never had one.
Time passEnd(int player);
inline bool hasPass(int player) { return passEnd(player) > now(); }

/// From the tables `disciple`, which has a `player` too, and `disciple_score`.
struct Disciple {
    int id;
    std::string word, name; ///< no name until he gives one
    bool used;
    int won, lost, drawn;
    int rating, best, stars; ///< ratings in tenths; the stars that it has won for him
};
/// What its kind is called, until he gives it a name.
std::string nameOf(const Disciple&);
/// The oldest first.
std::vector<Disciple> everyDiscipleOf(int player);
/// The one in use: every player has one. The unit that dresses it is `item(word).more`.
Disciple discipleOf(int player);
/// The one in use has fought, and its rating is another now. Neither won nor lost is a draw. The stars are his.
void countDiscipleBattle(int player, bool won, bool lost, int rating, int stars);

} // namespace town
