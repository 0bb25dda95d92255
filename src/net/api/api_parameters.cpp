#include "net/api/api_parameters.hpp"
#include <algorithm>

const std::string* APIParameters::find(std::string_view name) const {
    auto entry = std::ranges::find(*_entries, name, &Entry::name);
    return entry == end() ? nullptr : &entry->text;
}

std::string& APIParameters::operator[](std::string_view name) const {
    auto entry = std::ranges::find(*_entries, name, &Entry::name);
    return entry == end() ? _entries->emplace_back(std::string(name), std::string()).text : entry->text;
}

void APIParameters::erase(std::string_view name) const {
    std::erase_if(*_entries, [&](const Entry& e) { return e.name == name; });
}
