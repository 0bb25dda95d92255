#include "app/app_gnavi_static_param.hpp"
#include "app/start/app_ui_managers.hpp"
#include "core/records/user.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "ui/ui_page_app_base.hpp"

/// The home screen. So far it is the place and its navigation.
class UIPageMypage_Main : public UIPageAppBase {
public:
    static void describe(Describe<UIPageMypage_Main>) {}

    /// Asks for the page's data while the screen before it still closes.
    static void CallPreAPI() { AppWWWManager::Instance()->CallPreloadAPI<API_user_mainPage::result>(); }

protected:
    Routine UIInit() override {
        auto state = AppGNaviStaticParam::Instance();
        if (!state->GlobalInfo()) state->run(state->StartGetGlobalInfoSequence());
        // The answer also tells whether there are new databases.
        co_await AppWWWManager::Instance()->PreloadCacheOrWWWCallEnumrator<API_user_mainPage::result>();
    }
    void UIButtonClicked(engine::UIButton&) override {}
    void GNaviSetting() override {
        auto state = AppGNaviStaticParam::Instance();
        state->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::MYPAGE);
        state->SetBackButton_Disable();
    }
};
COMPONENT(UIPageMypage_Main)

static const bool preloads =
    AppUIContentManager::Preload({"RES_ID_UISCREENMYPAGE", "RES_ID_UIPAGEMYPAGE_MAIN"}, &UIPageMypage_Main::CallPreAPI);
