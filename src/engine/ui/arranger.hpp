#pragma once
#include "engine/subject.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// What grids and tables share: they place the active children of their object when they start, and when they are
/// asked.
class UIArranger : public Component {
public:
    static void describe(Describe<UIArranger>);

    /// Places them now, or in the next frame.
    void reposition();
    void repositionLater();
    /// Told each time that has been done.
    Subject<> repositioned;

    /// The children that have a place, in its order.
    std::vector<Object*> items() const;

    void onStart() override { reposition(); }

protected:
    virtual void place(const std::vector<Object*>& items) = 0;
    static void put(Object&, float x, float y);

private:
    bool _sorted = false; ///< by their names, as text, instead of as they stand in the tree
    Subscription _later;
};

} // namespace engine
