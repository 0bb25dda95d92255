// The works of tools/balance.py: it plays in a town of its own, and prints what happens.
//   balance CONTENT player KIND SEED EVENINGS [TRIALS]   KIND: see below
//   balance CONTENT units|decks|strengths SEED BATTLES
#include "engine/io/clock.hpp"
#include "engine/io/folders.hpp"
#include "newcomer.hpp"

int main(int count, char** words) try {
    if (count < 5) throw std::invalid_argument("see the head of tools/balance/balance.cpp");
    engine::folders().content = words[1];
    const std::string what = words[2], kind = words[3];
    if (what == "units") return compareUnits(std::stoi(words[3]), std::stoi(words[4])), 0;
    if (what == "decks") return compareDecks(std::stoi(words[3]), std::stoi(words[4])), 0;
    if (what == "strengths") return compareStrengths(std::stoi(words[3]), std::stoi(words[4])), 0;

    // He comes on any day of the week, at nine in the evening.
    static const std::map<std::string, Habits> kinds = {{"usual", {}},
                                                        {"careless", {.mind = careless}},
                                                        {"short", {.minutes = 20}},
                                                        {"pass", {.buysPass = true}},
                                                        {"busy", {.doesAll = true}},
                                                        {"long", {.minutes = 120}}};
    const int seed = std::stoi(words[4]);
    static const double begins = 1'800'046'800. + 86'400. * (seed % 7);
    engine::clockSource.now = [] { return begins; };
    town::Hall hall(":memory:");
    hall.arrange(0, "dice " + std::to_string(seed));
    Newcomer player(hall, kinds.at(kind), seed);
    for (int day = 1; day <= std::stoi(words[5]); ++day) {
        player.playEvening();
        if (day == 1 && count > 6) player.tryStages(std::stoi(words[6]));
    }
    player.tellFlow();
} catch (const std::exception& error) {
    fmt::print(stderr, "balance: {}\n", error.what());
    return 1;
}
