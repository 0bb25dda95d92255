#include "features/title/ui_object_bundle_download.hpp"
#include "app/app_debug.hpp"
#include "app/start/app_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/settings/tq_resource_build_settings.hpp"
#include "core/word_list.hpp"
#include "net/causes.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "resources/loading/tq_data_parser_bundle_info.hpp"

COMPONENT(UIObjectBundleDownload)

UIObjectBundleDownload::Packages UIObjectBundleDownload::GetUnloadInfoList(const Packages& packages) {
    Packages missing;
    const bool main = TQGameSettings::Instance()->enableAssetBundle;
    for (auto& package : packages)
        if ((main || package->_parentBundle != TQResourceBuildSettings::Instance()->MainBundleID) &&
            !TQResourceManager::Instance()->isDownloadedBundle(package))
            missing.push_back(package);
    return missing;
}

UIObjectBundleDownload::Packages UIObjectBundleDownload::Missing(bool preload) {
    auto rows = TQDataParser_BundleInfo::Instance().ParseList();
    std::erase_if(rows, [preload](auto& row) { return row->_isPreLoad != preload; });
    return GetUnloadInfoList({rows.begin(), rows.end()});
}

bool UIObjectBundleDownload::IsAllThere() {
    if (!TQDataParser_BundleInfo::Instance().HasTable()) return false; // nobody knows
    const bool all = Missing(true).empty() && Missing(false).empty();
    PrefsWrapper::SetInt(AppManager::DOWNLOAD_COMPLETE, all);
    PrefsWrapper::Save();
    return all;
}

void UIObjectBundleDownload::SetUP(const Packages& packages) {
    _queList.assign(packages.begin(), packages.end());
    _loadFileCountMax = int(packages.size());
    _loadCompleteFileCount = 0;
}

void UIObjectBundleDownload::show() {
    _isComplete = _loadCompleteFileCount == _loadFileCountMax;
    _message = _isComplete ? WORD_LIST::DOWNLOAD_UI_COMPLETE
                           : std::to_string(_loadCompleteFileCount) + "/" + std::to_string(_loadFileCountMax);
    _progress = _loadFileCountMax ? float(_loadCompleteFileCount) / float(_loadFileCountMax) : 1;
}

void UIObjectBundleDownload::StartDownload() {
    run(fetchQueued());
    show();
}

void UIObjectBundleDownload::DownloadRequestAll() {
    _allAtOnce = true;
    while (!_queList.empty() && _failed.empty()) run(fetchQueued());
    show();
}

/// Takes one after the other from the queue. After a failure none is begun, and the last of these routines asks for
/// all.
Routine UIObjectBundleDownload::fetchQueued() {
    ++_fetching;
    while (!_queList.empty() && _failed.empty()) {
        const auto package = _queList.front();
        _queList.pop_front();
        try {
            co_await TQResourceManager::Instance()->downloadBundleFilesObservable(package);
            ++_loadCompleteFileCount;
            show();
        } catch (const std::exception&) {
            AppDebug::LogError(withCauses(std::current_exception()));
            _failed.push_back(package);
        }
    }
    if (--_fetching || _failed.empty()) co_return;

    try {
        co_await askToRetry(WORD_LIST::DOWNLOAD_UI_FAILURE_RETRY);
    } catch (const Declined&) { // the server may have published other packages since the start
        AppManager::Restert();
        throw;
    }
    _queList.insert(_queList.begin(), _failed.begin(), _failed.end());
    _failed.clear();
    _allAtOnce ? DownloadRequestAll() : StartDownload();
}
