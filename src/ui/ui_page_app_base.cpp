#include "ui/ui_page_app_base.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"

void UIPageAppBase::OnShowStart() {
    AppGNaviStaticParam::Instance()->SetConfirmDlgHide();
    GNaviSetting();
    TQUIPageBase::OnShowStart();
}

void UIPageAppBase::OnResumeStart() {
    AppGNaviStaticParam::Instance()->SetConfirmDlgHide();
    GNaviSetting();
    TQUIPageBase::OnResumeStart();
}

void UIPageAppBase::ButtonClickedBase(engine::UIButton& button) {
    if (IsTouchEnable()) PlaySE_ButtonPressed(button);
    TQUIPageBase::ButtonClickedBase(button);
}

void UIPageAppBase::PlaySE_ButtonPressed(const engine::UIButton& button) {
    const std::string looks = button.normalSprite();
    if (looks == "CommonUI_btn_05" || looks == "MaingameScreen_btn_09")
        AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    else if (looks == "CommonUI_btn_04" || looks == "MaingameScreen_btn_08")
        AppSound::PlaySE(AppSound::SEID::BUTTON_NO);
}
