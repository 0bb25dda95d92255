#pragma once
#include "pages/tq_ui_page_base.hpp"
#include "resources/tweens/tweener.hpp"

/// Covers the screen while a page loads. It has no buttons.
class UIPageCommon_LoadSequence : public TQUIPageBase {
protected:
    Routine UIInit() override;
    Routine ShowUI() override { return _tweener->PlayAndEndWait("Seq0"); }
    Routine CloseUI() override { return _tweener->PlayAndEndWait("Seq99"); }
    void UIButtonClicked(engine::UIButton&) override {}

private:
    Handle<Tweener> _tweener;
};
