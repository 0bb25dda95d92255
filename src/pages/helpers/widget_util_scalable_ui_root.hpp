// Nothing uses it yet.
#pragma once
#include "core/game.hpp"

/// Tells how large a design is on this screen, on which it fits whole.
class WidgetUtilScalableUIRoot : public Component {
public:
    static void describe(Describe<WidgetUtilScalableUIRoot>);

    /// The screen's pixels for one unit of the design.
    float ratio() const;

    int manualWidth = 640, manualHeight = 1136;
};
