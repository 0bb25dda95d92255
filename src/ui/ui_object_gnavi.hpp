#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "core/ui/widgets.hpp"

/// The bar above a page: who the player is and what he has; and the menu, which slides over the page.
class UIObjectGNavi_Header : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGNavi_Header>);
    void ChangeStatus(AppGNaviStaticParam::DRAW_MODE);

protected:
    void onUpdate() override;

private:
    Handle<UILabel> _userNameLabel, _gemMypageLabel, _libraryMypageLabel, _gemGeneralLabel, _apMypageLabel,
        _apGeneralLabel;
    Handle<UIButton> _btMypageAp, _btGeneralAp;
    Handle<Object> top, large, small, menuRoot;
    int oldGemCount = -1, oldLibraryCount = -1, oldAP = -1;
    std::string oldUserName;
};

/// The bar below a page: back and home, or what the home screen offers.
class UIObjectGNavi_Footer : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGNavi_Footer>);
    void ChangeStatus(AppGNaviStaticParam::DRAW_MODE);

private:
    Handle<UIButton> _btnBack, _btnMain;
    Handle<Object> sub, main, button;
};
