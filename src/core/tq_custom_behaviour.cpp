#include "core/tq_custom_behaviour.hpp"

namespace {
bool quitting = false;

Object* at(Vec3 pos, Object* made) {
    made->setPosition(pos);
    return made;
}
} // namespace

Object* TQCustomBehaviour::CreateWork(const Object& copied, Object& owner) { return copied.copy(owner); }
Object* TQCustomBehaviour::CreateWork(const Object& copied, Object& owner, Vec3 pos) {
    return at(pos, copied.copy(owner));
}
Object* TQCustomBehaviour::CreateWork(const engine::Template& copied, Object& owner, Vec3 pos) {
    return at(pos, copied.make(owner));
}
Object* TQCustomBehaviour::CreateWork(std::string name, Object& owner, Vec3 pos) {
    return at(pos, owner.create(std::move(name)));
}

void TQCustomBehaviour::OnApplicationQuit() { quitting = true; }

void TQCustomBehaviour::onEnable() {
    if (!quitting) OnEnableSafety();
}
void TQCustomBehaviour::onDisable() {
    if (!quitting) OnDisableSafety();
}
void TQCustomBehaviour::onDestroy() {
    if (!quitting) OnDestroySafety();
}
