#include "engine/window/window.hpp"
#include "engine/draw/image.hpp"
#include "engine/draw/texture.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/notifications.hpp"
#include "engine/io/web.hpp"
#include "engine/window/application.hpp"
#include <SDL2/SDL.h>
#include <algorithm>
#include <stdexcept>

namespace engine {

/// A frame that took longer, as after a load, counts no more: motions go on where they were.
constexpr double longestFrame = 0.25;
/// After more, the machine has slept. Its connections may have died meanwhile, and nobody could tell it.
constexpr double longestPause = 10;
/// Between frames that only prepare something: short, yet the processor rests while a server is waited for.
constexpr double unseenStep = 0.004;

Window::Window(const std::string& title, int width, int height) : _window(title, width, height) {
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !SDL_GetHint(SDL_HINT_VIDEODRIVER))
        throw std::runtime_error("there is no display to open a window on");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"), SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1"), SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"); // `close` decides that
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // as everywhere on a desktop, the click that comes back counts
    SDL_StopTextInput();
    SDL_GL_GetDrawableSize(_window.window(), &width, &height);
    Texture::halves = Screen(width, height).unit() <= 1;
}

void Window::setIcon(const Image& icon) {
    if (!icon) return;
    auto pixels = icon.pixels;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), icon.width, icon.height, 32,
                                                              icon.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(_window.window(), surface);
    SDL_FreeSurface(surface);
}

void Window::run(Application& app) {
    fit(app);
    double last = realTime(), next = last;
    while (!app.hasQuit()) {
        SDL_Event e;
        while (SDL_PollEvent(&e)) tell(app, e);
        const double time = realTime();
        const double passed = time - last;
        missedTime += std::max(passed - longestFrame, 0.);
        if (passed > longestPause) WebRequest::distrustConnections();
        app.step(std::min(passed, longestFrame));
        last = time;
        if (app.drawn()) _window.present();
        followTyping(app), keepLight(app, time), _speakers.update(), notifications()->update();
        // The next frame is due a whole step after this one was, unless that has passed already.
        const double step = 1. / std::max(app.framesPerSecond, 1);
        next = std::max(next + (!app.drawn() && app.prepares() ? std::min(step, unseenStep) : step), realTime());
        if (double rest = next - realTime(); rest > 0) SDL_Delay(Uint32(rest * 1000));
    }
}

void Window::fit(Application& app) {
    int width, height;
    SDL_GL_GetDrawableSize(_window.window(), &width, &height);
    if (width <= 0 || height <= 0) return;
    // Once it has more than a pixel a page unit, it gets the whole pictures: a new context loads all anew.
    if (Screen(width, height).unit() > 1 && std::exchange(Texture::halves, false)) _window.renew();
    app.setDisplay({width, height});
}

static Vec2 pageAt(Application& app, float x, float y) {
    auto& screen = app.canvas.screen();
    return screen.toPage({x * screen.width(), y * screen.height()});
}

void Window::tell(Application& app, const SDL_Event& e) {
    auto& pointer = app.pointer;
    auto mouse = [&](int x, int y) {
        int width, height;
        SDL_GetWindowSize(_window.window(), &width, &height);
        return pageAt(app, float(x) / width, float(y) / height);
    };
    switch (e.type) {
    case SDL_QUIT: return app.quit();
    case SDL_MOUSEMOTION: return pointer.move(mouse(e.motion.x, e.motion.y));
    case SDL_MOUSEBUTTONDOWN:
        if (e.button.button == SDL_BUTTON_LEFT) pointer.press(mouse(e.button.x, e.button.y));
        return;
    case SDL_MOUSEBUTTONUP:
        if (e.button.button == SDL_BUTTON_LEFT) pointer.release();
        return;
    case SDL_MOUSEWHEEL:
        if (e.wheel.preciseY) pointer.scroll(e.wheel.preciseY);
        if (e.wheel.preciseX) pointer.scrollSideways(-e.wheel.preciseX);
        return;
    // Of several fingers the first one counts, until it is lifted.
    case SDL_FINGERDOWN:
        if (_finger >= 0) return;
        _finger = e.tfinger.fingerId;
        return pointer.press(pageAt(app, e.tfinger.x, e.tfinger.y));
    case SDL_FINGERMOTION:
        if (e.tfinger.fingerId == _finger) pointer.move(pageAt(app, e.tfinger.x, e.tfinger.y));
        return;
    case SDL_FINGERUP:
        if (e.tfinger.fingerId != _finger) return;
        _finger = -1;
        return pointer.release();
    case SDL_TEXTINPUT:
        _composed.clear();
        if (const std::string text = e.text.text; !text.empty() && _taken.starts_with(text))
            _taken.erase(0, text.size());
        else
            pointer.type(text);
        return;
    case SDL_TEXTEDITING: return compose(pointer, e.edit.text, e.edit.start, e.edit.length);
    case SDL_TEXTEDITING_EXT:
        compose(pointer, e.editExt.text, e.editExt.start, e.editExt.length);
        return SDL_free(e.editExt.text);
    case SDL_KEYDOWN:
        if (_typing) _taken.clear(); // an input method hands it over before the first key, if at all
        if (e.key.repeat && (e.key.keysym.sym == SDLK_ESCAPE || e.key.keysym.sym == SDLK_AC_BACK))
            return; // their question would come and go
        return tellKey(app, e.key.keysym.sym, e.key.keysym.mod);
    case SDL_APP_WILLENTERBACKGROUND: return pause(app, true);
    case SDL_APP_DIDENTERFOREGROUND: return pause(app, false);
    case SDL_AUDIODEVICEREMOVED: return _speakers.lose(e.adevice.which);
    case SDL_RENDER_DEVICE_RESET: return _window.renew(); // a phone took the context away meanwhile
    case SDL_WINDOWEVENT:
        if (e.window.event == SDL_WINDOWEVENT_SIZE_CHANGED || e.window.event == SDL_WINDOWEVENT_EXPOSED)
            return fit(app);
        if (e.window.event == SDL_WINDOWEVENT_CLOSE) return close(app);
        if (e.window.event == SDL_WINDOWEVENT_MINIMIZED) return pause(app, true);
        if (e.window.event == SDL_WINDOWEVENT_RESTORED) return pause(app, false);
    }
}

