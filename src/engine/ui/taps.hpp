#pragma once

namespace engine {

class UIReadable;

/// A player's taps at one place. They all mean what lay there at the first of them: what has come up since he hasn't
/// read. He begins anew elsewhere, or when he has rested with it before his eyes.
class Taps {
public:
    /// One more, now. Is it where the last one was, and what does he read there? None while screens change.
    void add(bool isThere, const UIReadable* page, double now);
    /// He lifts his finger now. As long as he held it down it didn't rest; but a mere tap takes no time.
    void lift(double now);
    /// Did he mean what the last one hit?
    bool areMeant() const { return _areMeant; }

private:
    double _first = 0, _last = 0;
    const UIReadable* _page = nullptr; ///< on which the first came down. Only compared: it may have gone
    bool _isEarly = false;             ///< it was still coming up then, or he couldn't have seen it yet
    bool _areMeant = true;
};

} // namespace engine
