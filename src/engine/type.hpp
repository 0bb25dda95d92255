#pragma once
#include "engine/handle.hpp"
#include "engine/vector.hpp"
#include <cstdint>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace engine {

class Component;
class Object;
struct Class;
struct Color;

/// What templates, copies, tweens and tools can do with a value of some type.
struct Type {
    /// A reference into the tree that is being copied becomes one into the copy.
    void (*copy)(const void* from, void* to);
    /// False: the text doesn't fit. References ("@Name") are looked up below `root`.
    bool (*read)(void* to, std::string_view text, Object& root);
    int floats = 0;                         ///< more than 0: numbers that a tween can write
    unsigned plain = 0;                     ///< its size, when its bytes may be copied
    const Class* record = nullptr;          ///< the fields of a plain struct
    const Type* item = nullptr;             ///< what a list holds
    void* (*append)(void* list) = nullptr;  ///< a new item at its end
    const std::type_info* target = nullptr; ///< what a handle refers to
};

/// The one description of type M. Any type works that can be copied; one that stands in texts has a `readText` beside
/// it; a plain struct with fields of its own has a `describe`, like a component.
template <class M> const Type& typeOf();

bool readText(std::string_view, bool&); ///< "true", "false"
bool readText(std::string_view, int&);
bool readText(std::string_view, unsigned&);
bool readText(std::string_view, std::int64_t&);
bool readText(std::string_view, float&);
bool readText(std::string_view, double&);
bool readText(std::string_view, std::string&);
bool readText(std::string_view, Vec2&); ///< "1,2"
bool readText(std::string_view, Vec3&);
bool readText(std::string_view, Color&); ///< "#ff8800"

/// For an enumeration that texts name: `readName(text, {"left", "middle", "right"}, align)`.
template <class E> bool readName(std::string_view text, std::initializer_list<std::string_view> names, E& value) {
    int number = 0;
    for (auto name : names) {
        if (name == text) {
            value = E(number);
            return true;
        }
        ++number;
    }
    return false;
}

/// A field of a class: where it lies in an object, and what it is.
struct Field {
    const char* name;
    unsigned offset;
    const Type* type;

    void* in(void* object) const { return static_cast<char*>(object) + offset; }
    const void* in(const void* object) const { return static_cast<const char*>(object) + offset; }
};

} // namespace engine
