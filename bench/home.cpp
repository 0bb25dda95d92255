// What a frame of the home page costs outside the graphics card's driver, with its disciple and its banners moving.
// Run it in the project's folder.
#include "support/player.hpp"
#include "virtual_calls.hpp"
#include "without_gl.hpp"

int main() {
    Player player;
    if (!player.goesHome()) return std::puts("he didn't come home"), 1;
    for (int second = 0; second < 30; ++second) player.plays(1), player.screen.shot(); // all banners are on the card
    withoutGl();

    constexpr int frames = 150; // five seconds, in which a banner comes
    const double spent = microseconds(
                             [&] {
                                 for (int frame = 0; frame < frames; ++frame) {
                                     player.screen.step(1 / 30.);
                                     if (player.screen.canvas.update()) player.screen.canvas.draw();
                                 }
                             },
                             9) /
                         frames;
    std::printf("a frame of the home page: %.0f µs\n", spent);
    tell("a frame of the home page, in 250,000 virtual calls", spent / (25 * virtualCalls(10'000)), 1);
    return !holds;
}
