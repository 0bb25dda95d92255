#pragma once
#include "core/widgets.hpp"
#include "pages/tq_ui_page_base.hpp"

/// Follows a drawn unit's arrival: shows its detail, and then goes on to the next unit's bottle.
class UIPageGacha_Result : public TQUIPageBase {
public:
    static void describe(Describe<UIPageGacha_Result>) {}

protected:
    Routine UIInit() override;
    Routine ShowUI() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override {}

private:
    bool _isPageChange = false; ///< the detail has been shown
};
