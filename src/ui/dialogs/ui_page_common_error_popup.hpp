// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "engine/ui/label.hpp"

/// A message with a button that ends the application, for scenes that have no pages.
class UIPageCommon_ErrorPopup : public Component {
public:
    static void describe(Describe<UIPageCommon_ErrorPopup>);

    void SetMessage(std::string text) { labelContent->setText(std::move(text)); }
    void UIButtonQuitClicked();

private:
    Handle<engine::UILabel> labelContent;
};
