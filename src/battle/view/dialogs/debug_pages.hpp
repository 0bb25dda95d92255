#pragma once

/// The pages on which a tester changes a running battle by hand. They would force a result in a battle between two
/// players too, so they open only where the settings say `enableBattleDebug`, and never in production.
namespace BattleDebug {

constexpr const char* RES_ID_MENU = "RES_ID_UIPAGEMAINGAME_MENU_DEBUG";
bool isAllowed();

} // namespace BattleDebug
