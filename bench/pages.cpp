// What opening a page costs outside the graphics card's driver, and how much of it is the page framework's own.
#include "engine/draw/assets.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/draw/gl_window.hpp"
#include "engine/ui/canvas.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "without_gl.hpp"
#include <algorithm>
#include <chrono>
#include <cstdio>

using namespace engine;

namespace {

/// 50 rows of four widgets and a button each.
std::string rows() {
    // The page carries BenchPage itself, so opening it passes through the framework. The rows
    // stand 20 apart, from -500 to 480, and their 50 * 4 widgets are the 200 of the report.
    std::string text = "Page\n  + UIPanel\n  + BenchPage\n";
    for (int i = 0; i < 50; ++i)
        text += "  row" + std::to_string(i) + " pos=0," + std::to_string(i * 20 - 500) +
                ",0\n    + UISprite atlas=pages sprite=button-normal size=500,60\n    + UIButton\n"
                "    face pos=-200,0,0\n      + UISprite atlas=pages sprite=moth-face size=50,50\n"
                "    name pos=-150,0,0\n      + UILabel align=left text=\"夜渡りツバメ\"\n"
                "    level pos=200,0,0\n      + UILabel text=\"Lv 12\" outlineWidth=4\n";
    return text;
}

// Has nothing to set up and ignores its buttons, so the page adds no work of its own to what is
// measured.
class BenchPage : public TQUIPageBase {
    Routine UIInit() override { co_return; }
    void UIButtonClicked(UIButton&) override {}
};

class BenchManager : public TQUIContentManager {
public:
    // Read once, when the manager is made. Each opening and each bare copy is made from this same
    // template, so parsing the text falls into neither time.
    std::shared_ptr<Template> page = std::make_shared<Template>(rows(), "bench");

private:
    void OnPageOpenStart(const std::string&, const PageOpening&) override {}
    // Ignores the name it is asked for and is done at once, so an opening doesn't wait for a file.
    Task<std::shared_ptr<Template>> loadTemplate(std::string) override { co_return page; }
};

double seconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }
// Takes a copy, because nth_element changes the order. Of 50 values it gives the 26th smallest.
// The list must not be empty.
double middle(std::vector<double> all) {
    std::ranges::nth_element(all, all.begin() + all.size() / 2);
    return all[all.size() / 2];
}

} // namespace
// Has to be there for the text of rows(), which asks for the component by this name.
COMPONENT(BenchPage)
COMPONENT(BenchManager)

int main(int, char** arguments) {
    std::string build = arguments[0];
    build.resize(build.rfind('/'));
    assets::addFolder(build);
    Fonts::all().load(build + "/content/resources/fonts.txt");
    GlWindow window;
    World world;
    Canvas canvas(world);
    auto* pages = world.root().create("place")->add<BenchManager>();
    int frames = 0;
    auto frame = [&] {
        world.step(1 / 30.);
        if (canvas.update()) canvas.draw();
        ++frames;
    };

    std::vector<double> opened, made;
    for (int run = 0; run < 60; ++run) {
        // The first ten runs warm up with the real driver. Their times are thrown away here, which
        // leaves 50 runs for each median.
        if (run == 10) withoutGl(), opened.clear(), made.clear(); // by now its pictures and signs are on the card
        double from = seconds();
        frames = 0;
        pages->PageOpen("PAGE", {.stack = true});
        while (!pages->IsStateIdle()) frame();
        // Taken as soon as the manager is idle again, so the time covers each frame that the
        // opening needed.
        opened.push_back(seconds() - from);
        // Kept aside because the frames after closing go on counting.
        int took = frames;
        pages->ClosePage();
        // Gives the page time to close outside both measurements, so that it doesn't burden the
        // bare copy.
        for (int i = 0; i < 5; ++i) frame();

        from = seconds(); // the same without a page
        Object* bare = pages->page->make(world.root());
        // Takes the page component off and leaves its widgets, so what follows is the engine's
        // work alone.
        bare->get<BenchPage>()->destroy();
        // As many frames as the opening took. With fewer, the difference would also hold plain
        // frames and not just the framework.
        for (int i = 0; i < took; ++i) frame();
        made.push_back(seconds() - from);
        // The bare copy goes, with a frame after it, before the next opening is timed.
        bare->destroy();
        frame();
    }
    // Medians in milliseconds. The framework's share is their difference: 5 ms for opening and 4
    // ms for the bare copy leave 1 ms.
    double all = middle(opened) * 1000, engine = middle(made) * 1000;
    std::printf("a page of 200 widgets opens in %.2f ms, %.2f of them the framework's own; at most 6.00: %s\n", all,
                all - engine, all <= 6 ? "holds" : "BROKEN");
    // The same limit as in the report, told to the caller as the exit code: exactly 6 ms still
    // passes.
    return all > 6;
}
