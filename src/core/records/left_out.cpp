#include "core/records/left_out.hpp"
#include "core/records/battle.hpp"
#include <nlohmann/json.hpp>

static bool has(const Json& map, const char* name) {
    const auto found = map.find(name);
    return found != map.end() && !found->is_null();
}

/// Without weights for its own moves the computer has none at all; without those that it expects of the other side, it
/// expects its own.
static void fillLogic(API_battle_getBattleInfo::playerInfo& player, const Json& map) {
    if (!has(map, "LOGIC_DATA"))
        player.LOGIC_DATA_READ = {};
    else if (!has(map, "LOGIC_DATA_READ"))
        player.LOGIC_DATA_READ = player.LOGIC_DATA;
}

void records::fillLeftOut(void* record, const Record& type, const Json& map) {
    using Player = API_battle_getBattleInfo::playerInfo;
    if (&type == &Player::fields()) fillLogic(*static_cast<Player*>(record), map);
}
