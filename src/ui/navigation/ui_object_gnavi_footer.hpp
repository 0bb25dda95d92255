#pragma once
#include "app/app_custom_behaviour.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/widgets.hpp"

class Tweener;
class UICommonObject_OnOffButton;

/// The bar below a page: back and home at its ends; in its centre the home screen's buttons, or three of them.
class UIObjectGNavi_Footer : public AppCustomBehaviour {
public:
    using DRAW_MODE = AppGNaviStaticParam::DRAW_MODE;

    static void describe(Describe<UIObjectGNavi_Footer>);

    /// Slides its parts to where the mode wants them.
    void ChangeStatus(DRAW_MODE);
    /// Back and home, as the mode and the tutorial allow.
    void EnableButtons();

    /// The badges, on the buttons of either group.
    Handle<UICommonObject_OnOffButton> _btGemToggle, _btGemToggleSub, _btBBSToggle, _btBBSToggleSub, _btGymToggle;

private:
    void moveGroup(Handle<Tweener> group, Scope& leaving, bool was, bool is);

    Handle<UIButton> _btnBack, _btnMain;
    Handle<Tweener> _twCenter, _twButton, _twMainBt, _twSubBt;
    Handle<Tweener> _twSlider; ///< a drawer that any change of mode shuts; a template may have none
    Scope _mainLeaving{this}, _subLeaving{this};
    DRAW_MODE _currentDrawMode = DRAW_MODE::NONE;
};
