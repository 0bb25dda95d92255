// What waiting routines and copied templates cost, beside the least that such work can cost.
#include "engine/engine.hpp"
#include "engine/world.hpp"
#include "ratios.hpp"

using namespace engine;

namespace {

// Shared by the yardstick and the routines, so a ratio between them also holds for a single one: 5
// means that a waiting routine costs as much as five virtual calls.
constexpr int many = 10'000;

/// What a hand-written state machine would do in a frame: one virtual call that finds nothing to do.
struct Waiting {
    virtual ~Waiting() = default;
    virtual bool poll() = 0;
};
struct WaitsForFlag : Waiting {
    // Nothing sets the flag, so the answer stays false and each poll is only a read.
    bool poll() override { return flag; }
    bool flag = false;
    char more[120]{}; // a component isn't smaller
};
struct WaitsForCount : Waiting {
    // Counts up from 0, so the result isn't below zero and the answer is false. Unlike the other
    // kind, it writes to its memory at each poll.
    bool poll() override { return ++count < 0; }
    int count = 0;
    char more[120]{};
};

void virtualCalls(benchmark::State& state) {
    std::vector<std::unique_ptr<Waiting>> all;
    // Every third one counts: 3,334 of them among 6,666 that look at a flag. With two kinds in the
    // list, the calls go to changing targets.
    for (int i = 0; i < many; ++i)
        if (i % 3)
            all.push_back(std::make_unique<WaitsForFlag>());
        else
            all.push_back(std::make_unique<WaitsForCount>());
    for (auto _ : state) {
        int ready = 0;
        for (auto& one : all) ready += one->poll();
        // The sum stays 0, but it has to look used, or the compiler could drop the polls.
        benchmark::DoNotOptimize(ready);
    }
}
BENCHMARK(virtualCalls);

/// As a label of a page: some fields, and references to others.
struct Card : Component {
    // Names the eight fields from text to row. The flag isn't among them: it serves only the
    // routines below.
    static void describe(Describe<Card> d) {
        d.field("text", &Card::text).field("color", &Card::color).field("width", &Card::width);
        d.field("height", &Card::height).field("depth", &Card::depth).field("shown", &Card::shown);
        d.field("next", &Card::next).field("row", &Card::row);
    }
    std::string text;
    Vec3 color;
    int width = 0, height = 0, depth = 0;
    bool shown = true;
    Handle<Card> next;
    Handle<Object> row;
    // Nothing here sets it, so untilFlag, frameByFrame and inAnother are still waiting when the
    // measurement ends.
    bool flag = false;

    // Hands its condition to until(), whereas frameByFrame() tests the flag in its own loop and so
    // has to be resumed for each test.
    Routine untilFlag() {
        co_await until([this] { return flag; });
    }
    Routine frameByFrame() {
        while (!flag) co_await nextFrame();
    }
    // At 0.01 seconds a frame, that time would take 100 billion frames to pass.
    Routine aLongTime() { co_await seconds(1e9); }
    // Two routines for each card: this one waits for the inner one, which waits for the flag.
    Routine inAnother() { co_await untilFlag(); }
};

} // namespace
COMPONENT(Card)
namespace {

// The way of waiting is a template argument, so each one becomes a benchmark of its own around the
// same loop.
template <Routine (Card::*wait)()> void waitingRoutines(benchmark::State& state) {
    World world;
    for (int i = 0; i < many; ++i) {
        Card* card = world.root().create("card")->add<Card>();
        card->run((card->*wait)());
    }
    // One whole step before the timing starts, so the routines' beginnings aren't measured along
    // with their waiting.
    world.step(0.01);
    for (auto _ : state) {
        // Only the beginning of the frame and the routines are run, not the rest of world.step(),
        // as the yardstick has nothing to set against that.
        world.frames.begin(0.01);
        world.frames.stepRoutines();
    }
}
// The names given here are the ones by which main picks the pairs to compare, so both places must
// change together.
BENCHMARK(waitingRoutines<&Card::untilFlag>)->Name("untilFlag");
BENCHMARK(waitingRoutines<&Card::frameByFrame>)->Name("frameByFrame");
BENCHMARK(waitingRoutines<&Card::aLongTime>)->Name("aLongTime");
BENCHMARK(waitingRoutines<&Card::inAnother>)->Name("inAnother");

// Makes 10 rows of 99 cells: with the rows and the page that is 1,001 objects, 990 of them with a
// Card.
Object* buildByHand(Object& root) {
    Object* page = root.create("page");
    // Carried on from row to row: the first card of a row refers to the last card of the row
    // before, and only the very first refers to none.
    Card* last = nullptr;
    for (int i = 0; i < 10; ++i) {
        Object* row = page->create("row");
        for (int j = 0; j < 99; ++j) {
            Object* cell = row->create("cell");
            cell->setPosition({float(i), float(j), 0});
            Card* card = cell->add<Card>();
            card->text = "a label of some length";
            card->color = {1, 1, 1};
            card->width = 10, card->height = 20, card->depth = j;
            card->next = last, card->row = row;
            last = card;
        }
    }
    return page;
}

// Only make() is timed. The page is destroyed and the world stepped while the clock is paused, so
// that pages don't pile up from round to round.
template <class Make> void made(benchmark::State& state, World& world, Make make) {
    for (auto _ : state) {
        Object* page = make();
        state.PauseTiming();
        page->destroy();
        world.step(0.01);
        state.ResumeTiming();
    }
}
void builtByHand(benchmark::State& state) {
    World world;
    made(state, world, [&] { return buildByHand(world.root()); });
}
void copied(benchmark::State& state) {
    World world;
    // The pattern is built before the timing and stays in the world; the copies are put beside it
    // and destroyed one by one.
    Object* page = buildByHand(world.root());
    made(state, world, [&] { return page->copy(world.root()); });
}
BENCHMARK(builtByHand);
BENCHMARK(copied);

} // namespace

int main(int count, char** arguments) {
    // Each line names the measured benchmark, then its yardstick, then the limit of their ratio.
    // Copying is held against building the same page by hand, so 1.5 allows it half as much time
    // again.
    return keepsRatios(count, arguments,
                       {{"10,000 routines that wait for a condition", "untilFlag", "virtualCalls", 5},
                        {"10,000 routines that wait frame by frame", "frameByFrame", "virtualCalls", 5},
                        {"10,000 routines that wait for a time", "aLongTime", "virtualCalls", 5},
                        {"10,000 routines that wait for another one", "inAnother", "virtualCalls", 5},
                        {"copying a template of 1,000 objects", "copied", "builtByHand", 1.5}});
}
