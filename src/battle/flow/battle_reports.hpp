#pragma once
#include "battle/flow/server_exchange.hpp"

/// What a battle tells the server of itself, and what it takes from the server's record of a turn.
namespace BattleReports {

using Form = ServerExchange::Form;

/// This side's choice, and both fields as this client holds them.
Form choice(BattleContext&);
Form versusEnd(BattleContext&);
/// With the places from which the next wave begins: bench units take those of the fallen.
Form questEnd(BattleContext&);
Form stageMakerEnd(BattleContext&);
Form applause(BattleContext&);

/// Both sides' choices and benches become what the server has recorded, whatever was chosen here.
void ChoisWaitResult(BattleContext&, const API_pvp_choiceWait::result&);

} // namespace BattleReports
