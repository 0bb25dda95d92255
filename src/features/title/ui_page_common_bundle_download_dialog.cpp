#include "features/title/ui_page_common_bundle_download_dialog.hpp"
#include "app/start/app_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "engine/window/application.hpp"
#include "pages/tq_stack_manager.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

COMPONENT(UIPageCommon_BundleDownloadDialog)

void UIPageCommon_BundleDownloadDialog::describe(Describe<UIPageCommon_BundleDownloadDialog> d) {
    d.field("_labelMessage", &UIPageCommon_BundleDownloadDialog::_labelMessage)
        .field("_labelNetworkTips", &UIPageCommon_BundleDownloadDialog::_labelNetworkTips)
        .field("_messageLabel", &UIPageCommon_BundleDownloadDialog::_messageLabel)
        .field("_nameLabel", &UIPageCommon_BundleDownloadDialog::_nameLabel)
        .field("_slider", &UIPageCommon_BundleDownloadDialog::_slider);
}

bool UIPageCommon_BundleDownloadDialog::openNotice(TQUIContentManager& pages) {
    return UIPageCommon_OkDialog::openDialog(pages, WORD_LIST::DOWNLOAD_UI_RESOURCES_DOWNLOAD_TITLE,
                                             WORD_LIST::DOWNLOAD_UI_RESOURCES_DOWNLOAD_MESSAGE);
}

bool UIPageCommon_BundleDownloadDialog::openDialog(TQUIContentManager& pages, UIObjectBundleDownload::Packages packages,
                                                   std::function<void()> loadFinishEvent, bool isDownloadAll) {
    auto sender = std::make_shared<Sender>();
    sender->loadFinishEvent = std::move(loadFinishEvent);
    sender->loadTargetBundleInfoList = std::move(packages);
    sender->isDownloadAll = isDownloadAll;
    return openDialogOrLog(pages, RES_ID_DIALOG, sender,
                           "UIPageCommon_BundleDownloadDialog.openDialog : ダイアログのオープンに失敗");
}

Routine UIPageCommon_BundleDownloadDialog::UIInit() {
    auto sender = NeedSenderObject<Sender>();
    _labelNetworkTips->setText(WORD_LIST::DOWNLOAD_UI_CAUTION_SMARTPHONE);
    _downloader = object()->add<UIObjectBundleDownload>();
    _downloader->SetUP(sender->loadTargetBundleInfoList);
    if (sender->isDownloadAll)
        _downloader->DownloadRequestAll();
    else
        _downloader->StartDownload();
    run(showTips());
    run(end());
    co_await nextFrame();
}

void UIPageCommon_BundleDownloadDialog::UIUpdate() {
    if (!_downloader) return;
    _labelMessage->setText(_downloader->Message());
    _slider->setValue(_downloader->Progress());
}

Routine UIPageCommon_BundleDownloadDialog::showTips() {
    auto tips = TQStackManager::get<List<API_system_initialize::downloadTipsInfo>>();
    if (!tips || tips->empty()) co_return;
    for (std::size_t i = 0;; i = (i + 1) % tips->size()) {
        _messageLabel->setText((*tips)[i]->TEXT);
        _nameLabel->setText((*tips)[i]->SIGNATURE);
        co_await seconds(4);
    }
}

Routine UIPageCommon_BundleDownloadDialog::end() {
    struct Awake { // also when the title comes instead
        engine::Application& application;
        ~Awake() { application.sleepsAfter = AppManager::SLEEP_TIMEOUT_SEC; }
    } awake{engine::Application::of(*this)};
    awake.application.sleepsAfter = 0;
    co_await until([this] { return _downloader->IsComplete(); });
    co_await whenFree(this);
    if (auto& finished = NeedSenderObject<Sender>()->loadFinishEvent) finished();
    Close();
}
