#include "engine/ui/filter.hpp"

namespace engine {

COMPONENT(UIFilter)

void UIFilter::describe(Describe<UIFilter> d) { d.base<UIPanel>(); }

const ColorFilter* UIFilter::filter() const {
    bool works = enabled() && object()->activeInTree() && (_values.corrects() || _values.shines());
    return works ? &_values : nullptr;
}

} // namespace engine
