#pragma once
#include <string>

struct SDL_Window;

namespace engine {

/// A window that OpenGL ES 3 draws to. A hidden one serves tests and tools: they draw to a `RenderTarget`.
class GlWindow {
public:
    GlWindow() : GlWindow({}, 64, 64, false) {}
    /// A width of 0: the usual size, as far as the screen has room for it. Throws `std::runtime_error` when this
    /// machine has no OpenGL ES 3.
    GlWindow(const std::string& title, int width, int height, bool shown = true);
    ~GlWindow();
    GlWindow(const GlWindow&) = delete;

    SDL_Window* window() const { return _window; }

    /// Shows what was drawn since the last time.
    void present();

    /// Makes a new context in place of one that the system took away. Textures and meshes go there again by themselves.
    void renew();

private:
    SDL_Window* _window = nullptr;
    void* _context = nullptr;
};

} // namespace engine
