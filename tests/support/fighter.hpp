#pragma once
#include "battle/view/mg_manager.hpp"
#include "support/player.hpp"

/// A player's hands in a battle. Panels 0 to 2 are a field's front row, 6 to 8 its back row.
///
///     Fighter fighter(player);
///     ASSERT_TRUE(fighter.enters(Fighter::battle("kagura 7, wolf 4, fox -1", "hari 8, snail 1")));
///     fighter.drags(4, 5);
///     ASSERT_TRUE(fighter.playsToTheEnd());
///
/// Who came into a battle through the game's own pages needs no `enters`.
class Fighter {
public:
    explicit Fighter(Player& player) : _player(player) {}

    /// A battle of the world's units against the computer, without a time limit: who stands on which panel, or waits at
    /// -1, -2 … Change its record as you like.
    static Ref<Competition_Data> battle(const std::string& own, const std::string& enemy,
                                        BattleType type = BattleType::Quest);

    /// Goes straight into it from wherever he is, by way of the home screen when the game has just started, and waits
    /// for his first turn.
    bool enters(Ref<Competition_Data> battle);

    /// May he choose now?
    bool isToChoose();
    /// False when the battle ends instead.
    bool waitsForHisTurn(double most = 120);
    static bool isOver();

    /// Where the middle of a panel is seen now.
    engine::Vec2 placeOf(int panel, bool isEnemy = false);
    /// Takes the unit on one of his panels to another, and lets go.
    void drags(int from, int to);
    void taps(int panel, bool isEnemy = false);
    /// Fires the cross-fire at a panel of the opponent.
    bool fires(int panel);

    /// One turn, by touches, as the computer would choose. Ends when the choice has counted.
    bool playsATurn();
    /// Turn after turn, until the rules have ended the battle. What follows, from its cut-in on, is the caller's.
    bool playsToTheEnd(int mostTurns = 60);

private:
    Player& _player;
};
