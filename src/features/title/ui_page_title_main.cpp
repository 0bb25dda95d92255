#include "features/title/ui_page_title_main.hpp"
#include "app/account_manager.hpp"
#include "app/app_sound.hpp"
#include "app/session.hpp"
#include "app/start/app_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/util/engine_system_console_redirector.hpp"
#include "core/util/upper_case.hpp"
#include "core/word_list.hpp"
#include "engine/io/browser.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "features/title/ui_object_bundle_download.hpp"
#include "features/title/ui_page_title_bundle_download.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "pages/tq_stack_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "resources/tweens/tweener.hpp"
#include "services/start_analytics.hpp"
#include "services/twitter.hpp"
#include "ui/dialogs/twitter_dialogs.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include <charconv>

/// The moon over the town, and the heroes. The server says which of its patterns is shown.
class MovieObject_Title : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_Title> d) { d.base<TQMovieObjectBase>(); }
    std::string MovieName() const override { return "MOVIE_TITLE"; }
    void onCreate() override { _isInitEnd = true; }
};

COMPONENT(MovieObject_Title)
COMPONENT(UIPageTitle_Main)

void UIPageTitle_Main::describe(Describe<UIPageTitle_Main> d) {
    d.base<UIPageCommon_MovieViewer>()
        .field("_labelGameVersion", &UIPageTitle_Main::_labelGameVersion)
        .field("_labelUserID", &UIPageTitle_Main::_labelUserID)
        .field("_loginButtonList", &UIPageTitle_Main::_loginButtonList)
        .field("_btGridRoot", &UIPageTitle_Main::_btGridRoot)
        .field("_menuGrid", &UIPageTitle_Main::_menuGrid)
        .field("_tweener", &UIPageTitle_Main::_tweener);
}

static const std::initializer_list<std::string_view> menuButtons = {"btCacheClear", "btTwitterLogin", "btContact"};

static bool hasAccount() { return AccountManager::Instance().hasAccount(); }

// ---- the session

Routine UIPageTitle_Main::UIInit() {
    EngineSystemConsoleRedirector::Redirect();
    startAnalytics();
    setButtonActive(false, menuButtons);
    apiResult = co_await loadResult<API_system_initialize::result>();
    if (!apiResult) co_return; // maintenance
    TQStackManager::set(apiResult->downloadTipsList);
    if (!hasAccount() && !Session::HasDamagedID())
        TwitterConnector::Twitter::OAuth::RemoveToken(); // a login that was broken off has left it
    else if (co_await CheckSession())
        run(Session::KeepForTwitter());
    showAccount();

    co_await UIPageCommon_MovieViewer::UIInit();
    playMovie("title_");
    if (!apiResult->titleBackgraoundFilePath.empty())
        movieObject->switchTexture("movie_Title/movie_Title_rep_1",
                                   "RES_ID_I" + upperCase(apiResult->titleBackgraoundFilePath) + "_REP");
    if (!apiResult->titleBgmFilePath.empty()) TQAudioManager::Play("RES_ID_" + upperCase(apiResult->titleBgmFilePath));
}

void UIPageTitle_Main::playMovie(const std::string& part) {
    movieObject->clip(TQMovieObjectBase::ROOT_INSTANCE_NAME)
        .playFrom(part + std::to_string(apiResult ? apiResult->titlePatternDiv : 0));
}

Task<bool> UIPageTitle_Main::CheckSession() {
    if (co_await Session::Check()) {
        auto state = AppGNaviStaticParam::Instance();
        // Briefly: nothing shows yet, and "start" makes the same call and tells when it fails.
        co_await state->waitAWhileFor(state->StartGetGlobalInfoSequence(), 2);
        co_return true;
    }
    AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogOKSender>(
        WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::TITLE_UI_AUTHENTICATION_FAILURE, [] { AppManager::Restert(); }));
    co_return false;
}

// ---- the page and its menu

bool UIPageTitle_Main::OnStateIdle_OtherPageOpenCheck() {
    showAccount();
    return UIPageCommon_MovieViewer::OnStateIdle_OtherPageOpenCheck();
}

void UIPageTitle_Main::showAccount() {
    _labelGameVersion->setText(formatText(WORD_LIST::TITLE_UI_USER_VERSION_FORMAT, AccountManager::AppVersion()));
    _labelUserID->setText(
        hasAccount() ? formatText(WORD_LIST::TITLE_UI_USER_ID_FORMAT, AccountManager::Instance().UserID.get()) : "");
    for (auto& button : _loginButtonList)
        if (button) button->setActive(!hasAccount());
    _btGridRoot->reposition();
    _menuGrid->reposition();
}

