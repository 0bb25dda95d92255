#pragma once
#include "support/player.hpp"

/// A player who finds his way by himself: on whatever page he is, he does what brings him nearer to the home page.
/// Of the tutorial he sees only the first story. On the way he notes what he is told of failures, and whether the
/// screen stays dark.
class Traveller {
public:
    explicit Traveller(Player& player) : _player(player) {}

    /// Asked whether to try again, he says no, once.
    bool declines = false;
    /// With these he takes an account over, instead of registering.
    std::string userID, code;

    /// Plays until he is at home. False when he doesn't get there, or something was amiss: `fault` tells.
    bool goesHome();
    /// From the first start to the tutorial's first story.
    bool beginsTutorial();
    bool travels(const std::function<bool()>& arrived);
    /// At home: has a code issued, and notes it with his id.
    bool fetchesCode();
    /// Is less than a hundredth of the screen bright?
    bool isDark();

    std::string told;      ///< the last failure that he heard of
    bool wasAsked = false; ///< whether to try again
    std::string fault;

private:
    void act();
    void answer();
    void fillIn(const std::string& input, const std::string& text);
    void watch();

    Player& _player;
    std::string _account; ///< the first that he had
    bool _readTerms = false;
    double _watched = 0;            ///< the frame before
    double _looked = 0, _light = 0; ///< when he looked last, and saw something
};
