/*
 * Merges two sets of filter values into one and hands it to the screen's filter at each update.
 * One set belongs to the floor's motion, the other to its ambience; both may change at any time,
 * so nothing is kept between frames. Whether this runs is decided once, as the camera is made.
 */
#include "battle/view/stage/mg_camera_3d_filter.hpp"
#include "app/account_manager.hpp"
#include "engine/ui/filter.hpp"

COMPONENT(MGFilterValues)
COMPONENT(MGCamera_3d_Filter)

void MGFilterValues::describe(Describe<MGFilterValues> d) {
    using T = MGFilterValues;
    d.field("bloomPow", &T::bloomPow)
        .field("bloomThreshold", &T::bloomThreshold)
        .field("bloomRadius", &T::bloomRadius)
        .field("bloomTexDivision", &T::bloomTexDivision)
        .field("saturation", &T::saturation)
        .field("brightness", &T::brightness)
        .field("contrast", &T::contrast)
        .field("colorScale", &T::colorScale);
}

// Puts the factors back to 1, which changes nothing in a product. Radius and division keep what
// they have.
void MGFilterValues::reset() {
    bloomPow = bloomThreshold = saturation = brightness = contrast = 1;
    colorScale = {1, 1, 1};
}

void MGCamera_3d_Filter::describe(Describe<MGCamera_3d_Filter> d) {
    using T = MGCamera_3d_Filter;
    d.base<MGCamera_3d>();
    d.field("animation", &T::_animation).field("ambient", &T::_ambient).field("filter", &T::_filter);
}

// Factors multiply, so a set of ones leaves the other as it is. Radius and division are sizes and
// meet halfway: radii of 8 and 4 make 6. The division never falls below 1.
engine::ColorFilter MGCamera_3d_Filter::combined(const MGFilterValues& a, const MGFilterValues& b) {
    return {.saturation = a.saturation * b.saturation,
            .brightness = a.brightness * b.brightness,
            .contrast = a.contrast * b.contrast,
            .red = a.colorScale.x * b.colorScale.x,
            .green = a.colorScale.y * b.colorScale.y,
            .blue = a.colorScale.z * b.colorScale.z,
            .bloom = a.bloomPow * b.bloomPow,
            .threshold = a.bloomThreshold * b.bloomThreshold,
            .radius = (a.bloomRadius + b.bloomRadius) / 2,
            .division = std::max((a.bloomTexDivision + b.bloomTexDivision) / 2, 1.f)};
}

// The player's setting is read here and not looked at again by this class.
void MGCamera_3d_Filter::onCreate() { setEnabled(AccountManager::Instance().PostFilterEnable); }

void MGCamera_3d_Filter::onUpdate() { _filter->setValues(combined(*_animation, *_ambient)); }
