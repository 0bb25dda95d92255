#include "app/app_gnavi_static_param.hpp"
#include "ui/ui_page_app_base.hpp"

/// The home screen. So far it is the place and its navigation.
class UIPageMypage_Main : public UIPageAppBase {
public:
    static void describe(Describe<UIPageMypage_Main>) {}

protected:
    Routine UIInit() override {
        auto state = AppGNaviStaticParam::Instance();
        if (!state->GlobalInfo()) state->run(state->StartGetGlobalInfoSequence());
        co_await nextFrame();
    }
    void UIButtonClicked(engine::UIButton&) override {}
    void GNaviSetting() override {
        auto state = AppGNaviStaticParam::Instance();
        state->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::MYPAGE);
        state->SetBackButton_Disable();
    }
};
COMPONENT(UIPageMypage_Main)
