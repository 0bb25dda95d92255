#include "http/testers.hpp"
#include <algorithm>
#include <fmt/ranges.h>
#include <sstream>

bool Testers::tell(const std::string& door, const std::string& text) {
    std::lock_guard alone(_lock);
    std::istringstream lines(text);
    if (door == "next") {
        _orders.clear();
        for (std::string line; std::getline(lines, line);) _orders.push_back(line);
    } else if (door == "always")
        _standingOrder = text;
    else if (door == "at") {
        _heard.clear();
        _aimed.clear();
        for (Aim aim; lines >> aim.first >> aim.second;) std::getline(lines, _aimed[aim]);
    } else
        return false;
    return true;
}

std::optional<std::string> Testers::ask(const std::string& door) {
    std::lock_guard alone(_lock);
    if (door == "heard") return fmt::to_string(fmt::join(_heard, "\n"));
    if (door == "last") return _last;
    return {};
}

std::optional<Order> Testers::hear(const std::string& path) {
    std::lock_guard alone(_lock);
    if (_heard.size() == 1000) _heard.pop_front();
    _heard.push_back(path);
    auto aimed = _aimed.extract({path, std::ranges::count(_heard, path)});
    return aimed ? std::optional<Order>(aimed.mapped()) : std::nullopt;
}

Order Testers::next() {
    std::lock_guard alone(_lock);
    if (_orders.empty()) return _standingOrder;
    Order next = _orders.front();
    _orders.pop_front();
    return next;
}

void Testers::answered(const std::string& text) {
    std::lock_guard alone(_lock);
    _last = text;
}
