#include "engine/ui/grid.hpp"

namespace engine {

COMPONENT(UIGrid)

void UIGrid::describe(Describe<UIGrid> d) { d.field("cell", &UIGrid::cell).field("perLine", &UIGrid::perLine); }
void UIGrid::layOut() {
    int n = 0;
    for (auto& o : object()->children())
        if (o->active()) o->setPosition({(n % perLine) * cell.x, -(n / perLine) * cell.y, 0}), ++n;
}

} // namespace engine
