/*
 * Gives the largest scale at which an area of manualWidth by manualHeight still fits the screen
 * whole.
 */
#include "pages/helpers/widget_util_scalable_ui_root.hpp"
#include "engine/window/application.hpp"

COMPONENT(WidgetUtilScalableUIRoot)

void WidgetUtilScalableUIRoot::describe(Describe<WidgetUtilScalableUIRoot> d) {
    d.field("manualWidth", &WidgetUtilScalableUIRoot::manualWidth)
        .field("manualHeight", &WidgetUtilScalableUIRoot::manualHeight);
}

float WidgetUtilScalableUIRoot::ratio() const {
    // Keeps a size of 0 from being divided by.
    if (manualWidth < 1 || manualHeight < 1) return 1;
    auto& screen = engine::Application::of(*this).canvas.screen();
    // For 640 by 960 on a screen of 1280 by 1440 the shares are 2 and 1.5, so 1.5 is taken; 2
    // would overflow the height.
    return std::min(float(screen.width()) / float(manualWidth), float(screen.height()) / float(manualHeight));
}
