#include "town/frame/world.hpp"
#include "core/records/bind.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "town/frame/tables.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>

namespace town::world {

namespace {

Json readFile(const std::string& name) {
    return Json::parse(engine::files::read(engine::folders().content + "/server/" + name));
}

struct World {
    World() {
        const Json all = readFile("world.json");
        for (auto& unit : all.at("units")) units.add(records::read<Unit>(unit));
        for (auto& [name, deck] : all.at("decks").items())
            for (auto& entry : deck) decks[name].add(records::read<API_battle_getBattleInfo::deckInfo>(entry));
        for (auto& rule : all.at("rules")) records::fill(rules[rule.at("SKILL_NAME")], rule);
        records::fill(battle, all.at("battle"));
    }

    List<Unit> units;
    std::map<std::string, List<API_battle_getBattleInfo::deckInfo>> decks;
    std::map<std::string, API_common::skillInfo> rules;
    API_battle_getBattleInfo::result battle;
};

const World& all() {
    static const World world;
    return world;
}

} // namespace

const List<Unit>& units() { return all().units; }

const Unit* findUnit(std::string_view art) {
    auto found = std::ranges::find(units(), art, &Unit::FILE_PATH);
    return found == units().end() ? nullptr : found->get();
}

const Unit* findUnit(int itemCode) {
    auto found = std::ranges::find(units(), itemCode, &Unit::ITEM_CODE);
    return found == units().end() ? nullptr : found->get();
}

const Unit& unit(std::string_view art) {
    if (auto* found = findUnit(art)) return *found;
    throw std::logic_error("there is no unit '" + std::string(art) + "'");
}

const List<API_battle_getBattleInfo::deckInfo>& deck(const std::string& name) { return all().decks.at(name); }
const API_common::skillInfo& rule(const std::string& name) { return all().rules.at(name); }
const API_battle_getBattleInfo::result& sampleBattle() { return all().battle; }

const API_battle_getBattleInfo::FIELD_DROP_INFO& fieldItem(std::string_view word) {
    return *sampleBattle().fieldInfo->FIELD_ITEM_LIST[table("world/items")[word].place - 1];
}

std::string talk(const std::string& id) {
    static const Json scripts = readFile("talks.json").at("scripts");
    return scripts.value(id, "");
}

} // namespace town::world
