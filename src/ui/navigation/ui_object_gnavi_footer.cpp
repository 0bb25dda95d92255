#include "ui/navigation/ui_object_gnavi_footer.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/ui/button.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/widgets/ui_common_object_on_off_button.hpp"

COMPONENT(UIObjectGNavi_Footer)

namespace {

/// In the order of the draw modes: the sequences of the centre and of the ends, and whether back and home work.
constexpr struct {
    const char *center, *button;
    bool enabled;
} looks[] = {
    {"", "", true},            // NONE
    {"Show", "Hide", false},   // MYPAGE
    {"Show", "Show", true},    // HERO
    {"Hide", "Show", true},    // GENERAL
    {"Hide", "Show", true},    // HEADER
    {"Hide", "Hide", false},   // MENU
    {"Close", "Close", false}, // HIDE
    {"Hide", "Show", true},    // LOWER_ONLY
};

} // namespace

void UIObjectGNavi_Footer::describe(Describe<UIObjectGNavi_Footer> d) {
    using T = UIObjectGNavi_Footer;
    d.field("_btnBack", &T::_btnBack)
        .field("_btnMain", &T::_btnMain)
        .field("_twCenter", &T::_twCenter)
        .field("_twButton", &T::_twButton)
        .field("_twSlider", &T::_twSlider)
        .field("_twMainBt", &T::_twMainBt)
        .field("_twSubBt", &T::_twSubBt)
        .field("_btGemToggle", &T::_btGemToggle)
        .field("_btGemToggleSub", &T::_btGemToggleSub)
        .field("_btBBSToggle", &T::_btBBSToggle)
        .field("_btBBSToggleSub", &T::_btBBSToggleSub)
        .field("_btGymToggle", &T::_btGymToggle);
}

void UIObjectGNavi_Footer::ChangeStatus(DRAW_MODE mode) {
    const DRAW_MODE before = std::exchange(_currentDrawMode, mode);
    const auto& look = looks[int(mode)];
    if (_twSlider) _twSlider->PlayAlone("Close");
    _twCenter->PlayAlone(look.center);
    _twButton->PlayAlone(look.button);
    moveGroup(_twMainBt, _mainLeaving, before == DRAW_MODE::MYPAGE, mode == DRAW_MODE::MYPAGE);
    moveGroup(_twSubBt, _subLeaving, before == DRAW_MODE::HERO, mode == DRAW_MODE::HERO);
    EnableButtons();
}

void UIObjectGNavi_Footer::moveGroup(Handle<Tweener> group, Scope& leaving, bool was, bool is) {
    if (was == is) return;
    leaving.end(); // one that is called back on its way out must not be switched off after all
    group->object()->setActive(true);
    group->PlayAlone(is ? "Show" : "Hide");
    if (is) return;
    leaving.run([group]() -> Routine {
        co_await group->PlayEndWait("Hide");
        group->object()->setActive(false);
    });
}

void UIObjectGNavi_Footer::EnableButtons() {
    bool back = looks[int(_currentDrawMode)].enabled, home = back;
    const bool leadsBack = AppGNaviStaticParam::Instance()->BackModeProperty() != AppGNaviStaticParam::BACK_MODE::NONE;
    switch (AppTutorialManager::Instance()->NowStep()) {
    case AppTutorialManager::S0150_STRATEGIST_TRIAL: back &= leadsBack, home = false; break;
    case AppTutorialManager::S0070_QUEST:
    case AppTutorialManager::S0200_SHOP: back = home = false; break;
    case AppTutorialManager::S0220_SHOP: back = false, home = true; break;
    default: break;
    }
    _btnBack->setEnabled(back);
    _btnMain->setEnabled(home);
}
