#pragma once
#include <string>

namespace engine {

/// Something that a player has reached or bought, for the service that finds out which advertisement brought him.
struct Milestone {
    std::string token; ///< the service's name for it
    double revenue = 0;
    std::string currency;    ///< "JPY"; empty when nothing was paid
    std::string transaction; ///< so that a purchase counts once
};

/// Hands it to the device's attribution service. False where there is none: no store has installed the program on a
/// desktop, and nothing leaves it.
extern bool (*attribute)(const Milestone&);

} // namespace engine
