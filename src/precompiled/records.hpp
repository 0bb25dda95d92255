// What the rules and the town read in nearly every file.
#include "standard.hpp"

#include "core/records/common.hpp"
#include "engine/routine.hpp"
#include <fmt/format.h>
