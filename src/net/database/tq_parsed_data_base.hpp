#pragma once
#include "net/database/row_map.hpp"
#include <charconv>
#include <stdexcept>

/// A row of a local table as an object.
class TQParsedDataBase {
public:
    virtual ~TQParsedDataBase() = default;
    virtual void Convert(const RowMap&) = 0;
    virtual RowMap Revert() const = 0;
    /// Writes this row over the one whose `targetColumn` has the same value.
    virtual void Update(const std::string& targetColumn) const = 0;
    virtual void Insert(bool replace) const = 0;
};

/// A column and the member that holds it, for the list that each row class gives in `columns()`:
///
///     static auto columns() { return std::array{column<&Row::_id>("ID"), column<&Row::_name>("NAME")}; }
template <class Row> struct TQColumn {
    const char* name;
    void (*read)(Row&, const std::string& text);
    std::string (*write)(const Row&);
};

namespace column_text {

inline void read(std::string& to, const std::string& text) { to = text; }
inline void read(bool& to, const std::string& text) { to = text == "1"; }
/// A whole number, blanks around it allowed. An empty text, which stands for nothing, is 0.
template <class Number> void read(Number& to, const std::string& text) {
    auto begin = text.find_first_not_of(" \t\r\n"), end = text.find_last_not_of(" \t\r\n");
    long number = 0;
    if (begin != text.npos) {
        if (text[begin] == '+') ++begin;
        auto last = text.data() + end + 1;
        auto [stop, error] = std::from_chars(text.data() + begin, last, number);
        if (error != std::errc() || stop != last) throw std::invalid_argument("'" + text + "' is no whole number");
    }
    to = Number(number);
}

inline std::string write(const std::string& text) { return text; }
inline std::string write(bool flag) { return flag ? "1" : "0"; }
template <class Number> std::string write(Number number) { return std::to_string(int(number)); }

template <class Row, class Member> Row rowOf(Member Row::*);

} // namespace column_text

template <auto member> auto column(const char* name) {
    using Row = decltype(column_text::rowOf(member));
    return TQColumn<Row>{name, [](Row& row, const std::string& text) { column_text::read(row.*member, text); },
                         [](const Row& row) { return column_text::write(row.*member); }};
}

/// The same for one element of a member that is an array.
template <auto member, std::size_t i> auto column(const char* name) {
    using Row = decltype(column_text::rowOf(member));
    return TQColumn<Row>{name, [](Row& row, const std::string& text) { column_text::read((row.*member)[i], text); },
                         [](const Row& row) { return column_text::write((row.*member)[i]); }};
}
