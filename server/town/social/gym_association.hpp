#pragma once

// What happens in gyms while no player does it: residents judge and apply, policies and agents do their work, requests
// lapse. It is told what players have done.
namespace town::association {

void gymWasFounded(int gym);
void policyWasSet(int gym);
void hasApplied(int player, int gym);
/// He belongs nowhere and waits nowhere.
void isFree(int player);
/// He or the master has ended his stay there, or his request: his agent doesn't bring him back, until it is set anew or
/// he asks to join.
void hasParted(int player, int gym);
/// To another policy than before.
void agentWasSet(int player);

} // namespace town::association
