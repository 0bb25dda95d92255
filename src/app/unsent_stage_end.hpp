#pragma once
#include "net/api/api_parameters.hpp"
#include <optional>

class BattleContext;

/// How a battle on a made stage ended. It is kept on this device until the server has taken it: such a battle can't be
/// played again, and an outage at its end may outlast the player's patience.
struct UnsentStageEnd {
    APIParameters report; ///< the fields of maker/endGame
    std::string title;    ///< the stage's

    bool isWin() const;

    static void keep(BattleContext&);
    static std::optional<UnsentStageEnd> find();
    static void forget();
};
