#pragma once
#include "engine/draw/color_filter.hpp"
#include "engine/ui/panel.hpp"

namespace engine {

/// Filters all that lies below it on the screen. With neutral values it costs nothing.
class UIFilter : public UIPanel {
public:
    static void describe(Describe<UIFilter>);

    const ColorFilter& values() const { return _values; }
    void setValues(const ColorFilter& values) { set(_values, values); }

    const ColorFilter* filter() const override;

private:
    ColorFilter _values;
};

} // namespace engine
