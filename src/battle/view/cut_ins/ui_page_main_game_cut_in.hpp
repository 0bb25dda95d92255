#pragma once
#include "pages/tq_ui_page_common_movie_viewer.hpp"

/// The page of a cut-in. Touches go through it, to the battle's own page.
class UIPageMainGame_CutIn : public TQUIPageCommon_MovieViewer {
public:
    static void describe(Describe<UIPageMainGame_CutIn> d) { d.base<TQUIPageCommon_MovieViewer>(); }

private:
    void UIInit_LibSealed() override {} // nothing that catches them
};
