#pragma once
#include <string>
#include <vector>

/// What goes to the analytics service, and what comes back.
namespace orvanta_analytics::Models {

/// Names with their texts, in the order in which they are sent.
using Parameters = std::vector<std::pair<std::string, std::string>>;

/// In plain decimals, a whole one without a point.
std::string numberText(double);

/// One event.
struct LogType {
    std::string UserID;
    double SessionID = 0; ///< 0 until it is known
    std::string EventName;
    Parameters Params;
    double ValueToSum = 0;

    /// One line of ASCII.
    std::string ToJson() const;
};

/// The reply to the event that opens the session.
struct ResponseInitializeType {
    int SessionID = 0; ///< 0: it named none

    static ResponseInitializeType FromJson(const std::string& reply);
};

} // namespace orvanta_analytics::Models
