#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// The stage maker's screen and its pages.
namespace MAKER {
constexpr const char* SCREEN = "RES_ID_UISCREENSTAGEMAKER";
constexpr const char* TOP = "RES_ID_UIPAGESTAGEMAKER_TOP";
constexpr const char* CREATE_FIELD = "RES_ID_UIPAGESTAGEMAKER_CREATEFIELD";
constexpr const char* PLAY_TOP = "RES_ID_UIPAGESTAGEMAKER_PLAYTOP";
constexpr const char* MY_STAGE_TOP = "RES_ID_UIPAGESTAGEMAKER_MYSTAGETOP";
constexpr const char* WAR_TOP = "RES_ID_UIPAGESTAGEMAKER_WARTOP";
} // namespace MAKER

/// A page of the stage maker. It comes with its sequence "State0" and goes with "State99"; back leads to the top page.
class UIPageStageMaker_Base : public UIPageAppBase {
protected:
    Routine ShowUI() override { return play("State0"); }
    Routine CloseUI() override { return play("State99"); }
    void GNaviSetting() override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    Routine play(std::string sequence);
};

/// A dialog of the stage maker: all its buttons sound alike, as the pages' do.
class UIPageStageMaker_DialogBase : public UIAnimatorPageAppBase {
protected:
    void GNaviSetting() override {}
    void PlaySE_ButtonPressed(const UIButton&) override;
};

/// Opens a page in place of all that are there, as soon as this one is free.
Routine leaveFor(Handle<TQUIContentBase> page, std::string resID, Ref<TQUIContentBase::SenderBase> sender = {});
