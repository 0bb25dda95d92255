// play_battle FILE: plays a battle that was written down, and prints its state after each turn, one JSON object a line.
#include "battle/flow/battle_script.hpp"
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>

int main(int count, char** arguments) {
    std::ifstream file(count == 2 ? arguments[1] : "");
    if (!file) return std::cerr << "play_battle FILE\n", 1;
    try {
        BattleScript(nlohmann::json::parse(file)).Play([](const BattleContext& battle) {
            std::cout << BattleScript::State(battle).dump() << '\n';
        });
    } catch (const std::exception& error) {
        return std::cerr << "this battle can't be read: " << error.what() << '\n', 1;
    }
}
