#include "town/maker/design.hpp"
#include "battle/model/mg_def.hpp"
#include "battle/skills/mg_def_skill.hpp"
#include "core/records/bind.hpp"
#include "core/util/signs.hpp"
#include "engine/draw/mark_up.hpp"
#include "engine/utf8.hpp"
#include "town/units/units.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

namespace town::maker {

namespace {

constexpr int panels = 9, mostUnits = 9, mostTags = 3, longestTitle = 12;

/// Each of the wizard's rows of buttons: its name in the tables, its field in a save, and where a design has it.
constexpr struct {
    const char *row, *field;
    int Design::* value;
} settings[] = {{"back", "background_code", &Design::back},
                {"effect", "field_effect_div", &Design::effect},
                {"turns", "limit_turn_div", &Design::turns},
                {"drops", "field_item_drop_rate_div", &Design::drops},
                {"thought", "enemy_player_think_div", &Design::thought},
                {"depth", "enemy_player_think_rank_div", &Design::depth},
                {"guardian", "guardian_div", &Design::guardian}};

const Row* findOption(std::string_view row, int value) {
    for (auto* option : optionsOf(row))
        if (option->number("value") == value) return option;
    return nullptr;
}

/// What a stored design has chosen. The row's first option, which mostly is none, stands in for one that has left it.
const Row& chosen(std::string_view row, int value) {
    const Row* option = findOption(row, value);
    return option ? *option : *optionsOf(row).front();
}

int valueOf(std::string_view row, const std::string& word) {
    for (auto* option : optionsOf(row))
        if ((*option)["option"] == word) return option->number("value");
    throw std::invalid_argument(fmt::format("the wizard has no {} {}", row, word));
}

/// What a choice means, by the names of a battle's fields.
Json meaning(std::string_view row, int value) {
    Json fields = Json::object();
    for (auto& word : chosen(row, value).words("means")) {
        const auto sides = split(word, '=');
        fields[sides.at(0)] = wholeNumber(sides.at(1)).value();
    }
    return fields;
}

/// Puts units that stand by their positions into deck order.
void place(Design& design, const std::map<int, int>& units) {
    auto add = [&](const auto& unit) { design.positions.push_back(unit.first), design.units.push_back(unit.second); };
    const auto field = units.lower_bound(0);
    std::for_each(field, units.end(), add);
    std::for_each(std::reverse_iterator(field), units.rend(), add);
}

// ---- what a player sends

std::optional<int> numberOf(const Json& value) {
    return value.is_number_integer() ? wholeNumber(value.dump()) : std::nullopt;
}

/// A list of codes, in rising order. None unless each is offered, and there once.
std::optional<std::vector<int>> codesOf(const std::string& text, std::function<bool(int)> isOffered) {
    const Json list = Json::parse(text, nullptr, false);
    if (!list.is_array()) return {};
    std::set<int> codes;
    for (auto& value : list)
        if (const auto code = numberOf(value); !code || !isOffered(*code) || !codes.insert(*code).second) return {};
    return std::vector(codes.begin(), codes.end());
}

/// None unless somebody stands on the field, the bench has no gap, and he may place each so often.
std::optional<std::map<int, int>> unitsOf(const std::string& text, int player) {
    const Json sent = Json::parse(text, nullptr, false);
    if (!sent.is_object() || sent.size() > mostUnits) return {};
    std::map<int, int> units, copies;
    for (auto& [key, value] : sent.items()) {
        const auto position = wholeNumber(key);
        const auto* unit = world::findUnit(numberOf(value).value_or(0));
        if (!position || *position >= panels || !unit || world::isHero(*unit)) return {};
        if (!owns(player, unit->FILE_PATH) || ++copies[unit->ITEM_CODE] > unitOf(player, unit->FILE_PATH)->LEVEL)
            return {};
        if (!units.emplace(*position, unit->ITEM_CODE).second) return {};
    }
    if (units.empty() || units.rbegin()->first < 0) return {};
    for (auto& [position, unit] : units)
        if (position < -1 && !units.contains(position + 1)) return {};
    return units;
}

bool isTitle(const std::string& text) {
    auto canBeTyped = [](char32_t sign) { return sign >= U' ' && isShownEverywhere(sign); };
    return std::ranges::all_of(engine::toCharacters(text), canBeTyped) && engine::MarkUp::strip(text) == text &&
           !trimmed(text).empty() && lengthOf(text) <= longestTitle && !hasForbiddenWord(text);
}

bool isFieldItem(int code) {
    return std::ranges::any_of(fieldItems(), [=](auto& item) { return item->ITEM_CODE == code; });
}

// ---- what a battle gets

void addGuardian(API_common::charaInfo& unit, const std::string& heroArt) {
    const auto hero = records::clone(world::unit(heroArt));
    unit.GUARDIAN_INFO = hero->GUARDIAN_INFO;
    for (auto& skill : hero->SKILL_INFO)
        if (skill->SKILL_DIV == int(MGDef::SKILL::SKILL_DIV::GUARDIAN)) unit.SKILL_INFO.add(skill);
}

void setField(API_battle_getBattleInfo::fieldInfo& field, const Design& design) {
    static constexpr const char* details[] = {"", "属性の有利と不利が2倍になります。", "突撃ゲージが2倍たまります。"};
    const Json effect = meaning("effect", design.effect);
    field.FIELD_TYPE = effect.value("FIELD_TYPE", 0);
    field.FIELD_TYPE_VALUE = effect.value("FIELD_TYPE_VALUE", 0);
    field.SPECIAL_RULE_FLG = field.FIELD_TYPE != 0;
    field.FIELD_DETAIL = details[field.FIELD_TYPE];
    field.CHOICE_LIMIT_SECOND = 0;

    field.FIELD_DROP_INFO = {};
    const int rate = meaning("drops", design.drops).value("DROP_RATE", 0);
    for (auto& item : fieldItems())
        if (rate > 0 && std::ranges::count(design.items, item->ITEM_CODE)) {
            const auto dropped = records::clone(*item);
            dropped->DROP_RATE = rate / int(design.items.size());
            field.FIELD_DROP_INFO.add(dropped);
        }
}

void setThinking(API_battle_getBattleInfo::playerInfo& opponent, const Design& design) {
    Json weights = meaning("thought", design.thought);
    opponent.NPC_FLG = opponent.GAMBLER_RATE = 1;
    opponent.THINK_RANK = meaning("depth", design.depth).value("THINK_RANK", 1);
    opponent.SELECT_JUDGE_RANGE = weights.value("SELECT_JUDGE_RANGE", 0);
    for (int situation : {11, 12, 13, 21, 22, 23, 31, 32, 33}) {
        weights["PHASE_DIV"] = situation;
        opponent.LOGIC_DATA.add(records::read<API_battle_getBattleInfo::logicInfo>(weights));
    }
    opponent.LOGIC_DATA_READ = opponent.LOGIC_DATA;
}

const Area area([](Town& town) {
    town.table("design", "id integer primary key, title text, back integer, effect integer, turns integer, "
                         "drops integer, thought integer, depth integer, guardian integer, tags text, items text, "
                         "positions text, units text");
});

} // namespace

std::vector<const Row*> optionsOf(std::string_view row) {
    std::vector<const Row*> options;
    for (auto& option : table("maker-options"))
        if (option.key == row) options.push_back(&option);
    return options;
}

const List<API_battle_getBattleInfo::FIELD_DROP_INFO>& fieldItems() {
    return world::sampleBattle().fieldInfo->FIELD_ITEM_LIST;
}

Design Design::withId(int id) {
    return db()
        .one<Design>("select title, back, effect, turns, drops, thought, depth, guardian, tags, items, "
                     "positions, units from design where id = ?",
                     id)
        .value();
}

int Design::store() const {
    return db().insert("insert into design values (null, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)", title, back, effect,
                       turns, drops, thought, depth, guardian, tags, items, positions, units);
}

Design Design::blank() {
    return {
        .drops = valueOf("drops", "often"), .depth = valueOf("depth", "middle"), .items = {fieldItems()[0]->ITEM_CODE}};
}

Design Design::of(const Row& row) {
    Design design{.title = row["title"]};
    for (auto& setting : settings) design.*setting.value = valueOf(setting.row, row[setting.row]);
    for (auto& tag : row.words("tags")) design.tags.push_back(valueOf("tag", tag));
    for (auto& item : row.words("items")) design.items.push_back(world::fieldItem(item).ITEM_CODE);

    std::map<int, int> units;
    int panel = 0, waiting = 0;
    for (auto& art : split(replaced(row["field"], "/", " ")))
        if (const int here = panel++; art != ".") units[here] = world::unit(art).ITEM_CODE;
    for (auto& art : row.words("bench")) units[--waiting] = world::unit(art).ITEM_CODE;
    place(design, units);
    return design;
}

std::optional<Design> Design::sentWith(const Call& call) {
    Design design{.title = call["title"]};
    if (!isTitle(design.title)) return {};
    for (auto& setting : settings)
        if (!findOption(setting.row, design.*setting.value = call.number(setting.field, -1))) return {};

    const auto tags = codesOf(call["tag_codes"], [](int tag) { return findOption("tag", tag); });
    const auto items = codesOf(call["field_drop_items"], isFieldItem);
    const auto units = unitsOf(call["enemy_unit_positions"], call.player);
    if (!tags || tags->size() > mostTags || !items || (design.drops > 0 && items->empty()) || !units) return {};
    design.tags = *tags;
    design.items = *items;
    place(design, *units);
    return design;
}

int Design::turnLimit() const { return meaning("turns", turns).value("TURN", 0); }

List<API_battle_getBattleInfo::deckInfo> Design::lineUp() const {
    List<API_common::charaInfo> all;
    for (int code : units) all.add(records::clone(*foe(world::findUnit(code)->FILE_PATH, int(all.size()) + 1)));
    if (auto& hero = chosen("guardian", guardian)["option"]; world::findUnit(hero)) addGuardian(*all[0], hero);
    // A stage has no hero, and none of their skills would work.
    for (auto& unit : all)
        for (auto& skill : unit->SKILL_INFO)
            if (skill->REQUIRED_SITUATION_DIV == int(MGDef::SKILL::SKILL_CONDITIONS_DIV::MY_HERO))
                skill->REQUIRED_SITUATION_DIV = 0;

    auto entries = forBattle(all);
    for (auto& entry : entries) entry->POSITION_CODE = positions[entry->DECK_ORDER - 1];
    return entries;
}

void Design::setUp(API_battle_getBattleInfo::result& battle, int author) const {
    auto& area = *battle.areaInfo;
    area.QUEST_AREA_NAME = title;
    area.QUEST_AREA_FILE_PATH = chosen("back", back)["option"];
    area.TURN = turnLimit();
    area.DISP_AREA_STEP = area.MAX_AREA_STEP = 1;
    area.WIN_DIV = int(MGDef::VICTORY_CONDITIONS::ANNIHILATION);
    battle.quest_div = API_battle_getBattleInfo::DefeatTask;
    battle.autoDiv = int(MGDef::AUTO_DIV::CAN_ATUO);
    battle.CONTINUE_DISABLED_FLG = 1;
    setField(*battle.fieldInfo, *this);

    // A battle counts from the front, and the fields face each other.
    battle.enemyDeckInfo = lineUp();
    for (auto& entry : battle.enemyDeckInfo)
        if (entry->POSITION_CODE >= 0) entry->POSITION_CODE = panels - 1 - entry->POSITION_CODE;
    battle.enemyPlayerInfo = playerInfoOf(author);
    setThinking(*battle.enemyPlayerInfo, *this);
}

} // namespace town::maker
