#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/tq_debug.hpp"
#include "core/util/web_address.hpp"
#include "core/word_list.hpp"
#include "engine/io/browser.hpp"
#include "engine/io/web.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/widget.hpp"
#include "engine/window/application.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/text_page.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"
#include "ui/screens.hpp"
#include <cmath>
#include <fmt/format.h>
#include <set>

COMPONENT(UIPageCommon_WebViewDialog)

using WebDialog = UIPageCommon_WebViewDialog;

namespace {

constexpr auto userAgent = "Mozilla/5.0 (iPhone; CPU iPhone OS 7_1_2 like Mac OS X) AppleWebKit/537.51.2 (KHTML, like "
                           "Gecko) Version/7.0 Mobile/11D257 Safari/9537.53";

/// A web view gives its page `tellApplication`.
constexpr auto listeners =
    R"(for (const [event, message] of [["load", "LoadSuccess"], ["offline", "Offline"], ["error", "LoadError"]])
    window.addEventListener(event, () => tellApplication(message));)";

std::set<std::string> exceptionURLList, screenChangePermissionList{SCREEN_LIST::MYPAGE};

bool isExceptionURL(const std::string& url) {
    return !URL_LIST::IsGamePage(url) ||
           std::ranges::any_of(exceptionURLList, [&](auto& start) { return url.starts_with(start); });
}

} // namespace

void WebDialog::describe(Describe<WebDialog> d) {
    d.field("webViewWidget", &WebDialog::webViewWidget)
        .field("page", &WebDialog::page)
        .field("loadWaitPanel", &WebDialog::loadWaitPanel);
}

void WebDialog::addExceptionURL(const std::string& url) { exceptionURLList.insert(url); }
void WebDialog::addScreenChangePermission(const std::string& resID) { screenChangePermissionList.insert(resID); }

bool WebDialog::openDialog(TQUIContentManager& pages, const std::string& url, Callback callbackAction) {
    if (isExceptionURL(url)) {
        auto answered = [=](bool yes) {
            if (!yes) return;
            const bool shown = engine::openInBrowser(URL_LIST::WithUserInfo(url));
            if (callbackAction) callbackAction(shown ? LOAD_SUCCESS_MESSAGE : LOAD_EROOR_MESSAGE);
        };
        UIPageCommon_YesNoDialog::openDialog(pages, WORD_LIST::CONFIRMATION_TITLE,
                                             WORD_LIST::WEB_VIEW_UI_OPEN_BROWSER_CONFIRMATION, "", answered);
        return false;
    }
    auto sender = std::make_shared<WebViewSender>();
    sender->url = URL_LIST::WithUserInfo(url);
    sender->callbackAction = std::move(callbackAction);
    return pages.PageOpenOverFrame(RES_ID_DIALOG, {.sender = sender});
}

engine::WebView::Margins WebDialog::margins() const {
    auto& screen = Application::of(*this).canvas.screen();
    const Vec3 middle = webViewWidget->object()->position();
    const Vec2 half = webViewWidget->size() * 0.5f;
    const Vec2 from = screen.toScreen({middle.x - half.x, middle.y + half.y});
    const Vec2 to = screen.toScreen({middle.x + half.x, middle.y - half.y});
    return {int(std::ceil(from.x)), int(std::ceil(from.y)), screen.width() - int(to.x), screen.height() - int(to.y)};
}

Routine WebDialog::UIInit() {
    _sender = NeedSenderObject<WebViewSender>();
    auto& screen = Application::of(*this).canvas.screen();
    const auto free = margins();
    const auto url =
        fmt::format("{}{}w={}&h={}&b=1", _sender->url, _sender->url.find('?') == std::string::npos ? '?' : '&',
                    screen.width() - free.left - free.right, screen.height() - free.top - free.bottom);
    webViewObject = engine::makeWebView(userAgent);
    if (webViewObject->embedded()) {
        webViewObject->messages.subscribe(this, [this](const std::string& message) { hear(message); });
        webViewObject->setMargins(free);
        if (!webViewObject->load(url)) hear(LOAD_EROOR_MESSAGE);
        webViewObject->runScript(listeners);
    } else
        run(loadAsText(url));
    co_await nextFrame();
}

Routine WebDialog::loadAsText(std::string url) {
    const auto reply = *co_await engine::WebRequest{.url = url, .timeout = 10, .mostBytes = 1 << 20}.send();
    loadWaitPanel->setActive(false);
    if (reply.ok()) {
        page->Show(reply.body);
        updateButtonDelegate();
    } else
        TQDebug::LogError(placeOf(url) + ": " + reply.error);
    hear(reply.ok() ? LOAD_SUCCESS_MESSAGE : reply.status ? LOAD_EROOR_MESSAGE : LOAD_OFFLINE_MESSAGE);
}

void WebDialog::OnShowStart() {
    UIAnimatorPageAppBase::OnShowStart();
    if (webViewObject->embedded()) loadWaitPanel->setActive(false);
    webViewObject->setVisible(!_failed);
}

void WebDialog::OnCloseStart() {
    webViewObject->setVisible(false); // it lies above all that the game draws
    UIAnimatorPageAppBase::OnCloseStart();
}

void WebDialog::hear(const std::string& message) {
    if (message == LOAD_OFFLINE_MESSAGE)
        run(giveUp(WORD_LIST::WEB_VIEW_UI_NETWORK_ERROR_MESSAGE1));
    else if (message == LOAD_EROOR_MESSAGE)
        run(giveUp(WORD_LIST::WEB_VIEW_UI_NETWORK_ERROR_MESSAGE2));
    else if (auto at = message.find(SCREEN_CHANGE_MESSAGE); at != message.npos) {
        const auto screen = std::string(message).erase(at, SCREEN_CHANGE_MESSAGE.size());
        if (screenChangePermissionList.contains(screen)) run(leaveFor(screen));
    } else if (message != LOAD_SUCCESS_MESSAGE)
        engine::openInBrowser(message);
    if (_sender->callbackAction) _sender->callbackAction(message);
}

Routine WebDialog::leaveFor(std::string screen) {
    co_await whenFree(this);    // a page may lead on while it still opens
    ContentRoot->BackPageAll(); // that screen may be this one, and then stays as it is
    // From the shop at a battle's end he comes back to that end, which leads on to what he has earned, or else there.
    if (TQUISystemManager::Instance()->CurrentSceneName() == SCREEN_LIST::MAIN_GAME)
        ContentRoot->Stack().set(WANTED_SCREEN, screen);
    else
        TQUISystemManager::setScreenChange(screen);
}

Routine WebDialog::giveUp(std::string why) {
    if (std::exchange(_failed, true)) co_return;
    webViewObject->setVisible(false);
    co_await notice(this, WORD_LIST::WEB_VIEW_UI_NETWORK_ERROR_TITLE, why);
    Close();
}

void WebDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "btn_back") return Close();
    const std::string target = page->TargetOf(button);
    if (target.empty()) return;
    const bool onServer = target.find(':') == target.npos && !target.starts_with(SCREEN_CHANGE_MESSAGE);
    hear(onServer ? TQGameSettings::GetCurrentApiBaseURL() + target : target);
}
