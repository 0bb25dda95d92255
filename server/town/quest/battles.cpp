#include "town/quest/battles.hpp"
#include "battle/model/mg_def.hpp"
#include "battle/skills/mg_def_skill.hpp"
#include "core/util/upper_case.hpp"
#include "town/frame/area.hpp"
#include "town/shop/items.hpp"
#include "town/units/units.hpp"
#include <algorithm>
#include <fmt/ranges.h>
#include <ranges>

namespace town::quest {

namespace {

using Entry = API_battle_getBattleInfo::deckInfo;
using enum MGDef::VICTORY_CONDITIONS;

struct Thinking {
    std::string_view word;
    int depth, range, rangeRead, daring;
};
constexpr Thinking thinkings[] = {
    {"wild", 1, 40, 0, 0}, {"1", 1, 10, 0, 1},    {"2", 2, 10, 0, 2},
    {"3", 3, 0, 0, 3},     {"still", 1, 0, 0, 1}, {"lesson", 1, 0, 0, 1},
};

/// In percent, by the words of items.tsv. "all" is as that has it.
const std::map<std::string, std::map<std::string, int>> dropRates = {
    {"kind", {{"LAMP", 30}, {"TEA", 25}, {"BLADE", 10}, {"FEATHER", 5}}},
    {"harsh", {{"THORN", 40}, {"LAMP", 20}, {"RUST", 15}, {"MUD", 15}}},
    {"none", {}},
};

/// The panels that are filled first.
constexpr int wedge[fieldPanels] = {7, 1, 5, 3, 4, 0, 2, 6, 8};

Entry& join(Side& side, const std::string& art, int place) {
    Entry& entry = side.add();
    entry.DECK_ORDER = int(side.size());
    entry.charaInfo = foe(art, entry.DECK_ORDER);
    entry.NOW_HP = entry.charaInfo->TOTAL_HP;
    entry.POSITION_CODE = place;
    return entry;
}

/// A servant's skills wait for its hero. A boss has none, and needs none.
void makeBoss(Entry& entry) {
    constexpr int besideHero = int(MGDef::SKILL::SKILL_CONDITIONS_DIV::MY_HERO);
    entry.BOSS_FLG = 1;
    for (auto& skill : entry.charaInfo->SKILL_INFO)
        if (skill->REQUIRED_SITUATION_DIV == besideHero) skill->REQUIRED_SITUATION_DIV = 0;
}

std::vector<int> codesOf(const Side& deck) {
    std::vector<int> codes;
    for (auto& entry : deck) codes.push_back(entry->charaInfo->ITEM_CODE);
    return codes;
}

std::string placesNote(const Side& deck) { return fmt::format("quest.places {}", fmt::join(codesOf(deck), " ")); }

const Area area([](Town& town) {
    town.once("places by deck", [] { // an older file has a note for each hero, and another with its units
        db().run("update or replace note as places set key = 'quest.places ' || deck.value from note deck "
                 "where deck.player = places.player and deck.key = places.key || ' of'");
        db().run("delete from note where key like 'quest.places % of'");
    });
});

} // namespace

Side sideOf(const std::string& field, const std::string& bench) {
    Side side;
    for (auto& placed : split(field, ',')) {
        const auto words = split(placed);
        Entry& entry = join(side, words.at(0), wholeNumber(words.at(1)).value());
        for (auto& word : words | std::views::drop(2))
            if (word == "boss")
                makeBoss(entry);
            else if (word.starts_with("hp="))
                entry.NOW_HP = entry.charaInfo->TOTAL_HP = wholeNumber(word.substr(3)).value();
            else
                throw std::invalid_argument(fmt::format("'{}' in '{}' can't be read", word, placed));
    }
    for (int place = 0; auto& art : split(bench, ',')) join(side, art, --place);
    return side;
}

void setOpponent(Battle& battle, const std::string& name, Side foes, const std::string& thinks,
                 const std::string& win) {
    battle.areaInfo->QUEST_AREA_NAME = name;
    battle.areaInfo->WIN_DIV = int(win == "all" ? ANNIHILATION : win == "hero" ? HERO_KILL : BOSS_CAPTURE);
    battle.enemyDeckInfo = std::move(foes);
    auto& opponent = made(battle.enemyPlayerInfo);
    opponent.USER_NAME = name;
    opponent.NPC_FLG = 1;
    setThinking(opponent, thinks);
}

void setThinking(API_battle_getBattleInfo::playerInfo& player, const std::string& thinks) {
    const auto way = std::ranges::find(thinkings, thinks, &Thinking::word);
    if (way == std::end(thinkings)) throw std::invalid_argument("nobody thinks " + thinks);
    player.THINK_RANK = way->depth;
    player.SELECT_JUDGE_RANGE = way->range;
    player.READ_SELECT_JUDGE_RANGE = way->rangeRead;
    player.GAMBLER_RATE = way->daring;
    if (thinks != "still") return;
    for (int own = 1; own <= fieldUnits; ++own)
        for (int others = 1; others <= fieldUnits; ++others) {
            auto& weights = player.LOGIC_DATA.add();
            weights.PHASE_DIV = 10 * own + others;
            weights.MOVE_HORIZONTAL = weights.MOVE_VERTICAL = -9900;
        }
    player.LOGIC_DATA_READ = player.LOGIC_DATA;
}

void setDrops(Battle& battle, const std::string& drops) {
    if (drops == "all") return;
    auto& field = *battle.fieldInfo;
    field.FIELD_DROP_INFO = {};
    for (auto& [word, percent] : dropRates.at(drops)) {
        auto& drop = field.FIELD_DROP_INFO.add();
        drop = world::fieldItem(word);
        drop.DROP_RATE = 100 * percent;
    }
}

void allowCatching(Battle& battle, const std::vector<std::string>& bottles) {
    constexpr int easiest = 10;
    const bool bossIsTheTask = battle.areaInfo->WIN_DIV == int(BOSS_CAPTURE);
    battle.enableCaptureFlg = 1;
    for (auto& foe : battle.enemyDeckInfo) {
        if (world::isHero(*foe->charaInfo)) continue;
        foe->CAPTURE_FLG = 1;
        foe->CAPTURE_DIFFICULTY = bossIsTheTask && foe->BOSS_FLG ? easiest : foe->charaInfo->RARE_RANK;
    }
    for (auto& kind : items())
        if (const int count = int(std::ranges::count(bottles, kind.word))) {
            auto& bottle = describe(battle.captureItemInfo.add(), {kind.word});
            bottle.ITEM_EASE_CAUGHT = bottle.RARE_RANK = wholeNumber(kind.more).value();
            bottle.COUNT = count;
        }
}

Ref<API_quest_getAreaList::areaInfo> areaOf(const std::string& name, const Side& foes, bool isNext) {
    auto area = std::make_shared<API_quest_getAreaList::areaInfo>();
    area->QUEST_AREA_NAME = name;
    area->NOW_STEP = isNext;
    for (auto& foe : foes)
        if (foe->BOSS_FLG || world::isHero(*foe->charaInfo))
            area->BOSS_CHARA_FILE_PATH = upperCase("RES_ID_I" + foe->charaInfo->FILE_PATH + "_ICON");
    return area;
}

List<API_quest_getAreaList::deckInfo> partyOf(const Side& side) {
    List<API_quest_getAreaList::deckInfo> party;
    for (auto& entry : side) party.add() = {entry->charaInfo, entry->DECK_ORDER, entry->NOW_HP};
    return party;
}

List<API_battle_getBattleInfo::position> placesOf(const Side& side) {
    auto living = side.items();
    std::erase_if(living, [](auto& entry) { return entry->NOW_HP <= 0; });
    std::ranges::stable_sort(living, {}, [](auto& entry) { return std::max(-entry->POSITION_CODE, 0); });

    std::set<int> taken;
    std::vector<int> places(living.size(), -1);
    const std::size_t standing = std::min<std::size_t>(fieldUnits, living.size());
    for (std::size_t i = 0; i < standing; ++i)
        if (const int panel = living[i]->POSITION_CODE; panel >= 0 && panel < fieldPanels && taken.insert(panel).second)
            places[i] = panel;
    for (std::size_t i = 0; i < living.size(); ++i)
        if (i >= standing)
            places[i] = -1 - int(i - standing);
        else if (places[i] < 0)
            taken.insert(places[i] = *std::ranges::find_if(wedge, [&](int panel) { return !taken.contains(panel); }));

    List<API_battle_getBattleInfo::position> all;
    for (std::size_t i = 0; i < living.size(); ++i)
        all.add() = {.DECK_ORDER = living[i]->DECK_ORDER,
                     .CHARA_ID = living[i]->charaInfo->CHARA_ID,
                     .POSITION_CODE = places[i]};
    return all;
}

void placeAsBefore(int player, const Side& deck) {
    const auto places = note<std::vector<int>>(player, placesNote(deck));
    for (int i = 0; i < std::ssize(deck); ++i)
        deck[i]->POSITION_CODE = !places.empty() ? places.at(i) : i < fieldUnits ? wedge[i] : fieldUnits - 1 - i;
}

void rememberPlaces(int player, const Side& deck) {
    std::vector<int> places;
    for (auto& entry : deck) places.push_back(entry->POSITION_CODE);
    setNote(player, placesNote(deck), places);
}

} // namespace town::quest
