// What the pages before a run are told: the maps, their stages, and who may lead there.
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/quest/battles.hpp"
#include "town/quest/run.hpp"
#include "town/shop/goods.hpp"
#include <algorithm>

namespace town::quest {

namespace {

constexpr const char* newMapTalk = "17004";

/// Where goods go by words, a stage's ticket has a number for its picture.
int pictureNumberOf(const std::string& word) {
    return word == "ticket-quest" ? 901 : word == "ticket-heroes" ? 902 : item(word).code;
}

Ref<API_quest_getStageList::enemyAttributeInfo> enemiesOf(const Stage& stage) {
    auto info = std::make_shared<API_quest_getStageList::enemyAttributeInfo>();
    int* counts[] = {&info->ATTRIBUTE_COUNT_1, &info->ATTRIBUTE_COUNT_2, &info->ATTRIBUTE_COUNT_3};
    for (auto* wave : stage.waves())
        for (auto& foe : foesOf(*wave)) ++*counts[foe->charaInfo->ATTRIBUTE_CODE - 1];
    if (stage.rule("hidden"))
        for (int* count : counts) *count = -1;
    info->TOTAL_RATING = std::min((stage.row.number("level") + 1) / 2, 5);
    info->MESSAGE = stage.row["word"];
    return info;
}

Ref<API_quest_getStageList::bonusInfo> bonusOf(const Stage& stage) {
    auto bonus = std::make_shared<API_quest_getStageList::bonusInfo>();
    bonus->BASE_EXP = expOfAWin(stage.row.number("exp"));
    bonus->getExpFlg = bonus->BASE_EXP > 0;
    if (!bonus->getExpFlg)
        bonus->FREE_TEXT = "このステージでは\nExpは手に入りません";
    else
        bonus->MESSAGE = "相性◎の仲間が多いほど、Expがふえます";
    return bonus;
}

int clearedOf(int player, const std::vector<Stage>& stages) {
    return int(std::ranges::count_if(stages, [&](auto& stage) { return stage.progress(player).cleared; }));
}

bool isCleared(int player, const Map& map) {
    const auto stages = stagesOf(map);
    return clearedOf(player, stages) == std::ssize(stages);
}

} // namespace

Ref<API_quest_getMapList::mapInfo> mapInfo(int player, const Map& map) {
    auto info = std::make_shared<API_quest_getMapList::mapInfo>();
    info->QUEST_MAP_CODE = map.code();
    info->QUEST_MAP_NAME = map.row["name"];
    info->CHARACTER_FILE_PATH = map.row["figure"];
    info->BACKGROUND_FILE_PATH = map.row["place"] + "map";
    info->ICON_DIV = map.row.number("icon");
    info->COLOR_DIV = map.row.number("colour");
    const Time end = map.end().value_or(now());
    info->REMAIN_SECOND = end ? int(end - now()) : -1;
    info->LOCK_DIV = map.isOpen(player);
    info->CLEAR_DIV = isCleared(player, map) ? 2 : clearedOf(player, stagesOf(map)) > 0;
    info->REQUIRE_RATE = map.leastRating();
    if (const std::string& good = map.row["needs"]; !good.empty() && !map.leastRating()) {
        auto& ticket = describe(made(info->REQUIRE_TICKET_INFO), {good});
        ticket.OWNER_COUNT = amountOf(player, good);
        if (good == "star") ticket.ITEM_NAME = "Vm";
    }
    if (!map.row["page"].empty()) info->WEBVIEW_URL = ownAddress + "web/quest/" + map.row.key + ".html";
    return info;
}

Ref<API_quest_getStageList::stageInfo> stageInfo(int player, const Stage& stage) {
    const Progress done = stage.progress(player);
    auto info = std::make_shared<API_quest_getStageList::stageInfo>();
    info->QUEST_STAGE_CODE = stage.code();
    info->STAGE_NAME = stage.row["name"];
    info->DIFFICULTY = stage.row.number("level");
    info->COST_AP = stage.row.number("ap");
    info->OPEN_FLG = stage.isOpen(player);
    info->CLEAR_FLG = done.cleared;
    info->CONTINUE_DISABLED_FLG = bool(stage.rule("once"));
    if (stage.rule("red") && info->OPEN_FLG) info->BOARD_FILE_PATH = "QUESTSCREEN_BG_LIST_BOSS"; // it has no lock
    if (!isMarked(player, startedMark, stage.code())) info->OP_SCENARIO_ID = stage.story("001");

    if (const auto ticket = stage.ticket()) {
        info->REQUIRE_ITEM_NAME = item(ticket->word).name;
        info->REQUIRE_ITEM_COUNT = ticket->amount;
        info->REQUIRE_FILE_PATH = pictureNumberOf(ticket->word);
        info->REQUIRE_ITEM_OWNER_COUNT = amountOf(player, ticket->word);
        info->IS_REQUIRE_ITEM_SHOP_ENABLE = stage.row["takes"].ends_with("shop");
    }
    if (!stage.target().empty()) {
        info->CAPTURE_CHARA_INFO = undressed(player, stage.target());
        info->CAPTURE_FLG = done.caught;
        info->enableCaptureFlg = 1;
    }
    for (std::size_t i = 0; auto& mission : stage.missions())
        describeMission(info->ACHIEVEMENT_INFO.add(), player, stage, mission,
                        done.hasMet(i++) ? API_common::CLEARD : API_common::FAILED);
    info->enemyAttributeInfo = enemiesOf(stage);
    info->BONUS_INFO = bonusOf(stage);
    return info;
}

namespace {

void getMapList(const Call& call, API_quest_getMapList::result& to) {
    bool opened = false;
    for (auto& map : maps()) {
        if (map.group() != call.number("map_div_group") || !map.isListed()) continue;
        if (to.mapList.add(mapInfo(call.player, map)).LOCK_DIV)
            opened |= unmark(call.player, "quest.seen locked", map.code());
        else
            mark(call.player, "quest.seen locked", map.code());
    }
    if (opened) to.talkList.add(talkItem(newMapTalk));
}

void getStageList(const Call& call, API_quest_getStageList::result& to) {
    const auto map = Map::find(call.number("map_code"));
    if (!map || !map->isOpen(call.player)) return;
    const auto stages = stagesOf(*map);
    for (auto& stage : stages) to.stageList.add(stageInfo(call.player, stage));
    if (!stages.at(0).isLesson() && currentDeck(call.player).isOverCost()) refuse(to.errorCd, COST_OVER);
    if (const std::string& tip = map->row["tip"]; !tip.empty() && firstTime(call.player, "quest.tip " + tip))
        to.talkList.add(talkItem(tip));
}

void getStageInfo(const Call& call, API_battle_getStageInfo::result& to) {
    using enum API_battle_getStageInfo::SELECT_DIV;
    const auto stage = Stage::find(call.number("code"));
    if (!stage) throw Failure{};
    to.BATTLE_DIV_GROUP = stage->map().group();
    auto say = [&](int code, int div) {
        auto& hero = to.SELECT_HERO_LIST.add();
        hero.ITEM_CODE = code;
        hero.SELECT_DIV = div;
    };
    for (auto& hero : world::units()) {
        if (!world::isHero(*hero)) continue;
        const int div = !mayLead(*stage, hero->FILE_PATH) ? NO_SELECT : stage->rule("lots") ? RANDOM : SELECT;
        say(hero->ITEM_CODE, owns(call.player, hero->FILE_PATH) ? div : div + NOTHING - SELECT);
    }
    if (stage->rule("lent")) say(StagesDeck, SELECT);
}

void addLentHero(const Call& call, API_unit_getHeroList::result& to) {
    const auto stage = Stage::find(call.number("place_code"));
    if (call.number("battle_div") != QuestBattle || !stage) return;
    if (const auto lent = stage->rule("lent")) offerLentDeck(to, StagesDeck, lentDeck(*lent));
}

/// A cell of the home menu shows the map that he is working on.
template <class Cell> void showNextMap(Cell& cell, int player, int group) {
    const Row* shown = nullptr;
    bool found = false;
    for (auto& map : maps()) {
        if (map.group() != group || !map.isOpen(player)) continue;
        cell.IS_LIMITED |= *map.end() != 0;
        if (!found) shown = &map.row;
        found |= !isCleared(player, map);
    }
    if (!shown) return;
    cell.CENTER_FILE_PATH = (*shown)["figure"];
    cell.SUB_TEXT = replaced((*shown)["name"], "\n", "");
}

void addToMenu(const Call& call, API_user_mainPage::result& to) {
    using enum API_quest_getMapList::MapGroup;
    showNextMap(made(made(to.MenuInfo).ExpeditionCellInfo), call.player, Expeditions);
    showNextMap(made(to.MenuInfo->HerosCellInfo), call.player, HeroesStories);
}

const Area area([](Town& town) {
    town.on<API_quest_getMapList::result>(getMapList);
    town.on<API_quest_getStageList::result>(getStageList);
    town.on<API_battle_getStageInfo::result>("battle_div", QuestBattle, getStageInfo);
    town.addTo<API_unit_getHeroList::result>(addLentHero);
    town.addTo<API_user_mainPage::result>(addToMenu);
    for (auto& map : maps())
        if (!map.row["page"].empty())
            town.page("web/quest/" + map.row.key + ".html", [&row = map.row](auto&) { return "# " + row["page"]; });
});

} // namespace

} // namespace town::quest
