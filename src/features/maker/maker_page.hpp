#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "ui/with_state_tweens.hpp"

/// The stage maker's pages.
namespace MAKER {

constexpr const char* TOP = "RES_ID_UIPAGESTAGEMAKER_TOP";
constexpr const char* CREATE_FIELD = "RES_ID_UIPAGESTAGEMAKER_CREATEFIELD";
constexpr const char* PLAY_TOP = "RES_ID_UIPAGESTAGEMAKER_PLAYTOP";
constexpr const char* MY_STAGE_TOP = "RES_ID_UIPAGESTAGEMAKER_MYSTAGETOP";
constexpr const char* WAR_TOP = "RES_ID_UIPAGESTAGEMAKER_WARTOP";
} // namespace MAKER

/// A page of the stage maker. Back leads to the top page.
class UIPageStageMaker_Base : public WithStateTweens<UIPageAppBase> {
protected:
    void OnResumeStart() override;
    void GNaviSetting() override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    Routine play(std::string sequence);

    /// Something has lain above it. Where it leads on, it does so no more: its options lie where a notice was closed.
    bool _hasResumed = false;
};

/// A dialog of the stage maker: all its buttons sound alike, as the pages' do.
class UIPageStageMaker_DialogBase : public UIAnimatorPageAppBase {
protected:
    void PlaySE_ButtonPressed(const UIButton&) override;
};

/// Opens a page in place of all that are there, as soon as this one is free.
Routine leaveFor(Handle<TQUIContentBase> page, std::string resID, Ref<TQUIContentBase::SenderBase> sender = {});
