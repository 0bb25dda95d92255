#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

// What content/town holds. It is read once and never changes, so references to it stay good.
namespace town {

/// A line of a table. A column that the table lacks throws, with file and line.
class Row {
public:
    /// With real line breaks for "\n". A lone "-" is empty.
    const std::string& operator[](std::string_view column) const;
    /// The number with which the cell begins: 3 for "3 week", 0 for an empty one.
    int number(std::string_view column) const;
    std::vector<std::string> words(std::string_view column, char separator = ' ') const;

    std::string key;   ///< its first cell
    int place = 0;     ///< among the rows, from 1: the code of a word that has no other
    std::string where; ///< its file and line: "gyms.tsv:12"

private:
    friend class Table;
    std::map<std::string, std::string, std::less<>> _cells;
};

class Table {
public:
    explicit Table(const std::string& name);

    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }
    std::size_t size() const { return _rows.size(); }

    /// The first row with that key, or with that in a column; none when there is none.
    const Row* find(std::string_view key) const;
    const Row* find(std::string_view column, std::string_view text) const;
    const Row* find(std::string_view column, int number) const { return find(column, std::to_string(number)); }
    const Row* atPlace(int place) const { return place >= 1 && place <= int(size()) ? &_rows[place - 1] : nullptr; }
    /// Of steps that rise in this column, the last that the value has reached; the first when it is below them all.
    const Row& reached(std::string_view column, int value) const;
    /// Throws when there is none: for keys that the code or another table names, not for what a client sent.
    const Row& operator[](std::string_view key) const;

private:
    std::string _name;
    std::vector<Row> _rows;
};

/// content/town/NAME.tsv; "world/NAME" for one of content/world.
const Table& table(const std::string& name);
/// A whole file of content/town: "web-trade.txt".
std::string contentText(const std::string& file);

} // namespace town
