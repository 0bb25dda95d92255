/*
 * Fetches the tweener that ShowUI and CloseUI play on, so UIInit must run before both.
 */
#include "pages/calls/ui_page_common_load_sequence.hpp"
#include "core/util/tq_utility.hpp"

COMPONENT(UIPageCommon_LoadSequence)

Routine UIPageCommon_LoadSequence::UIInit() {
    _tweener = TQUtility::GetOrAddComponent<Tweener>(this);
    co_await nextFrame();
}
