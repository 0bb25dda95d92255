#pragma once
#include "core/records/common.hpp"
#include "core/records/system.hpp"
#include "core/ui/widgets.hpp"
#include "ui/ui_page_common_movie_viewer.hpp"

/// The title: it prepares the session, and leads a new player to the registration and all others back into the game.
class UIPageTitle_Main : public UIPageCommon_MovieViewer {
public:
    static void describe(Describe<UIPageTitle_Main>);

    /// Is this build older than what the server asks for? What can't be compared counts as up to date.
    static bool IsOutdated(const std::string& requireVersion, const std::string& appVersion);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;
    bool OnStateIdle_OtherPageOpenCheck() override;

private:
    Routine CheckSession();
    Routine CheckRegistAPI();
    void CheckRetryGame();
    bool VersionCheck(const std::string& requireVersion);
    void playMovie(const std::string& part);
    void showAccount();
    void toggleMenu();
    void clearCache();

    Handle<UILabel> _labelGameVersion, _labelUserID;
    std::vector<Handle<Object>> _loginButtonList; ///< for whom has no account here yet
    Handle<UIGrid> _btGridRoot;
    Handle<Object> menu;
    bool isButtonEnable = true; ///< until the game was started
    Ref<API_system_initialize::result> apiResult;
};
