#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/start/app_manager.hpp"
#include "pages/tq_ui_screen_base.hpp"

/// The screen of every battle. It has a frame rate of its own, and nothing is refreshed behind its back. Its page is
/// `UIPageMainGame` (screens.page), which makes the `MGManager` that starts the battle.
class UIScreenMainGame : public TQUIScreenBase {
public:
    static void describe(Describe<UIScreenMainGame> d) { d.base<TQUIScreenBase>(); }

protected:
    Routine UIInit() override {
        AppManager::SetFrameLate(AccountManager::Instance().BattleFPS);
        AppGNaviStaticParam::Instance()->_isAutoUpdateEnable = false;
        co_await TQUIScreenBase::UIInit();
    }

    void UIOnDelete() override {
        TQUIScreenBase::UIOnDelete();
        if (auto state = AppGNaviStaticParam::Instance()) state->_isAutoUpdateEnable = true;
        AppManager::SetFrameLate(AccountManager::Instance().OtherFPS);
    }
};

COMPONENT(UIScreenMainGame)
