#pragma once
#include "support/player.hpp"
#include <map>
#include <random>

/// Somebody who touches as fast as he can, and is drawn to what he hasn't tried: he remembers how often he touched each
/// thing, and how much there was still to try behind it. Now and then he drags, types, or taps anywhere.
class Monkey {
public:
    Monkey(Player& player, unsigned seed) : _player(player), _dice(seed) {}

    /// What he does in one frame.
    void plays();
    /// The same when he wants to go home: he prefers what closes and what leads back.
    void leaves();

    /// Is he in the tutorial? There he mostly does as he is told.
    static bool isPupil();

    /// His last touches, the newest last.
    std::string lately() const;

    bool oneIn(unsigned n) { return _dice() % n == 0; }
    template <class All> auto oneOf(const All& all) { return all[_dice() % std::size(all)]; }
    unsigned roll() { return _dice(); }

private:
    struct Memory {
        int touched = 0;
        double behind = 1; ///< the appeal of the best thing that he found there
        double appeal() const;
    };
    struct Thing {
        Object* object;
        std::string name; ///< the same each time that he comes here
        double appeal;
    };

    bool fidgets();
    void lookAround();
    std::vector<Thing> things();
    /// Touches the most appealing of them that he can reach.
    void touchBest(std::vector<Thing>);
    Vec2 anywhere();

    Player& _player;
    std::mt19937 _dice;
    std::map<std::string, Memory> _memory;
    std::vector<std::string> _touches;
    std::string _page, _opener; ///< where he is, and the touch that led to it
};
