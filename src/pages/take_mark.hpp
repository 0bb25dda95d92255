#pragma once
#include "pages/tq_ui_content_manager.hpp"

/// Has a `Mark` been left in the pages' `Stack()` since this was last asked? So a page that comes back to the front
/// learns that what it shows is old.
template <class Mark> bool takeMark(TQUIContentManager& pages) {
    const bool isLeft = bool(pages.Stack().get<Mark>());
    pages.Stack().set(Ref<Mark>());
    return isLeft;
}
