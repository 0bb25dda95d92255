#pragma once

/// Each page has so many depths of panels to itself: what opens above it begins at the next multiple.
constexpr int depthBand = 1000;
