#pragma once
#include "core/records/fields.hpp"
#include "core/records/ref.hpp"
#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>

/// Data of the server, however it was encoded: JSON and MessagePack become one tree, its members in the order sent.
using Json = nlohmann::ordered_json;

namespace records {

/// Fills a record from a map by field name. What is missing, unknown or null changes nothing; what doesn't fit leaves
/// its field at the default, with one line in the log that names it but tells no text that was sent.
void fill(void* record, const Record&, const Json& map);
template <class R> void fill(R& record, const Json& map) { fill(&record, R::fields(), map); }

/// A new record from a map.
template <class R> Ref<R> read(const Json& map) {
    auto record = std::make_shared<R>();
    fill(*record, map);
    return record;
}

/// The record as a map, its fields in the order declared; an absent record is null.
Json write(const void* record, const Record&);
template <class R> auto write(const R& record) { return write(&record, R::fields()); }

/// A copy that shares nothing with the record.
void copy(const void* from, void* to, const Record&);
template <class R> Ref<R> clone(const R& record) {
    auto other = std::make_shared<R>();
    copy(&record, other.get(), R::fields());
    return other;
}

/// Fields that two kinds of records have in common, by name: records and lists are shared. Throws for a name that isn't
/// the same in both.
void share(const void* from, const Record&, void* to, const Record&, std::initializer_list<std::string_view> names);

/// What another endpoint would have answered, taken out of a result that holds the fields of several:
/// `part<API_gacha_getList::result>(*tutorial, {"gachaPageList", "ticketItemList"})`.
template <class R, class Whole>
Ref<R> part(const Whole& whole, std::initializer_list<std::string_view> names) {
    auto record = std::make_shared<R>();
    share(&whole, Whole::fields(), record.get(), R::fields(), names);
    return record;
}

} // namespace records
