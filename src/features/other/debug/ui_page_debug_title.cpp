#include "app/account_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/system_error_manager.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/other/debug/made_up_results.hpp"
#include "features/other/debug/ui_page_debug_swap_texture.hpp"
#include "features/other/settings/twitter_unlink.hpp"
#include "features/title/doors/download_all.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/start_analytics.hpp"
#include "ui/debug_page.hpp"
#include "ui/dialogs/twitter_dialogs.hpp"
#include "ui/screens.hpp"

/// The developers' menu: the setting `bootToDebugMenu` starts the game here.
class UIPageDebug_Title : public DebugPage {
public:
    static void describe(Describe<UIPageDebug_Title> d) {
        d.field("_userID", &UIPageDebug_Title::_userID).field("_userName", &UIPageDebug_Title::_userName);
    }

protected:
    Routine setUp() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Routine disconnect();

    Handle<engine::UILabel> _userID, _userName;
};
COMPONENT(UIPageDebug_Title)

static constexpr struct {
    const char *button, *page;
} pageLinks[] = {
    {"btGuardianTest", "RES_ID_UIPAGEDEBUG_GUARDIANTEST"},
    {"btSkillCheck", "RES_ID_UIPageDebug_SKillCheck"},
    {"btMovieTest", "RES_ID_UIPAGEDEBUG_CHECKSTORY"},
    {"btSoundTest", "RES_ID_UIPAGEDEBUG_CHECKSOUND"},
    {"btCheckResID", "RES_ID_UIPAGEDEBUG_CHECKRESID"},
    {"btTextureCheck", "RES_ID_UIPAGEDEBUG_CHECKSKIN"},
    {"btBannerCheck", "RES_ID_UIPAGEDEBUG_CHECKIMAGE"},
    {"btPostTextureTest", "RES_ID_UIPAGEDEBUG_CHECKTWITTERPOSTTEXTURE"},
    {"btDialogTest", "RES_ID_UIPAGEDEBUG_DIALOGTEST"},
    {"btWatchingTest", "RES_ID_UIPAGEDEBUG_WATCHINGINPUTID"},
};

static constexpr struct {
    const char* button;
    MadeUpResult result;
} resultLinks[] = {
    {"btResultTest_RankUp", MadeUpResult::RankUp},
    {"btResultTest_RankDown", MadeUpResult::RankDown},
    {"btResultTest_Tournament", MadeUpResult::Tournament},
};

Routine UIPageDebug_Title::setUp() {
    startAnalytics(); // its ways into the game go past the title
    auto& account = AccountManager::Instance();
    if (account.hasAccount()) _userID->setText("UserID:" + account.UserID.get());
    _userName->setText("User Name:" + account.UserName.get());
    co_await nextFrame();
}

void UIPageDebug_Title::UIButtonClicked(engine::UIButton& button) {
    const std::string& name = button.name();
    for (auto& link : pageLinks)
        if (name == link.button) ContentRoot->PageOpen(link.page, {.stack = true});
    for (auto& link : resultLinks)
        if (name == link.button)
            TQUISystemManager::setScreenChange(UIScreenResult::RES_ID, {.sender = makeUp(link.result)});

    if (name == "btToMypage") TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    if (name == "btToTitle") TQUISystemManager::setScreenChange("RES_ID_UISCREENTITLE");
    if (name == "btDownloadTest") downloadAllPackages(*ContentRoot);
    if (name == "btSwapTexture") UIPageDebug_SwapTexture::OpenDialog(*object()->world());
    if (name == "btTutorialTest") AppTutorialManager::Instance()->ResetTutorialStep();
    if (name == "btTutorialTest" || name == "btTutorialTest2")
        AppTutorialManager::Instance()->StartTutorial(*ContentRoot);
    if (name == "btTwitterConnect") UIPageCommon_TwitterOAuthDialog::openDialog(*ContentRoot, [] {}, [] {});
    if (name == "btTwitterLogin") UIPageCommon_TwitterLoginOAuthDialog::openDialog(*ContentRoot, [] {}, [] {});
    if (name == "btTwitterDisconnect") run(disconnect());
    if (name == "btMaintenanceTest")
        SystemErrorManager::OpenMaintenance("<テスト>タイトル",
                                            "<テスト>メッセージ\n１２３４５６７８９０１２３４５６７８９０",
                                            TQGameSettings::Instance()->officialSiteURL);
}

Routine UIPageDebug_Title::disconnect() {
    co_await unlinkTwitter(this,
                           "Twitter連携用のデータを削除します。\nコンテンツを利用するには再度連携してください。\n\n"
                           "※ゲームデータは削除されません。\nまた、Twitterを通してのデータ引継ぎも可能です。");
}
