// What nearly every file of the rules reads.
#include "records.hpp"

#include "battle/flow/battle_context.hpp"
