// How fast battles are computed, and how long the computer opponent thinks.
#include "battle/flow/computer_match.hpp"
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

// In seconds, from the steady clock: a change of the system's time can't make a span too long or
// negative.
static double now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

int main() {
    std::vector<ComputerMatch> matches;
    for (auto& file : std::filesystem::directory_iterator("tests/battle/data"))
        if (file.path().extension() == ".json") {
            std::ifstream text(file.path());
            matches.emplace_back(nlohmann::json::parse(text));
        }
    // Without a match there would be no choices, and the averages below would divide by zero.
    if (matches.empty()) return std::puts("run it in the project's folder"), 1;

    // Only goes into the last number of the report: a worst choice of 2 ms counts as 10 ms on the
    // phone, which is 0.30 of a frame of 33.3 ms.
    constexpr int phoneIsSlower = 5;
    constexpr double frame = 1 / 30.0;
    // Both sides think equally far ahead, and each rank gets the same matches with the same seeds
    // 0 to 9, so the three lines of the report can be compared.
    for (int rank = 1; rank <= 3; ++rank) {
        double worst = 0, thinking = 0, begin = now();
        int choices = 0, battles = 0;
        for (auto& match : matches)
            for (int seed = 0; seed < 10; ++seed, ++battles)
                match.Play(seed, {{rank, rank}}, [&](BattleContext& battle) {
                    // The quickest of three: the machine does other things too.
                    double quickest = 1;
                    for (int i = 0; i < 3; ++i) {
                        const double start = now();
                        battle.AIManager.MoveCalculation(false);
                        quickest = std::min(quickest, now() - start);
                    }
                    worst = std::max(worst, quickest), thinking += quickest, ++choices;
                });
        // Each choice was computed three times, but only its quickest time was added up, so three
        // times that sum is taken off. Of 10 seconds with 2 seconds of thinking, 4 are left for
        // the battles. What the slower tries took beyond the quickest stays in.
        const double seconds = now() - begin - 3 * thinking;
        std::printf(
            "thinking %d ahead: %.0f battles a second; a choice takes %.3f ms, at worst %.3f ms: %.2f frames of a "
            "phone\n",
            rank, battles / seconds, thinking / choices * 1000, worst * 1000, worst * phoneIsSlower / frame);
    }
}
