#include "engine/component.hpp"
#include "engine/class.hpp"
#include "engine/log.hpp"
#include "engine/world.hpp"
#include <algorithm>

namespace engine {

const std::string& Component::name() const { return _object->name; }
Frames& Component::frames() { return _object->frames(); }

/// Runs the hooks that are due in an active object. Calling it again does nothing.
void Component::wake() {
    if (!_woken) {
        _woken = true;
        guarded([&] { onCreate(); });
        if (ended()) return;
        if (_type->updates) _object->_world->_updated.push_back(this);
    }
    if (_shown || !_enabled || !_object->_inTree) return;
    _shown = true;
    if (!_started) _object->_world->_unstarted.push_back(this);
    guarded([&] { onEnable(); });
}

void Component::sleep() {
    if (!_shown || (_enabled && _object->_inTree && !_leaving)) return;
    _shown = false;
    guarded([&] { onDisable(); });
}

void Component::sayGoodbye() {
    if (_leaving) return;
    _leaving = true;
    sleep();
    if (_woken) guarded([&] { onDestroy(); });
}

void Component::setEnabled(bool on) {
    if (_enabled == on) return;
    _enabled = on;
    _object->touch();
    if (on && _object->_inTree)
        wake();
    else
        sleep();
}

void Component::destroy() {
    if (_leaving) return;
    sayGoodbye();
    endLife();
    auto& all = _object->_components;
    auto self = std::find_if(all.begin(), all.end(), [this](auto& c) { return c.get() == this; });
    _object->touch();
    _object->_world->_goneComponents.push_back(std::move(*self));
    all.erase(self);
}

} // namespace engine
