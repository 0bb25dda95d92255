/*
 * Registers three components that destroy their object after a set time.
 */
#include "resources/effects/timed_removers.hpp"

COMPONENT(effTrash_ME04_DeadTime)
COMPONENT(effTrash_FreeSmaple_DeadTime_1)
COMPONENT(effTrash_SM_destroyThisTimed)
