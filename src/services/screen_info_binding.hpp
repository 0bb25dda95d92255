// Nothing uses it yet.
#pragma once

/// For devices that measure their screen in other units than the window does. None of ours does.
struct ScreenInfoBinding {
    static float GetScreenScale() { return 1; }
    static float GetScreenBoundsWidth() { return 1; }
    static float GetScreenBoundsHeight() { return 1; }
};
