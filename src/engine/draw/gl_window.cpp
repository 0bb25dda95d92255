#include "engine/draw/gl_window.hpp"
#include "engine/draw/on_card.hpp"
#include "engine/log.hpp"
#include <SDL2/SDL.h>
#include <algorithm>
#include <cstdlib>
#include <stdexcept>

namespace engine {

/// Where a window of the usual size stands, made smaller where the desktop has no room for all of it and its frame.
static SDL_Rect usualPlace() {
    constexpr int frame = 40; // its title bar, mostly
    SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 480, 852}, room;
    if (SDL_GetDisplayUsableBounds(0, &room) || room.h <= frame) return place;
    const float part = std::min({1.f, float(room.w) / float(place.w), float(room.h - frame) / float(place.h)});
    place.w = int(float(place.w) * part), place.h = int(float(place.h) * part);
    place.x = room.x + (room.w - place.w) / 2, place.y = room.y + (room.h - frame - place.h) / 2;
    return place;
}

/// Many an old graphics chip has no OpenGL ES 3. A driver that is loaded in here lets the processor draw.
template <class F> static bool byProcessor(F opens) {
    constexpr auto wish = "LIBGL_ALWAYS_SOFTWARE";
    if (std::getenv(wish)) return false; // it was wished for already, or isn't wanted
    setenv(wish, "true", true);
    const bool isOpen = opens();
    unsetenv(wish); // the programs that the game starts draw as ever
    return isOpen;
}

GlWindow::GlWindow(const std::string& title, int width, int height, bool shown) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw std::runtime_error(SDL_GetError());
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3), SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const SDL_Rect place =
        width ? SDL_Rect{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height} : usualPlace();
    unsigned look = SDL_WINDOW_OPENGL | (shown ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN);
    static bool driverStays = false; // it is slow to load, and another window may follow
    const auto opens = [&] {
        driverStays = driverStays || !SDL_GL_LoadLibrary(nullptr);
        _window = driverStays ? SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h, look) : nullptr;
        _context = _window ? SDL_GL_CreateContext(_window) : nullptr;
        return _context != nullptr;
    };
    if (!opens()) {
        const std::string fault = SDL_GetError();
        if (_window) SDL_DestroyWindow(_window);
        SDL_GL_UnloadLibrary(), driverStays = false;
        if (!byProcessor(opens)) throw std::runtime_error("this machine can't draw with OpenGL ES 3: " + fault);
        logError("the processor draws, since the graphics chip has no OpenGL ES 3: " + fault);
    }
    ++OnCard::now;
}

GlWindow::~GlWindow() {
    ++OnCard::now; // all that it held is gone with it
    if (_context) SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
}

void GlWindow::present() { SDL_GL_SwapWindow(_window); }

void GlWindow::renew() {
    if (_context) SDL_GL_DeleteContext(_context);
    _context = SDL_GL_CreateContext(_window);
    if (!_context) throw std::runtime_error(SDL_GetError());
    ++OnCard::now;
}

} // namespace engine
