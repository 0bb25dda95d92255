#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "pages/tq_ui_page_common_movie_viewer.hpp"

/// A movie that has the whole view to itself: no navigation lies over it.
class UIPageCommon_MovieViewer : public TQUIPageCommon_MovieViewer {
protected:
    void OnShowStart() override {
        AppGNaviStaticParam::Instance()->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::HIDE);
        TQUIPageCommon_MovieViewer::OnShowStart();
    }
};
