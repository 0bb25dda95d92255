#include "engine/ui/arranger.hpp"
#include "engine/world.hpp"
#include <algorithm>

namespace engine {

void UIArranger::describe(Describe<UIArranger> d) { d.field("sorted", &UIArranger::_sorted); }

std::vector<Object*> UIArranger::items() const {
    std::vector<Object*> all;
    for (auto& child : object()->children())
        if (child->active()) all.push_back(child.get());
    if (_sorted) std::stable_sort(all.begin(), all.end(), [](auto a, auto b) { return a->name < b->name; });
    return all;
}

void UIArranger::reposition() {
    _later.end();
    place(items());
    repositioned.next();
}

void UIArranger::repositionLater() {
    if (!_later) _later = frames().arrivals.subscribe(this, [this] { reposition(); });
}

void UIArranger::put(Object& o, float x, float y) { o.setPosition({x, y, o.position().z}); }

} // namespace engine
