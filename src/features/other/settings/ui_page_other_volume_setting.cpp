#include "engine/ui/slider.hpp"
#include "features/other/settings/settings_dialog.hpp"

/// The three volumes. The account hands each change on, so it is heard at once.
class UIPageOther_VolumeSetting : public SettingsDialog {
public:
    static void describe(Describe<UIPageOther_VolumeSetting> d) {
        using Dialog = UIPageOther_VolumeSetting;
        d.field("_scrollBerBGM", &Dialog::_scrollBerBGM)
            .field("_scrollBerSE", &Dialog::_scrollBerSE)
            .field("_scrollBerVOICE", &Dialog::_scrollBerVOICE);
    }

protected:
    Routine UIInit() override {
        auto& account = AccountManager::Instance();
        bind(*_scrollBerBGM, account.BgmVolume, 100);
        bind(*_scrollBerSE, account.SEVolume, 100);
        bind(*_scrollBerVOICE, account.VoiceVolume, 100);
        co_await nextFrame();
    }

private:
    Handle<UISlider> _scrollBerBGM, _scrollBerSE, _scrollBerVOICE;
};
COMPONENT(UIPageOther_VolumeSetting)
