// What quests, lessons, versus and made stages all begin from.
#include "core/records/bind.hpp"
#include "town/shop/goods.hpp"
#include "town/units/rows.hpp"

namespace town {

using namespace units;
namespace battle = API_battle_getBattleInfo;

static constexpr int foeIds = 800'000;
static constexpr const char* metMark = "units.met";

battle::result battleRecord(int player, const Deck& deck) {
    const auto sample = records::clone(world::sampleBattle());
    battle::result record;
    record.areaInfo = sample->areaInfo;
    record.areaInfo->AMBIENT_R = record.areaInfo->AMBIENT_G = record.areaInfo->AMBIENT_B = 256;
    record.fieldInfo = sample->fieldInfo;
    record.unitTypeList = sample->unitTypeList;
    record.battleMapCode = sample->battleMapCode;
    record.myInfo = playerInfoOf(player);
    record.deckInfo = forBattle(deck.units);
    if (!deck.lent && deck.hero().LEVEL < deck.hero().MAX_LEVEL)
        record.heroLevelUpInfo = masteryInfo(player, artOf(deck.hero()), taskAfter(deck.hero().LEVEL));
    return record;
}

Ref<battle::playerInfo> playerInfoOf(int player) {
    auto info = std::make_shared<battle::playerInfo>();
    info->USER_ID = player;
    info->USER_NAME = nameOf(player);
    info->EMBLEM_DATA = emblemOf(player);
    info->MASCOT_MOTION_FILE_PATH = "puppet";
    info->MASCOT_FILE_PATH = item(discipleOf(player).word).more;
    return info;
}

List<battle::deckInfo> forBattle(const List<Unit>& deck) {
    List<battle::deckInfo> entries;
    for (auto& unit : deck) {
        auto& entry = entries.add();
        entry.charaInfo = unit;
        entry.DECK_ORDER = int(entries.size());
        entry.NOW_HP = unit->TOTAL_HP;
    }
    return entries;
}

Ref<Unit> foe(const std::string& art, int order) { return plainRecord(art, foeIds + order); }

void meet(int player, const List<battle::deckInfo>& others) {
    for (auto& entry : others) mark(player, metMark, entry->charaInfo->ITEM_CODE);
}

bool hasMet(int player, const std::string& art) { return isMarked(player, metMark, world::unit(art).ITEM_CODE); }

} // namespace town
