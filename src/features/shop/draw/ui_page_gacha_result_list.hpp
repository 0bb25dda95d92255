#pragma once
#include "core/widgets.hpp"
#include "pages/tq_ui_page_base.hpp"

/// Ends the tutorial's draw: all that it brought, to keep or to draw anew.
class UIPageGacha_ResultList : public TQUIPageBase {
public:
    static void describe(Describe<UIPageGacha_ResultList>);

protected:
    Routine UIInit() override;
    Routine ShowUI() override;
    void UIButtonClicked(UIButton&) override;

private:
    Handle<Object> _thumbnail; ///< hidden: each unit has a copy of it
    Handle<UIGrid> _gridRoot;
};
