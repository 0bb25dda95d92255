#pragma once
#include "engine/routine.hpp"

class BattleContext;

// What happens in each phase. `MGPhaseManager` has their order, and what follows each of them.
engine::Routine MGPhase_BattleStart(BattleContext& battle);
engine::Routine MGPhase_UnitSupplement(BattleContext& battle);
engine::Routine MGPhase_TurnStart(BattleContext& battle);
engine::Routine MGPhase_Input(BattleContext& battle);
engine::Routine MGPhase_Move(BattleContext& battle);
engine::Routine MGPhase_ItemPickup(BattleContext& battle);
engine::Routine MGPhase_Awake(BattleContext& battle);
engine::Routine MGPhase_Capture(BattleContext& battle);
engine::Routine MGPhase_CrossFire(BattleContext& battle);
engine::Routine MGPhase_Attack(BattleContext& battle);
engine::Routine MGPhase_Guardian(BattleContext& battle);
engine::Routine MGPhase_TurnEnd(BattleContext& battle);
