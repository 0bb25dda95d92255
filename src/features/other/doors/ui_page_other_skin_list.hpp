#pragma once
#include "pages/tq_ui_content_base.hpp"

/// The skins that the player has, and those on sale: a page of the screen `SCREEN_LIST::OTHER`.
struct UIPageOther_SkinList_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEOTHER_SKINLIST";
    enum class TAB_LIST { HAS_LIST, SHOP_LIST };

    std::string BackPageResId; ///< the screen that "back" leads to; empty: home
    TAB_LIST TargetTab = TAB_LIST::HAS_LIST;
};

/// Changes to that page.
void showSkinList(UIPageOther_SkinList_Sender::TAB_LIST, std::string backScreen = {});
