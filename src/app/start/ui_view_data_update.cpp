#include "app/start/ui_view_data_update.hpp"
#include "app/start/app_manager.hpp"
#include "core/settings/tq_resource_build_settings.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "engine/ui/event_listener.hpp"
#include "engine/ui/label.hpp"
#include "net/causes.hpp"
#include "net/database/tq_db_manager.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "resources/loading/tq_resource_manager.hpp"

COMPONENT(UIView_DataUpdate)

void UIView_DataUpdate::describe(Describe<UIView_DataUpdate> d) {
    d.field("_stateLabel", &UIView_DataUpdate::_stateLabel);
}

void UIView_DataUpdate::onCreate() {
    Object* area = object()->find("area");
    if (area) area->add<engine::UIEventListener>()->press.subscribe(this, [this] { onClickSubject.next(); });
}

void UIView_DataUpdate::show() {
    static const char* const steps[] = {"", WORD_LIST::DOWNLOAD_UI_NAME_VERSION_INFO, WORD_LIST::DOWNLOAD_UI_NAME_DATA,
                                        WORD_LIST::DOWNLOAD_UI_NAME_HEADER_DATA, ""};
    const std::string step = steps[int(_state)];
    if (_stateLabel)
        _stateLabel->setText(_isRetry       ? step + WORD_LIST::DOWNLOAD_UI_GET_DATA_FAILURE
                             : step.empty() ? ""
                                            : step + WORD_LIST::DOWNLOAD_UI_ACQUIRING);
}

void UIView_DataUpdate::begin(State state) {
    _state = state;
    _isRetry = false;
    show();
}

/// A failed try begins with the version list again: the server may have published other data since.
Routine UIView_DataUpdate::StartDataUpdate(Handle<TQSystemManager> system) {
    for (;;) {
        try {
            co_await update(system);
            break;
        } catch (const std::exception&) {
            TQDebug::LogError(withCauses(std::current_exception()));
        }
        _isRetry = true;
        show();
        co_await seconds(5);
    }
    begin(State::Finish);
}

Routine UIView_DataUpdate::update(Handle<TQSystemManager> system) {
    begin(State::LoadVersionInfo);
    TQSystemManager::VersionInfo version;
    if (auto found = co_await system->GetVersionInfoObservable()) version = *found;
    AppManager::DBVer = version.DBVer;

    begin(State::DBUpdate);
    co_await TQDBManager::Instance().ConnectAllDBAsObservable(version.DBVer, false, [&](const std::string& name) {
        std::function<void()> updated;
        if (name == "main_resource_info" && !version.DBVer.empty())
            updated = [] { PrefsWrapper::SetInt(AppManager::DOWNLOAD_COMPLETE, 0), PrefsWrapper::Save(); };
        return updated;
    });

    begin(State::GetManifest);
    auto* usual = TQResourceBuildSettings::Instance();
    auto orElse = [](const std::string& signature, const std::string& otherwise) {
        return signature.empty() ? otherwise : signature;
    };
    co_await TQResourceManager::Instance()->LoadSettingManifestAsObservable(
        orElse(version.MainProjBundleSigneture, usual->MainBundleSubPathName),
        orElse(version.ResProjBundleSigneture, usual->SubBundleSubPathName));
}
