/*
 * Both components share one onUpdate, which copies from the target and leaves the widget alone
 * while either is missing.
 */
#include "pages/helpers/tq_util_color_sync.hpp"

COMPONENT(TQUtil_WidgetColorSync)
COMPONENT(TQUtil_SpriteColorSync)

void TQUtil_WidgetColorSync::onUpdate() {
    auto* mine = get<engine::UIWidget>();
    if (!mine || !_targetWidget) return;
    if (_alphaOnly)
        mine->setAlpha(_targetWidget->alpha());
    else
        mine->setColor(_targetWidget->color());
}
