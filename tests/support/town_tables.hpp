#pragma once
#include <map>
#include <string>
#include <vector>

// What the tables of content/town say, for tests that would else have to know their numbers.

/// The rows of TABLE.tsv, by the names of its columns; the first cell also by an empty name.
std::vector<std::map<std::string, std::string>> townRows(const std::string& table);

/// The numbers of a cell, in order: {100} of "gem 100", {150, 300} of "150 300". `key` is its row's first cell.
std::vector<int> townNumbers(const std::string& table, const std::string& key, const std::string& column);
inline int townNumber(const std::string& table, const std::string& key, const std::string& column) {
    return townNumbers(table, key, column).at(0);
}

/// What a single draw and six draws of this week's box take, in gems.
inline int aDraw() { return townNumber("shop-boxes", "moon", "one"); }
inline int sixDraws() { return townNumber("shop-boxes", "moon", "six"); }

/// The id of the first gym that a player founds: it follows those of the residents.
inline int firstFounded() { return 101 + int(townRows("gyms").size()); }

/// The Exp that each step of a servant takes, by its stars.
inline std::vector<int> stepsOf(int stars) { return townNumbers("experience", std::to_string(stars), "steps"); }
