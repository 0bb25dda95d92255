#pragma once
#include "engine/draw/gl_window.hpp"
#include "engine/draw/rect.hpp"
#include "engine/object.hpp"
#include "engine/sound/sound_device.hpp"
#include <string>

union SDL_Event;

namespace engine {

class Application;
enum class Key;

/// The window on the player's screen, or the whole of a phone's, and its speakers. It tells an application what comes
/// from there: one pointer, made of the first finger or the mouse, keys and text, its size, pauses and the end.
class Window {
public:
    Window(const std::string& title, int width, int height);

    /// Steps the application at its own pace, until it quits.
    void run(Application&);

private:
    void tell(Application&, const SDL_Event&);
    void tellKey(Application&, int key, int modifiers);
    void fit(Application&);
    void followTyping(Application&);
    void pause(Application&, bool);
    void keepLight(Application&, double time);

    GlWindow _window;
    SoundDevice _speakers;
    long long _finger = -1;
    Handle<Object> _typedIn; ///< for which the input method works
    Rect _typedAt;           ///< in points of the window, y down
    bool _typing = false, _composes = false, _mayDarken = true;
    double _handsOver = 0; ///< until when the input method may
    double _touched = 0; ///< when, last
};

} // namespace engine
