#pragma once
#include "core/records/fields.hpp"
#include "core/records/ref.hpp"
#include <string>
#include <vector>

/// A text as the server sent it.
using Text = std::string;

/// Records in an order that several holders share. Copying a list copies the reference; `clone` makes another one.
template <class R> class List {
public:
    using value_type = Ref<R>;

    std::size_t size() const { return _items->size(); }
    bool empty() const { return _items->empty(); }
    /// Throws for a place that it hasn't.
    Ref<R>& operator[](std::size_t i) const { return _items->at(i); }
    auto begin() const { return _items->begin(); }
    auto end() const { return _items->end(); }

    /// Appends a record, a new one if none is given, and returns it.
    R& add(Ref<R> record = std::make_shared<R>()) const { return *_items->emplace_back(std::move(record)); }
    void resize(std::size_t n) const { _items->resize(n); }
    void clear() const { _items->clear(); }
    /// The elements themselves, for algorithms.
    std::vector<Ref<R>>& items() const { return *_items; }

    /// Are these the same shared list?
    friend bool operator==(const List& a, const List& b) { return a._items == b._items; }

private:
    std::shared_ptr<std::vector<Ref<R>>> _items = std::make_shared<std::vector<Ref<R>>>();
};

/// Declares a record of the server: `RECORD(charaInfo, (int, LEVEL), (Text, ITEM_NAME), (List<skillInfo>,
/// SKILL_INFO))`. Its fields have the server's own names. `records.cpp` turns the same lines into the tables that the
/// binder reads.
#define RECORD(record, ...)                                                                                            \
    struct record {                                                                                                    \
        RECORD_EACH(RECORD_MEMBER, , __VA_ARGS__)                                                                      \
        static const records::Record& fields();                                                                        \
    };                                                                                                                 \
    RECORD_TABLE(record, __VA_ARGS__)

#define RECORD_MEMBER(record, field) RECORD_MEMBER_ field
// Only numbers and flags get braces: behind a list they would have its code made in every file that reads the record.
#define RECORD_MEMBER_(type, name) type name RECORD_SECOND(RECORD_BLANK_##type, , );
#define RECORD_BLANK_int , {}
#define RECORD_BLANK_bool , {}
#define RECORD_SECOND(...) RECORD_SECOND_(__VA_ARGS__)
#define RECORD_SECOND_(first, second, ...) second

#ifdef RECORD_TABLES
#define RECORD_TABLE(record, ...)                                                                                      \
    const records::Record& record::fields() {                                                                          \
        static const records::Record table =                                                                           \
            records::table<record>(#record, {RECORD_EACH(RECORD_FIELD, record, __VA_ARGS__)});                         \
        return table;                                                                                                  \
    }
#define RECORD_FIELD(record, field) RECORD_FIELD_(record, RECORD_UNWRAP field)
#define RECORD_UNWRAP(type, name) type, name
#define RECORD_FIELD_(...) RECORD_FIELD__(__VA_ARGS__)
#define RECORD_FIELD__(record, type, name) {#name, offsetof(record, name), &records::kindOf<type>},
#else
#define RECORD_TABLE(record, ...)
#endif

// RECORD_EACH(MACRO, record, a, b, ...): MACRO(record, a) MACRO(record, b) ... for up to 96 of them. Eight are taken at
// a time, since each further scan reads all of them again: that was most of what a record costs to compile.
// clang-format off
#define RECORD_EACH(macro, record, ...) __VA_OPT__(RECORD_SCANS(RECORD_EACH_1(macro, record, __VA_ARGS__)))
#define RECORD_EACH_1(macro, record, field, ...) macro(record, field) __VA_OPT__(RECORD_EACH_2(macro, record, __VA_ARGS__))
#define RECORD_EACH_2(macro, record, field, ...) macro(record, field) __VA_OPT__(RECORD_EACH_3(macro, record, __VA_ARGS__))
#define RECORD_EACH_3(macro, record, field, ...) macro(record, field) __VA_OPT__(RECORD_EACH_4(macro, record, __VA_ARGS__))
#define RECORD_EACH_4(macro, record, field, ...) macro(record, field) __VA_OPT__(RECORD_EACH_5(macro, record, __VA_ARGS__))
#define RECORD_EACH_5(macro, record, field, ...) macro(record, field) __VA_OPT__(RECORD_EACH_6(macro, record, __VA_ARGS__))
#define RECORD_EACH_6(macro, record, field, ...) macro(record, field) __VA_OPT__(RECORD_EACH_7(macro, record, __VA_ARGS__))
#define RECORD_EACH_7(macro, record, field, ...) macro(record, field) __VA_OPT__(RECORD_EACH_8(macro, record, __VA_ARGS__))
#define RECORD_EACH_8(macro, record, field, ...) macro(record, field) __VA_OPT__(RECORD_AGAIN RECORD_PARENS(macro, record, __VA_ARGS__))
// clang-format on
#define RECORD_AGAIN() RECORD_EACH_1
#define RECORD_PARENS ()
#define RECORD_SCANS(...) RECORD_SCAN(RECORD_SCAN(RECORD_SCAN(__VA_ARGS__)))
#define RECORD_SCAN(...) RECORD_SCAN_(RECORD_SCAN_(RECORD_SCAN_(__VA_ARGS__)))
#define RECORD_SCAN_(...) __VA_ARGS__
