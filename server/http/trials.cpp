#include "http/trials.hpp"
#include <fmt/format.h>
#include <sstream>

/// The pages of a list are asked for side by side, and each has its own tries.
static std::string nameOf(const std::string& path, const town::Call& call) {
    std::string same;
    for (auto& [name, text] : call.fields)
        if (name != "request_id" && name != "token") same += text + "\n";
    return fmt::format("{}#{}", path, std::hash<std::string>()(same));
}

static const char* outcomeOf(const Order& order) {
    if (order.has("silent") || !order.value("status").empty()) return "undone";
    return order.has("cut") || order.has("stall") ? "cut" : "answered";
}

Trials::Trials(const std::string& paths) {
    std::istringstream all(paths);
    for (std::string path; all >> path;) _paths.insert(path);
}

Order Trials::due(const std::string& path, const town::Call& call) {
    constexpr const char* inTurn[] = {"status=500", "cut", "status=500", ""};
    if (!_paths.contains(path)) return {};
    const std::string name = nameOf(path, call);
    const Order order(inTurn[_tries[name]++ % std::size(inTurn)]);
    if (!order.empty()) _record += fmt::format("{} {} on trial\n", name, outcomeOf(order));
    return order;
}

void Trials::note(const std::string& path, const town::Call& call, const Order& order) {
    _record += fmt::format("{} {}\n", nameOf(path, call), outcomeOf(order));
}
