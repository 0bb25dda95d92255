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
    } else if (door == "once") {
        if (Aim aim; lines >> aim.first >> aim.second) std::getline(lines, _once[aim]);
    } else if (door == "trials")
        _trials.emplace(text);
    else
        return false;
    return true;
}

std::optional<std::string> Testers::ask(const std::string& door) {
    std::lock_guard alone(_lock);
    if (door == "heard") return fmt::to_string(fmt::join(_heard, "\n"));
    if (door.starts_with("count/")) return std::to_string(_counts[door.substr(door.find('/'))]);
    if (door == "last") return _last;
    if (door == "tried" && _trials) return _trials->takeRecord();
    return {};
}

std::optional<Order> Testers::hear(const std::string& path) {
    std::lock_guard alone(_lock);
    return takeAimed(path);
}

Order Testers::orderFor(const std::string& path, const town::Call& call) {
    std::lock_guard alone(_lock);
    if (auto once = _once.extract({path, ++_counts[path]})) return once.mapped();

    const std::string& own = call["order"];
    // Only the game names its system. A test that calls through it brings an order along.
    const bool isTried = _trials && call.has("os_div") && own.empty();
    // Not heard: a test counts its requests as it does without trials.
    if (isTried && !hasOrderFor(path))
        if (const Order failure = _trials->due(path, call); !failure.empty()) return failure;

    const auto aimed = takeAimed(path);
    const Order order = aimed ? *aimed : own.empty() ? next() : Order(own);
    if (isTried) _trials->note(path, call, order);
    return order;
}

bool Testers::hasOrderFor(const std::string& path) const {
    return !_orders.empty() || !_standingOrder.empty() || _aimed.contains({path, std::ranges::count(_heard, path) + 1});
}

std::optional<Order> Testers::takeAimed(const std::string& path) {
    if (_heard.size() == 1000) _heard.pop_front();
    _heard.push_back(path);
    auto aimed = _aimed.extract({path, std::ranges::count(_heard, path)});
    return aimed ? std::optional<Order>(aimed.mapped()) : std::nullopt;
}

Order Testers::next() {
    if (_orders.empty()) return _standingOrder;
    Order next = _orders.front();
    _orders.pop_front();
    return next;
}

void Testers::answered(const std::string& text) {
    std::lock_guard alone(_lock);
    _last = text;
}
