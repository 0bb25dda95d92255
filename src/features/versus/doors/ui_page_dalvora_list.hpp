#pragma once
#include "pages/tq_ui_content_base.hpp"

class UIObject_MyPageMenuView;

/// The ranked events. On a screen of its own it has no sender.
struct UIPageDalvoraList_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEDALVORALIST";

    /// The home page's menu, on which the list is stacked: its cell opens and closes with the list.
    Handle<UIObject_MyPageMenuView> MenuView;
};
