#include "engine/affine.hpp"

namespace engine {

// Where an object is, seen from the root of its tree.

Vec3 Object::worldPosition() const { return Affine::ofTree(*this).at; }
Vec3 Object::worldScale() const { return Affine::ofTree(*this).sizes(); }

void Object::setWorldPosition(Vec3 place) { setPosition(_parent ? Affine::ofTree(*_parent).inverse()(place) : place); }

void Object::setParentInPlace(Object& parent) {
    Affine place = Affine::ofTree(parent).inverse() * Affine::ofTree(*this);
    setParent(parent);
    setPosition(place.at);
    setRotation(place.rotation());
    setScale(place.sizes());
}

} // namespace engine
