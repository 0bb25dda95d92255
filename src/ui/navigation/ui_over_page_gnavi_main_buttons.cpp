#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_my_page.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/community_bridge.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"
#include "ui/navigation/ui_over_page_gnavi_main.hpp"
#include "ui/screens.hpp"
#include <algorithm>

using SE = AppSound::SEID;
using Argument = Ref<TQUIContentBase::SenderBase>;

namespace {

Argument gemsTab() { return std::make_shared<UIPageGem_Sender>(UIPageGem_Sender::TAB_LIST::CASH_ITEM); }
Argument exchangeTab() { return std::make_shared<UIPageGem_Sender>(UIPageGem_Sender::TAB_LIST::GOLD); }
Argument none() { return {}; }

/// The menu's buttons for whole screens. On its own screen one closes the menu, or opens the page `again` anew.
constexpr struct MenuLink {
    std::string_view button;
    const char *screen, *again = nullptr;
} _mainLinkList[] = {
    {"btMenuMain", SCREEN_LIST::MYPAGE, "RES_ID_UIPAGEMYPAGE_MAIN"},
    {"btMenuFormation", SCREEN_LIST::FORMATION},
    {"btMenuGacha", SCREEN_LIST::SHOP},
    {"btMenuQuest", SCREEN_LIST::QUEST},
    {"btMenuEmblem", SCREEN_LIST::EMBLEM},
    {"btMenuMirvek", SCREEN_LIST::MIRVEK},
    {"btMenuPvP", SCREEN_LIST::DALVORA},
    {"btMenuTeamBattle", SCREEN_LIST::FREE_BATTLE},
    {"btMenuWatch", SCREEN_LIST::WATCHING},
};

/// The other buttons that change the screen.
constexpr struct ScreenLink {
    std::string_view button;
    const char *screen, *subPage = "";
    bool forced = false;
} screenLinks[] = {
    {.button = "btMain", .screen = SCREEN_LIST::MYPAGE, .forced = true},
    {.button = "btMenuOption", .screen = SCREEN_LIST::OTHER, .forced = true},
    {.button = "btMenuBook", .screen = SCREEN_LIST::OTHER, .subPage = "RES_ID_UIPAGEOTHER_LIBRARY"},
    {.button = "btMenuSkin", .screen = SCREEN_LIST::OTHER, .subPage = "RES_ID_UIPAGEOTHER_SKINLIST"},
    {.button = "icEmblem", .screen = SCREEN_LIST::EMBLEM},
    {.button = "btFormation", .screen = SCREEN_LIST::FORMATION},
    {.button = "btFormation_sub", .screen = SCREEN_LIST::FORMATION},
    {.button = "btGym", .screen = SCREEN_LIST::GYM},
};

/// Those that open a dialog.
constexpr struct DialogLink {
    std::string_view button;
    const char* page;
    Argument (*argument)() = none;
} dialogLinks[] = {
    {"btGem", UIPageGem_Sender::RES_ID, gemsTab},      {"btGem_sub", UIPageGem_Sender::RES_ID, gemsTab},
    {"btMenuItem", UIPageGem_Sender::RES_ID, gemsTab}, {"btVm", UIPageGem_Sender::RES_ID, exchangeTab},
    {"btAp", "RES_ID_UIPAGECOMMON_CHAGEAPDIALOG"},     {"btRecommended", "RES_ID_UIPAGEMYPAGE_RECOMMENDEDDIALOG"},
};

template <class Link, std::size_t n> const Link* linkOf(const Link (&links)[n], std::string_view button) {
    auto found = std::ranges::find(links, button, &Link::button);
    return found == std::end(links) ? nullptr : found;
}

bool isHere(const MenuLink& link) { return TQUISystemManager::Instance()->CurrentSceneName() == link.screen; }

bool isBoard(std::string_view button) { return button == "btBBS" || button == "btBBS_sub"; }

/// Does the page go, or lose the front to another? After the menu, the help or the community it is as it was.
bool leaves(std::string_view button) {
    if (auto* link = linkOf(_mainLinkList, button)) return !isHere(*link) || link->again;
    return button == "btBack" || isBoard(button) || linkOf(screenLinks, button) || linkOf(dialogLinks, button);
}

} // namespace

