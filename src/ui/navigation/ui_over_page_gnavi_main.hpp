#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "pages/tq_ui_over_frame_base.hpp"

class UIObjectGNavi_Footer;
class UIObjectGNavi_Header;

/// The navigation round the pages: it looks as the page in front wants, and leads everywhere. Pages don't call it: they
/// write `AppGNaviStaticParam`, and it follows.
class UIOverPageGNavi_Main : public TQUIOverFrameBase {
public:
    using DRAW_MODE = AppGNaviStaticParam::DRAW_MODE;

    static void describe(Describe<UIOverPageGNavi_Main>);

    /// `MENU` opens the menu over what the pages want; any other mode closes it.
    void changeDrawMode(DRAW_MODE);
    /// Opens a page over the navigation, unless pages are changing.
    void openDialog(const std::string& resID, Ref<SenderBase> sender = {});

protected:
    Routine UIInit() override;
    void UIInitEnd() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    void takeBaseParam(const std::map<std::string, std::string>&);
    void showBadges();
    void beginPulse();

    void confirmLeaving(const std::string& button);
    void ButtonClickedMain(const std::string& button);
    bool lead(const std::string& button);
    void back();
    void toggleMenu();

    Handle<UIObjectGNavi_Header> _upperMenu;
    Handle<UIObjectGNavi_Footer> _footerMenu;
    DRAW_MODE _currentDrawMode = DRAW_MODE::HIDE; ///< what the pages want, while the menu is open too
    bool _isMenuOpen = false;
    Subject<Vec3> _tweenSubejct; ///< the size of a badge: all beat together, the message board's too
};
