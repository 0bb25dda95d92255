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

template <class Step> Routine UIView_DataUpdate::untilDone(State state, Step step) {
    _state = state;
    _isRetry = false;
    show();
    for (;;) {
        try {
            co_await step();
            co_return;
        } catch (const std::exception&) {
            TQDebug::LogError(withCauses(std::current_exception()));
        }
        _isRetry = true;
        show();
        co_await seconds(5);
    }
}

Routine UIView_DataUpdate::StartDataUpdate(Handle<TQSystemManager> system) {
    TQSystemManager::VersionInfo version;
    co_await untilDone(State::LoadVersionInfo, [&]() -> Routine {
        if (auto found = co_await system->GetVersionInfoObservable()) version = *found;
    });
    AppManager::DBVer = version.DBVer;

    co_await untilDone(State::DBUpdate, [&]() -> Routine {
        co_await TQDBManager::Instance().ConnectAllDBAsObservable(version.DBVer, false, [&](const std::string& name) {
            std::function<void()> updated;
            if (name == "main_resource_info" && !version.DBVer.empty())
                updated = [] { PrefsWrapper::SetInt(AppManager::DOWNLOAD_COMPLETE, 0), PrefsWrapper::Save(); };
            return updated;
        });
    });

    auto* usual = TQResourceBuildSettings::Instance();
    auto orElse = [](const std::string& signature, const std::string& otherwise) {
        return signature.empty() ? otherwise : signature;
    };
    const auto main = orElse(version.MainProjBundleSigneture, usual->MainBundleSubPathName);
    const auto resource = orElse(version.ResProjBundleSigneture, usual->SubBundleSubPathName);
    co_await untilDone(State::GetManifest, [&]() -> Routine {
        co_await TQResourceManager::Instance()->LoadSettingManifestAsObservable(main, resource);
    });
    _state = State::Finish;
    show();
}