void UIOverPageGNavi_Main::UIButtonClicked(engine::UIButton& pressed) {
    const std::string button = pressed.name();
    // It stays while pages and screens change, but no way is open then.
    const bool changing = !ContentRoot->IsStateIdle() || TQUISystemManager::IsExecOpenReqest();
    if (changing && button != "btUpperMenu") return;
    if (leaves(button) && AppGNaviStaticParam::Instance()->IsConfirmDialog())
        confirmLeaving(button);
    else
        ButtonClickedMain(button);
}

void UIOverPageGNavi_Main::confirmLeaving(const std::string& button) {
    auto state = AppGNaviStaticParam::Instance();
    UIPageCommon_YesNoDialog::openDialog(*ContentRoot, state->ConfirmDlgTitle(), state->ConfirmDlgMsg(), "",
                                         [me = Handle(this), button](bool yes) {
                                             if (!yes) return;
                                             me->run([me, button]() -> Routine {
                                                 co_await whenIdle(me->ContentRoot);
                                                 me->ButtonClickedMain(button);
                                             });
                                         });
}

void UIOverPageGNavi_Main::ButtonClickedMain(const std::string& button) {
    if (button == "btBack") {
        back();
        AppSound::PlaySE(SE::BUTTON_NO);
    } else if (button == "btUpperMenu")
        toggleMenu();
    else if (button == "btMenuCommunity")
        CommunityBridge::officialCommunityHandler();
    else if (lead(button))
        AppSound::PlaySE(SE::BUTTON_OK);
}

/// Goes where the button leads. False for one that leads nowhere now.
bool UIOverPageGNavi_Main::lead(const std::string& button) {
    if (isBoard(button)) return openHomeBoard(*ContentRoot, _tweenSubejct);
    if (button == "btGym") AppGNaviStaticParam::Instance()->GymNewRequestCountProperty = 0;

    if (button == "btMenuFAQ")
        UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::HELP);
    else if (auto* dialog = linkOf(dialogLinks, button))
        openDialog(dialog->page, dialog->argument());
    else if (auto* to = linkOf(screenLinks, button))
        TQUISystemManager::setScreenChange(to->screen, {.subPage = to->subPage, .isForceSamePage = to->forced});
    else if (auto* link = linkOf(_mainLinkList, button); !link)
        return false;
    else if (!isHere(*link))
        TQUISystemManager::setScreenChange(link->screen);
    else if (link->again)
        TQUISystemManager::setScreenChange(link->screen, {.subPage = link->again, .isForceSamePage = true});
    else
        changeDrawMode(_currentDrawMode);
    return true;
}

void UIOverPageGNavi_Main::toggleMenu() {
    if (!_isMenuOpen && (_currentDrawMode == DRAW_MODE::HIDE || _currentDrawMode == DRAW_MODE::LOWER_ONLY))
        return; // the bar is on its way out
    AppSound::PlaySE(_isMenuOpen ? SE::DIALOG_CLOSE : SE::DIALOG_OPEN);
    changeDrawMode(_isMenuOpen ? _currentDrawMode : DRAW_MODE::MENU);
}

void UIOverPageGNavi_Main::back() {
    using BACK = AppGNaviStaticParam::BACK_MODE;
    auto state = AppGNaviStaticParam::Instance();
    const std::string target = state->BackTargetResourceID();
    switch (state->BackModeProperty()) {
    case BACK::NONE: break;
    case BACK::TO_MYPAGE: TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE); break;
    case BACK::TO_SCREEN: TQUISystemManager::setScreenChange(target, {.isForceSamePage = true}); break;
    case BACK::TO_PAGE:
        if (state->IsStack())
            ContentRoot->PageOpenOverFrame(target, {.sender = state->SenderObject()});
        else
            ContentRoot->PageOpen(target, {.sender = state->SenderObject()});
        break;
    case BACK::BACKPAGE: ContentRoot->BackPage(); break;
    }
}
