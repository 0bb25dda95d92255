#include "ui/ui_page_common_boot_tips.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"

COMPONENT(UIPageCommon_BootTips)

void UIPageCommon_BootTips::describe(Describe<UIPageCommon_BootTips> d) {
    d.field("_labelMessage", &UIPageCommon_BootTips::_labelMessage)
        .field("_labelNetworkTips", &UIPageCommon_BootTips::_labelNetworkTips)
        .field("_nextButtonLabel", &UIPageCommon_BootTips::_nextButtonLabel)
        .field("_slider", &UIPageCommon_BootTips::_slider)
        .field("_nextButton", &UIPageCommon_BootTips::_nextButton)
        .field("gaugeRoot", &UIPageCommon_BootTips::gaugeRoot);
}

Routine UIPageCommon_BootTips::UIInit() {
    _sender = GetSenderObject<Sender>();
    _labelNetworkTips->setText("データをダウンロード中　Wi-Fiに接続することをおすすめします");
    co_await nextFrame();
}

void UIPageCommon_BootTips::UIUpdate() {
    auto downloader = _sender ? _sender->_downloader : nullptr;
    if (!downloader) return;
    _labelMessage->setText(downloader->Message());
    _slider->setValue(downloader->Progress());
    if (!downloader->IsComplete() || _nextButton->object()->active()) return;
    _nextButton->object()->setActive(true);
    gaugeRoot->setActive(false);
    _labelNetworkTips->setText("");
}

void UIPageCommon_BootTips::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "NextButton") Close();
}
