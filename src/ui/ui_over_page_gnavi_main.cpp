/*
 * Runs the navigation frame round the pages. It listens to the shared navigation state, passes the
 * draw mode on to the header and the footer, and takes over the counts that come with server
 * answers. A pressed button first goes through leave(), which may ask the player, and then to
 * ButtonClickedMain(), which handles a few names itself and looks up the others in two tables, one
 * of screens and one of dialogs. A new destination thus mostly needs just a new row.
 */
#include "app/app_sound.hpp"
#include "app/app_tutorial_manager.hpp"
#include "core/ui/question.hpp"
#include "core/ui/tq_ui_over_frame_base.hpp"
#include "core/ui/tq_ui_system_manager.hpp"
#include "engine/class.hpp"
#include "engine/ui/button.hpp"
#include "resources/tq_resource_manager.hpp"
#include "ui/screens.hpp"
#include "ui/ui_object_gnavi.hpp"
#include "ui/ui_page_common_web_view_dialog.hpp"
#include <algorithm>
#include <charconv>

using MODE = AppGNaviStaticParam::DRAW_MODE;
using BACK = AppGNaviStaticParam::BACK_MODE;
using SE = AppSound::SEID;

namespace {

/// Where a button leads: a screen, and a page of it, which is opened in place of the first when `direct`.
constexpr struct Link {
    // Must equal the name of the button's object, since a press is looked up by it. Several
    // buttons may share a destination.
    std::string_view button;
    const char *screen, *page;
    bool direct = false;
} links[] = {
    {"btMain", SCREEN_LIST::MYPAGE, "UIPageMypage_Main"},
    {"btMenuMain", SCREEN_LIST::MYPAGE, "UIPageMypage_Main", true},
    {"btMenuFormation", SCREEN_LIST::FORMATION, "UIPageFormation_Main"},
    {"btFormation", SCREEN_LIST::FORMATION, "UIPageFormation_Main"},
    {"btFormation_sub", SCREEN_LIST::FORMATION, "UIPageFormation_Main"},
    {"btMenuGacha", SCREEN_LIST::SHOP, "UIPageShop_Main"},
    {"btMenuQuest", SCREEN_LIST::QUEST, "UIPageQuestSelect"},
    {"btMenuEmblem", SCREEN_LIST::EMBLEM, "UIPageEmblemEditor"},
    {"icEmblem", SCREEN_LIST::EMBLEM, "UIPageEmblemEditor"},
    {"btMenuMirvek", SCREEN_LIST::MIRVEK, "UIPageMirvek_Top"},
    {"btMenuPvP", SCREEN_LIST::DALVORA, "UIPageDalvoraList"},
    {"btMenuTeamBattle", "RES_ID_UISCREENFREEBATTLE", "UIPageFreeBattle_Top"},
    {"btMenuWatch", "RES_ID_UISCREENWATCHING", "UIPageWatching_Main"},
    {"btMenuBook", SCREEN_LIST::OTHER, "UIPageOther_Library", true},
    {"btMenuSkin", SCREEN_LIST::OTHER, "UIPageOther_SkinList", true},
    {"btMenuOption", SCREEN_LIST::OTHER, "UIPageOther_Top"},
    {"btGym", "RES_ID_UISCREENGYM", "UIPageGym_Top"},
};

/// Which dialog a button opens.
constexpr struct Dialog {
    std::string_view button;
    const char* page;
} dialogs[] = {
    {"btAp", "UIPageCommon_ChageApDialog"},
    {"btGem", "UIPageGem"},
    {"btGem_sub", "UIPageGem"},
    {"btMenuItem", "UIPageGem"},
    {"btVm", "UIPageGem"},
    {"btRecommended", "UIPageMypage_RecommendedDialog"},
    {"btBBS", "UIPageMessageDialog_MessageView_MyPage"},
    {"btBBS_sub", "UIPageMessageDialog_MessageView_MyPage"},
};

// Gives the first row with this name, or null when the table has none; callers test for that. The
// rows are few, so they are searched one by one.
template <class Row, std::size_t n> const Row* find(const Row (&rows)[n], std::string_view button) {
    auto found = std::ranges::find(rows, button, &Row::button);
    return found == std::end(rows) ? nullptr : found;
}

} // namespace

