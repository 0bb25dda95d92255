#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "core/word_list.hpp"
#include "engine/io/browser.hpp"
#include "engine/io/web.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"
#include <sstream>

COMPONENT(UIPageCommon_WebViewDialog)

void UIPageCommon_WebViewDialog::describe(Describe<UIPageCommon_WebViewDialog> d) {
    using Self = UIPageCommon_WebViewDialog;
    d.field("page", &Self::page).field("loadWaitPanel", &Self::loadWaitPanel);
    d.field("pageTitle", &Self::pageTitle).field("pageHeading", &Self::pageHeading).field("pageText", &Self::pageText);
}

bool UIPageCommon_WebViewDialog::openDialog(TQUIContentManager& pages, const std::string& url,
                                            Callback callbackAction) {
    if (!URL_LIST::IsGamePage(url)) {
        UIPageCommon_YesNoDialog::openDialog(pages, WORD_LIST::CONFIRMATION_TITLE,
                                             WORD_LIST::WEB_VIEW_UI_OPEN_BROWSER_CONFIRMATION, "", [=](bool yes) {
                                                 if (!yes) return;
                                                 const bool shown = engine::openInBrowser(URL_LIST::WithUserInfo(url));
                                                 if (callbackAction)
                                                     callbackAction(shown ? LOAD_SUCCESS_MESSAGE : LOAD_EROOR_MESSAGE);
                                             });
        return false;
    }
    auto sender = std::make_shared<WebViewSender>();
    sender->url = URL_LIST::WithUserInfo(url), sender->callbackAction = std::move(callbackAction);
    return pages.PageOpenOverFrame(RES_ID_DIALOG, {.sender = sender});
}

Routine UIPageCommon_WebViewDialog::UIInit() {
    run(load(NeedSenderObject<WebViewSender>()));
    co_await nextFrame();
}

Routine UIPageCommon_WebViewDialog::load(Ref<WebViewSender> sender) {
    auto request = engine::WebRequest::get(sender->url);
    request.timeout = 10;
    const auto reply = co_await request.send();
    const bool there = reply && reply->ok();
    loadWaitPanel->setActive(false);
    if (there) show(reply->body);
    if (sender->callbackAction) sender->callbackAction(there ? LOAD_SUCCESS_MESSAGE : LOAD_EROOR_MESSAGE);
    if (there) co_return;
    co_await notice(this, WORD_LIST::WEB_VIEW_UI_NETWORK_ERROR_TITLE, WORD_LIST::WEB_VIEW_UI_NETWORK_ERROR_MESSAGE2);
    Close();
}

void UIPageCommon_WebViewDialog::show(const std::string& text) {
    constexpr float betweenLines = 12, emptyLine = 27;
    float top = 0;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        if (line.ends_with('\r')) line.pop_back();
        if (line.empty()) {
            top -= emptyLine;
            continue;
        }
        auto like = pageText;
        if (line.starts_with("# "))
            like = pageTitle, line.erase(0, 2);
        else if (line.starts_with("## "))
            like = pageHeading, line.erase(0, 3);
        auto* made = CreateWork(*like->object(), *page->object());
        made->setActive(true);
        auto* label = made->get<UILabel>();
        label->setPlain(true);
        label->setText(line);
        const float height = label->printedSize().y;
        made->setPosition({0, top - height / 2, 0});
        top -= height + betweenLines;
    }
    page->resetPosition();
}

void UIPageCommon_WebViewDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "btn_back") Close();
}
