// What drawing costs outside the graphics card's driver, measured against virtual calls in the same run.
#include "engine/draw/assets.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/draw/gl_window.hpp"
#include "engine/template.hpp"
#include "engine/ui/canvas.hpp"
#include "virtual_calls.hpp"
#include "without_gl.hpp"
#include <cstdio>
#include <cstdlib>
#include <new>

using namespace engine;

// Counts for the whole program, the engine included, since the operators below replace the global
// ones. Memory taken by malloc directly isn't counted.
static long allocations;

void* operator new(std::size_t size) {
    ++allocations;
    if (void* room = std::malloc(size)) return room;
    throw std::bad_alloc();
}
// Both forms must be replaced along with new: the room comes from malloc and has to go back
// through free.
void operator delete(void* room) noexcept { std::free(room); }
void operator delete(void* room, std::size_t) noexcept { std::free(room); }

static std::string page(int rows) {
    std::string text = "Page\n  + UIPanel\n";
    for (int i = 0; i < rows; ++i) {
        // Multiplies before it divides, since i / rows would be 0 for each row. With 250 rows they
        // stand 4 apart, from -500 to 496.
        std::string y = std::to_string(i * 1000 / rows - 500);
        text += "  row pos=0," + y +
                ",0\n    + UISprite atlas=pages sprite=button-normal size=500,60\n"
                "    face pos=-200,0,0\n      + UISprite atlas=pages sprite=moth-face size=50,50\n"
                "    name pos=-150,0,0\n      + UILabel align=left text=\"夜渡りツバメ\"\n"
                "    level pos=200,0,0\n      + UILabel text=\"Lv 12\" outlineWidth=4\n";
    }
    return text;
}

int main(int, char** arguments) {
    std::string build = arguments[0];
    assets::addFolder(build.substr(0, build.rfind('/')));
    Fonts::all().load(build.substr(0, build.rfind('/')) + "/content/resources/fonts.txt");
    GlWindow window;
    World world;
    Canvas canvas(world);
    // 250 rows of four widgets are the 1,000 widgets of the report.
    Object* made = Template(page(250), "page").make(world.root());
    auto frame = [&] {
        world.step(0.03);
        if (canvas.update()) canvas.draw();
    };
    // Drawn with the real driver, so that what the page needs at first is made before the driver
    // is left out and before anything is counted.
    frame(), frame();
    withoutGl();

    // The four counts go into one sum because their common limit is zero: a single allocation or
    // upload in 100 frames is enough to exceed it.
    long before = allocations + uploads + canvas.painted + canvas.glyphs.printed;
    for (int i = 0; i < 100; ++i) frame();
    long made100 = allocations + uploads + canvas.painted + canvas.glyphs.printed - before;
    double still = microseconds(frame, 2000), thousand = virtualCalls(1000), fifty = virtualCalls(50000);
    // frame() draws only when update() asks for it. Here the drawing is forced, which shows what a
    // still page spares by that.
    double drawn = microseconds([&] { canvas.draw(); }, 2000);

    // The face in the last row: the page's last child is row 249, and the first child of that is
    // its face.
    Object* moving = made->children().back()->children().front().get();
    float x = 0;
    // x grows with each call, so the position is a new one in each frame and there is something to
    // do again each time.
    double moved = microseconds([&] { moving->setPosition({x += 1, 0, 0}), frame(); }, 200);

    std::printf(
        "1,000 widgets: still %.2f us, drawn all the same %.2f us, one moving %.0f us; 1,000 virtual calls %.2f us, "
        "50,000 %.0f us\n",
        still, drawn, moved, thousand, fifty);
    tell("still: allocated, uploaded, painted, printed in 100 frames", made100, 0);
    // At 2 us for 1,000 calls, a still frame of 1 us is told as 0.5 against a limit of 1.
    tell("still: time, against 1,000 virtual calls", still / thousand, 1);
    tell("one moves: time, against 50,000 virtual calls", moved / fifty, 8);
    return !holds;
}
