#pragma once
#include "http/order.hpp"
#include "http/trials.hpp"
#include <deque>
#include <map>
#include <mutex>
#include <optional>

/// What testers have asked of the coming requests, and what they want to know of the past ones. Any thread may ask.
class Testers {
public:
    /// What a POST to /control/DOOR says. False for a door that there isn't.
    /// - next: orders for the next calls, a line each
    /// - always: one for all others
    /// - at: orders for one request each, also for a file: "PATH N ORDER" meets the Nth for that path from now on
    /// - once: the same for one call, counted from the server's start, whatever else is ordered
    /// - trials: the paths whose calls all fail at first, unless there is another order for them
    bool tell(const std::string& door, const std::string& text);
    /// What a GET of it is told.
    /// - heard: the paths of all requests since `at`
    /// - count/PATH: how many calls for it have come since the start
    /// - last: the JSON of the last answer
    /// - tried: the record of the trials
    std::optional<std::string> ask(const std::string& door);

    /// Notes a request, and tells the order that was aimed at it.
    std::optional<Order> hear(const std::string& path);
    /// The same for a call, which may bring its own order.
    Order orderFor(const std::string& path, const town::Call&);
    void answered(const std::string& text);

private:
    using Aim = std::pair<std::string, long>; ///< a path, and which request for it

    std::optional<Order> takeAimed(const std::string& path);
    bool hasOrderFor(const std::string& path) const;
    Order next();

    std::mutex _lock;
    std::deque<std::string> _orders, _heard;
    std::map<Aim, std::string> _aimed, _once;
    std::map<std::string, long> _counts;
    std::string _standingOrder, _last;
    std::optional<Trials> _trials;
};
