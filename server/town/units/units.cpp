// The table of units, the one record that all answers make of a row, and the lists of servants.
#include "core/records/bind.hpp"
#include "town/shop/goods.hpp"
#include "town/units/rows.hpp"
#include <algorithm>

namespace town {

using namespace units;

namespace {

constexpr int servantsAPage = 100;
using API_unit_getListSetting::MakersUnits;

/// A servant's steps, and the numbers that those below its level have brought.
void grow(Unit& unit, int exp) {
    const auto needs = table("experience")[std::to_string(unit.RARE_RANK / 10)].words("steps");
    for (auto& gain : table("growth")[unit.FILE_PATH].words("steps")) {
        auto& step = unit.LEVEL_UP_INFO.add();
        step.LEVEL = int(unit.LEVEL_UP_INFO.size());
        step.REQUIRE_EXP = *wholeNumber(needs[step.LEVEL - 1]);
        (gain == "hp" ? step.HP_PLUS : gain == "attack" ? step.ATTACK_PLUS : step.SPEED_PLUS) = 1;
        if (step.LEVEL == unit.LEVEL) {
            unit.INTERVAL_GET_EXP = exp;
            unit.NEXT_LEVEL_EXP = step.REQUIRE_EXP - exp;
        }
        if (step.LEVEL >= unit.LEVEL) continue;
        unit.TOTAL_HP += step.HP_PLUS;
        unit.TOTAL_ATTACK += step.ATTACK_PLUS;
        unit.TOTAL_SPEED += step.SPEED_PLUS;
    }
    unit.MAX_LEVEL = int(unit.LEVEL_UP_INFO.size()) + 1;
}

void master(Unit& hero, int count) {
    hero.MAX_LEVEL = int(table("mastery").size());
    hero.ITEM_EFFECT_DETAIL = table("heroes")[hero.FILE_PATH]["hint"];
    hero.UNIT_TYPE_NAME_2 = "なし"; // a second kin at a discount would upset the balance
    if (hero.LEVEL == hero.MAX_LEVEL) return;
    hero.INTERVAL_GET_EXP = count;
    hero.NEXT_LEVEL_EXP = taskAfter(hero.LEVEL).number("need") - count;
}

int addRow(int player, const std::string& art) {
    // Those that come together are a second apart, so that they sort in one way only.
    const Time got = std::max(now(), db().value<Time>("select max(got) + 1 from unit where player = ?", player));
    return db().insert("insert into unit (player, art, got) values (?, ?, ?)", player, world::unit(art).FILE_PATH, got);
}

/// The stage maker has one of each, at level 1, and may place it as often as it has levels.
List<Unit> forMaker(int player, const std::vector<Owned>& rows) {
    List<Unit> list;
    for (auto& row : rows)
        list.add(recordOf(player, {.id = row.id, .art = row.art, .got = row.got})).LAYOUT_COUNT = row.level;
    return list;
}

std::vector<Owned> listed(const Call& call) {
    auto rows = servantsOf(call.player);
    if (std::set<std::string> kinds; call.number("param_div") == MakersUnits)
        std::erase_if(rows, [&](auto& row) { return !kinds.insert(row.art).second; });
    return rows;
}

void getListSetting(const Call& call, API_unit_getListSetting::result& to) {
    to.total = int(listed(call).size());
    to.getNum = servantsAPage;
    to.dustPoint = amountOf(call.player, "soul");
}

void getList(const Call& call, API_unit_getList::result& to) {
    auto rows = listed(call);
    rows.erase(rows.begin(), rows.begin() + std::clamp(call.number("offset"), 1, int(rows.size()) + 1) - 1);
    if (const int limit = call.number("limit"); limit > 0 && limit < int(rows.size())) rows.resize(limit);
    to.total = int(rows.size()); // of this page: the client adds them up
    if (call.number("param_div") == MakersUnits)
        to.aryCharaInfo = forMaker(call.player, rows);
    else
        for (auto& row : rows) to.aryCharaInfo.add(recordOf(call.player, row));
}

void getShareInfo(const Call& call, API_unit_getShareInfo::result& to) {
    if (auto* unit = world::findUnit(call.number("item_code")))
        to.secretText = table("secrets")[unit->FILE_PATH]["secret"];
}

} // namespace

Owned units::owned(int player, const std::string& art) {
    return db()
        .one<Owned>("select id, art, level, exp, skin, got from unit where player = ? and art = ?", player, art)
        .value_or(Owned{.art = art, .level = world::isHero(world::unit(art)) ? 0 : 1});
}

std::optional<Owned> units::owned(int player, int id) {
    return db().one<Owned>("select id, art, level, exp, skin, got from unit where player = ? and id = ?", player, id);
}

std::vector<Owned> units::servantsOf(int player) {
    auto rows = db().all<Owned>("select id, art, level, exp, skin, got from unit where player = ? order by id", player);
    std::erase_if(rows, [](auto& row) { return world::isHero(world::unit(row.art)); });
    return rows;
}

void units::setGrowth(int id, int level, int exp) {
    db().run("update unit set level = ?, exp = ? where id = ?", level, exp, id);
}

Ref<Unit> units::recordOf(int player, const Owned& row) {
    auto unit = records::clone(world::unit(row.art));
    unit->CHARA_ID = row.id;
    unit->OWNER_GET_DIV = row.id != 0;
    unit->GET_TIME = row.id ? int(row.got - founded()) : 0; // it only sorts
    unit->LEVEL = row.level;
    unit->OWNER_LOCK_FLG = isMarked(player, lockMark, unit->ITEM_CODE);
    if (world::isHero(*unit)) {
        master(*unit, row.exp);
        unit->MAIN_DECK_CODE = deckInUse(player, row.art);
    } else
        grow(*unit, row.exp);
    dress(player, *unit, row.skin);
    return unit;
}

Ref<Unit> units::plainRecord(const std::string& art, int charaId) {
    auto unit = recordOf(theTown, {.art = art});
    unit->CHARA_ID = charaId;
    return unit;
}

bool owns(int player, const std::string& art) { return owned(player, art).id; }

void addUnit(int player, const std::string& art) {
    if (owns(player, art)) return;
    addRow(player, art);
    if (world::isHero(world::unit(art))) giveDecks(player, art);
}

int addExp(int player, const std::string& art, int exp) {
    const auto unit = unitOf(player, art);
    int level = unit->LEVEL;
    exp += unit->INTERVAL_GET_EXP;
    for (auto& step : unit->LEVEL_UP_INFO)
        if (step->LEVEL == level && exp >= step->REQUIRE_EXP) {
            exp -= step->REQUIRE_EXP;
            ++level;
        }
    const int over = level == unit->MAX_LEVEL ? exp : 0;
    setGrowth(unit->CHARA_ID, level, exp - over);
    return over;
}

Ref<Unit> unitOf(int player, const std::string& art) { return recordOf(player, owned(player, art)); }

Ref<Unit> undressed(int player, const std::string& art) {
    Owned own = owned(player, art);
    own.skin.clear();
    return recordOf(player, own);
}

void showTo(int player, Unit& unit) {
    const auto his = unitOf(player, artOf(unit));
    unit.OWNER_GET_DIV = his->OWNER_GET_DIV;
    unit.OWNER_LOCK_FLG = his->OWNER_LOCK_FLG;
    unit.SKIN_LIST = his->SKIN_LIST;
}

const std::string& artOf(const Unit& unit) { return world::findUnit(unit.ITEM_CODE)->FILE_PATH; }

static const Area area([](Town& town) {
    town.table("unit", "id integer primary key, player integer, art text, level integer default 1,"
                       "exp integer default 0, skin text default '', got integer");
    town.index("unit", "player, art");
    town.on<API_unit_getListSetting::result>(getListSetting);
    town.on<API_unit_getList::result>(getList);
    town.on<API_unit_getShareInfo::result>(getShareInfo);
    town.onBaseParam([](int player, Town::BaseParam& to) {
        to["CurrentLibraryCount"] =
            db().value<std::string>("select count(distinct art) from unit where player = ?", player);
    });

    // "exp ram 200"
    town.setUp("exp", [](int player, const std::string& said) {
        const auto words = split(said);
        addExp(player, words.at(0), wholeNumber(words.at(1)).value());
    });
    // "servants 1000": he has so many, of all kinds in turn. Play never gives a second of a kind.
    town.setUp("servants", [](int player, const std::string& count) {
        for (int missing = wholeNumber(count).value() - int(servantsOf(player).size()); missing > 0;)
            for (auto& row : table("growth"))
                if (missing-- > 0) addRow(player, row.key);
    });
});

} // namespace town
