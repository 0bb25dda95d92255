#pragma once

/// Seconds. What comes by itself, while he does something else, counts as read so much later than what he has opened: a
/// tap that was on its way is no answer.
constexpr double onItsWay = 0.5;
