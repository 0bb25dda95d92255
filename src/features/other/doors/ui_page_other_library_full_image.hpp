#pragma once
#include "pages/tq_ui_content_base.hpp"

/// Whose picture fills the page.
struct UIPageOther_LibraryFullImage_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEOTHER_LIBRARYFULLIMAGE";

    std::string FILE_PATH;    ///< of a unit or a skin
    std::string ShareMessage; ///< for the share dialog
};
