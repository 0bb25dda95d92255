/*
 * Holds a point count that is capped at the top and tells when it is full.
 */
#pragma once
#include <algorithm>

/// One side's cross-fire gauge.
class MGCrossFirePoint {
public:
    static constexpr int TURN_POINT = 25, RESERVE_DAMAGE_POINT = 5, AVAILABLE_POINT = 100, ATTACK_MISS_POINT = 35;

    int Point() const { return _point; }
    bool IsAvailable() const { return _point >= AVAILABLE_POINT; }
    // Only the top is bounded: 90 plus 25 stays at 100, and the excess is lost.
    void SetPoint(int point) { _point = std::min(point, AVAILABLE_POINT); }
    void AddPoint(int point) { SetPoint(_point + point); }
    void ResetPoint(bool isAttackMiss) { _point = isAttackMiss ? ATTACK_MISS_POINT : 0; }

private:
    int _point = 0;
};
