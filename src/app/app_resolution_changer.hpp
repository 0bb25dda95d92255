#pragma once
#include "core/tq_manager_base.hpp"
#include "engine/window/application.hpp"

/// Draws the game with all pixels of the display, or with about as many as a page has units, which is faster.
class AppResolutionChanger : public TQManagerBase<AppResolutionChanger> {
public:
    static constexpr int SCREEN_BASE_WIDTH = 640, SCREEN_BASE_HEIGHT = 1136;
    static void describe(Describe<AppResolutionChanger>) {}

    /// It holds from the next frame on, also when the window gets another size.
    static void SetResolution(bool isNativeResolution) { Instance()->_isNative = isNativeResolution; }

protected:
    void onUpdate() override;

private:
    bool _isNative = true;
    engine::Application::Size _set{-1, -1};
};
