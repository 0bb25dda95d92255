/*
 * Registers the component; its header holds all of its behaviour.
 */
#include "battle/view/stage/mg_input_hit_decision.hpp"

COMPONENT(MGInput_HitDecision)
