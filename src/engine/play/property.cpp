#include "engine/play/property.hpp"
#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

Numbers between(const Numbers& from, const Numbers& to, float share) {
    Numbers n;
    for (std::size_t i = 0; i < n.size(); ++i) n[i] = std::lerp(from[i], to[i], share);
    return n;
}

int readNumbers(std::string_view text, Numbers& numbers) {
    if (text.starts_with('#')) {
        Color c;
        return readText(text, c) ? (numbers = c, 4) : 0;
    }
    Numbers n;
    int count = 0;
    for (bool more = true; more; ++count) {
        auto comma = text.find(',');
        more = comma != text.npos;
        if (count == 4 || !readText(text.substr(0, comma), n[count])) return 0;
        text.remove_prefix(more ? comma + 1 : text.size());
    }
    numbers = count == 1 ? Numbers(n[0]) : n;
    return count;
}

struct Property::OfObject {
    const char* name;
    Vec3 (*get)(const Object&);
    void (Object::*set)(Vec3);
};
const Property::OfObject Property::ofObject[] = {
    {"position", [](const Object& o) { return o.position(); }, &Object::setPosition},
    {"worldPosition", [](const Object& o) { return o.worldPosition(); }, &Object::setWorldPosition},
    {"scale", [](const Object& o) { return o.scale(); }, &Object::setScale},
    {"rotation", [](const Object& o) { return o.rotation(); }, &Object::setRotation},
    {"active", nullptr, nullptr},
};

Property::Property(Object& object, std::string_view name) : _object(&object) {
    if (find(name)) return;
    if (name == "alpha") name = "color.a";
    auto dot = name.rfind('.');
    if (dot == name.npos || dot + 2 != name.size() || !find(name.substr(0, dot))) return;
    auto at = std::string_view("xyzrgba").find(name.back());
    int n = at == 6 ? 3 : int(at % 3);
    if (at != std::string_view::npos && n < _count)
        _first = n, _count = 1;
    else
        _ofObject = nullptr, _component = {};
}

bool Property::find(std::string_view name) {
    for (auto& o : ofObject)
        if (name == o.name) return _ofObject = &o, _count = o.get ? 3 : 0, true;
    auto dot = name.find('.');
    for (auto& c : _object->components()) {
        std::string_view field = name;
        if (dot != name.npos && name.substr(0, dot) == c->type().name) field = name.substr(dot + 1);
        if (auto f = c->type().field(field)) return _component = c.get(), _field = f, _count = f->type->floats, true;
    }
    return false;
}

void Property::read(float (&all)[4]) const {
    if (_ofObject) {
        Vec3 v = _ofObject->get(*_object);
        all[0] = v.x, all[1] = v.y, all[2] = v.z;
    } else
        std::memcpy(all, reinterpret_cast<const char*>(_component.get()) + _field->offset,
                    _field->type->floats * sizeof *all);
}

void Property::write(const float (&all)[4]) const {
    if (_ofObject)
        ((*_object).*_ofObject->set)({all[0], all[1], all[2]});
    else
        writeFloats(*_component, *_field, all, _field->type->floats);
}

Numbers Property::get() const {
    float all[4] = {};
    if (*this && _count) read(all);
    Numbers n;
    std::copy_n(all + _first, _count, n.begin());
    return n;
}

void Property::set(const Numbers& n) const {
    if (!*this || !_count) return;
    float all[4] = {};
    read(all);
    if (std::equal(n.begin(), n.begin() + _count, all + _first)) return;
    std::copy_n(n.begin(), _count, all + _first);
    write(all);
}

bool Property::set(std::string_view text) const {
    if (!*this) return false;
    if (_ofObject && !_count) {
        bool on;
        return readText(text, on) && (_object->setActive(on), true);
    }
    if (_count) {
        Numbers n;
        int count = readNumbers(text, n);
        return (count == 1 || count == _count) && (set(n), true);
    }
    if (!_field->type->read(reinterpret_cast<char*>(_component.get()) + _field->offset, text, *_object)) return false;
    _component->onWritten();
    return true;
}

} // namespace engine
