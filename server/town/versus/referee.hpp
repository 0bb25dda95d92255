#pragma once
#include "core/records/pvp.hpp"
#include "town/versus/room.hpp"
#include <memory>

namespace town::versus {

/// Plays a room's battle on the rules, as its owner's client does, and stands where the next choice is made.
class Referee {
public:
    /// Through all the turns of its log.
    explicit Referee(const Room&);
    ~Referee();

    void play(const Choice& owners, const Choice& guests);

    /// Each side's result, once the rules have ended it.
    std::optional<std::array<Result, 2>> verdict() const;
    Board board(Side) const;
    /// That side's panels after a unit, by its deck order, has gone to one of them. None when the rules forbid it.
    std::optional<std::vector<int>> panelsAfter(Side, int mover, int panel);
    /// What the computer chooses for that side.
    Choice think(Side);

private:
    class Game;
    std::unique_ptr<Game> _game;
};

/// Plays a battle in which the town chooses for both, from when it began: they have sat down and placed their units.
void playOut(Room&);

/// A turn as choiceWait tells it to the side that made the first choice.
void describeTurn(API_pvp_choiceWait::result&, int turn, const Choice& own, const Choice& others);

} // namespace town::versus