void UIPageTitle_Main::UIButtonClicked(engine::UIButton& button) {
    if (!isButtonEnable) return;
    const std::string& name = button.name();
    if (name == "btNext")
        start();
    else if (name == "btMenu")
        setMenuOpen(!_menuOpen);
    else if (name == "btMigration")
        ContentRoot->PageOpen("RES_ID_UIPAGECOMMON_SENDMIGRATIONCODE", {.stack = true});
    else if (name == "btOfficialSite")
        UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::OFFICIAL_SITE);
    else if (name == "btContact")
        UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::INQUIRY);
    else if (name == "btTwitterLogin")
        UIPageCommon_TwitterLoginOAuthDialog::openDialog(
            *ContentRoot, [] { AppTutorialManager::Instance()->UpdateTutorialStep(); }, {});
    else if (name == "btCacheClear")
        run(clearCache());
}

void UIPageTitle_Main::setMenuOpen(bool open) {
    _menuOpen = open;
    _tweener->Stop(open ? "Close" : "Open");
    _tweener->Play(open ? "Open" : "Close");
    setButtonActive(open, menuButtons);
}

Routine UIPageTitle_Main::clearCache() {
    if (!co_await question(this, WORD_LIST::TITLE_UI_CACHE_CLEAR_MESSAGE, WORD_LIST::TITLE_UI_CACHE_CLEAR_TITLE))
        co_return;
    // Noted first: a kill in the middle must not leave a client that believes in packages which have gone.
    PrefsWrapper::SetInt(AppManager::DOWNLOAD_COMPLETE, 0);
    PrefsWrapper::Save();
    TQAssetBundleLoader::Instance().allForceUnload();
    TQAssetBundleLoader::expire(0);
}

// ---- into the game

void UIPageTitle_Main::start() {
    isButtonEnable = false;
    if (_menuOpen) setMenuOpen(false);
    AppSound::PlaySE(AppSound::SEID::GAME_START);
    playMovie("LoadFin_");
    if (hasAccount())
        run(CheckRegistAPI());
    else {
        // Who was killed while his account was taken over, or forgotten, has some of another's still. An id that can't
        // be read stays as it is.
        auto& account = AccountManager::Instance();
        auto tutorial = AppTutorialManager::Instance();
        if (TQUtil_DataRecorder::find<std::string>(account.UserID.Key)) account.forget(), tutorial->ResetTutorialStep();
        tutorial->StartTutorial(*ContentRoot);
    }
}

Routine UIPageTitle_Main::CheckRegistAPI() {
    const auto info = co_await loadResult<GlobalInfo>();
    if (!info) co_return; // maintenance
    AppGNaviStaticParam::Instance()->take(*info);
    co_await whenFree(this);
    if (VersionCheck(info->requireVersion)) co_return;
    if (UIObjectBundleDownload::IsAllThere()) co_return co_await CheckRetryGame(info);
    auto sender = std::make_shared<UIPageTitle_BundleDownload::Sender>();
    sender->finishEvent = [this, info] { run(CheckRetryGame(info)); };
    ContentRoot->PageOpen("RES_ID_UIPageTitle_BundleDownload", {.stack = true, .sender = sender});
}

bool UIPageTitle_Main::IsOutdated(const std::string& requireVersion, const std::string& appVersion) {
    const char *needed = requireVersion.data(), *neededEnd = needed + requireVersion.size();
    const char *has = appVersion.data(), *hasEnd = has + appVersion.size();
    /// Takes the next part off a version. False when it isn't a number.
    auto next = [](const char*& at, const char* end, int& part) {
        auto [rest, error] = std::from_chars(at, end, part);
        if (error != std::errc() || (rest != end && *rest != '.')) return false;
        at = rest == end ? end : rest + 1;
        return true;
    };
    while (needed != neededEnd) {
        int a, b;
        if (!next(needed, neededEnd, a) || !next(has, hasEnd, b) || b > a) return false;
        if (b < a) return true;
    }
    return false;
}

bool UIPageTitle_Main::VersionCheck(const std::string& requireVersion) {
    if (!IsOutdated(requireVersion, AccountManager::AppVersion())) return false;
    run([this]() -> Routine {
        co_await notice(this, WORD_LIST::TITLE_UI_UPDATE_TITLE, WORD_LIST::TITLE_UI_UPDATE_MESSAGE);
        engine::openInBrowser(TQGameSettings::Instance()->androidStoreURL);
        playMovie("title_");
        isButtonEnable = true;
    });
    return true;
}
