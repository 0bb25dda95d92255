/*
 * Draws the bars above and below a page. The header compares the shared state each frame with what
 * it last wrote, and touches a label only when a value has changed. Which parts of the bars are
 * visible depends on the draw mode, which the owner passes to both through ChangeStatus; NONE
 * leaves everything as it is.
 */
#include "ui/ui_object_gnavi.hpp"
#include "app/account_manager.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"

COMPONENT(UIObjectGNavi_Header)
COMPONENT(UIObjectGNavi_Footer)

using MODE = AppGNaviStaticParam::DRAW_MODE;

void UIObjectGNavi_Header::describe(Describe<UIObjectGNavi_Header> d) {
    d.field("_userNameLabel", &UIObjectGNavi_Header::_userNameLabel)
        .field("_gemMypageLabel", &UIObjectGNavi_Header::_gemMypageLabel)
        .field("_libraryMypageLabel", &UIObjectGNavi_Header::_libraryMypageLabel)
        .field("_gemGeneralLabel", &UIObjectGNavi_Header::_gemGeneralLabel)
        .field("_apMypageLabel", &UIObjectGNavi_Header::_apMypageLabel)
        .field("_apGeneralLabel", &UIObjectGNavi_Header::_apGeneralLabel)
        .field("_btMypageAp", &UIObjectGNavi_Header::_btMypageAp)
        .field("_btGeneralAp", &UIObjectGNavi_Header::_btGeneralAp)
        .field("top", &UIObjectGNavi_Header::top)
        .field("large", &UIObjectGNavi_Header::large)
        .field("small", &UIObjectGNavi_Header::small)
        .field("menuRoot", &UIObjectGNavi_Header::menuRoot);
}

void UIObjectGNavi_Header::onUpdate() {
    auto state = AppGNaviStaticParam::Instance();
    if (!state) return;
    // The exchange stores the new count and compares the old one. The fields begin at -1, so a
    // first count of 0 is written as well.
    if (std::exchange(oldGemCount, state->GemCount) != state->GemCount) {
        _gemMypageLabel->setText(std::to_string(oldGemCount));
        _gemGeneralLabel->setText(std::to_string(oldGemCount));
    }
    if (std::exchange(oldLibraryCount, state->LibraryCount) != state->LibraryCount)
        _libraryMypageLabel->setText(std::to_string(oldLibraryCount));
    // The maximum is tested first: while it is 0, oldAP stays untouched, and the text is still
    // written once the maximum is known.
    if (state->MaxApCount > 0 && std::exchange(oldAP, state->NowApCount) != state->NowApCount) {
        const auto text = std::to_string(oldAP) + "/" + std::to_string(state->MaxApCount);
        _apMypageLabel->setText(text), _apGeneralLabel->setText(text);
        // At 3 of 5 the label says "3/5" and the buttons work; at 5 of 5 they don't.
        _btMypageAp->setEnabled(oldAP < state->MaxApCount), _btGeneralAp->setEnabled(oldAP < state->MaxApCount);
    }
    const std::string& name = AccountManager::Instance().UserName.get();
    // The name waits for the global info, and an empty one never replaces what is shown.
    if (state->GlobalInfo() && !name.empty() && name != oldUserName) {
        _userNameLabel->setPlain(true); // a player typed it
        _userNameLabel->setText(oldUserName = name);
    }
}

void UIObjectGNavi_Header::ChangeStatus(MODE mode) {
    if (mode == MODE::NONE) return;
    menuRoot->setActive(mode == MODE::MENU);
    // The menu only lies on top. The other parts keep their state below it, until the next mode
    // sets them.
    if (mode == MODE::MENU) return;
    top->setActive(mode != MODE::HIDE && mode != MODE::LOWER_ONLY);
    // Exactly one of these two is on, whatever the mode.
    large->setActive(mode == MODE::MYPAGE);
    small->setActive(mode != MODE::MYPAGE);
}

void UIObjectGNavi_Footer::describe(Describe<UIObjectGNavi_Footer> d) {
    d.field("_btnBack", &UIObjectGNavi_Footer::_btnBack)
        .field("_btnMain", &UIObjectGNavi_Footer::_btnMain)
        .field("sub", &UIObjectGNavi_Footer::sub)
        .field("main", &UIObjectGNavi_Footer::main)
        .field("button", &UIObjectGNavi_Footer::button);
}

void UIObjectGNavi_Footer::ChangeStatus(MODE mode) {
    if (mode == MODE::NONE) return;
    // Back and home are offered everywhere but on the home screen, in the menu and when hidden.
    // HERO shows them together with `sub`.
    const bool leads = mode != MODE::MYPAGE && mode != MODE::MENU && mode != MODE::HIDE;
    // Unlike the header, the whole footer goes while the menu is open; the mode that follows
    // brings it back.
    object()->setActive(mode != MODE::HIDE && mode != MODE::MENU);
    main->setActive(mode == MODE::MYPAGE);
    sub->setActive(mode == MODE::HERO);
    button->setActive(leads);
    _btnBack->setEnabled(leads), _btnMain->setEnabled(leads);
}
