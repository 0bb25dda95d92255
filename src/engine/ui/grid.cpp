#include "engine/ui/grid.hpp"

namespace engine {

COMPONENT(UIGrid)

void UIGrid::describe(Describe<UIGrid> d) {
    d.base<UIArranger>().field("cell", &UIGrid::_cell).field("perLine", &UIGrid::_perLine);
    d.field("down", &UIGrid::_down).field("pivot", &UIGrid::_pivot);
}

void UIGrid::place(const std::vector<Object*>& items) {
    if (items.empty()) return;
    int count = int(items.size()), line = _perLine > 0 ? std::min(_perLine, count) : count;
    int lines = (count + line - 1) / line, columns = _down ? lines : line, rows = _down ? line : lines;
    float left = -_pivot.x * (columns - 1) * _cell.x, top = (1 - _pivot.y) * (rows - 1) * _cell.y;
    for (int i = 0; i < count; ++i) {
        int column = _down ? i / line : i % line, row = _down ? i % line : i / line;
        put(*items[i], left + column * _cell.x, top - row * _cell.y);
    }
}

} // namespace engine
