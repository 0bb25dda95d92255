#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "core/widgets.hpp"

class Tweener;
class UIObject_BannerCell;
class UIObject_Emblem;

/// The bar above a page, large at home and small elsewhere: who the player is and what he has. The menu hangs from it.
class UIObjectGNavi_Header : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGNavi_Header>);

    /// Slides its parts to where the mode wants them. The menu leaves the bar as it is.
    void ChangeStatus(AppGNaviStaticParam::DRAW_MODE);

protected:
    void onStart() override;
    void onUpdate() override;

private:
    void showBanner();

    Handle<UILabel> _userNameLabel, _gemMypageLabel, _libraryMypageLabel, _gemGeneralLabel, _apMypageLabel,
        _apGeneralLabel;
    Handle<UIObject_Emblem> _emblemObject;
    Handle<UIObject_BannerCell> _gnaviBanner;
    Handle<UIButton> _btMypageAp, _btGeneralAp;
    Handle<Tweener> _twMenuRoot, _twTop;

    // What it shows now.
    int oldGemCount = -1, oldLibraryCount = -1, oldAP = -1, oldMaxAP = -1;
    std::string oldEmblemID, oldUserName;
};