void Window::tellKey(Application& app, int key, int modifiers) {
    struct {
        int code;
        Key key;
        bool command; ///< with Control, or with the command key
    } constexpr keys[] = {
        {SDLK_RETURN, Key::Enter, false},   {SDLK_KP_ENTER, Key::Enter, false}, {SDLK_ESCAPE, Key::Escape, false},
        {SDLK_AC_BACK, Key::Escape, false}, {SDLK_TAB, Key::Tab, false},        {SDLK_BACKSPACE, Key::Backspace, false},
        {SDLK_DELETE, Key::Delete, false},  {SDLK_LEFT, Key::Left, false},      {SDLK_RIGHT, Key::Right, false},
        {SDLK_UP, Key::Up, false},          {SDLK_DOWN, Key::Down, false},      {SDLK_HOME, Key::Home, false},
        {SDLK_END, Key::End, false},        {SDLK_a, Key::SelectAll, true},     {SDLK_c, Key::Copy, true},
        {SDLK_x, Key::Cut, true},
    };
    bool command = modifiers & (KMOD_CTRL | KMOD_GUI);
    for (auto& k : keys)
        if (k.code == key && k.command == command) return app.pointer.key(k.key, modifiers & KMOD_SHIFT);
    constexpr float page = 8; // lines
    if (key == SDLK_PAGEUP || key == SDLK_PAGEDOWN) return app.pointer.turn(key == SDLK_PAGEUP ? page : -page);
    if (key == SDLK_v && command)
        if (char* text = SDL_GetClipboardText()) app.pointer.type(text), SDL_free(text);
}

void Window::compose(Pointer& pointer, const std::string& text, int caret, int converting) {
    _composed = text;
    if (!text.empty()) _taken.clear();
    pointer.compose(text, caret, converting);
}

void Window::followTyping(Application& app) {
    auto& pointer = app.pointer;
    if (pointer.copied) SDL_SetClipboardText(std::exchange(pointer.copied, {})->c_str());
    // Each field begins anew: else what the input method was composing would go on in the next.
    if (_typing && (!pointer.typing || _typedIn.get() != pointer.selected()))
        SDL_StopTextInput(), _typing = false, _taken = std::exchange(_composed, {});
    if (!pointer.typing) return;
    auto& screen = app.canvas.screen();
    int width, height;
    SDL_GetWindowSize(_window.window(), &width, &height);
    float scale = float(width) / screen.width(); // of window points a pixel
    Rect r = *pointer.typing;
    const Vec2 corner = screen.toScreen({r.x, r.top()}) * scale, size = Vec2{r.width, r.height} * screen.unit() * scale;
    const Rect at{corner.x, corner.y, size.x, size.y};
    if (std::exchange(_typedAt, at) != at || !_typing) { // the list of candidates stands below it
        SDL_Rect place{int(at.x), int(at.y), int(at.width), int(at.height)};
        SDL_SetTextInputRect(&place);
    }
    if (!std::exchange(_typing, true)) _typedIn = pointer.selected(), SDL_StartTextInput();
}

void Window::keepLight(Application& app, double time) {
    if (app.pointer.began() || !_touched) _touched = time;
    bool may = app.sleepsAfter > 0 && time - _touched > app.sleepsAfter;
    if (may == std::exchange(_mayDarken, may)) return;
    may ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

/// He may have closed it from the desktop's bar: then the question comes to light with its window.
void Window::close(Application& app) {
    if (app.mayClose()) return app.quit();
    if (SDL_GetWindowFlags(_window.window()) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(_window.window());
    SDL_RaiseWindow(_window.window());
}

void Window::pause(Application& app, bool on) {
    if (on) app.pointer.cancel(), _finger = -1;
    _speakers.pause(on);
    app.paused = on;
}

} // namespace engine
