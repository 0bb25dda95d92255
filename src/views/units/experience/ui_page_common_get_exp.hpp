#pragma once
#include "ui/ui_animator_page_app_base.hpp"

/// Has the server hand out the experience of the last battle, and counts it up.
class UIPageCommon_GetExp : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_GETEXP";
    /// Where it leads: to the quests' maps, home, or to the page below.
    enum class DISP_MODE { QUEST, PVP, OTHER };

    struct Sender : SenderBase {
        DISP_MODE DispMode = DISP_MODE::OTHER;
        int ShowTargetQuestID = 0, OpenQuestMapDivGroup = 0;
    };
};
