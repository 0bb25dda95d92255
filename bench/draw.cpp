// What drawing costs outside the graphics card's driver, measured against virtual calls in the same run.
#include "engine/draw/assets.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/draw/gl_window.hpp"
#include "engine/template.hpp"
#include "engine/ui/canvas.hpp"
#include "without_gl.hpp"
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <new>

using namespace engine;

static long allocations;

void* operator new(std::size_t size) {
    ++allocations;
    if (void* room = std::malloc(size)) return room;
    throw std::bad_alloc();
}
void operator delete(void* room) noexcept { std::free(room); }
void operator delete(void* room, std::size_t) noexcept { std::free(room); }

template <class F> static double microseconds(F f, int runs) {
    std::vector<double> all;
    for (int i = 0; i < runs; ++i) {
        auto from = std::chrono::steady_clock::now();
        f();
        all.push_back(std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - from).count());
    }
    std::nth_element(all.begin(), all.begin() + runs / 2, all.end());
    return all[runs / 2];
}

namespace {
struct Thing {
    virtual ~Thing() = default;
    virtual int ask() = 0;
    char room[112] = {};
};
struct One : Thing {
    int ask() override { return room[0]; }
};
struct Other : Thing {
    int ask() override { return ++room[1]; }
};
} // namespace

static double virtualCalls(int count) {
    std::vector<std::unique_ptr<Thing>> all;
    for (int i = 0; i < count; ++i) i % 3 ? all.emplace_back(new One) : all.emplace_back(new Other);
    volatile int sum = 0;
    return microseconds(
        [&] {
            for (auto& thing : all) sum = sum + thing->ask();
        },
        200);
}

static std::string page(int rows) {
    std::string text = "Page\n  + UIPanel\n";
    for (int i = 0; i < rows; ++i) {
        std::string y = std::to_string(i * 1000 / rows - 500);
        text += "  row pos=0," + y +
                ",0\n    + UISprite atlas=pages sprite=button-normal size=500,60\n"
                "    face pos=-200,0,0\n      + UISprite atlas=pages sprite=moth-face size=50,50\n"
                "    name pos=-150,0,0\n      + UILabel align=left text=\"夜渡りツバメ\"\n"
                "    level pos=200,0,0\n      + UILabel text=\"Lv 12\" outlineWidth=4\n";
    }
    return text;
}

static bool holds = true;
static void tell(const char* what, double is, double most) {
    std::printf("%-64s %8.2f  at most %5.2f  %s\n", what, is, most, is <= most ? "holds" : "BROKEN");
    holds &= is <= most;
}

int main(int, char** arguments) {
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    std::string build = arguments[0];
    assets::addFolder(build.substr(0, build.rfind('/')));
    Fonts::all().load(build.substr(0, build.rfind('/')) + "/content/resources/fonts.txt");
    GlWindow window;
    World world;
    Canvas canvas(world);
    Object* made = Template(page(250), "page").make(world.root());
    auto frame = [&] {
        world.step(0.03);
        if (canvas.update()) canvas.draw();
    };
    frame(), frame();
    withoutGl();

    long before = allocations + uploads + canvas.painted + canvas.glyphs.printed;
    for (int i = 0; i < 100; ++i) frame();
    long made100 = allocations + uploads + canvas.painted + canvas.glyphs.printed - before;
    double still = microseconds(frame, 2000), thousand = virtualCalls(1000), fifty = virtualCalls(50000);
    double drawn = microseconds([&] { canvas.draw(); }, 2000);

    Object* moving = made->children().back()->children().front().get();
    float x = 0;
    double moved = microseconds([&] { moving->setPosition({x += 1, 0, 0}), frame(); }, 200);

    std::printf(
        "1,000 widgets: still %.2f us, drawn all the same %.2f us, one moving %.0f us; 1,000 virtual calls %.2f us, "
        "50,000 %.0f us\n",
        still, drawn, moved, thousand, fifty);
    tell("still: allocated, uploaded, painted, printed in 100 frames", made100, 0);
    tell("still: time, against 1,000 virtual calls", still / thousand, 1);
    tell("one moves: time, against 50,000 virtual calls", moved / fifty, 8);
    return !holds;
}
