#pragma once
#include "core/records/user.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include <functional>

class UIPageMypage_Main;

// What the home page opens its dialogs with. All of them lie over the frame. The lists are the home page's own.

struct UIPageMypage_LoginBonusDialog_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGE_LOGINBONUSDIALOG";
    Ref<API_user_mainPage::loginCampInfo> Info;
};

struct UIPageMypage_OneTimeMigrationDialog_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGE_ONETIMEMIGRATIONDIALOG";
    std::function<void()> OnComplete; ///< the player has seen his code
};

struct UIPageMypage_Present_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGE_PRESENT";
    Handle<UIPageMypage_Main> main; ///< it has the presents
    std::string GradeLabelText;
};

struct UIPageMyPage_TomorrowPresent_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGE_TOMORROWPRESENT";
    List<API_user_mainPage::presentInfo> presentList;
    std::string presentText;
    Ref<API_common::deliveryInfo> deliveryInfo;
};

struct UIPageMypage_GetCreature_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGE_GETCREATURE";
    List<API_common::getUnitResult> TmpStockCharaList;
};

struct UIPageMypage_MiniCharacter_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGE_MINICHARACTER";
    List<API_user_mainPage::miniCharaInfo> miniCharaList;
};

struct UIPageMission_Main_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMISSION_MAIN";
    std::function<void(int)> UpdateCallback; ///< hears with each list how many rewards wait
};

/// For the day's advice. The navigation opens it without one.
struct UIPageMypage_RecommendedDialog_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGE_RECOMMENDEDDIALOG";
};

/// Opens the page that a sender is made for, above the current one and the navigation.
template <class Sender> bool openOverFrame(TQUIContentManager& pages, Sender sender) {
    return pages.PageOpenOverFrame(Sender::RES_ID, {.sender = std::make_shared<Sender>(std::move(sender))});
}
