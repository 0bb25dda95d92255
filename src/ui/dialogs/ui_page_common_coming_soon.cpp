#include "app/app_gnavi_static_param.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/screens.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Stands where a page or a dialog is still to come: it says so, and leads back.
class UIPageCommon_ComingSoon : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageCommon_ComingSoon> d) {
        d.field("_isDialog", &UIPageCommon_ComingSoon::_isDialog);
    }

protected:
    Routine UIInit() override { co_return; }
    /// The first-time tip is kept for the page that it is about.
    bool OnStateIdle_OtherPageOpenCheck() override { return false; }
    void UIButtonClicked(engine::UIButton&) override {
        if (_isDialog) return Close();
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE, {.isForceSamePage = true});
    }
    void GNaviSetting() override {
        if (_isDialog) return;
        auto state = AppGNaviStaticParam::Instance();
        state->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::GENERAL);
        state->SetBackButton_ScreenMoveTarget(SCREEN_LIST::MYPAGE);
    }

private:
    bool _isDialog = false;
};
COMPONENT(UIPageCommon_ComingSoon)
