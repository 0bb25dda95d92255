#pragma once
#include "support/fighter.hpp"

/// Does the line of a talk lie within its window?
bool lineFits(Player&);

/// A player on the quests' pages, by touches. Each step is false when its page never comes.
///
///     Adventurer adventurer(player);
///     ASSERT_TRUE(player.goesHome() && adventurer.setsOut(100101) && adventurer.winsStage());
class Adventurer {
public:
    explicit Adventurer(Player& player) : fighter(player), _player(player) {}

    /// Taps through whatever only tells him something (a talk, a result, a unit's arrival) until one of these pages is
    /// there.
    bool goesOnTo(std::initializer_list<std::string> pages, double most = 180);
    /// One such tap, if the page in front has one.
    void readsOn();

    /// From the home page or from either list, to the strip of this map's group. The card is in sight then.
    Handle<Object> findsMap(int map);
    bool opensMap(int map);
    /// Taps a stage of the list that is open, or of the map that he first opens.
    bool tapsStage(int stage);
    /// Through the confirmation and the story, to the choice of the hero.
    bool confirms(int stage);
    /// And with the hero who is offered, to the page before the first wave.
    bool setsOut(int stage);

    /// From that page through the placement, to his first turn; where his disciple plays, to the end.
    bool beginsWave();
    /// Chooses as the computer would, but weakens a boss who can be caught and throws at him. Until the battle is over.
    bool fights();
    /// Leaves his hero in front of the opponent's until the battle is over. False when he wins all the same.
    bool losesHisHero();
    static bool hasWon();
    /// With his best bottle, and a lucky guess of where the foe is going.
    bool throwsAt(const MGChrParam& foe);
    /// Wave after wave, without a continue, back to a list. False when he lost.
    bool winsStage();

    /// Through the title and its question, after the game was killed.
    bool resumes();

    Fighter fighter;
    /// Told of each line of a talk, when all of it is shown.
    std::function<void()> onLine;

private:
    Player& _player;
};
