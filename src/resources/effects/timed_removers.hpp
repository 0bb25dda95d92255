#pragma once
#include "core/game.hpp"

// What removes an effect after a time, in seconds.

/// From its creation on.
class effTrash_ME04_DeadTime : public Component {
public:
    static void describe(Describe<effTrash_ME04_DeadTime> d) { d.field("deadTime", &effTrash_ME04_DeadTime::deadTime); }
    void onCreate() override { object()->destroyAfter(deadTime); }

private:
    float deadTime = 0;
};

/// The same, by the name that other templates know.
class effTrash_FreeSmaple_DeadTime_1 : public effTrash_ME04_DeadTime {};

/// From its first frame on: who creates it may still set the time.
class effTrash_SM_destroyThisTimed : public Component {
public:
    static void describe(Describe<effTrash_SM_destroyThisTimed> d) {
        d.field("destroyTime", &effTrash_SM_destroyThisTimed::destroyTime);
    }
    void onStart() override { object()->destroyAfter(destroyTime); }

    float destroyTime = 5;
};
