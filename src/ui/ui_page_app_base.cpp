/*
 * Joins the app's pages to the navigation, the tips and the button sounds. Whenever a page shows
 * or resumes, it sets up the navigation before the base class goes on; when idle, it may play a
 * tip.
 */
#include "ui/ui_page_app_base.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/tutorial/app_tips_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"

void UIPageAppBase::OnShowStart() {
    // Cleared first, so that a question GNaviSetting asks for isn't lost again.
    AppGNaviStaticParam::Instance()->SetConfirmDlgHide();
    GNaviSetting();
    TQUIPageBase::OnShowStart();
}

void UIPageAppBase::OnResumeStart() {
    AppGNaviStaticParam::Instance()->SetConfirmDlgHide();
    GNaviSetting();
    TQUIPageBase::OnResumeStart();
}

bool UIPageAppBase::OnStateIdle_OtherPageOpenCheck() {
    auto tips = AppTipsManager::Instance();
    auto tutorial = AppTutorialManager::Instance();
    if (!tips || (tutorial && tutorial->IsTutorialMode())) return false;
    const std::string scenarioID = tips->GetTipsTalkResourceID(name());
    if (!scenarioID.empty()) tips->PlayTips(scenarioID, *ContentRoot);
    return !scenarioID.empty();
}

void UIPageAppBase::ButtonClickedBase(engine::UIButton& button) {
    // The base gets the press in either case; only the sound depends on touches.
    if (IsTouchEnable()) PlaySE_ButtonPressed(button);
    TQUIPageBase::ButtonClickedBase(button);
}
