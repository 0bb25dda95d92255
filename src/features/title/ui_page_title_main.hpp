#pragma once
#include "core/records/common.hpp"
#include "core/records/system.hpp"
#include "core/widgets.hpp"
#include "ui/dialogs/ui_page_common_movie_viewer.hpp"

class Tweener;

/// The title: it prepares the session, and leads a new player to the registration and all others back into the game.
class UIPageTitle_Main : public UIPageCommon_MovieViewer {
public:
    static void describe(Describe<UIPageTitle_Main>);

    /// How the player's last battle stands, as the server tells it.
    using BATTLE_STATUS = API_common_getGlobalInfo::BATTLE_STATUS;

    /// Is this build older than what the server asks for? What can't be compared counts as up to date.
    static bool IsOutdated(const std::string& requireVersion, const std::string& appVersion);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;
    bool OnStateIdle_OtherPageOpenCheck() override;

private:
    using GlobalInfo = API_common_getGlobalInfo::result;

    Task<bool> CheckSession();
    void playMovie(const std::string& part);
    void showAccount();
    void setMenuOpen(bool open);
    Routine clearCache();

    void start();
    Routine CheckRegistAPI();
    bool VersionCheck(const std::string& requireVersion);
    /// Leads the player to where he was: the tutorial, a quest that he hasn't finished, or home.
    Routine CheckRetryGame(Ref<GlobalInfo> info);
    /// Gives that quest up, and goes home. `forced`: because its save is damaged.
    Routine ClearQuestState(bool forced);

    Handle<UILabel> _labelGameVersion, _labelUserID;
    std::vector<Handle<Object>> _loginButtonList; ///< for whom has no account here yet
    Handle<UIGrid> _btGridRoot, _menuGrid;
    Handle<Tweener> _tweener; ///< opens and closes the menu
    bool _menuOpen = false;
    bool isButtonEnable = true; ///< until the game was started
    Ref<API_system_initialize::result> apiResult;
};
