#include "http/trials.hpp"
#include <sstream>

static std::string outcomeOf(const Order& order) {
    if (order.has("silent") || !order.value("status").empty()) return "undone";
    return order.has("cut") || order.has("stall") ? "cut" : "answered";
}

Trials::Trials(const std::string& paths) {
    std::istringstream all(paths);
    for (std::string path; all >> path;) _tries[path] = 0;
}

Order Trials::due(const std::string& path) {
    constexpr const char* inTurn[] = {"status=500", "cut", "status=500", ""};
    const auto tries = _tries.find(path);
    if (tries == _tries.end()) return {};
    const Order order(inTurn[tries->second++ % std::size(inTurn)]);
    if (!order.empty()) _record += path + " " + outcomeOf(order) + " on trial\n";
    return order;
}

void Trials::note(const std::string& path, const Order& order) { _record += path + " " + outcomeOf(order) + "\n"; }
