#include "engine/describe.hpp"
#include "engine/template.hpp"
#include "engine/world.hpp"
#include <algorithm>
#include <charconv>
#include <cstring>
#include <stdexcept>

namespace engine {

template <class F> static void guarded(F f) {
    try {
        f();
    } catch (...) {
        report(std::current_exception());
    }
}

// ---- objects

Object::~Object() = default;

Frames& Object::frames() { return _world->frames; }

Object* Object::create(std::string n) {
    auto o = std::make_unique<Object>(_world);
    o->name = std::move(n), o->_parent = this, o->_inTree = _inTree;
    tell();
    return _children.emplace_back(std::move(o)).get();
}

Component* Object::add(const Class& type) {
    Component* c = type.make();
    _components.emplace_back(c);
    c->_object = this, c->_type = &type;
    touch();
    if (_inTree) c->wake();
    return c;
}

void Component::wake() {
    if (!_woken) {
        _woken = true;
        guarded([&] { onCreate(); });
        if (ended()) return;
        _object->_world->_unstarted.push_back(this);
        if (_type->updates) _object->_world->_updated.push_back(this);
    }
    if (_enabled && !_shown) _shown = true, guarded([&] { onEnable(); });
}

void Object::wake() {
    for (std::size_t i = 0; i < _components.size(); ++i) _components[i]->wake();
    for (std::size_t i = 0; i < _children.size(); ++i)
        if (_children[i]->_inTree) _children[i]->wake();
}

void Object::refresh() {
    bool now = _world && _active && (!_parent || _parent->_inTree);
    if (now == _inTree) return;
    _inTree = now;
    for (auto& o : _children) o->refresh();
    if (!now)
        for (auto& c : _components)
            if (c->_shown) c->_shown = false, guarded([&] { c->onDisable(); });
}

void Object::setActive(bool on) {
    if (_active == on) return;
    _active = on;
    touch();
    if (_parent) _parent->touch();
    refresh();
    if (_inTree) wake();
}

void Component::setEnabled(bool on) {
    if (_enabled == on) return;
    _enabled = on;
    _object->touch();
    if (!_object->_inTree) return;
    if (on)
        wake();
    else if (_shown)
        _shown = false, onDisable();
}

void Object::setParent(Object& to) {
    auto& from = _parent->_children;
    auto it = std::find_if(from.begin(), from.end(), [this](auto& o) { return o.get() == this; });
    to._children.push_back(std::move(*it));
    from.erase(it);
    _parent->touch();
    _parent = &to;
    touch(), to.touch();
    refresh();
    if (_inTree) wake();
}

void Object::dieBelow() {
    for (std::size_t i = 0; i < _components.size(); ++i)
        if (auto& c = _components[i]; c->_woken && !c->ended()) guarded([&] { c->onDestroy(); });
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->dieBelow();
    for (auto& c : _components) c->endLife();
    endLife();
}

void Object::destroy() {
    if (ended() || !_parent) return;
    dieBelow();
    auto& all = _parent->_children;
    auto it = std::find_if(all.begin(), all.end(), [this](auto& o) { return o.get() == this; });
    if (it == all.end()) return;
    _world->_goneObjects.push_back(std::move(*it));
    all.erase(it);
    _parent->touch();
}

void Component::destroy() {
    if (ended()) return;
    if (_woken) guarded([&] { onDestroy(); });
    endLife();
    auto& all = _object->_components;
    auto it = std::find_if(all.begin(), all.end(), [this](auto& c) { return c.get() == this; });
    if (it == all.end()) return;
    _object->_world->_goneComponents.push_back(std::move(*it));
    all.erase(it);
    _object->touch();
}

Object* Object::find(std::string_view n) const {
    for (auto& o : _children) {
        if (o->name == n) return o.get();
        if (Object* f = o->find(n)) return f;
    }
    return nullptr;
}

// ---- copies

Component* twinOf(const Component* c) { return c->twin() ? c->twin() : const_cast<Component*>(c); }
Object* Object::twin() const { return _twin ? _twin : const_cast<Object*>(this); }

Object* twinOf(const Object* o) { return o->twin(); }

/// First the whole tree, so that every reference into it has its twin; then the fields; then the hooks.
Object* Object::copy(Object& parent) const {
    struct Copy {
        World* world;
        void build(const Object& from, Object& to) {
            from._twin = &to;
            to.name = from.name, to._position = from._position, to._scale = from._scale, to._rotation = from._rotation,
            to._active = from._active;
            to._components.reserve(from._components.size());
            for (auto& c : from._components) {
                Component* n = c->_type->make();
                to._components.emplace_back(n);
                n->_object = &to, n->_type = c->_type, n->_enabled = c->_enabled;
                c->_twin = n;
            }
            to._children.reserve(from._children.size());
            for (auto& o : from._children) {
                auto n = std::make_unique<Object>(world);
                n->_parent = &to;
                build(*o, *n);
                to._children.push_back(std::move(n));
            }
        }
        void fill(const Object& from) {
            for (auto& c : from._components) {
                auto a = reinterpret_cast<const char*>(c.get());
                auto b = reinterpret_cast<char*>(c->_twin);
                for (auto& f : c->_type->fields)
                    if (f.type->plain)
                        std::memcpy(b + f.offset, a + f.offset, f.type->plain);
                    else
                        f.type->copy(a + f.offset, b + f.offset);
                c->_twin->onWritten();
            }
            for (auto& o : from._children) fill(*o);
        }
        void forget(const Object& from) {
            from._twin = nullptr;
            for (auto& c : from._components) c->_twin = nullptr;
            for (auto& o : from._children) forget(*o);
        }
    } copy{parent._world};
    auto o = std::make_unique<Object>(parent._world);
    Object* made = o.get();
    copy.build(*this, *o);
    copy.fill(*this);
    copy.forget(*this);
    made->_parent = &parent;
    parent._children.push_back(std::move(o));
    parent.touch();
    made->refresh();
    if (made->_inTree) made->wake();
    return made;
}

// ---- the frame

World::World() : _root(new Object(this)) { _root->refresh(); }

World::~World() {
    while (!_root->_children.empty()) _root->_children.back()->destroy();
    _goneComponents.clear(), _goneObjects.clear();
}

void World::start() {
    while (!_unstarted.empty()) {
        std::vector<Component*> now;
        now.swap(_unstarted);
        std::vector<Component*> later;
        auto startUp = [&](auto& self, Object* o) -> void {
            if (o->_parent) self(self, o->_parent);
            for (std::size_t i = 0; i < o->_components.size(); ++i) {
                Component* c = o->_components[i].get();
                if (c->_woken && !c->_started && c->_enabled && !c->ended())
                    c->_started = true, guarded([&] { c->onStart(); });
            }
        };
        for (Component* c : now) {
            if (c->ended() || c->_started) continue;
            if (c->_object->_inTree && c->_enabled)
                startUp(startUp, c->_object);
            else
                later.push_back(c);
        }
        if (_unstarted.empty()) {
            _unstarted = std::move(later);
            return;
        }
        _unstarted.insert(_unstarted.end(), later.begin(), later.end());
    }
}

void World::step(double seconds) {
    frames.begin(seconds);
    start();
    for (std::size_t i = 0, n = _updated.size(); i < n; ++i)
        if (Component* c = _updated[i]; c->_started && c->_shown && !c->ended()) guarded([&] { c->onUpdate(); });
    frames.stepRoutines();
    frames.stepStreams();
    if (!_goneObjects.empty() || !_goneComponents.empty()) {
        std::erase_if(_updated, [](Component* c) { return c->ended(); });
        std::erase_if(_unstarted, [](Component* c) { return c->ended(); });
        auto objects = std::move(_goneObjects);
        auto components = std::move(_goneComponents);
    }
}

// ---- descriptions

void Component::describe(Describe<Component>) {}

static std::vector<const Class*>& classes() {
    static std::vector<const Class*> all;
    return all;
}
void Class::offer(const Class& c) { classes().push_back(&c); }
const Class* Class::find(std::string_view name) {
    for (auto c : classes())
        if (c->name == name) return c;
    return nullptr;
}
const Field* Class::field(std::string_view n) const {
    for (auto& f : fields)
        if (n == f.name) return &f;
    return nullptr;
}
bool Class::call(Component& c, std::string_view n, std::string_view argument) const {
    for (auto& o : operations)
        if (n == o.name) return o.call(c, argument), true;
    return false;
}
bool writeFloats(Component& c, const Field& f, const float* v, int n) {
    if (f.type->floats != n) return false;
    std::memcpy(reinterpret_cast<char*>(&c) + f.offset, v, n * sizeof *v);
    c.onWritten();
    return true;
}

template <class N> static bool number(std::string_view t, N& v) {
    auto r = std::from_chars(t.data(), t.data() + t.size(), v);
    return r.ec == std::errc() && r.ptr == t.data() + t.size();
}
bool readText(std::string_view t, bool& v) { return (v = t == "true") || t == "false"; }
bool readText(std::string_view t, int& v) { return number(t, v); }
bool readText(std::string_view t, float& v) { return number(t, v); }
bool readText(std::string_view t, std::string& v) {
    v.clear();
    for (std::size_t i = 0; i < t.size(); ++i)
        if (t[i] == '\\' && i + 1 < t.size() && t[i + 1] == 'n')
            v += '\n', ++i;
        else
            v += t[i];
    return true;
}
bool readText(std::string_view t, Vec3& v) {
    auto a = t.find(','), b = t.rfind(',');
    return a != b && number(t.substr(0, a), v.x) && number(t.substr(a + 1, b - a - 1), v.y) &&
           number(t.substr(b + 1), v.z);
}
bool readText(std::string_view t, Vec2& v) {
    auto a = t.find(',');
    return a != t.npos && number(t.substr(0, a), v.x) && number(t.substr(a + 1), v.y);
}
bool readReference(std::string_view t, Object& root, Object*& found) {
    if (!t.starts_with('@')) return false;
    t.remove_prefix(1);
    found = root.name == t ? &root : root.find(t);
    return found;
}

// ---- templates

Template::Template(std::string_view text, std::string file) {
    struct Late {
        Component* c;
        const Field* f;
        std::string value;
        int line;
    };
    std::vector<Late> late; // references wait until the tree stands
    std::vector<std::pair<std::size_t, Object*>> open;
    int line = 0;
    auto fail = [&](int at, const std::string& what) {
        throw std::runtime_error(file + ":" + std::to_string(at) + ": " + what);
    };
    while (!text.empty()) {
        auto end = std::min(text.find('\n'), text.size());
        std::string_view row = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
        ++line;
        auto depth = row.find_first_not_of(' ');
        if (depth == row.npos || row[depth] == '#') continue;
        row.remove_prefix(depth);
        auto word = [&] {
            row.remove_prefix(std::min(row.find_first_not_of(' '), row.size()));
            bool quoted = false;
            std::size_t i = 0;
            for (; i < row.size() && (quoted || row[i] != ' '); ++i)
                if (row[i] == '"') quoted = !quoted;
            if (quoted) fail(line, "a quote isn't closed");
            auto w = row.substr(0, i);
            row.remove_prefix(i);
            return w;
        };
        auto pair = [&](std::string_view w, std::string_view& value) {
            auto eq = w.find('=');
            if (eq == w.npos) fail(line, "'" + std::string(w) + "' isn't name=value");
            value = w.substr(eq + 1);
            if (value.size() > 1 && value[0] == '"') value = value.substr(1, value.size() - 2);
            return w.substr(0, eq);
        };
        std::string_view value;
        auto first = word();
        if (first == "+") {
            auto type = word();
            const Class* c = Class::find(type);
            if (!c) fail(line, "no component is named '" + std::string(type) + "'");
            while (!open.empty() && open.back().first >= depth) open.pop_back();
            if (open.empty()) fail(line, "a component stands below an object");
            Component* made = open.back().second->add(*c);
            for (auto w = word(); !w.empty(); w = word()) {
                auto name = pair(w, value);
                const Field* f = c->field(name);
                if (!f) fail(line, c->name + " has no field '" + std::string(name) + "'");
                late.push_back({made, f, std::string(value), line});
            }
            continue;
        }
        while (!open.empty() && open.back().first >= depth) open.pop_back();
        Object* o;
        if (open.empty()) {
            if (_root) fail(line, "a template has one root");
            _root = std::make_unique<Object>(nullptr);
            (o = _root.get())->name = first;
        } else
            o = open.back().second->create(std::string(first));
        open.push_back({depth, o});
        for (auto w = word(); !w.empty(); w = word()) {
            auto name = pair(w, value);
            Vec3 v;
            bool on = true, good = name == "active" ? readText(value, on) : readText(value, v);
            if (name == "pos")
                o->setPosition(v);
            else if (name == "scale")
                o->setScale(v);
            else if (name == "rot")
                o->setRotation(v);
            else if (name == "active")
                o->setActive(on);
            else
                good = false;
            if (!good) fail(line, "can't read '" + std::string(w) + "'");
        }
    }
    if (!_root) fail(line, "is empty");
    for (auto& l : late)
        if (!l.f->type->read(reinterpret_cast<char*>(l.c) + l.f->offset, l.value, *_root))
            fail(l.line, "'" + l.value + "' doesn't fit " + l.f->name);
}

} // namespace engine
