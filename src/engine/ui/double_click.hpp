#pragma once
#include <utility>

namespace engine {

/// Knows the second half of a double click. Many people click twice where once is enough: what one click switches on
/// and the next off again would always be as it was before.
class DoubleClick {
public:
    /// Told of each click, and when it was: is this one that half?
    bool isSecond(double now) { return now - std::exchange(_last, now) < within; }

private:
    static constexpr double within = 0.35;
    double _last = -within;
};

} // namespace engine
