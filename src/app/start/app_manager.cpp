#include "app/start/app_manager.hpp"
#include "app/account_manager.hpp"
#include "app/app_click_sounds.hpp"
#include "app/app_debug.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/app_resolution_changer.hpp"
#include "app/built_in.hpp"
#include "app/start/app_ui_managers.hpp"
#include "app/start/application_quit_yes_no_dialog.hpp"
#include "app/start/ui_view_data_update.hpp"
#include "app/tutorial/app_novice_mission_manager.hpp"
#include "app/tutorial/app_tips_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/settings/secrets.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/system_error_manager.hpp"
#include "core/util/upper_case.hpp"
#include "engine/io/files.hpp"
#include "engine/scenes.hpp"
#include "engine/window/application.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/tq_stack_manager.hpp"
#include "pages/tq_ui_fader_object_base.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "resources/minis/figure_data.hpp"
#include "services/icon_badge_cleaner_binding.hpp"
#include "services/local_push.hpp"
#include "services/twitter.hpp"
#include <fmt/format.h>

COMPONENT(AppManager)

void AppManager::describe(Describe<AppManager> d) {
    d.base<TQSystemManager>()
        .field("_ReleaseBootSceneName", &AppManager::_ReleaseBootSceneName)
        .field("_updateViewSeconds", &AppManager::_updateViewSeconds)
        .field("GUIRootMain", &AppManager::GUIRootMain)
        .field("MaskObject", &AppManager::MaskObject);
}

static AppManager* root() { return static_cast<AppManager*>(TQSystemManager::Instance().get()); }

void AppManager::Restert() {
    if (engine::Scenes::now) engine::Scenes::now->load("boot");
}

void AppManager::SetFrameLate(AppDefine::FPS_LEVEL level) {
    if (root()) engine::Application::of(*root()).framesPerSecond = AppDefine::AppDefineFunctions::GetFrameLate(level);
}

Vec2 AppManager::TouchScreenPos() { return engine::Pointer::of(*root()).position(); }
bool AppManager::IsTouchNow() { return engine::Pointer::of(*root()).held(); }
bool AppManager::IsTouchTimingNow() { return engine::Pointer::of(*root()).began(); }

std::string AppManager::GetFilePathToResourceID(AppDefine::RESOURCE_TYPE type, const std::string& filepath, int subId) {
    /// What stands before and after the path, and how a number other than 0 is added.
    static constexpr struct {
        const char *before, *after, *numbered;
    } rows[] = {
        {"MYPAGESCREEN_I", "_ICO_{0:D2}", "_ICO_{:02}"},
        {"COMMONUI_ICO_TICKET_I", "", ""},
        {"I", "_ICON", "_ICON"},
        {"I", "_FULL", "_FULL"},
        {"I", "_DETAIL", "_DETAIL"},
        {"I", "_ICON", "_ICON"},
        {"I", "_SPDICON", "_SPDICON"},
        {"I", "_CUTIN", "_CUTIN"},
        {"I", "_{1:D2}_CUTIN", "_{:02}_CUTIN"},
        {"I", "_DETAIL", "_DETAIL"},
        {"I", "_FULL", "_FULL"},
        {"I", "_BATTLE", "_BATTLE"},
        {"I", "_UV", "_UV"},
        {"I", "_STEP", "_STEP"},
        {"I", "_BATTLE", "_BATTLE"},
        {"I", "_BATTLE", "_BATTLE"},
        {"", "_MYROOM_PVP", "_MYROOM_PVP"},
        {"I", "", ""},
    };
    if (filepath.empty() || std::size_t(type) >= std::size(rows)) return {};
    auto& row = rows[int(type)];
    return upperCase("RES_ID_" +
                     (row.before + filepath + (subId ? fmt::format(fmt::runtime(row.numbered), subId) : row.after)));
}

// ---- the start

