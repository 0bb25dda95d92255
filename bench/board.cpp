// What a frame costs while a board scrolls, outside the graphics card's driver: its length mustn't matter.
#include "engine/draw/assets.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/draw/gl_window.hpp"
#include "engine/io/files.hpp"
#include "engine/ui/canvas.hpp"
#include "engine/ui/scroll_view.hpp"
#include "features/social/board/message_info.hpp"
#include "ratios.hpp"
#include "ui/lists/ui_template_scroll_view_generator.hpp"
#include "without_gl.hpp"

using namespace engine;

namespace {

// Set by main before the benchmarks run, because scroll() builds the path of the cell's template
// from it.
std::string resources;

/// Up and down over its last 40 posts, where a search from the beginning would cost most.
void scroll(benchmark::State& state, int posts) {
    World world;
    Canvas canvas(world);
    // The list is 746 high and a cell 148, so about five posts are in sight however many there
    // are.
    const Template page("Page\n + UIPanel\n list\n  + UIWidget size=568,746\n"
                        "  + UITemplate_ScrollViewGenerator _cellSize=568,148",
                        "page");
    const Template cell(files::read(resources + "/templates/UIObject_MessageCell.tpl"), "cell");
    List<MessageInfo> messages;
    // The texts differ only in their last digit, so there are ten of them however long the list
    // is, and a longer board brings no new signs to print.
    for (int i = 0; i < posts; ++i) {
        auto& message = messages.add();
        message.OwnerName = "火の番アカリ";
        message.MessageText = "今夜の灯り、ぜんぶ点きました。新顔さん、気軽にどうぞ！" + std::to_string(i % 10);
    }
    auto list = page.make(world.root())->below<UITemplate_ScrollViewGenerator>();
    list->SetUp(cell, messages);
    auto view = list->ScrollViewObject()->get<UIScrollView>();
    auto frame = [&] {
        world.step(1 / 30.);
        if (canvas.update()) canvas.draw();
    };
    // Two frames outside the timed loop, so that building the list isn't charged to the scrolling.
    frame(), frame();
    // Leaves 40 posts from here to the end: 1,000 posts start 960 * 148 = 142,080 down, and 40
    // posts start at the top. Both boards then make the same journey.
    view->moveBy({0, float(posts - 40) * 148});
    // 68 steps of 74 are 5,032, or 34 cells. The last 40 posts are 5,920 high, which leaves 5,174
    // to scroll in a window of 746, so the way down stops short of the end. The way back returns
    // to the start, and each round of 136 frames begins at the same place.
    constexpr int steps = 68;
    for (auto _ : state)
        for (float way : {74.f, -74.f})
            for (int step = 0; step < steps; ++step) view->moveBy({0, way}), frame();
}

void scroll40(benchmark::State& state) { scroll(state, 40); }
void scroll1000(benchmark::State& state) { scroll(state, 1000); }
BENCHMARK(scroll40);
BENCHMARK(scroll1000);

} // namespace

int main(int count, char** arguments) {
    const std::string program = arguments[0];
    resources = program.substr(0, program.rfind('/')) + "/content/resources";
    assets::addFolder(resources + "/atlases");
    Fonts::all().load(resources + "/fonts.txt");
    GlWindow window;
    // Comes after the window, which needs the real driver to open, and before the benchmarks,
    // which mustn't measure it.
    withoutGl();
    return keepsRatios(count, arguments, {{"a board of 1,000 posts against one of 40", "scroll1000", "scroll40", 1.2}});
}
