/*
 * Puts its object each frame where the followed card is seen on the page.
 */
#include "battle/view/stage/widget_field_fitter.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"

COMPONENT(widgetFieldFitter)

void widgetFieldFitter::Follow(MGObject_Char3dView& card, Vec2 aside) {
    _card = &card;
    _aside = aside;
    // Places it at once, without waiting for the next update.
    onUpdate();
}

void widgetFieldFitter::onUpdate() {
    if (!_card) return;
    const Vec2 seen = _card->ScreenPos() + _aside;
    object()->setPosition({seen.x, seen.y, 0});
}
