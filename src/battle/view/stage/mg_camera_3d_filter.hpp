#pragma once
#include "battle/view/stage/mg_camera_3d.hpp"
#include "engine/draw/color_filter.hpp"

namespace engine {
class UIFilter;
}

/// What one owner asks of the filter. Templates and motions write it by name; as it is made, it asks nothing.
class MGFilterValues : public Component {
public:
    static void describe(Describe<MGFilterValues>);
    void reset();

    float bloomPow = 1, bloomThreshold = 1, bloomRadius = 8, bloomTexDivision = 4;
    float saturation = 1, brightness = 1, contrast = 1;
    Vec3 colorScale{1, 1, 1};
};

/// Tints the place and the stage, and lets them shine: what the floor's motion and its ambience ask for, together.
/// For a player who has switched the filter off it is a plain camera.
class MGCamera_3d_Filter : public MGCamera_3d {
public:
    static void describe(Describe<MGCamera_3d_Filter>);
    static engine::ColorFilter combined(const MGFilterValues&, const MGFilterValues&);

    void onCreate() override;
    void onUpdate() override;

private:
    Handle<MGFilterValues> _animation, _ambient;
    Handle<engine::UIFilter> _filter;
};
