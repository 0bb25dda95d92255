// tournament BATTLES FILE...: lets the computer play written battles on both sides, so often each, and tells how they
// end and which way of thinking wins. `tools/content/world.py battle DECK DECK` writes such files.
#include "battle/flow/computer_match.hpp"
#include <cstdio>
#include <fstream>
#include <iostream>
#include <map>
#include <nlohmann/json.hpp>

int main(int count, char** arguments) {
    // Files are required too: with none, battles stays 0 and the usage is printed, as for a count
    // that atoi can't read.
    const int battles = count > 2 ? std::atoi(arguments[1]) : 0;
    if (battles < 1) {
        std::fprintf(stderr, "tournament BATTLES FILE...\n");
        return 2;
    }
    // Every file is parsed before the first battle, so one that can't be opened or read ends the
    // run with 1 and no partial results.
    std::vector<ComputerMatch> matches;
    for (int i = 2; i < count; ++i) {
        std::ifstream file(arguments[i]);
        try {
            matches.emplace_back(nlohmann::json::parse(file));
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s: %s\n", arguments[i], error.what());
            return 1;
        }
    }

    struct Score {
        int played = 0, won = 0, byLimit = 0, turns = 0, ownerWon = 0;
    };
    const std::pair<int, int> pairs[] = {{1, 1}, {2, 2}, {3, 3}, {2, 1}, {3, 2}, {3, 1}};
    for (auto [first, second] : pairs) {
        Score all;
        // Keyed by name, so decks of the same name share a score, even across files.
        std::map<Text, Score> decks;
        for (auto& match : matches)
            for (int battle = 0; battle < battles; ++battle) {
                // Each way of thinking plays both decks, and either of them first.
                const bool isSwapped = battle % 2, isOwner = battle / 2 % 2;
                // Four battles in a row share battle / 4 and differ only in seats and owner: 4 to
                // 7 all pass 1, and 6 is unswapped with isOwner true. A count that 4 doesn't
                // divide leaves the last group uneven.
                auto outcome =
                    match.Play(battle / 4, {{isSwapped ? second : first, isSwapped ? first : second}, isOwner});
                // WIN and LOSE are told from the first seat, so when swapped, a LOSE is a win for
                // `first`.
                const bool won = outcome.result == (isSwapped ? MGDef::RESULT::LOSE : MGDef::RESULT::WIN);
                all.won += won, ++all.played, all.byLimit += outcome.isByLimit, all.turns += outcome.turns;
                all.ownerWon += outcome.result == (isOwner ? MGDef::RESULT::WIN : MGDef::RESULT::LOSE);
                // Each battle counts once for either deck; if both have one name, a decided battle
                // adds two played and one won, which pulls it towards 50 %.
                for (bool isEnemy : {false, true}) {
                    auto& deck = decks[match.Name(isEnemy)];
                    ++deck.played;
                    deck.won += outcome.result == (isEnemy ? MGDef::RESULT::LOSE : MGDef::RESULT::WIN);
                }
            }
        // played can't be 0 here, as at least one match and one battle are certain.
        std::printf("thinking %d against %d: wins %.1f %% (the room's owner %.1f %%), %.1f turns, %d of %d ended by "
                    "the limit\n",
                    first, second, 100.0 * all.won / all.played, 100.0 * all.ownerWon / all.played,
                    double(all.turns) / all.played, all.byLimit, all.played);
        if (first == second)
            for (auto& [name, deck] : decks)
                std::printf("    %5.1f %%  %s\n", 100.0 * deck.won / deck.played, name.c_str());
    }
}
