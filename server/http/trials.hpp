#pragma once
#include "http/order.hpp"
#include "town/frame/call.hpp"
#include <set>
#include <utility>

/// Fails every call of the game's client before it is answered: undone, then done but cut off, then once more, since
/// some calls ask the player only at their third failure. It also keeps the record of those calls.
class Trials {
public:
    /// The paths whose calls fail, with blanks between them. Without any there is only the record.
    explicit Trials(const std::string& paths);

    /// The order for this call when it is its turn to fail, else an empty one.
    Order due(const std::string& path, const town::Call&);
    /// A call that goes by a tester's order, or by none.
    void note(const std::string& path, const town::Call&, const Order&);
    /// A line for each call since this was last asked: "PATH#N answered", "PATH#N undone" or "PATH#N cut". N tells
    /// calls with other fields apart. A failure that no tester ordered has " on trial" behind it.
    std::string takeRecord() { return std::exchange(_record, {}); }

private:
    std::set<std::string> _paths;
    std::map<std::string, int> _tries; ///< so far, by PATH#N
    std::string _record;
};
