#include "battle/flow/battle_script.hpp"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

using nlohmann::json;

/// What differs between two states, in a line for each value.
static std::string difference(const json& expected, const json& found) {
    std::string lines;
    for (auto& change : json::diff(expected, found)) {
        json::json_pointer at(change["path"].get<std::string>());
        lines += change["path"].get<std::string>() + ": " + (expected.contains(at) ? expected[at].dump() : "nothing") +
                 " -> " + (found.contains(at) ? found[at].dump() : "nothing") + "\n";
    }
    return lines;
}

class WrittenBattle : public testing::TestWithParam<std::string> {};

TEST_P(WrittenBattle, PlaysTheSameTurns) {
    const std::string path = SOURCE_DIR "/tests/battle/data/" + GetParam();
    std::ifstream file(path + ".json"), turns(path + ".turns");
    bool isSame = true;
    BattleScript(json::parse(file)).Play([&](const BattleContext& battle) {
        std::string line;
        if (!isSame || !std::getline(turns, line)) return;
        const json expected = json::parse(line), found = BattleScript::State(battle);
        isSame = expected == found;
        EXPECT_TRUE(isSame) << "turn " << expected["turn"] << "\n" << difference(expected, found);
    });
    std::string left;
    EXPECT_FALSE(isSame && std::getline(turns, left)) << "it ended early";
}

static std::vector<std::string> battles() {
    std::vector<std::string> names;
    for (auto& file : std::filesystem::directory_iterator(SOURCE_DIR "/tests/battle/data"))
        if (file.is_regular_file() && file.path().extension() == ".turns") names.push_back(file.path().stem());
    std::sort(names.begin(), names.end());
    return names;
}

INSTANTIATE_TEST_SUITE_P(Battles, WrittenBattle, testing::ValuesIn(battles()), [](auto& info) {
    std::string name = info.param;
    std::replace(name.begin(), name.end(), '-', '_');
    return name;
});
