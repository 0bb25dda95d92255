#pragma once
#include "engine/ui/scroll_view.hpp"

namespace engine {

/// Drags on its object move a scroll view in which it doesn't lie: that of a drag area behind a list, for one.
class UIDragScrollView : public Component {
public:
    static void describe(Describe<UIDragScrollView>);

    UIScrollView* view() const { return _view.get(); }
    void setView(UIScrollView* view) { _view = view; }

    void onCreate() override;

private:
    Handle<UIScrollView> _view;
};

} // namespace engine
