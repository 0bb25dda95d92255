#pragma once
#include "pages/tq_ui_page_base.hpp"
#include "views/arrival/chara_mix_screen_pattern.hpp"

/// Presents the current unit of the `GetCreatureInfo` in its manager's `Stack()`, and goes on to what follows it.
class UIPageCommon_CharaMix : public TQUIPageBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_CHARAMIX";

    struct Sender : SenderBase {
        CharaMixScreenPattern Pattern{};
    };

    /// Above the current page, or in place of all. False when that can't be now.
    static bool OpenMovie(TQUIContentManager&, CharaMixScreenPattern, bool isStack);
    /// In place of the current page.
    static bool SwapMovie(TQUIContentManager&, CharaMixScreenPattern);
};
