#pragma once
#include "engine/draw/gl_window.hpp"
#include "engine/draw/rect.hpp"
#include "engine/object.hpp"
#include "engine/sound/sound_device.hpp"
#include <string>

union SDL_Event;

namespace engine {

class Application;
class Pointer;
struct Image;
enum class Key;

/// The window on the player's screen, or the whole of a phone's, and its speakers. It tells an application what comes
/// from there: one pointer, made of the first finger or the mouse, keys and text, its size, pauses and the end.
class Window {
public:
    Window(const std::string& title, int width, int height);

    /// What the desktop shows for it in its bars.
    void setIcon(const Image&);

    /// Steps the application at its own pace, until it quits.
    void run(Application&);

private:
    void tell(Application&, const SDL_Event&);
    void tellKey(Application&, int key, int modifiers);
    void fit(Application&);
    void compose(Pointer&, const std::string& text, int caret, int converting);
    void followTyping(Application&);
    void close(Application&);
    void pause(Application&, bool);
    void keepLight(Application&, double time);

    GlWindow _window;
    SoundDevice _speakers;
    long long _finger = -1;
    Handle<Object> _typedIn; ///< for which the input method works
    Rect _typedAt;           ///< in points of the window, y down
    bool _typing = false, _mayDarken = true;
    std::string _composed; ///< by the input method, and not confirmed
    std::string _taken;    ///< the same of the last field, which has it. Some methods then type it in the next one too
    double _touched = 0;   ///< when, last
};

} // namespace engine
