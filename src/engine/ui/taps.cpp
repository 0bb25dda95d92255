#include "engine/ui/taps.hpp"
#include "engine/ui/readable.hpp"
#include <algorithm>

namespace engine {

// Seconds. Nobody's rhythm is even: whoever has found one rests only when he pauses for longer.
constexpr double doubleTap = 0.5, restsAfter = 0.75, restsFromRhythmAfter = 0.95, tapTakes = 0.2;
constexpr double earlyWithin = 0.6; ///< who began longer before a page came up drums

void Taps::add(bool isThere, const UIReadable* page, double now) {
    const double from = page ? page->readFrom() : 0, seen = from + UIReadable::seenAfter;
    const bool mayBeRhythm = _last - _first > doubleTap || now <= seen;
    const bool hasRested = (page || _page) && now - _last > (mayBeRhythm ? restsFromRhythmAfter : restsAfter);
    // Who only came a little too early for this page needn't rest, but see it: in the dark by one tap, or he drums.
    const bool wasForIt = page && (_isEarly || (!_page && _last == _first)) && from - _first < earlyWithin;
    const bool hasSeen = wasForIt && now > std::max(seen, _first + UIReadable::seenAfter);
    if (!isThere || hasRested || hasSeen) {
        _first = now, _isEarly = now < (isThere ? seen : from);
        if (page || !isThere) _page = page; // a rest in the dark only ends his rhythm
    }
    _last = now;
    _areMeant = from == 0 || (!_isEarly && _first >= from && (!_page || _page == page));
}

void Taps::lift(double now) { _last = std::max(_last, now - tapTakes); }

} // namespace engine
