#pragma once
#include "engine/class.hpp"
#include "engine/object.hpp"

// The types that fields and operations can have.

namespace engine {

namespace detail {

/// The copy of what is being copied, else the thing itself; none for what the copy leaves out.
Component* twinOf(const Component*);
Object* twinOf(const Object*);

/// "@Name", or "@Name:Class" when it matters which component.
bool readReference(std::string_view text, Object& root, Object*& object, std::string_view& type);

template <class U> Type handleType() {
    Type type;
    type.target = &typeid(U);
    type.copy = [](const void* from, void* to) {
        U* target = static_cast<const Handle<U>*>(from)->get();
        *static_cast<Handle<U>*>(to) = target ? static_cast<U*>(twinOf(target)) : nullptr;
    };
    type.read = [](void* to, std::string_view text, Object& root) {
        Object* object;
        std::string_view name;
        if (!readReference(text, root, object, name)) return false;
        U* found = nullptr;
        if constexpr (std::is_same_v<U, Object>)
            found = object;
        else
            for (auto& component : object->components())
                if (!found && (name.empty() || component->type().name == name))
                    found = dynamic_cast<U*>(component.get());
        *static_cast<Handle<U>*>(to) = found;
        return found != nullptr;
    };
    return type;
}

template <class I> Type listType() {
    using List = std::vector<I>;
    Type type;
    type.item = &typeOf<I>();
    type.append = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); };
    type.copy = [](const void* from, void* to) {
        auto& source = *static_cast<const List*>(from);
        auto& copy = *static_cast<List*>(to);
        auto copyItem = typeOf<I>().copy;
        copy.resize(source.size());
        for (std::size_t i = 0; i < source.size(); ++i) copyItem(&source[i], &copy[i]);
    };
    /// "1,2,3"; an empty text is an empty list.
    type.read = [](void* to, std::string_view text, Object& root) {
        auto& list = *static_cast<List*>(to);
        list.clear();
        for (std::size_t at = 0; at <= text.size() && !text.empty();) {
            auto end = std::min(text.find(',', at), text.size());
            if (!typeOf<I>().read(&list.emplace_back(), text.substr(at, end - at), root)) return false;
            at = end + 1;
        }
        return true;
    };
    return type;
}

/// A plain struct that describes itself. Templates write its fields one by one.
template <class M> Type recordType() {
    static const Class record = [] {
        Class c;
        M::describe(Describe<M>(c));
        return c;
    }();
    Type type;
    type.record = &record;
    type.copy = [](const void* from, void* to) { record.copyFields(from, to); };
    type.read = [](void*, std::string_view, Object&) { return false; };
    return type;
}

template <class M> Type plainType() {
    Type type;
    type.copy = [](const void* from, void* to) { *static_cast<M*>(to) = *static_cast<const M*>(from); };
    type.read = [](void* to, std::string_view text, Object&) {
        M& value = *static_cast<M*>(to);
        if constexpr (requires { readText(text, value); })
            return readText(text, value);
        else if constexpr (std::is_enum_v<M>) {
            int number;
            if (!readText(text, number)) return false;
            value = M(number);
            return true;
        } else
            return false;
    };
    type.floats = std::is_same_v<M, float>   ? 1
                  : std::is_same_v<M, Vec2>  ? 2
                  : std::is_same_v<M, Vec3>  ? 3
                  : std::is_same_v<M, Color> ? 4
                                             : 0;
    type.plain = std::is_trivially_copyable_v<M> ? sizeof(M) : 0;
    return type;
}

template <class M> struct TypeOf {
    static Type make() {
        if constexpr (requires(Class& c) { M::describe(Describe<M>(c)); })
            return recordType<M>();
        else
            return plainType<M>();
    }
};
template <class U> struct TypeOf<Handle<U>> {
    static Type make() { return handleType<U>(); }
};
template <class I> struct TypeOf<std::vector<I>> {
    static Type make() { return listType<I>(); }
};

/// Reads each argument; those that were left out stay as they are.
template <class... V> bool readAll(const std::string_view* texts, std::size_t count, Object& root, V&... values) {
    std::size_t i = 0;
    return ((i >= count || typeOf<V>().read(&values, texts[i++], root)) && ...);
}

} // namespace detail

template <class M> const Type& typeOf() {
    static const Type type = detail::TypeOf<M>::make();
    return type;
}

} // namespace engine
