#pragma once
#include "engine/ui/arranger.hpp"

namespace engine {

/// Places the children of its object in rows, as wide and high as what they show.
class UITable : public UIArranger {
public:
    static void describe(Describe<UITable>);

    /// How many stand beside each other; 0: all.
    void setColumns(int count) { _columns = count; }
    /// Clear room round each.
    void setPadding(Vec2 padding) { _padding = padding; }

protected:
    void place(const std::vector<Object*>& items) override;

private:
    int _columns = 1;
    Vec2 _padding, _pivot{0, 1};
};

} // namespace engine
