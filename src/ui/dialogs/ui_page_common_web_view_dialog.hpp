#pragma once
#include "core/widgets.hpp"
#include "services/url_list.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Shows a page of the game server, to read and scroll. Such a page is a text: a line behind "# " is its title, one
/// behind "## " a heading, and all others stand as they are.
class UIPageCommon_WebViewDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_WEBVIEWDIALOG";
    static constexpr const char *LOAD_SUCCESS_MESSAGE = "LoadSuccess", *LOAD_EROOR_MESSAGE = "LoadError";

    /// Hears one of these two messages.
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

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;
    void GNaviSetting() override {}

private:
    Routine load(Ref<WebViewSender> sender);
    void show(const std::string& text);

    Handle<UIScrollView> page;
    Handle<UILabel> pageTitle, pageHeading, pageText; ///< hidden: each line is a copy of one of them
    Handle<Object> loadWaitPanel;
};
