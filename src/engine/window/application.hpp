#pragma once
#include "engine/ui/canvas.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/world.hpp"
#include <functional>

namespace engine {

/// The running program: a world, what shows it, and what the player does to it. `Window` runs it on a display; a test
/// steps it by itself, with the touches and times that it wants.
class Application {
public:
    explicit Application(Screen = {});
    ~Application();
    Application(const Application&) = delete;

    /// The one in which a component lives. Throws `Gone` where there is none, as in a test of a bare world.
    static Application& of(const Component&);

    World world;
    Canvas canvas;
    Pointer& pointer;

    /// One frame. The world is drawn in it when there is a display, and somebody sees it.
    void step(double seconds);

    /// How often a second that happens: 30 unless it was set.
    int framesPerSecond = 30;
    /// Is something prepared that will be seen only when it is there, such as the next page? Its steps then don't wait
    /// for the display, as long as nothing new is drawn.
    std::function<bool()> prepares = [] { return false; };
    /// After so many seconds without a touch the screen may go dark. 0: never.
    double sleepsAfter = 180;

    /// True while the player does something else.
    ReactiveProperty<bool> paused;
    /// The player closes the window: may that end the program? Else he is being asked. A signal ends it in any case.
    std::function<bool()> mayClose = [] { return true; };
    /// Told once, before the end.
    Subject<> quitting;
    /// Ends the program after this frame.
    void quit();
    bool hasQuit() const { return _quit; }

    /// The display's own size in pixels. `Window` sets it; without one nothing is drawn.
    struct Size {
        int width = 0, height = 0;
    };
    Size display() const { return _display; }
    void setDisplay(Size);
    /// Draws as many pixels as this and stretches them over the display, which is faster. None: its own size.
    void setResolution(Size);
    /// Did the last step draw? A still page isn't drawn again.
    bool drawn() const { return _drawn; }
    /// What the page looks like now, at the screen's size. Needs a `GlWindow`, which may be hidden.
    Image screenshot();

private:
    void fit();
    void draw();

    Size _display, _resolution;
    const Screen _given;                 ///< for as long as there is no display
    std::unique_ptr<RenderTarget> _page; ///< when it is drawn in another size than the display's
    ScreenPass _stretch{"void main() { colour = texture(picture, uv); }"};
    bool _quit = false, _drawn = false;
    bool _undrawn = false; ///< something changed that the display doesn't show yet
    Subscription _drawing;
};

} // namespace engine
