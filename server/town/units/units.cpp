#include "town/units/units.hpp"
#include "core/records/bind.hpp"
#include "town/frame/area.hpp"

namespace town {

namespace {

struct Owned {
    int id = 0, level = 1, exp = 0;
    Time got = 0;
};

Owned owned(int player, const std::string& art) {
    return db().value<Owned>("select id, level, exp, got from unit where player = ? and art = ?", player, art);
}

/// A servant's steps, and the numbers that those below its level have brought.
void grow(API_common::charaInfo& unit, int exp) {
    const auto needs = table("experience")[std::to_string(unit.RARE_RANK / 10)].words("steps");
    for (auto& gain : table("growth")[unit.FILE_PATH].words("steps")) {
        auto& step = unit.LEVEL_UP_INFO.add();
        step.LEVEL = int(unit.LEVEL_UP_INFO.size());
        step.REQUIRE_EXP = *wholeNumber(needs[step.LEVEL - 1]);
        (gain == "hp" ? step.HP_PLUS : gain == "attack" ? step.ATTACK_PLUS : step.SPEED_PLUS) = 1;
        if (step.LEVEL == unit.LEVEL) unit.INTERVAL_GET_EXP = exp, unit.NEXT_LEVEL_EXP = step.REQUIRE_EXP - exp;
        if (step.LEVEL >= unit.LEVEL) continue;
        unit.TOTAL_HP += step.HP_PLUS;
        unit.TOTAL_ATTACK += step.ATTACK_PLUS;
        unit.TOTAL_SPEED += step.SPEED_PLUS;
    }
    unit.MAX_LEVEL = int(unit.LEVEL_UP_INFO.size()) + 1;
}

/// All units of a deck of decks.txt, as his current deck.
void giveDeck(int player, const std::string& name) {
    std::vector<int> ids;
    for (auto& entry : world::deck(name)) {
        addUnit(player, entry->charaInfo->FILE_PATH);
        ids.push_back(owned(player, entry->charaInfo->FILE_PATH).id);
    }
    setNote(player, "units.deck", ids);
}

} // namespace

bool owns(int player, const std::string& art) { return owned(player, art).id; }

void addUnit(int player, const std::string& art) {
    if (!owns(player, art))
        db().run("insert into unit (player, art, got) values (?, ?, ?)", player, world::unit(art).FILE_PATH, now());
}

int addExp(int player, const std::string& art, int exp) {
    const auto unit = unitOf(player, art);
    int level = unit->LEVEL;
    exp += unit->INTERVAL_GET_EXP;
    for (auto& step : unit->LEVEL_UP_INFO)
        if (step->LEVEL == level && exp >= step->REQUIRE_EXP) exp -= step->REQUIRE_EXP, ++level;
    const int over = level == unit->MAX_LEVEL ? exp : 0;
    db().run("update unit set level = ?, exp = ? where id = ?", level, exp - over, unit->CHARA_ID);
    return over;
}

Ref<API_common::charaInfo> unitOf(int player, const std::string& art) {
    const Owned own = owned(player, art);
    auto unit = records::clone(world::unit(art));
    unit->CHARA_ID = own.id;
    unit->OWNER_GET_DIV = own.id != 0;
    unit->GET_TIME = int(own.got);
    unit->LEVEL = own.level;
    if (!world::isHero(*unit)) grow(*unit, own.exp);
    return unit;
}

List<API_common::charaInfo> mainDeck(int player) {
    List<API_common::charaInfo> units;
    for (int id : note<std::vector<int>>(player, "units.deck"))
        units.add(unitOf(player, db().value<std::string>("select art from unit where id = ?", id)));
    return units;
}

List<API_battle_getBattleInfo::deckInfo> forBattle(const List<API_common::charaInfo>& deck) {
    List<API_battle_getBattleInfo::deckInfo> entries;
    for (auto& unit : deck) {
        auto& entry = entries.add();
        entry.charaInfo = unit;
        entry.DECK_ORDER = int(entries.size());
        entry.NOW_HP = unit->TOTAL_HP;
    }
    return entries;
}

std::string emblemOfParts(const std::string& parts) {
    std::string layers;
    std::set<std::string> kinds;
    auto add = [&](const Row& part, int colour) {
        if (kinds.insert(part["kind"]).second) layers += std::to_string(part.number("code") + colour - 1).substr(2);
    };
    for (auto& word : split(parts))
        if (auto* part = table("emblems").find(word))
            add(*part, 1);
        else
            add(table("emblems")[word.substr(0, word.size() - 2)], word.back() - '0');
    const std::string given = std::exchange(layers, "e");
    for (auto kind : {"header", "footer", "side", "frame"}) add(table("emblems")[std::string("no-") + kind], 1);
    return layers + given;
}

std::string emblemOf(int player) {
    if (auto* resident = table("folk").find("id", player)) return emblemOfParts((*resident)["emblem"]);
    return note<std::string>(player, "units.emblem", "e203990204990201010202990205000300020");
}

static const Area area([](Town& town) {
    town.table("unit", "id integer primary key, player integer, art text, level integer default 1,"
                       "exp integer default 0, skin text default '', got integer");
    town.index("unit", "player, art");

    town.once(
        "residents' decks",
        [] {
            for (auto& row : table("folk")) giveDeck(row.number("id"), row["deck"]);
        },
        Turn::Early);
    town.onRegistration([](int player) { giveDeck(player, (*table("heroes").begin())["deck"]); }, Turn::Early);
    town.onBaseParam([](int player, Town::BaseParam& to) {
        to["CurrentLibraryCount"] =
            db().value<std::string>("select count(distinct art) from unit where player = ?", player);
    });
    // "exp ram 200"
    town.setUp("exp", [](int player, const std::string& said) {
        const auto words = split(said);
        addExp(player, words.at(0), wholeNumber(words.at(1)).value());
    });
});

} // namespace town