void AppManager::onStart() {
    engine::Pointer::of(*this).back.subscribe(this, ApplicationQuit_YesNoDialog::Ask);
    engine::Application::of(*this).mayClose = ApplicationQuit_YesNoDialog::MayClose;
    run(startUp());
}

/// Is the next screen or its page on its way, and nothing there yet?
static bool preparesPage() {
    auto prepares = [](const TQUIContentManager& pages) {
        const auto page = pages.CurrentPage();
        return !page || !page->IsInitComplete();
    };
    auto system = TQUISystemManager::Instance();
    if (!system) return false;
    auto& screens = system->CacheStackManager();
    const auto* pages = screens.CurrentPage() ? screens.CurrentPage()->get<TQUIContentManager>() : nullptr;
    return prepares(screens) || (pages && prepares(*pages));
}

/// The game starts whatever the device says to these.
static void prepareNotifications() {
    try {
        if (!LocalPush::PushObject().mayOverlay()) LocalPush::PushObject().askForOverlay(false);
    } catch (const std::exception& e) {
        AppDebug::LogError(std::string("1 : ") + e.what());
    }
    try {
        IconBadgeCleanerBinding::Clean();
    } catch (const std::exception& e) {
        AppDebug::LogError(std::string("アプリアイコンバッジの消去に失敗 : ") + e.what());
    }
}

/// For what the game can't go on without. False when the player is told instead that it can't be written.
static bool savePreferences() {
    try {
        PrefsWrapper::Save();
        return true;
    } catch (const engine::FileError& e) {
        AppDebug::LogError(e.what());
        SystemErrorManager::OpenForFile(std::current_exception());
        return false;
    }
}

Routine AppManager::startUp() {
    co_await nextFrame();
    TwitterConnector::Twitter::ConsumerKey = Secrets::Get().twitterConsumerKey;
    TwitterConnector::Twitter::ConsumerSecret = Secrets::Get().twitterConsumerSecret;
    TQDBManager::Instance().CloseAll();
    TQAssetBundleLoader::expire(12'960'000);
    engine::Application::of(*this).sleepsAfter = SLEEP_TIMEOUT_SEC;
    SetFrameLate(AppDefine::NORMAL);
    engine::Application::of(*this).prepares = preparesPage;
    object()->add<TQResourceManager>();
    object()->add<TQAudioManager>();

    // After an update of the application its packages are asked for again.
    const auto version = TQGameSettings::Instance()->BundleVersion;
    if (PrefsWrapper::GetString(LATEST_VERSION_NUMBER) != version) PrefsWrapper::SetInt(DOWNLOAD_COMPLETE, 0);
    PrefsWrapper::SetString(LATEST_VERSION_NUMBER, version);
    if (!savePreferences()) co_return;

    if (auto boards = builtInTemplate("templates/UIMaskBoards")) boards->make(*MaskObject->object()->parent());
    co_await updateData();
    addManagers();
    prepareNotifications();
    _isInit = true;
    co_await until([] { return TQUtil_DataRecorder::IsInit(); });
    co_await nextFrame();
    applySettings();
}

Routine AppManager::updateData() {
    auto fade = [this](bool fill) -> Routine {
        MaskObject->setFaderModeFill(fill);
        co_await until([this] { return MaskObject->isIdle(); });
    };
    auto shown = builtInTemplate("Release/105_Boot/UIView_DataUpdate");
    Handle<UIView_DataUpdate> view;
    if (shown) view = CreateWork(*shown, *GUIRootMain)->get<UIView_DataUpdate>();
    if (!view) view = CreateWork("UIView_DataUpdate", *GUIRootMain)->add<UIView_DataUpdate>(); // plain, but it works
    co_await nextFrame();
    MaskObject->setFaderModeFill(false);
    co_await view->StartDataUpdate(this);
    co_await until([this] { return MaskObject->isIdle(); });

    bool leaves = false;
    Scope closing(this);
    view->OnClickObservable().subscribe(&closing, [&] { leaves = true; });
    engine::after(_updateViewSeconds).subscribe(&closing, [&] { leaves = true; });
    co_await until([&] { return leaves; });
    co_await fade(true);
    view->object()->destroy();
}

