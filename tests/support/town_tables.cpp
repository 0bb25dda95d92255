#include "support/town_tables.hpp"
#include "engine/io/files.hpp"
#include <ranges>
#include <regex>
#include <sstream>

std::vector<std::map<std::string, std::string>> townRows(const std::string& table) {
    std::vector<std::map<std::string, std::string>> rows;
    std::vector<std::string> names;
    std::istringstream lines(engine::files::read(SOURCE_DIR "/content/town/" + table + ".tsv"));
    for (std::string line; std::getline(lines, line);) {
        if (line.empty() || line.starts_with('#')) continue;
        std::vector<std::string> cells;
        for (auto cell : std::views::split(line, '\t')) cells.emplace_back(cell.begin(), cell.end());
        if (names.empty()) {
            names = cells;
            continue;
        }
        auto& row = rows.emplace_back();
        for (std::size_t i = 0; i < cells.size(); ++i) row[names.at(i)] = cells[i];
        row[""] = cells[0];
    }
    return rows;
}

std::vector<int> townNumbers(const std::string& table, const std::string& key, const std::string& column) {
    for (auto& row : townRows(table)) {
        if (row.at("") != key) continue;
        const std::string cell = row.at(column);
        static const std::regex number("\\b[0-9]+\\b");
        std::vector<int> numbers;
        for (std::sregex_iterator at(cell.begin(), cell.end(), number), end; at != end; ++at)
            numbers.push_back(std::stoi(at->str()));
        return numbers;
    }
    throw std::runtime_error(table + ".tsv has no " + key);
}
