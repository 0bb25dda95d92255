#include "app/tutorial/focus_work.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/scroll_view.hpp"
#include "pages/tq_ui_system_manager.hpp"

void FocusWork::Set(Object* parent, const std::string& widgetName, Object& searchRoot, bool isInput, bool isMask) {
    for (auto* widget : searchRoot.all<engine::UIWidget>())
        if (widget->name() == widgetName) return Set(parent, *widget, isInput, isMask);
}

void FocusWork::Set(Object* parent, const std::string& widgetName, bool isInput) {
    Set(parent, widgetName, TQUISystemManager::Instance()->CacheStackManager().TransParent(), isInput, false);
}

void FocusWork::Set(Object* parent, engine::UIWidget& widget, bool isInput, bool isMask) {
    // The tutorial's pages switch their buttons off. The frame takes this one's tap, and nobody taps what is grey.
    if (auto* button = widget.get<engine::UIButton>(); button && isInput) button->setEnabled(true);
    // Nothing else takes touches now: a swipe there would carry it off the page, and leave him nothing to tap.
    if (auto* list = widget.object()->above<engine::UIScrollView>(); list && isMask) list->setEnabled(false);
    if (!_frame || _frame->focusName() != widget.name()) replace(parent);
    if (_frame) _frame->SetTargetWidget(widget, isInput, isMask); // the cells of a list share one name
}

void FocusWork::Set(Object* parent, Vec2 position, Vec2 size, bool isInput) {
    if (!_frame || _frame->object()->parent() != host(parent)) replace(parent);
    if (_frame) _frame->SetTargetPosition(position, size, isInput, false);
}

void FocusWork::Remove(const std::string& name) {
    if (!_frame || !(name.empty() || name == _frame->focusName())) return;
    _frame->Delete();
    _frame = {};
}

void FocusWork::replace(Object* parent) {
    Remove();
    if (_template && host(parent)) _frame = _template->make(*host(parent))->get<UIMaskObject_WidgetPickupFrame>();
}
