/*
 * Moves the target with the finger and, once it is let go, glides it to the page that fills most
 * of the view. The target's own x is the position: 0 is page 0, and each further page lies one
 * _pageWidth further left. Dragging and gliding exclude each other through _isDrag.
 */
#include "pages/helpers/tq_ui_slide_scroller.hpp"
#include <algorithm>

COMPONENT(TQUISlideScroller)

void TQUISlideScroller::describe(Describe<TQUISlideScroller> d) {
    d.field("_scrollTarget", &TQUISlideScroller::_scrollTarget)
        .field("_maxPage", &TQUISlideScroller::_maxPage)
        .field("_pageWidth", &TQUISlideScroller::_pageWidth);
}

void TQUISlideScroller::onPress(bool down) {
    _isDrag = down;
    if (!down) findPage();
}

void TQUISlideScroller::onClick() {
    if (touchedCallBack) touchedCallBack();
}

void TQUISlideScroller::onDrag(Vec2 step) {
    // With three pages of 640 this holds x between -1280 and 0.
    moveTo(std::clamp(x() + step.x, -_pageWidth * float(_maxPage - 1), 0.f));
    // With a width of 640, x = -400 gives -720 / 640, cut to page 1, while -300 still gives page
    // 0.
    findPage();
}

void TQUISlideScroller::onUpdate() {
    if (_isDrag || !_scrollTarget) return;
    const float share = std::min(1.f, float(frames().delta) * 9.9f); // glides, and never beyond the page's edge
    moveTo(x() + (-_pageWidth * float(_nowPage) - x()) * share);
}

void TQUISlideScroller::moveTo(float x) {
    auto p = _scrollTarget->position();
    _scrollTarget->setPosition({x, p.y, p.z});
}

/// The one that fills more than half of the view.
void TQUISlideScroller::findPage() { _nowPage = -int((x() - 0.5f * _pageWidth) / _pageWidth); }
