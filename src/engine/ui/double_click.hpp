#pragma once

namespace engine {

/// Knows the second half of a double click. Many people click twice where once is enough: what one click switches on
/// and the next off again would always be as it was before.
class DoubleClick {
public:
    /// Seconds and page units: so far its halves may lie apart.
    static constexpr double within = 0.35;
    static constexpr float slips = 28;

    /// Would a click now be that half?
    bool isSecond(double now) const { return now - _last < within; }
    /// Told of a click. Told also of those that don't count, it lets nobody through who clicks on.
    void add(double now) { _last = now; }

private:
    double _last = -within;
};

} // namespace engine
