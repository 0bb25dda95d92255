#include "engine/look_along.hpp"
#include "engine/affine.hpp"

namespace engine {

void lookAlong(Object& object, Vec3 way) {
    if (way == Vec3{}) return;
    Affine turn;
    turn.z = -way / way.length();
    if (Vec3 side = Vec3{0, 1, 0}.cross(turn.z); side != Vec3{}) turn.x = side / side.length();
    turn.y = turn.z.cross(turn.x);
    if (object.parent()) turn = Affine::ofTree(*object.parent()).inverse() * turn;
    object.setRotation(turn.rotation());
}

} // namespace engine
