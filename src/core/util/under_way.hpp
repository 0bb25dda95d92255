#pragma once

/// Hold one while something is waited for that may take long: a call, a load, an answer to a system dialog, a long
/// entrance. A change of pages that stands still meanwhile isn't stuck.
class UnderWay {
public:
    UnderWay() { ++_count; }
    UnderWay(const UnderWay&) = delete;
    ~UnderWay() { --_count; }
    static int count() { return _count; }

private:
    inline static int _count = 0;
};
