#pragma once
#include <memory>
#include <string_view>
#include <vector>

/// What is known of a record's fields at run time: for binding, writing, copying and comparing any record.
namespace records {

struct Record;

/// How a field of some type is read and made. One table a type.
struct Kind {
    enum Form : int { Whole, Words, Flag, One, Many } form; ///< int, Text, bool, Ref<R>, List<R>

    const Record& (*record)() = nullptr;                     ///< of R, for One and Many
    void* (*make)(void* field) = nullptr;                    ///< One: sets a new record; Many: appends one. Returns it.
    std::size_t (*count)(const void* field) = nullptr;       ///< One: 0 or 1; Many: the length
    void* (*at)(const void* field, std::size_t i) = nullptr; ///< the record there, maybe none
    void (*fresh)(void* field) = nullptr;                    ///< a list of its own in place of a shared one
    void (*share)(void* to, const void* from) = nullptr;     ///< assigns one field to another; any form
};

struct Field {
    std::string_view name;
    std::size_t offset;
    const Kind* kind;

    void* in(void* record) const { return static_cast<char*>(record) + offset; }
    const void* in(const void* record) const { return static_cast<const char*>(record) + offset; }
};

struct Record {
    std::string_view name;
    std::vector<Field> fields;
    std::shared_ptr<void> (*make)(); ///< a new record of this kind

    /// The field of that exact name, or none. `hint`: where it probably is; left behind it.
    const Field* find(std::string_view name, std::size_t& hint) const;
};

} // namespace records
