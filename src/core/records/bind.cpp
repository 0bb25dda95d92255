#include "core/records/bind.hpp"
#include "core/records/left_out.hpp"
#include "core/records/record.hpp"
#include "core/records/source.hpp"
#include "core/tq_debug.hpp"
#include "engine/log.hpp"
#include <charconv>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace records {

namespace {

thread_local std::string source;

void logFault(const std::string& line) { engine::logError(source.empty() ? line : line + " (" + source + ")"); }

/// A whole number, or a text that holds one and nothing else.
bool readWhole(const Json& value, int& to) {
    if (value.is_number_unsigned() || value.is_number_integer()) {
        if (value.is_number_unsigned() && value.get<std::uint64_t>() > INT32_MAX) return false;
        auto n = value.get<std::int64_t>();
        if (n < INT32_MIN || n > INT32_MAX) return false;
        to = int(n);
        return true;
    }
    if (value.is_number_float()) {
        const double n = value.get<double>();
        if (!(n >= INT32_MIN && n <= INT32_MAX) || n != int(n)) return false;
        to = int(n);
        return true;
    }
    if (!value.is_string()) return false;
    std::string_view text = value.get_ref<const std::string&>();
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    text = text.substr(0, text.find_last_not_of(' ') + 1);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    int n;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), n);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    to = n;
    return true;
}

bool readText(const Json& value, Text& to) {
    if (auto text = value.get_ptr<const std::string*>())
        to = *text;
    else if (value.is_number_integer())
        to = value.dump();
    else if (value.is_number_float())
        to = fmt::format("{}", value.get<double>());
    else if (value.is_boolean())
        to = value.get<bool>() ? "True" : "False";
    else
        return false;
    return true;
}

bool readFlag(const Json& value, bool& to) {
    if (value.is_boolean()) return to = value.get<bool>(), true;
    auto text = value.get_ptr<const std::string*>();
    auto is = [&](std::string_view word) {
        return text->size() == word.size() &&
               std::equal(word.begin(), word.end(), text->begin(), [](char a, char b) { return a == (b | 0x20); });
    };
    if (!text || !(is("true") || is("false"))) return false;
    to = is("true");
    return true;
}

bool read(const Kind& kind, void* field, const Json& value) {
    switch (kind.form) {
    case Kind::Whole: return readWhole(value, *static_cast<int*>(field));
    case Kind::Words: return readText(value, *static_cast<Text*>(field));
    case Kind::Flag: return readFlag(value, *static_cast<bool*>(field));
    case Kind::One: fill(kind.make(field), kind.record(), value); return true;
    case Kind::Many:
        kind.fresh(field);
        if (!value.is_array()) return false;
        for (auto& element : value) fill(kind.make(field), kind.record(), element);
        return true;
    }
    return false;
}

/// Only a number that was meant for a number is shown: any other value may be a password.
void logMisfit(const Record& type, const Field& field, const Json& value) {
    static constexpr const char* expected[] = {"a whole number", "a text", "True or False", "a record", "a list"};
    const auto form = field.kind->form;
    const std::string shown = form == Kind::Whole && value.is_number() ? value.dump() : "…";
    const std::string where =
        form == Kind::Many ? fmt::format("パースのバインド時にエラー発生\ndata=[{}]\nkey=[{}]", type.name, field.name)
                           : fmt::format("jsonデータのマッピング先の型が不正\ndata=[{}]", type.name);
    logFault(fmt::format("{}\nセット内容=[{}]\nmsg={} expects {}", where, shown, field.name, expected[form]));
}

} // namespace

Source::Source(std::string place) { source = std::move(place); }
Source::~Source() { source.clear(); }

const Field* Record::find(std::string_view wanted, std::size_t& hint) const {
    for (std::size_t i = 0, at = hint; i < fields.size(); ++i, ++at) {
        if (at >= fields.size()) at = 0;
        if (fields[at].name == wanted) return hint = at + 1, &fields[at];
    }
    return nullptr;
}

void fill(void* record, const Record& type, const Json& map) {
    if (!map.is_object()) {
        if (!map.empty()) // null, or the list that PHP makes of an empty record
            logFault(fmt::format("{} expects a record, not this {}", type.name, map.type_name()));
        return;
    }
    std::size_t next = 0;
    for (auto& [name, value] : map.items()) {
        if (value.is_null()) continue;
        const Field* field = type.find(name, next);
        if (!field)
            TQDebug::Log(type.name, " has no field ", name);
        else if (!read(*field->kind, field->in(record), value))
            logMisfit(type, *field, value);
    }
    fillLeftOut(record, type, map);
}

Json write(const void* record, const Record& type) {
    Json map = Json::object();
    for (auto& field : type.fields) {
        const void* at = field.in(record);
        Json& value = map[std::string(field.name)];
        switch (field.kind->form) {
        case Kind::Whole: value = *static_cast<const int*>(at); break;
        case Kind::Words: value = *static_cast<const Text*>(at); break;
        case Kind::Flag: value = *static_cast<const bool*>(at) ? "True" : "False"; break;
        case Kind::One:
            if (auto* inner = field.kind->at(at, 0)) value = write(inner, field.kind->record());
            break;
        case Kind::Many:
            value = Json::array();
            for (std::size_t i = 0, n = field.kind->count(at); i < n; ++i) {
                auto* inner = field.kind->at(at, i);
                value.push_back(inner ? write(inner, field.kind->record()) : Json());
            }
        }
    }
    return map;
}

void copy(const void* from, void* to, const Record& type) {
    for (auto& field : type.fields) {
        const void* a = field.in(from);
        void* b = field.in(to);
        const Kind& kind = *field.kind;
        switch (kind.form) {
        case Kind::Whole: *static_cast<int*>(b) = *static_cast<const int*>(a); break;
        case Kind::Words: *static_cast<Text*>(b) = *static_cast<const Text*>(a); break;
        case Kind::Flag: *static_cast<bool*>(b) = *static_cast<const bool*>(a); break;
        case Kind::One:
        case Kind::Many:
            kind.fresh(b);
            for (std::size_t i = 0, n = kind.count(a); i < n; ++i)
                if (auto* inner = kind.at(a, i)) copy(inner, kind.make(b), kind.record());
        }
    }
}

void share(const void* from, const Record& source, void* to, const Record& target,
           std::initializer_list<std::string_view> names) {
    for (auto name : names) {
        std::size_t any = 0;
        const Field *a = source.find(name, any = 0), *b = target.find(name, any = 0);
        if (!a || !b || a->kind != b->kind) throw std::invalid_argument("no field in common: " + std::string(name));
        a->kind->share(b->in(to), a->in(from));
    }
}

} // namespace records
