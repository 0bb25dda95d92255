#pragma once
#include "engine/ui/arranger.hpp"

namespace engine {

/// Places the children of its object in rows, as wide and high as what they show.
class UITable : public UIArranger {
public:
    static void describe(Describe<UITable>);

protected:
    void place(const std::vector<Object*>& items) override;

private:
    int _columns = 1; ///< how many stand beside each other; 0: all
    Vec2 _padding;    ///< clear room round each
    Vec2 _pivot{0, 1};
};

} // namespace engine
