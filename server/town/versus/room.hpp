#pragma once
#include "battle/model/mg_def.hpp"
#include "town/frame/clock.hpp"
#include "town/versus/events.hpp"
#include <array>

// A versus battle as the town keeps it: its seed, both decks, both formations and the log of choices. The field
// follows from these, so nothing lives in memory. `course.hpp` tells how a room goes on.
namespace town::versus {

using Result = MGDef::RESULT;

/// The owner's side is the player's side of the rules, and the one from which spectators are told the battle.
enum Side { Owner, Guest };
inline Side other(Side side) { return side == Owner ? Guest : Owner; }

/// One side's field, by deck orders.
struct Board {
    std::vector<int> panels = std::vector<int>(9); ///< 0: nobody
    std::vector<int> bench;
    int gauge = 0;

    bool operator==(const Board&) const = default;
};

/// What a side did in a turn. Turn 0 is its formation.
struct Choice {
    int mover = 0;           ///< a deck order; 0: nobody moves
    std::vector<int> panels; ///< its field after the move
    std::vector<int> bench;
    int aim = -1;    ///< of its cross-fire
    int seconds = 0; ///< from the turn's opening until it was given
    Time out = 0;    ///< spectators don't get it earlier
};

struct Seat {
    int player = 0;             ///< 0: nobody yet
    int rating = 0, streak = 0; ///< in the event, as at the match
    int entered = 0;            ///< the last turn for which he has said that he is ready
    Board board;                ///< as the referee has it when the next choice is made
    std::string seen;           ///< both boards as his client last sent them, for the log
    Result verdict = Result::NONE;
    Result booked = Result::NONE; ///< who gives up has lost, whatever the verdict
    bool isSent = false;          ///< his disciple fights here by itself, and he has no seat

    bool operator==(const Seat&) const = default;
};

/// What somebody fights with, as it was when he sat down.
struct Entrant {
    Deck deck;
    API_battle_getBattleInfo::result record; ///< his half of the battle's
};

struct Room {
    enum class State {
        Open,
        Placing,
        Entering, ///< the next turn, once both are ready
        Choosing,
        Alone, ///< a disciple's battle: the client plays it by itself
        Over,
        Void ///< it never began: nothing is taken or booked
    };
    /// Why it is over.
    enum class Cause { None, Rules, Left, Late, Invalid };

    int id = 0;
    std::string eventKey, watchword;
    bool isLent = false; ///< both fight with the decks that the town lends
    int aimedAt = 0;     ///< the only one who may join: a challenge
    State state = State::Open;
    Time since = 0;  ///< in this state; for a battle of residents, when its last turn comes out
    Time called = 0; ///< the owner's last call while it was open
    Time began = 0;  ///< when both formations were in
    int seed = 0;
    int turns = 0; ///< that are in the log
    Cause cause = Cause::None;
    int viewers = 0, applause = 0;
    std::array<Seat, 2> seats;

    bool operator==(const Room&) const = default;

    /// As it was stored. Calls take it through `findRoom`, which lets time pass.
    static std::optional<Room> load(int id);
    /// A new one gets its id.
    void save();
    /// With all that belongs to it.
    void erase() const;

    Event event() const { return Event(eventKey); }
    /// None for who has no seat.
    std::optional<Side> sideOf(int player) const;
    bool isPlaying() const { return state == State::Entering || state == State::Choosing; }
    /// How long spectators wait for who has left it without a word.
    static constexpr Time patience = 10 * aMinute;
    /// As they see it.
    bool isRunning() const { return isPlaying() ? since > now() - patience : state == State::Over && since > now(); }
    /// Are both formations known, and is there a log to watch?
    bool hasLog() const { return (isPlaying() || state == State::Over) && !event().isForDisciples(); }

    void sit(Side, int player, const Deck&, bool isSent = false);
    Entrant entrant(Side) const;

    std::optional<Choice> choice(int turn, Side) const;
    /// The first one of a turn counts.
    void keep(int turn, Side, const Choice&) const;
};

/// From its beginning, a battle can be watched for so long.
inline constexpr Time replayLasts = 3 * aDay;

/// The ids below this are those of the battles that residents fought before the town began.
inline constexpr int firstBattleId = 10001, firstRoomId = 10101;

/// The whole record of its battle, as this side's client gets it.
API_battle_getBattleInfo::result recordOf(const Room&, Side);

/// A panel, or a place on the bench from -1 on, for each deck order of a formation.
std::map<int, int> placesOf(const Choice& formation);
Choice formationOf(const std::map<int, int>& places);

} // namespace town::versus
