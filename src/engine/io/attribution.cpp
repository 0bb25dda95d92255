#include "engine/io/attribution.hpp"

namespace engine {

bool (*attribute)(const Milestone&) = [](const Milestone&) { return false; };

} // namespace engine
