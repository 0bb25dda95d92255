#pragma once
#include "core/ui/widgets.hpp"
#include "services/url_list.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Shows a text page of the game's own site, to read and scroll.
class UIPageCommon_WebViewDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_WEBVIEWDIALOG";
    struct Sender : SenderBase {
        std::string _url;
    };

    static void describe(Describe<UIPageCommon_WebViewDialog>);

    /// Opens it above the current page and the navigation. False when that can't be now.
    static bool openDialog(TQUIContentManager&, URL_DEF page);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;
    void GNaviSetting() override {}

private:
    Routine load(std::string url);
    void show(std::string text);
    Handle<UILabel> pageText;
    Handle<UIScrollView> page;
};
