#include "engine/ui/table.hpp"
#include "engine/ui/bounds.hpp"
#include <algorithm>

namespace engine {

COMPONENT(UITable)

void UITable::describe(Describe<UITable> d) {
    d.base<UIArranger>().field("columns", &UITable::_columns).field("padding", &UITable::_padding);
    d.field("pivot", &UITable::_pivot);
}

void UITable::place(const std::vector<Object*>& items) {
    if (items.empty()) return;
    std::size_t columns = _columns > 0 ? _columns : items.size(), rows = (items.size() + columns - 1) / columns;
    std::vector<Rect> boxes; // seen from each child's place
    std::vector<float> widths(columns), heights(rows);
    for (std::size_t i = 0; i < items.size(); ++i) {
        Vec3 at = items[i]->position();
        Rect box = widgetBounds(*items[i], *object()).value_or(Rect{at.x, at.y, 0, 0});
        boxes.push_back({box.x - at.x, box.y - at.y, box.width, box.height});
        widths[i % columns] = std::max(widths[i % columns], box.width + 2 * _padding.x);
        heights[i / columns] = std::max(heights[i / columns], box.height + 2 * _padding.y);
    }
    float width = 0, height = 0;
    for (float w : widths) width += w;
    for (float h : heights) height += h;
    float y = height * (1 - _pivot.y);
    for (std::size_t row = 0, i = 0; row < rows; ++row) {
        float x = -width * _pivot.x;
        for (std::size_t column = 0; column < columns && i < items.size(); ++column, ++i) {
            auto& box = boxes[i];
            put(*items[i], x + _padding.x - box.x, y - _padding.y - box.top());
            x += widths[column];
        }
        y -= heights[row];
    }
}

} // namespace engine
