// What a frame of a busy battle costs outside the graphics card's driver: 18 units, cross-fires, guardians. It is run
// in the project's folder.
#include "engine/draw/ahead.hpp"
#include "engine/ui/filter.hpp"
#include "support/bytes_read.hpp"
#include "support/fighter.hpp"
#include "virtual_calls.hpp"
#include "without_gl.hpp"

// Works on its own sorted copy, so the caller's list keeps the order of the frames. The index is
// cut down to a whole number: of ten values, a share of 0.5 gives 4.5 and so the fifth smallest,
// and a share of 1 gives the largest. The list must not be empty, because size() - 1 would wrap
// round.
template <class T> static double share(std::vector<T> all, double below) {
    std::ranges::sort(all);
    return double(all[std::size_t(double(all.size() - 1) * below)]);
}

int main() {
    Player player;
    Fighter fighter(player);
    auto battle = Fighter::battle("kagura 7, ram 4, cat 3, fox 5, wolf 0, boar 1, frog 2, saw 6, moth 8",
                                  "tsubame 7, dragon 4, crab 1, snail 0, kiln 2, spider 3, golem 5, heron 6, stag 8");
    // TOTAL_HP is raised first and NOW_HP takes the result, so 16 becomes 128 in both and each
    // unit still begins at full health.
    for (auto* deck : {&battle->BattleInfo->deckInfo, &battle->BattleInfo->enemyDeckInfo})
        for (auto& unit : *deck) unit->NOW_HP = unit->charaInfo->TOTAL_HP *= 8;
    battle->BattleInfo->areaInfo->TURN = 8;
    if (!player.goesHome()) return std::puts("the game didn't start"), 1;
    // The driver makes its programs, a filter's too, and then is left out.
    player.screen.setDisplay({640, 1136});
    Object* filter = player.screen.make("Filter\n  + UIFilter");
    filter->get<engine::UIFilter>()->setValues({.brightness = 2, .bloom = 1, .threshold = 0.5f});
    player.screen.frames(2);
    filter->destroy();
    withoutGl();
    if (!fighter.enters(battle)) return std::puts("the battle didn't begin"), 1;

    std::vector<double> times;
    std::vector<long> calls;
    long framesThatRead = 0, crossFires = 0;
    while (!Fighter::isOver()) {
        // Waits before the bytes are noted, so what was still being fetched ahead is charged
        // neither to the next step's time nor to its reads.
        engine::ahead::awaitAll();
        const long read = bytesRead();
        if (fighter.isToChoose()) {
            // The order of the && matters: the counter moves on only when a cross-fire is
            // available. Its remainder runs through the choices 0 to 8 and begins again with the
            // tenth.
            const bool fires = MGManager::BattleInfo().GetCrossFireAvailable(false) && fighter.fires(crossFires++ % 9);
            if (!fires) player.tap("btNoMove");
        }
        // Noted after the choice above, so only the draw calls of the timed step go into the
        // difference.
        const long drawn = drawCalls;
        // The world alone: without a loudspeaker the application would mix the sound on this thread.
        times.push_back(microseconds([&] { player.screen.world.step(1 / 60.); }, 1));
        calls.push_back(drawCalls - drawn);
        // Adds 0 or 1. The step in which the battle ends isn't counted, since isOver() is asked
        // after it.
        framesThatRead += bytesRead() > read && !Fighter::isOver();
    }

    const double thousand = virtualCalls(1000);
    std::printf("%d turns, %ld cross-fires, %zu frames: median %.0f us, 99 of 100 %.0f us, the longest %.0f us; 1,000 "
                "virtual calls %.2f us\n",
                MGManager::BattleInfo().TurnCount(), crossFires, times.size(), share(times, 0.5), share(times, 0.99),
                share(times, 1), thousand);
    // Limits are multiples of a yardstick taken in this same run: at 2 us for 1,000 calls, a
    // median of 300 us is told as 150.
    tell("the median frame, in 1,000 virtual calls", share(times, 0.5) / thousand, 250);
    tell("99 frames of 100, in 1,000 virtual calls", share(times, 0.99) / thousand, 1000);
    tell("draw calls of the median frame", share(calls, 0.5), 40);
    tell("frames that read a file", double(framesThatRead), 0);
    return !holds;
}
