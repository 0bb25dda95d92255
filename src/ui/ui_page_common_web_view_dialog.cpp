#include "ui/ui_page_common_web_view_dialog.hpp"
#include "core/ui/tq_ui_content_manager.hpp"
#include "engine/io/web.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"

COMPONENT(UIPageCommon_WebViewDialog)

void UIPageCommon_WebViewDialog::describe(Describe<UIPageCommon_WebViewDialog> d) {
    d.field("pageText", &UIPageCommon_WebViewDialog::pageText).field("page", &UIPageCommon_WebViewDialog::page);
}

bool UIPageCommon_WebViewDialog::openDialog(TQUIContentManager& pages, URL_DEF page) {
    auto sender = std::make_shared<Sender>();
    sender->_url = URL_LIST::GetURL(page);
    return pages.PageOpenOverFrame(RES_ID_DIALOG, {.sender = sender});
}

Routine UIPageCommon_WebViewDialog::UIInit() {
    pageText->setPlain(true);
    show("読み込んでいます…");
    run(load(NeedSenderObject<Sender>()->_url));
    co_await nextFrame();
}

Routine UIPageCommon_WebViewDialog::load(std::string url) {
    auto reply = co_await engine::WebRequest::get(url).send();
    const bool there = reply && reply->ok();
    show(there ? reply->body : "ページを読み込めませんでした。\n通信状態をお確かめください。");
}

void UIPageCommon_WebViewDialog::show(std::string text) {
    pageText->setText(std::move(text));
    page->resetPosition();
}

void UIPageCommon_WebViewDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "btn_back") Close();
}