void AppManager::addManagers() {
    object()->add<TQStackManager>();
    object()->add<AppGNaviStaticParam>();
    object()->add<AppTutorialManager>();
    object()->add<AppTipsManager>();
    object()->add<AppNoviceMissionManager>();
    object()->add<AppKpiManager>();
    object()->add<AppClickSounds>();
    if (auto mask = builtInTemplate("templates/UIMask")) mask->make(*MaskObject->object()->parent());
    if (auto sparks = builtInTemplate("templates/UITouchEffects")) sparks->make(*MaskObject->object()->parent());
    auto* pages = object()->add<AppUIContentManager>();
    pages->AddFader(MaskObject);
    pages->SetTransRoot(GUIRootMain);
    const auto& settings = *TQGameSettings::Instance();
    const bool debugs = settings.bootToDebugMenu && settings.currentEnvironment != ENVIRONMENT_KIND::PRODUCTION;
    object()->add<AppUISystemManager>()->BootSceneName(debugs ? "RES_ID_UISCREENDEBUG" : _ReleaseBootSceneName);

    TQAudioManager::SetMasterVolumeAtType(AUDIO_TYPE::BGM, 0.8f);
    TQAudioManager::SetMasterVolumeAtType(AUDIO_TYPE::SE, 0.8f);
    TQAudioManager::SetMasterVolumeAtType(AUDIO_TYPE::VOICE, 1);
    // What most screens show, and what is slow to read, is read once.
    for (auto id : {"RES_ID_COMMONUIATLAS", "RES_ID_TEXCOMMONUIATLAS", "RES_ID_MGSPRITES_UNITICON_0_ATLAS",
                    "RES_ID_MGSPRITES_UNITICON_1_ATLAS", "RES_ID_MGSPRITES_UNITICON_2_ATLAS",
                    "RES_ID_MGSPRITES_UNITICON_3_ATLAS", "RES_ID_MGSPRITES_UNITICON_0", "RES_ID_MGSPRITES_UNITICON_1",
                    "RES_ID_MGSPRITES_UNITICON_2", "RES_ID_MGSPRITES_UNITICON_3", "RES_ID_UIOVERPAGEGNAVI_MAIN",
                    "RES_ID_UICOMMONOBJECT_CHARACTERTHUMBNAIL", "RES_ID_PUPPET"})
        TQResourceManager::Instance()->SetEternalyCacheResID(id);
    FigureData::readAhead("puppet");
}

void AppManager::applySettings() {
    auto& account = AccountManager::Instance();
    const auto apply = [&account] {
        SetFrameLate(account.OtherFPS);
        AppResolutionChanger::SetResolution(account.HighQualityEnable);
    };
    apply();
    account.restored.subscribe(this, apply); // it has its own
    if (!account.IsVolumeReseted) {
        account.IsVolumeReseted = true;
        account.SEVolume = 50;
        account.BgmVolume = 50;
        account.VoiceVolume = 100;
    }
    // An account that isn't on the disk is gone with the window.
    engine::merge<std::string>({account.UserID.skip(1), account.Password.skip(1)}).subscribe(this, savePreferences);

    // The player's volumes, now and whenever he changes one.
    auto follow = [this](AccountSetting<int>& volume, AUDIO_TYPE type) {
        volume.subscribe(
            this, [&volume, type] { TQAudioManager::SetVolumeAtTypeOptionSetting(type, float(volume.value()) / 100); });
    };
    follow(account.BgmVolume, AUDIO_TYPE::BGM);
    follow(account.SEVolume, AUDIO_TYPE::SE);
    follow(account.VoiceVolume, AUDIO_TYPE::VOICE);
}
