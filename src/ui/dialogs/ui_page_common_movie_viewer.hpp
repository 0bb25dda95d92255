#pragma once
#include "pages/tq_ui_page_common_movie_viewer.hpp"
#include "ui/navigation/bars.hpp"

/// A movie that has the whole view to itself: no navigation lies over it.
class UIPageCommon_MovieViewer : public TQUIPageCommon_MovieViewer {
protected:
    void OnShowStart() override {
        hideBars();
        TQUIPageCommon_MovieViewer::OnShowStart();
    }
};
