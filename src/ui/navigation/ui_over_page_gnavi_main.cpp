#include "ui/navigation/ui_over_page_gnavi_main.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/util/whole_number.hpp"
#include "engine/ui/button.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "ui/navigation/ui_object_gnavi_footer.hpp"
#include "ui/navigation/ui_object_gnavi_header.hpp"
#include "ui/widgets/ui_common_object_on_off_button.hpp"

// How it follows the navigation's state. What its buttons do is in ui_over_page_gnavi_main_buttons.cpp.

COMPONENT(UIOverPageGNavi_Main)

/// A frame with nothing in it.
struct UIOverPageMenu : TQUIOverFrameBase {
    static void describe(Describe<UIOverPageMenu>) {}
    Routine UIInit() override { co_await nextFrame(); }
    void UIButtonClicked(engine::UIButton&) override {}
};
COMPONENT(UIOverPageMenu)

void UIOverPageGNavi_Main::describe(Describe<UIOverPageGNavi_Main> d) {
    d.field("_upperMenu", &UIOverPageGNavi_Main::_upperMenu).field("_footerMenu", &UIOverPageGNavi_Main::_footerMenu);
}

Routine UIOverPageGNavi_Main::UIInit() {
    auto state = AppGNaviStaticParam::Instance();
    state->OnChangeGlobalInfo().subscribe(this, [this] {
        if (!_isMenuOpen) changeDrawMode(_currentDrawMode);
    });
    state->BaseParam.subscribe(this, [this](auto& values) { takeBaseParam(values); });
    co_await nextFrame();

    showBadges();
    beginPulse();
    using Tutorial = AppTutorialManager;
    if (Tutorial::Instance()->IsSameStep({Tutorial::S0070_QUEST, Tutorial::S0150_STRATEGIST_TRIAL}))
        setButtonActive(false);
}

void UIOverPageGNavi_Main::UIInitEnd() {
    TQUIOverFrameBase::UIInitEnd();
    const auto state = AppGNaviStaticParam::Instance();
    state->DrawModeProperty().subscribe(this, [this](DRAW_MODE mode) { changeDrawMode(mode); });
    state->BackModeProperty().subscribe(this, [this](auto) { _footerMenu->EnableButtons(); });
    // The banner leads on by itself, but not to the screen that is there: then he sees that one.
    object()->find("_gnaviBanner")->get<UIButton>()->clicked.subscribe(this, [this] {
        changeDrawMode(_currentDrawMode);
    });
}

void UIOverPageGNavi_Main::changeDrawMode(DRAW_MODE mode) {
    _isMenuOpen = mode == DRAW_MODE::MENU;
    if (!_isMenuOpen) _currentDrawMode = mode;
    _upperMenu->ChangeStatus(mode);
    _footerMenu->ChangeStatus(mode);
}

void UIOverPageGNavi_Main::openDialog(const std::string& resID, Ref<SenderBase> sender) {
    if (ContentRoot->IsStateIdle()) ContentRoot->PageOpenOverFrame(resID, {.sender = std::move(sender)});
}

/// What came with the server's last answer.
void UIOverPageGNavi_Main::takeBaseParam(const std::map<std::string, std::string>& values) {
    auto state = AppGNaviStaticParam::Instance();
    auto take = [&](const char* name, int& count) {
        if (auto found = values.find(name); found != values.end()) count = wholeNumber(found->second).value_or(count);
    };
    take("CurrentGem", state->GemCount);
    take("CurrentLibraryCount", state->LibraryCount);
    take("CurrentVm", state->VimCount);
    take("CompensationGem", state->CompensationGem);

    auto purchase = values.find("EnablePurchaseFlg");
    if (purchase == values.end()) return;
    state->EnablePurchase = wholeNumber(purchase->second) == 1;
    if (inTutorial()) return;
    setButtonActive("btGem", state->EnablePurchase);
    setButtonActive("btVm", true);
}

void UIOverPageGNavi_Main::showBadges() {
    auto state = AppGNaviStaticParam::Instance();
    auto show = [this](Handle<UICommonObject_OnOffButton> badge, const Observable<int>& waiting) {
        waiting.subscribe(this, [badge](int count) { badge->SetBool(count > 0); });
        _tweenSubejct.subscribe(this, [badge](Vec3 size) {
            if (badge->isOn()) badge->object()->setScale(size); // without badges the page stands still, and isn't drawn
        });
    };
    const auto comments =
        engine::combineLatest<int, int>(state->ToMeBBSCommentCountProperty, state->GymBBSCommentCountProperty)
            .map([](int toMe, int gym) { return toMe + gym; });
    show(_footerMenu->_btBBSToggle, comments);
    show(_footerMenu->_btBBSToggleSub, comments);
    show(_footerMenu->_btGymToggle, state->GymNewRequestCountProperty);
    show(_footerMenu->_btGemToggle, state->ShopRecommendItemCountProperty);
    show(_footerMenu->_btGemToggleSub, state->ShopRecommendItemCountProperty);
}

void UIOverPageGNavi_Main::beginPulse() {
    constexpr Vec3 rest{1, 1, 1}, swollen{1.3f, 1.3f, 1.3f};
    auto beat = [&](bool back) {
        return ObservableTweener::Vector3Tweener(rest, swollen, 0.5f, ObservableTweener::EaseType::easeInQuint, back);
    };
    beat(false).then(beat(true)).repeat().subscribe(this, [this](Vec3 size) { _tweenSubejct.next(size); });
}
