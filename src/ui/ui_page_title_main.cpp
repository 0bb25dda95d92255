#include "ui/ui_page_title_main.hpp"
#include "app/account_manager.hpp"
#include "app/app_manager.hpp"
#include "app/app_sound.hpp"
#include "app/app_tutorial_manager.hpp"
#include "app/session.hpp"
#include "core/ui/load_sequence_handler.hpp"
#include "core/ui/tq_stack_manager.hpp"
#include "core/ui/tq_ui_system_manager.hpp"
#include "core/ui/ui_mask_dialog_sender.hpp"
#include "core/ui/web_api_call_handler.hpp"
#include "core/util/upper_case.hpp"
#include "engine/io/browser.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "features/home/banner_info.hpp"
#include "net/prefs_wrapper.hpp"
#include "resources/tq_asset_bundle_loader.hpp"
#include "resources/tq_audio_manager.hpp"
#include "resources/tq_game_settings.hpp"
#include "ui/screens.hpp"
#include "ui/ui_object_bundle_download.hpp"
#include "ui/ui_page_common_ok_dialog.hpp"
#include "ui/ui_page_common_web_view_dialog.hpp"
#include "ui/ui_page_common_yes_no_dialog.hpp"
#include "ui/ui_page_title_bundle_download.hpp"
#include <algorithm>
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
        .field("menu", &UIPageTitle_Main::menu);
}

static bool hasAccount() { return !AccountManager::Instance().UserID.get().empty(); }

Routine UIPageTitle_Main::UIInit() {
    using Initialize = API_system_initialize::result;
    co_await LoadSequenceHandler({std::make_shared<WebAPICallHandler<Initialize>>([this](
                                                                                      const Ref<Initialize>& result) {
        apiResult = result;
        TQStackManager::set(result->downloadTipsList);
    })}).AsObservable();
    if (hasAccount()) co_await CheckSession();
    showAccount();
    co_await UIPageCommon_MovieViewer::UIInit();
    playMovie("title_");
    if (!apiResult) co_return;
    if (!apiResult->titleBackgraoundFilePath.empty())
        movieObject->switchTexture("movie_Title/movie_Title_rep_1",
                                   "RES_ID_I" + upperCase(apiResult->titleBackgraoundFilePath) + "_REP");
    if (!apiResult->titleBgmFilePath.empty()) TQAudioManager::Play("RES_ID_" + upperCase(apiResult->titleBgmFilePath));
}

void UIPageTitle_Main::playMovie(const std::string& part) {
    movieObject->clip(TQMovieObjectBase::ROOT_INSTANCE_NAME)
        .playFrom(part + std::to_string(apiResult ? apiResult->titlePatternDiv : 0));
}

Routine UIPageTitle_Main::CheckSession() {
    if (co_await Session::Check()) {
        auto state = AppGNaviStaticParam::Instance();
        state->run(state->StartGetGlobalInfoSequence()); // the title doesn't wait for it
        co_return;
    }
    AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogOKSender>(
        "エラー", "認証に失敗しました。\nアプリを再起動します。", [] { AppManager::Restert(); }));
}

bool UIPageTitle_Main::OnStateIdle_OtherPageOpenCheck() {
    showAccount();
    return UIPageCommon_MovieViewer::OnStateIdle_OtherPageOpenCheck();
}

void UIPageTitle_Main::showAccount() {
    _labelGameVersion->setText("ver  " + TQGameSettings::Instance()->BundleVersion);
    _labelUserID->setText(hasAccount() ? "User ID " + AccountManager::Instance().UserID.get() : "");
    for (auto& button : _loginButtonList)
        if (button) button->setActive(!hasAccount());
    _btGridRoot->reposition();
}

void UIPageTitle_Main::UIButtonClicked(engine::UIButton& button) {
    if (!isButtonEnable) return;
    const std::string& name = button.name();
    if (name == "btMenu")
        toggleMenu();
    else if (name == "btNext") {
        isButtonEnable = false;
        AppSound::PlaySE(AppSound::SEID::GAME_START);
        playMovie("LoadFin_");
        if (hasAccount())
            run(CheckRegistAPI());
        else
            AppTutorialManager::Instance()->StartTutorial(*ContentRoot);
    } else if (name == "btContact")
        engine::openInBrowser(URL_LIST::WithUserInfo(URL_LIST::GetURL(URL_DEF::INQUIRY)));
    else if (name == "btOfficialSite")
        engine::openInBrowser(URL_LIST::GetURL(URL_DEF::OFFICIAL_SITE));
    else if (name == "btMigration")
        ContentRoot->PageOpen("RES_ID_UIPAGECOMMON_SENDMIGRATIONCODE", {.stack = true});
    else if (name == "btCacheClear")
        clearCache();
}

void UIPageTitle_Main::toggleMenu() { menu->setActive(!menu->active()); }

void UIPageTitle_Main::clearCache() {
    UIPageCommon_YesNoDialog::openDialog(
        *ContentRoot, "キャッシュクリア",
        "ダウンロード済みのリソースの\nキャッシュデータをクリアします。\n\n(※ゲームデータは削除されません)",
        [](bool yes) {
            if (!yes) return;
            TQAssetBundleLoader::Instance().allForceUnload();
            TQAssetBundleLoader::expire(0);
            PrefsWrapper::SetInt(AppManager::DOWNLOAD_COMPLETE, 0);
        });
}

Routine UIPageTitle_Main::CheckRegistAPI() {
    using Info = API_common_getGlobalInfo::result;
    Ref<Info> info;
    co_await LoadSequenceHandler({std::make_shared<WebAPICallHandler<Info>>([&](const Ref<Info>& result) {
        info = result;
    })}).AsObservable();
    if (!info) co_return; // maintenance
    auto& banners = BannerInfo::StackBannerInfoList();
    banners.clear();
    std::ranges::transform(info->bannerList, std::back_inserter(banners), BannerInfoMapper::ToBannerInfo);
    if (VersionCheck(info->requireVersion)) co_return;
    if (UIObjectBundleDownload::IsAllThere()) co_return CheckRetryGame();
    auto sender = std::make_shared<UIPageTitle_BundleDownload::Sender>();
    sender->finishEvent = [this] { CheckRetryGame(); };
    co_await whenFree(this);
    ContentRoot->PageOpen("RES_ID_UIPageTitle_BundleDownload", {.stack = true, .sender = sender});
}

/// Where the player was: in the tutorial, or at home.
void UIPageTitle_Main::CheckRetryGame() {
    auto tutorial = AppTutorialManager::Instance();
    if (!tutorial->IsTutorialEnd())
        tutorial->StartTutorial(*ContentRoot);
    else
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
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
    if (!IsOutdated(requireVersion, AccountManager::Instance().getAppVersion())) return false;
    UIPageCommon_OkDialog::openDialog(*ContentRoot, "アプリ更新のお知らせ",
                                      "新しいバージョンのアプリが\nリリースされました\n\nアップデートをご確認ください",
                                      [this] {
                                          isButtonEnable = true;
                                          engine::openInBrowser(URL_LIST::GetURL(URL_DEF::OFFICIAL_SITE));
                                      });
    return true;
}
