/*
 * Ends the application when the popup's button is clicked, leaving a line in the error log first;
 * describe registers the handler by its name.
 */
#include "ui/dialogs/ui_page_common_error_popup.hpp"
#include "engine/log.hpp"
#include "engine/window/application.hpp"

COMPONENT(UIPageCommon_ErrorPopup)

void UIPageCommon_ErrorPopup::describe(Describe<UIPageCommon_ErrorPopup> d) {
    d.field("labelContent", &UIPageCommon_ErrorPopup::labelContent)
        .operation("UIButtonQuitClicked", &UIPageCommon_ErrorPopup::UIButtonQuitClicked);
}

void UIPageCommon_ErrorPopup::UIButtonQuitClicked() {
    engine::logError("Quited");
    engine::Application::of(*this).quit();
}
