#include "pages/tq_ui_page_base.hpp"

/// A page with nothing of its own: users are sought on the last tab of `UIPageMirvek_Top`.
class UIPageMirvek_Search : public TQUIPageBase {
    Routine UIInit() override { co_await nextFrame(); }
    void UIButtonClicked(engine::UIButton&) override {}
};

COMPONENT(UIPageMirvek_Search)
