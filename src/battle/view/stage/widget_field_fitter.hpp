#pragma once
#include "core/game.hpp"

class MGObject_Char3dView;

/// Keeps a widget of the page over the card on a panel, wherever the camera goes.
class widgetFieldFitter : public Component {
public:
    static void describe(Describe<widgetFieldFitter>) {}
    /// When the card has gone, the widget stays where it is. `aside`: how far from the card's middle.
    void Follow(MGObject_Char3dView&, Vec2 aside = {});

private:
    void onUpdate() override;

    Handle<MGObject_Char3dView> _card;
    Vec2 _aside;
};
