// Stages that are laid out whole. They cost nothing and have no run, so there is nothing to come back to.
#include "town/quest/lessons.hpp"
#include "core/records/tutorial.hpp"
#include "core/tutorial_plan.hpp"
#include "town/frame/area.hpp"
#include "town/quest/outcome.hpp"
#include "town/quest/run.hpp"

namespace town::quest {

namespace {

namespace intro = API_tutorial_manageIntroQuest;

constexpr const char* lastLesson = "quest.lesson"; ///< the one that he may report as won

Side ownSideOf(const Row& lesson) {
    if (lesson["own"] == "starter") {
        const std::string& name = (*table("heroes").begin())["deck"];
        const Side side = forBattle(lentDeck(name).units);
        for (std::size_t i = 0; i < side.size(); ++i) side[i]->POSITION_CODE = world::deck(name)[i]->POSITION_CODE;
        return side;
    }
    const Side side = sideOf(lesson["own"]);
    for (auto& entry : side) entry->charaInfo->CHARA_ID = lentIds + entry->charaInfo->LIBRARY_NUMBER;
    return side;
}

Deck deckOf(const Side& side) {
    Deck deck{.lent = true};
    for (auto& entry : side) deck.units.add(entry->charaInfo);
    return deck;
}

/// "gauge", "paint 1 2 3", "BLADE 0, RUST 2": how one side's field is at the start.
void prepare(const std::string& start, int& gauge, List<intro::panelStatusInfo>& painted,
             List<intro::itemPositionInfo>& lying) {
    for (auto& said : split(start, ',')) {
        const auto words = split(said);
        if (words[0] == "gauge")
            gauge = 100;
        else if (words.size() < 2)
            throw std::runtime_error("'" + said + "' names no panel");
        for (std::size_t i = 1; i < words.size(); ++i) {
            const int panel = wholeNumber(words[i]).value();
            if (words[0] == "paint")
                painted.add() = {.POSITION_CODE = panel, .STATUS = 1};
            else
                lying.add() = {panel, world::fieldItem(words[0]).ITEM_CODE};
        }
    }
}

void begin(int player, const Stage& stage, intro::result& to) {
    const Row& lesson = table("quest-lessons")[stage.row.key];
    const Battle battle = lessonBattle(player, lesson, stage.row["name"]);
    carry(to, battle);
    to.hintTitle = lesson["hint"].empty() ? stage.row["name"] : lesson["hint"];
    to.hintMessage = lesson["hint text"];
    prepare(lesson["start"], to.crossFireGauge, to.panelStatusList, to.itemPositionList);
    prepare(lesson["foes start"], to.enemyCrossFireGauge, to.enemyPanelStatusList, to.enemyItemPositionList);
    meet(player, battle.enemyDeckInfo);
    mark(player, startedMark, stage.code());
    setNote(player, lastLesson, stage.code());
}

void finish(int player, const Stage& stage, intro::result& to) {
    if (note(player, lastLesson) != stage.code()) return;
    dropNote(player, lastLesson);
    Outcome outcome{.deck = deckOf(ownSideOf(table("quest-lessons")[stage.row.key])), .won = true};
    if (!stage.target().empty() && !stage.progress(player).caught) outcome.catches = {stage.target()};
    const auto paid = pay(player, stage, outcome);
    to.captureList = paid.captureList;
    to.enableCaptureFlg = !outcome.catches.empty();
    to.achievementInfo = paid.achievementInfo;
    to.ED_SCENARIO_ID = paid.ED_SCENARIO_ID;
    to.openQuestMapCode = paid.openQuestMapCode;
}

void manageIntroQuest(const Call& call, intro::result& to) {
    const auto stage = Stage::find(call.number("area_code") / 100);
    if (!stage || !stage->isLesson() || !stage->isOpen(call.player)) throw Failure{};
    to.openQuestMapCode = stage->map().code();
    to.openQuestMapDivGroup = stage->map().group();
    const auto step = LessonStep(call.number("pid"));
    if (step == LessonStep::BATTLE) begin(call.player, *stage, to);
    if (step == LessonStep::RESULT) finish(call.player, *stage, to);
    tellPurse(to, call.player);
}

const Area area([](Town& town) { town.on<intro::result>(manageIntroQuest); });

} // namespace

Battle lessonBattle(int player, const Row& lesson, const std::string& name) {
    const Side own = ownSideOf(lesson);
    Battle battle = battleRecord(player, deckOf(own));
    battle.deckInfo = own;
    battle.lastDeckInfo = placesOf(own);
    setOpponent(battle, name, sideOf(lesson["foes"]), "lesson", lesson["win"]);
    setDrops(battle, "none");
    if (lesson["win"] == "catch") allowCatching(battle, {"bottle-wood"});
    battle.fieldInfo->CHOICE_LIMIT_SECOND = 0;
    battle.areaInfo->QUEST_AREA_FILE_PATH = lesson["place"];
    battle.areaInfo->TURN = lesson.number("turns");
    battle.areaInfo->DISP_AREA_STEP = battle.areaInfo->MAX_AREA_STEP = 1;
    return battle;
}

} // namespace town::quest
