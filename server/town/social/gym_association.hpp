#pragma once

// What happens in gyms while no player does it: residents judge and apply, policies and agents do their work, requests
// lapse. It is told what players have done.
namespace town::association {

void gymWasFounded(int gym);
void policyWasSet(int gym);
void hasApplied(int player, int gym);
/// He belongs nowhere and waits nowhere, or has taken an agent while that is so.
void isFree(int player);

} // namespace town::association
