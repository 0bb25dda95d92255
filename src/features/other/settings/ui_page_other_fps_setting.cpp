#include "app/app_resolution_changer.hpp"
#include "app/start/app_manager.hpp"
#include "engine/ui/slider.hpp"
#include "engine/ui/toggle.hpp"
#include "features/other/settings/settings_dialog.hpp"

/// How smoothly and how finely the game is drawn. What is about battles counts from the next one on.
class UIPageOther_FPSSetting : public SettingsDialog {
public:
    static void describe(Describe<UIPageOther_FPSSetting> d) {
        using Dialog = UIPageOther_FPSSetting;
        d.field("_scrollBerBattleFPS", &Dialog::_scrollBerBattleFPS)
            .field("_scrollBerOtherFPS", &Dialog::_scrollBerOtherFPS)
            .field("postFilterEnableSettingToggle", &Dialog::postFilterEnableSettingToggle)
            .field("imageQualityEnableSettingToggle", &Dialog::imageQualityEnableSettingToggle);
    }

protected:
    Routine UIInit() override {
        auto& account = AccountManager::Instance();
        bind(*_scrollBerBattleFPS, account.BattleFPS, AppDefine::HIGH);
        bind(*_scrollBerOtherFPS, account.OtherFPS, AppDefine::HIGH);
        bind(*postFilterEnableSettingToggle, account.PostFilterEnable);
        bind(*imageQualityEnableSettingToggle, account.HighQualityEnable);
        co_await nextFrame();
    }

    void apply() override {
        auto& account = AccountManager::Instance();
        AppManager::SetFrameLate(account.OtherFPS);
        AppResolutionChanger::SetResolution(account.HighQualityEnable);
    }

private:
    Handle<UISlider> _scrollBerBattleFPS, _scrollBerOtherFPS;
    Handle<UIToggle> postFilterEnableSettingToggle, imageQualityEnableSettingToggle;
};
COMPONENT(UIPageOther_FPSSetting)
