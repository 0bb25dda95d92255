#pragma once
#include "engine/ui/arranger.hpp"

namespace engine {

class UIScrollView;

/// A strip without end: of the children of its object, those that leave the scroll view on one side come in on the
/// other.
class UIWrapContent : public UIArranger {
public:
    static void describe(Describe<UIWrapContent>);

    /// From one child to the next.
    float itemSize() const { return _itemSize; }
    /// Brings them round to what is seen, in the order in which they stand. Scrolling does so by itself.
    void wrap() { wrap(items()); }

    void onStart() override;

protected:
    void place(const std::vector<Object*>& items) override;

private:
    bool across() const;
    void wrap(const std::vector<Object*>& items);

    float _itemSize = 100;
};

} // namespace engine
