#include "town/frame/tables.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "town/frame/texts.hpp"
#include <algorithm>
#include <charconv>
#include <sstream>

namespace town {

const std::string& Row::operator[](std::string_view column) const {
    auto found = _cells.find(column);
    if (found == _cells.end()) throw std::logic_error(fmt::format("{}: no column '{}'", where, column));
    return found->second;
}

int Row::number(std::string_view column) const {
    const auto& text = (*this)[column];
    int number = 0;
    if (!text.empty() && std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc())
        throw std::logic_error(fmt::format("{}: '{}' is no number", where, text));
    return number;
}

std::vector<std::string> Row::words(std::string_view column, char separator) const {
    return split((*this)[column], separator);
}

Table::Table(const std::string& name) : _name(name + ".tsv") {
    std::istringstream lines(contentText(_name));
    std::vector<std::string> columns;
    int number = 0;
    for (std::string line; ++number, std::getline(lines, line);) {
        if (line.empty() || line[0] == '#') continue;
        if (columns.empty()) {
            columns = split(line, '\t');
            continue;
        }
        Row& row = _rows.emplace_back();
        std::istringstream cells(line);
        for (auto& column : columns) {
            std::string cell;
            std::getline(cells, cell, '\t');
            row._cells[column] = cell == "-" ? "" : replaced(cell, "\\n", "\n");
        }
        row.key = row[columns.front()];
        row.place = int(_rows.size());
        row.where = fmt::format("{}:{}", _name, number);
    }
}

const Row* Table::find(std::string_view key) const {
    auto found = std::ranges::find(_rows, key, &Row::key);
    return found == _rows.end() ? nullptr : &*found;
}

const Row* Table::find(std::string_view column, std::string_view text) const {
    auto found = std::ranges::find_if(_rows, [&](const Row& row) { return row[column] == text; });
    return found == _rows.end() ? nullptr : &*found;
}

const Row& Table::reached(std::string_view column, int value) const {
    const Row* last = &_rows.at(0);
    for (auto& row : _rows)
        if (row.number(column) <= value) last = &row;
    return *last;
}

const Row& Table::operator[](std::string_view key) const {
    if (auto* row = find(key)) return *row;
    throw std::logic_error(fmt::format("{}: no row '{}'", _name, key));
}

const Table& table(const std::string& name) {
    static std::map<std::string, Table> read;
    return read.try_emplace(name, name).first->second;
}

std::string contentText(const std::string& file) {
    return engine::files::read(engine::folders().content + "/server/town/" + file);
}

} // namespace town
