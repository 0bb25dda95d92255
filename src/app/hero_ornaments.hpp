#pragma once

/// A hero's frame and plates grow richer with his mastery: what their pictures' names end with.
constexpr const char* ornamentsOf(int mastery) { return mastery >= 9 ? "_02" : mastery >= 6 ? "_01" : ""; }
