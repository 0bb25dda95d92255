#pragma once
#include "engine/ui/arranger.hpp"

namespace engine {

/// Places the children of its object in lines of equal cells.
class UIGrid : public UIArranger {
public:
    static void describe(Describe<UIGrid>);

    void setCell(Vec2 size) { _cell = size; }
    Vec2 cell() const { return _cell; }
    /// How many stand in a line; 0: all.
    void setPerLine(int count) { _perLine = count; }
    /// Which part of the whole lies at its object's place: 0,1 puts the first cell there, 0.5,1 the middle of the top
    /// line.
    void setPivot(Vec2 pivot) { _pivot = pivot; }

protected:
    void place(const std::vector<Object*>& items) override;

private:
    Vec2 _cell{100, 100}, _pivot{0, 1};
    int _perLine = 0;
    bool _down = false; ///< lines run down instead of across
};

} // namespace engine
