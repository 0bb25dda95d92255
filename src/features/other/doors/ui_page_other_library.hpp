#pragma once
#include "pages/tq_ui_content_base.hpp"

/// All units of the game, and which the player has met: a page of the screen `SCREEN_LIST::OTHER`.
struct UIPageOther_Library_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEOTHER_LIBRARY";

    std::string BackPageResId; ///< the screen that "back" leads to; empty: home
};
