#include "town/world.hpp"
#include "core/records/bind.hpp"
#include "engine/io/files.hpp"
#include <nlohmann/json.hpp>

World::World(const std::string& file) {
    auto world = Json::parse(engine::files::read(file));
    for (auto& unit : world.at("units")) {
        auto read = records::read<API_common::charaInfo>(unit);
        _units[read->ITEM_CODE] = read;
    }
    for (auto& entry : world.at("decks").front())
        _starterDeck.add(records::read<API_battle_getBattleInfo::deckInfo>(entry));
}

Ref<API_common::charaInfo> World::unit(int itemCode) const {
    auto found = _units.find(itemCode);
    return found == _units.end() ? nullptr : found->second;
}

std::string World::nameOf(const std::string& art) const {
    for (auto& [code, unit] : _units)
        if (unit->FILE_PATH == art) return unit->ITEM_NAME;
    return {};
}
