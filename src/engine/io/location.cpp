#include "engine/io/location.hpp"

namespace engine {

std::unique_ptr<Location>& location() {
    static std::unique_ptr<Location> used = std::make_unique<FixedLocation>();
    return used;
}

} // namespace engine
