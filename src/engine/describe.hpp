#pragma once
#include "engine/object.hpp"

namespace engine {

/// What templates, copies, tweens and events can do with a value of some type.
struct Type {
    void (*copy)(const void* from, void* to);
    bool (*read)(void* to, std::string_view text, Object& root); ///< false: the text doesn't fit
    int floats = 0;                                              ///< more than 0: a tween can write it
    unsigned plain = 0;                                          ///< size, when its bytes may be copied
};
template <class M> const Type& typeOf();

struct Field {
    const char* name;
    unsigned offset;
    const Type* type;
};
struct Operation {
    const char* name;
    Function<void(Component&, std::string_view argument)> call;
};

/// A component class as data knows it.
struct Class {
    std::string name;
    Component* (*make)() = nullptr;
    bool updates = false;
    std::vector<Field> fields;
    std::vector<Operation> operations;

    const Field* field(std::string_view name) const;
    /// Calls an operation by name. False when the class offers none such.
    bool call(Component&, std::string_view operation, std::string_view argument = {}) const;
    static const Class* find(std::string_view name);
    static void offer(const Class&);
};

/// Writes a field by name, for tweens: false when there is none of that many floats.
bool writeFloats(Component&, const Field&, const float* values, int count);

template <class T> class Describe {
public:
    explicit Describe(Class& c) : _class(c) {}
    template <class D>
        requires std::is_base_of_v<T, D>
    Describe(Describe<D> derived) : _class(derived._class) {}
    template <class B> Describe& base() {
        B::describe(*this);
        return *this;
    }
    template <class C, class M> Describe& field(const char* name, M C::* member) {
        const T* none = reinterpret_cast<const T*>(0x1000);
        _class.fields.push_back(
            {name, unsigned(reinterpret_cast<const char*>(&(none->*member)) - reinterpret_cast<const char*>(none)),
             &typeOf<M>()});
        return *this;
    }
    template <class C> Describe& operation(const char* name, void (C::*f)()) {
        _class.operations.push_back({name, [f](Component& c, std::string_view) { (static_cast<T&>(c).*f)(); }});
        return *this;
    }
    template <class C, class A> Describe& operation(const char* name, void (C::*f)(A)) {
        _class.operations.push_back({name, [f](Component& c, std::string_view text) {
                                         std::decay_t<A> a{};
                                         typeOf<std::decay_t<A>>().read(&a, text, *c.object());
                                         (static_cast<T&>(c).*f)(a);
                                     }});
        return *this;
    }

private:
    template <class> friend class Describe;
    Class& _class;
};

template <class T> constexpr bool hasUpdate =
    !requires { requires std::is_same_v<decltype(&T::onUpdate), void (Component::*)()>; };

template <class T> Class describeClass(const char* name) {
    Class c;
    c.name = name, c.make = []() -> Component* { return new T; }, c.updates = hasUpdate<T>;
    T::describe(Describe<T>(c));
    return c;
}
/// One line in the class's .cpp gives it its name: `COMPONENT(UIPageTitle_Main)`.
#define COMPONENT(T)                                                                                                   \
    template <> const engine::Class& engine::classOf<T>() {                                                            \
        static const Class c = describeClass<T>(#T);                                                                   \
        return c;                                                                                                      \
    }                                                                                                                  \
    static const bool offered##T = (engine::Class::offer(engine::classOf<T>()), true);

Component* twinOf(const Component*);
Object* twinOf(const Object*);
bool readReference(std::string_view text, Object& root, Object*& found);

template <class M> struct Reads; // of the plain types, in describe.cpp
bool readText(std::string_view, bool&);
bool readText(std::string_view, int&);
bool readText(std::string_view, float&);
bool readText(std::string_view, std::string&);
bool readText(std::string_view, Vec2&);
bool readText(std::string_view, Vec3&);
struct Color;
bool readText(std::string_view, Color&);

/// For an enumeration that templates name: `readName(text, {"left", "middle", "right"}, align)`.
template <class E> bool readName(std::string_view text, std::initializer_list<std::string_view> names, E& value) {
    int n = 0;
    for (auto name : names)
        if (name == text)
            return value = E(n), true;
        else
            ++n;
    return false;
}

template <class M> struct IsHandle : std::false_type {};
template <class U> struct IsHandle<Handle<U>> : std::true_type {
    using Target = U;
};
template <class M> struct IsList : std::false_type {};
template <class U> struct IsList<std::vector<U>> : std::true_type {
    using Item = U;
};

template <class M> const Type& typeOf() {
    static const Type type = [] {
        Type t;
        if constexpr (IsHandle<M>::value) {
            using U = typename IsHandle<M>::Target;
            t.copy = [](const void* from, void* to) {
                U* u = static_cast<const M*>(from)->get();
                *static_cast<M*>(to) = u ? static_cast<U*>(twinOf(u)) : nullptr;
            };
            t.read = [](void* to, std::string_view text, Object& root) {
                Object* o;
                if (!readReference(text, root, o)) return false;
                if constexpr (std::is_same_v<U, Object>)
                    *static_cast<M*>(to) = o;
                else if (U* u = o->template get<U>())
                    *static_cast<M*>(to) = u;
                else
                    return false;
                return true;
            };
        } else if constexpr (IsList<M>::value) {
            using I = typename IsList<M>::Item;
            t.copy = [](const void* from, void* to) {
                auto& f = *static_cast<const M*>(from);
                auto& l = *static_cast<M*>(to);
                l.resize(f.size());
                for (std::size_t i = 0; i < f.size(); ++i) typeOf<I>().copy(&f[i], &l[i]);
            };
            t.read = [](void* to, std::string_view text, Object& root) {
                auto& l = *static_cast<M*>(to);
                for (std::size_t at = 0; at <= text.size();) {
                    auto end = std::min(text.find(',', at), text.size());
                    if (!typeOf<I>().read(&l.emplace_back(), text.substr(at, end - at), root)) return false;
                    at = end + 1;
                }
                return true;
            };
        } else {
            t.copy = [](const void* from, void* to) { *static_cast<M*>(to) = *static_cast<const M*>(from); };
            t.read = [](void* to, std::string_view text, Object&) {
                // An enumeration is a number, unless it can read its names.
                if constexpr (std::is_enum_v<M> && !requires(M& m) { readText(text, m); }) {
                    int n;
                    return readText(text, n) && (*static_cast<M*>(to) = M(n), true);
                } else
                    return readText(text, *static_cast<M*>(to));
            };
            t.floats = std::is_same_v<M, float>   ? 1
                       : std::is_same_v<M, Vec2>  ? 2
                       : std::is_same_v<M, Vec3>  ? 3
                       : std::is_same_v<M, Color> ? 4
                                                  : 0;
            t.plain = std::is_trivially_copyable_v<M> ? sizeof(M) : 0;
        }
        return t;
    }();
    return type;
}

} // namespace engine
