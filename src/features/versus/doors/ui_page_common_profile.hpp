#pragma once
#include "pages/tq_ui_content_manager.hpp"

/// A player's profile.
struct UIPageCommon_Profile_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_PROFILE";

    int UserID = 0;
};

/// Opens it in place of all pages here. False when that can't be now.
inline bool openProfile(TQUIContentManager& pages, int userID) {
    auto sender = std::make_shared<UIPageCommon_Profile_Sender>();
    sender->UserID = userID;
    return pages.PageOpen(sender->RES_ID, {.sender = sender});
}
