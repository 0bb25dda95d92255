#pragma once
#include "pages/tq_ui_content_base.hpp"

/// The tutorial's cards about a battle's rules: how the page is asked for.
struct UIPageTutorial_TipsDisp_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGETUTORIAL_TIPSDISP";
    enum class MODE {
        TIPS_ALL,
        TIPS_TUTORIAL_0020_01,
        TIPS_TUTORIAL_0020_02,
        TIPS_TUTORIAL_0020_03,
        TIPS_TUTORIAL_0040
    };

    explicit UIPageTutorial_TipsDisp_Sender(MODE mode) : TipsModeID(mode) {}
    MODE TipsModeID; ///< which cards
};
