#include "engine/object.hpp"
#include "engine/class.hpp"
#include "engine/log.hpp"
#include "engine/world.hpp"
#include <algorithm>

namespace engine {

/// Calls `f` for each, though hooks may add, remove and reorder: what was done already must be nothing to do again.
template <class L, class F> static void eachOf(L& list, F f) {
    for (std::size_t i = 0; i < list.size();) {
        auto* one = list[i].get();
        f(*one);
        i = i < list.size() && list[i].get() == one ? i + 1 : 0;
    }
}

Object::~Object() = default;

Frames& Object::frames() { return _world->frames; }

Object* Object::create(std::string n) {
    auto child = std::make_unique<Object>(_world);
    child->name = std::move(n);
    child->_parent = this;
    child->_inTree = _inTree;
    tell();
    return _children.emplace_back(std::move(child)).get();
}

Component* Object::add(const Class& type) {
    Component* component = _components.emplace_back(type.make()).get();
    component->_object = this;
    component->_type = &type;
    touch();
    if (_inTree) component->wake();
    return component;
}

void Object::setActive(bool on) {
    if (_active == on) return;
    _active = on;
    touch();
    if (_parent) _parent->touch();
    refresh();
}

void Object::setParent(Object& to) {
    for (Object* o = &to; o; o = o->_parent)
        if (o == this) return logError("'" + name + "' can't be put into itself");
    auto self = leaveParent();
    to._children.push_back(std::move(self));
    _parent = &to;
    touch();
    to.touch();
    refresh();
}

std::unique_ptr<Object> Object::leaveParent() {
    auto& all = _parent->_children;
    auto self = std::find_if(all.begin(), all.end(), [this](auto& o) { return o.get() == this; });
    auto left = std::move(*self);
    all.erase(self);
    _parent->touch();
    return left;
}

/// Sees whether it is active in the tree, and runs the hooks that follow from it.
void Object::refresh() {
    bool now = _world && !ended() && _active && (!_parent || _parent->_inTree);
    if (now == _inTree) return;
    setInTree(now);
    if (now)
        wake();
    else
        sleep();
}

void Object::setInTree(bool now) {
    _inTree = now;
    for (auto& child : _children)
        if (child->_active) child->setInTree(now);
}

void Object::wake() {
    if (!_inTree) return;
    eachOf(_components, [](Component& c) { c.wake(); });
    eachOf(_children, [](Object& child) { child.wake(); });
}

void Object::sleep() {
    if (_inTree) return;
    eachOf(_components, [](Component& c) { c.sleep(); });
    eachOf(_children, [](Object& child) { child.sleep(); });
}

void Object::sayGoodbye() {
    eachOf(_components, [](Component& c) { c.sayGoodbye(); });
    eachOf(_children, [](Object& child) { child.sayGoodbye(); });
}

void Object::end() {
    _inTree = false;
    endLife();
    eachOf(_components, [](Component& c) { c.endLife(); });
    eachOf(_children, [](Object& child) { child.end(); });
}

void Object::destroy() {
    if (_leaving || ended() || !_parent) return;
    _leaving = true;
    sayGoodbye();
    end();
    _world->_goneObjects.push_back(leaveParent());
}

void Object::destroyAfter(double seconds) {
    after(seconds).subscribe(this, [this] { destroy(); });
}

Object* Object::find(std::string_view n) const {
    for (auto& child : _children) {
        if (child->name == n) return child.get();
        if (Object* found = child->find(n)) return found;
    }
    return nullptr;
}

} // namespace engine
