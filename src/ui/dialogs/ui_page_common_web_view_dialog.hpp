#pragma once
#include "core/widgets.hpp"
#include "engine/io/web_view.hpp"
#include "services/url_list.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class TextPage;

/// Shows a page of the game server, to read and scroll: in the device's web view, or as a `TextPage` where it has none.
///
/// The page may send messages: one of those below, or an address for the browser.
class UIPageCommon_WebViewDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_WEBVIEWDIALOG";
    /// Under this name the battle's pages keep in their `Stack()` to which screen he wants when the battle has ended.
    static constexpr const char* WANTED_SCREEN = "wantedScreen";
    static constexpr const char *LOAD_SUCCESS_MESSAGE = "LoadSuccess", *LOAD_EROOR_MESSAGE = "LoadError",
                                *LOAD_OFFLINE_MESSAGE = "Offline";
    static constexpr std::string_view SCREEN_CHANGE_MESSAGE = "[ScreenChange]"; ///< with the screen's id

    /// Hears every message.
    using Callback = std::function<void(const std::string& message)>;
    struct WebViewSender : SenderBase {
        std::string url;
        Callback callbackAction;
    };

    static void describe(Describe<UIPageCommon_WebViewDialog>);

    /// Opens it above the current page and the navigation. The pages of other sites go to the device's browser, when
    /// the player agrees. True when this dialog comes.
    static bool openDialog(TQUIContentManager&, const std::string& url, Callback callbackAction = {});
    static bool openDialog(TQUIContentManager& pages, URL_DEF page) {
        return openDialog(pages, URL_LIST::GetURL(page));
    }

    /// From now on, addresses that begin so go to the browser too.
    static void addExceptionURL(const std::string& url);
    /// From now on, a page may lead to this screen as well as home.
    static void addScreenChangePermission(const std::string& resID);

protected:
    Routine UIInit() override;
    void OnShowStart() override;
    void OnCloseStart() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    engine::WebView::Margins margins() const;
    Routine loadAsText(std::string url);
    void hear(const std::string& message);
    Routine leaveFor(std::string screen);
    Routine giveUp(std::string why);

    Ref<WebViewSender> _sender;
    std::unique_ptr<engine::WebView> webViewObject;
    Handle<UIWidget> webViewWidget; ///< what the web view covers
    Handle<TextPage> page;
    Handle<Object> loadWaitPanel;
    bool _failed = false;
};
