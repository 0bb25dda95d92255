#pragma once
#include "engine/object.hpp"

namespace engine {

/// Turns an object so that its -z points that way in the tree's space, with its top as far up as can be. A picture on
/// it then faces whoever looks the same way. No way: it stays as it is.
void lookAlong(Object&, Vec3 way);

} // namespace engine
