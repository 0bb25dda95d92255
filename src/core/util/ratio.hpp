#pragma once

/// How full a gauge is. One that holds nothing is full.
constexpr float ratio(double value, double maximum) { return maximum > 0 ? float(value / maximum) : 1; }
