#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "core/ui/tq_ui_page_base.hpp"

/// A page that has the whole view to itself: no navigation lies over it.
class UIPageCommon_MovieViewer : public TQUIPageBase {
protected:
    void OnShowStart() override {
        AppGNaviStaticParam::Instance()->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::HIDE);
        TQUIPageBase::OnShowStart();
    }
};
