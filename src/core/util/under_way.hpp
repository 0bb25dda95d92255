#pragma once

/// Hold one while something from outside is waited for: a call, a load, the player's answer to a system dialog. A
/// change of pages that stands still meanwhile isn't stuck.
class UnderWay {
public:
    UnderWay() { ++_count; }
    UnderWay(const UnderWay&) = delete;
    ~UnderWay() { --_count; }
    static int count() { return _count; }

private:
    inline static int _count = 0;
};
