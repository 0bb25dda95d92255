#pragma once
#include "core/records/record.hpp"
#include <cstddef>
#include <initializer_list>

/// Only for records.cpp: makes the tables that fields.hpp describes.
namespace records {

template <class T> void share(void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); }

template <class T> constexpr Kind makeKind = {.form = std::is_same_v<T, int>    ? Kind::Whole
                                                      : std::is_same_v<T, Text> ? Kind::Words
                                                                                : Kind::Flag,
                                              .share = share<T>};

template <class R> constexpr Kind makeKind<Ref<R>> = {
    Kind::One,
    &R::fields,
    [](void* f) -> void* {
        auto& ref = *static_cast<Ref<R>*>(f);
        ref = std::make_shared<R>();
        return ref.get();
    },
    [](const void* f) -> std::size_t { return *static_cast<const Ref<R>*>(f) ? 1 : 0; },
    [](const void* f, std::size_t) -> void* { return static_cast<const Ref<R>*>(f)->get(); },
    [](void* f) { static_cast<Ref<R>*>(f)->reset(); },
    share<Ref<R>>};

template <class R> constexpr Kind makeKind<List<R>> = {
    Kind::Many,
    &R::fields,
    [](void* f) -> void* { return &static_cast<List<R>*>(f)->add(); },
    [](const void* f) { return static_cast<const List<R>*>(f)->size(); },
    [](const void* f, std::size_t i) -> void* { return (*static_cast<const List<R>*>(f))[i].get(); },
    [](void* f) { *static_cast<List<R>*>(f) = {}; },
    share<List<R>>};

template <class T> constexpr Kind kindOf = makeKind<T>;

/// "API_gacha_getList::result": half of them are a "result".
template <class R> std::string_view nameInFull(std::string_view name) {
    const std::string_view told = __PRETTY_FUNCTION__; // ends with "[R = API_gacha_getList::result]"
    const auto from = told.find("R = ") + 4;
    return told.substr(from, told.rfind(name) + name.size() - from);
}

template <class R> Record table(std::string_view name, std::initializer_list<Field> fields) {
    return {nameInFull<R>(name), fields, []() -> std::shared_ptr<void> { return std::make_shared<R>(); }};
}

} // namespace records
