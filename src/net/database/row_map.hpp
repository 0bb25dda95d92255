#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// A row of a table: each column's text, in the table's order.
class RowMap {
public:
    using Column = std::pair<std::string, std::string>;

    void add(std::string column, std::string text) { _columns.emplace_back(std::move(column), std::move(text)); }
    /// The column's text; the empty one when there is no such column.
    const std::string& operator[](std::string_view column) const {
        static const std::string none;
        for (auto& [name, text] : _columns)
            if (name == column) return text;
        return none;
    }
    std::size_t size() const { return _columns.size(); }
    auto begin() const { return _columns.begin(); }
    auto end() const { return _columns.end(); }

private:
    std::vector<Column> _columns;
};
