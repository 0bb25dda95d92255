#include "app/app_resolution_changer.hpp"

COMPONENT(AppResolutionChanger)

using Size = engine::Application::Size;

/// The display's shape within the page's size. None for a display that is smaller already.
static Size reduced(Size native) {
    constexpr int width = AppResolutionChanger::SCREEN_BASE_WIDTH, height = AppResolutionChanger::SCREEN_BASE_HEIGHT;
    if (native.width < width && native.height < height) return {};
    const float byHeight = float(height) / float(native.height), byWidth = float(width) / float(native.width);
    if (byHeight < byWidth) return {int(float(native.width) * byHeight), height};
    return {width, int(float(native.height) * byWidth)};
}

void AppResolutionChanger::onUpdate() {
    auto& application = engine::Application::of(*this);
    const Size wanted = _isNative ? Size() : reduced(application.display());
    if (wanted.width != _set.width || wanted.height != _set.height) application.setResolution(_set = wanted);
}
