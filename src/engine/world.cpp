#include "engine/world.hpp"
#include "engine/log.hpp"

namespace engine {

World::World() : _root(new Object(this)) { _root->refresh(); }

World::~World() {
    while (!_root->_children.empty()) _root->_children.back()->destroy();
    // Ending them may still end others.
    while (!_goneObjects.empty() || !_goneComponents.empty()) dropGone();
}

void World::step(double seconds) {
    frames.begin(seconds);
    startComponents();
    update();
    frames.stepRoutines();
    frames.stepStreams();
    motion.next(frames.delta);
    layout.next();
    drawing.next();
    frames.end();
    dropGone();
}

/// Parents before children; those that a start has made follow at once.
void World::startComponents() {
    auto start = [](auto& self, Object* object) -> void {
        if (object->_parent) self(self, object->_parent);
        for (std::size_t i = 0; i < object->_components.size(); ++i) {
            Component* c = object->_components[i].get();
            if (!c->_shown || c->_started) continue;
            c->_started = true;
            guarded([&] { c->onStart(); });
        }
    };
    while (!_unstarted.empty())
        for (Component* c : std::exchange(_unstarted, {}))
            if (c->_shown && !c->_started) start(start, c->_object);
}

void World::update() {
    for (std::size_t i = 0, n = _updated.size(); i < n; ++i)
        if (Component* c = _updated[i]; c->_started && c->_shown) guarded([&] { c->onUpdate(); });
}

void World::dropGone() {
    if (_goneObjects.empty() && _goneComponents.empty()) return;
    std::erase_if(_updated, [](Component* c) { return c->ended(); });
    std::erase_if(_unstarted, [](Component* c) { return c->ended(); });
    auto objects = std::exchange(_goneObjects, {});
    auto components = std::exchange(_goneComponents, {});
}

} // namespace engine