/// The navigation round the pages: it looks as the page in front wants, and leads everywhere.
class UIOverPageGNavi_Main : public TQUIOverFrameBase {
public:
    static void describe(Describe<UIOverPageGNavi_Main> d) {
        d.field("_upperMenu", &UIOverPageGNavi_Main::_upperMenu)
            .field("_footerMenu", &UIOverPageGNavi_Main::_footerMenu);
    }

protected:
    Routine UIInit() override {
        // New global info applies the mode of the page again, not that of the menu.
        AppGNaviStaticParam::Instance()->OnChangeGlobalInfo().subscribe(this,
                                                                        [this] { changeDrawMode(_currentDrawMode); });
        AppGNaviStaticParam::Instance()->BaseParam.subscribe(this, [this](auto& values) { takeBaseParam(values); });
        // What isn't there can't be gone to.
        auto there = [this](auto& rows) {
            // The page's name is also that of its class. When no such class is registered, the
            // button is switched off, so a press can't ask for a page that can't be made.
            for (auto& row : rows)
                if (!engine::Class::find(row.page)) setButtonActive(row.button, false);
        };
        there(links), there(dialogs);
        co_await nextFrame();
    }
    void UIInitEnd() override {
        TQUIOverFrameBase::UIInitEnd();
        AppGNaviStaticParam::Instance()->DrawModeProperty().subscribe(this,
                                                                      [this](MODE mode) { changeDrawMode(mode); });
    }
    // leave() is a routine, since its question can stay open for many frames. It takes the name by
    // value, so the button needn't live that long.
    void UIButtonClicked(engine::UIButton& button) override { run(leave(button.name())); }

private:
    /// What came with the server's last answer.
    void takeBaseParam(const std::map<std::string, std::string>& values) {
        auto state = AppGNaviStaticParam::Instance();
        // True only when the value is there and begins with a number that fits. Otherwise the
        // target keeps what it had, so an answer without a count doesn't reset it to 0.
        auto read = [&](const char* name, int& to) {
            auto found = values.find(name);
            if (found == values.end()) return false;
            const std::string& text = found->second;
            return std::from_chars(text.data(), text.data() + text.size(), to).ec == std::errc();
        };
        read("CurrentGem", state->GemCount), read("CurrentLibraryCount", state->LibraryCount);
        read("CurrentVm", state->VimCount), read("CompensationGem", state->CompensationGem);
        // An answer that doesn't mention purchases leaves both the flag and the button alone.
        if (!values.contains("EnablePurchaseFlg")) return;
        int enabled = 0;
        // Just 1 allows purchases; any other number, or text that can't be read, forbids them.
        state->EnablePurchase = read("EnablePurchaseFlg", enabled) && enabled == 1;
        // The class is asked for again here, or the flag would switch on a button that UIInit
        // switched off.
        setButtonActive("btGem", state->EnablePurchase && engine::Class::find("UIPageGem"));
    }

    void changeDrawMode(MODE mode) {
        _isMenuOpen = mode == MODE::MENU;
        // MENU is never kept, so that closing the menu finds the way back: MYPAGE, then MENU,
        // leaves MYPAGE here.
        if (!_isMenuOpen) _currentDrawMode = mode;
        _upperMenu->ChangeStatus(mode);
        _footerMenu->ChangeStatus(mode);
    }

    /// Asks first when the page in front wants that.
    Routine leave(std::string button) {
        auto state = AppGNaviStaticParam::Instance();
        const Link* link = find(links, button);
        const bool here = link && TQUISystemManager::Instance()->CurrentSceneName() == link->screen;
        // No question for the menu button, the help, or a link to the current screen that isn't
        // direct. On the formation screen btMenuFormation passes without one, while btMenuBook
        // asks even on its own screen, because it opens another page there. Back and the dialogs
        // ask too.
        const bool leaves = button != "btUpperMenu" && button != "btMenuFAQ" && !(here && !link->direct);
        if (leaves && state->IsConfirmDialog()) {
            // A no ends it before any sound or change, so an open menu stays open.
            if (!co_await question(ContentRoot->CurrentPage(), state->ConfirmDlgMsg(), state->ConfirmDlgTitle()))
                co_return;
            // The question is a page itself. Until the root is idle again, ButtonClickedMain would
            // drop a press that opens a dialog.
            co_await whenIdle(ContentRoot);
        }
        ButtonClickedMain(button);
    }

    void ButtonClickedMain(const std::string& button) {
        // Back has a sound of its own, so it returns before the common one.
        if (button == "btBack") {
            AppSound::PlaySE(SE::BUTTON_NO);
            return back();
        }
        AppSound::PlaySE(SE::BUTTON_OK);
        if (button == "btUpperMenu") {
            // Both the sound and the next mode depend on the old state of the menu, which
            // changeDrawMode then overwrites.
            AppSound::PlaySE(_isMenuOpen ? SE::DIALOG_CLOSE : SE::DIALOG_OPEN);
            changeDrawMode(_isMenuOpen ? _currentDrawMode : MODE::MENU);
        } else if (button == "btMenuFAQ")
            UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::HELP);
        else if (auto* link = find(links, button)) {
            // Asked anew, because the screen may have changed while the question was open.
            const bool here = TQUISystemManager::Instance()->CurrentSceneName() == link->screen;
            // The player is there already, so applying the page's mode just closes the menu.
            // btMain and btMenuOption change the screen even then, and so start it afresh.
            if (here && !link->direct && button != "btMain" && button != "btMenuOption")
                changeDrawMode(_currentDrawMode);
            else
                TQUISystemManager::setScreenChange(
                    link->screen, {.subPage = link->direct ? TQResourceManager::GetResIDAtResName(link->page) : "",
                                   .isForceSamePage = true});
        } else if (auto* dialog = find(dialogs, button); dialog && ContentRoot->IsStateIdle())
            ContentRoot->PageOpenOverFrame(TQResourceManager::GetResIDAtResName(dialog->page));
    }

    void back() {
        auto state = AppGNaviStaticParam::Instance();
        // What back does is read at the moment of the press, so the state must always describe the
        // page in front.
        switch (state->BackModeProperty()) {
        // Only the sound is heard.
        case BACK::NONE: break;
        case BACK::TO_MYPAGE: TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE); break;
        case BACK::TO_SCREEN: TQUISystemManager::setScreenChange(state->BackTargetResourceID()); break;
        // IsStack decides two things at once: whether the page is stacked, and whether it lies
        // over the frame.
        case BACK::TO_PAGE:
            ContentRoot->PageOpen(
                state->BackTargetResourceID(),
                {.stack = state->IsStack(), .overFrame = state->IsStack(), .sender = state->SenderObject()});
            break;
        case BACK::BACKPAGE: ContentRoot->BackPage(); break;
        }
    }

    Handle<UIObjectGNavi_Header> _upperMenu;
    Handle<UIObjectGNavi_Footer> _footerMenu;
    MODE _currentDrawMode = MODE::HIDE; ///< what the pages want, while the menu is open too
    bool _isMenuOpen = false;
};
COMPONENT(UIOverPageGNavi_Main)
