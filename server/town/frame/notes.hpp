#pragma once
#include "town/frame/clock.hpp"
#include "town/frame/store.hpp"

// What is too small for a table of its own. Keys and kinds begin with their area's name: "quest.ap", "social.follow".
namespace town {

/// In place of a player, for what is true of the whole town.
inline constexpr int theTown = 0;

/// A single fact: a number, a text or a list of numbers.
template <class T = int> T note(int player, std::string_view key, T otherwise = {}) {
    return db().one<T>("select value from note where player = ? and key = ?", player, key).value_or(otherwise);
}
template <class T> void setNote(int player, std::string_view key, const T& value) {
    db().run("replace into note values (?, ?, ?)", player, key, value);
}
/// False when there was none.
bool dropNote(int player, std::string_view key);
/// True the first time that it is asked for this player and key, and never again.
bool firstTime(int player, std::string_view key);

/// A mark that a player has put on something with a number: a player, a post, a stage, a unit's code. To count or
/// join them: the table `mark (player, kind, target, at)`. Setting and taking off tell whether anything changed.
bool mark(int player, std::string_view kind, int target);
bool unmark(int player, std::string_view kind, int target);
bool isMarked(int player, std::string_view kind, int target);
/// What he has marked, and who has marked it: the oldest mark first.
std::vector<int> marksOf(int player, std::string_view kind);
std::vector<int> markersOf(std::string_view kind, int target);

/// What will be done by itself, mostly by a resident: see `Town::onDeed`. To drop some, delete their rows from the
/// table `deed`, whose columns are these.
struct Deed {
    Time due;
    int who;
    std::string what;
    int player = 0, about = 0;
};
void plan(const Deed&);

} // namespace town
