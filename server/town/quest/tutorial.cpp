// What the pages show during the tutorial. The client keeps the step, and may ask for any at any time: each answer is
// whole by itself, and nothing changes but the draw.
#include "core/records/tutorial.hpp"
#include "core/tutorial_plan.hpp"
#include "town/frame/area.hpp"
#include "town/quest/lessons.hpp"
#include "town/quest/outcome.hpp"
#include "town/quest/run.hpp"
#include "town/shop/boxes.hpp"

namespace town::quest {

namespace {

using Answer = API_tutorial_manageProgress::result;

using Step = TutorialPlan::STEP;
using enum TutorialPlan::STEP;

constexpr int forestStage = TutorialPlan::TUTORIAL_QUEST_STAGE_ID,
              trialStage = TutorialPlan::STRATEGIST_TRIAL_STAGE_CODE;

// ---- quests

void addMaps(Answer& to, int player, int stageCode, std::initializer_list<int> locked) {
    to.mapList.add(mapInfo(player, Stage::find(stageCode)->map())).LOCK_DIV = 1;
    for (int code : locked) to.mapList.add(mapInfo(player, Map::find(code).value())).LOCK_DIV = 0;
}

void addStage(Answer& to, int player, int stageCode) {
    auto& stage = to.stageList.add(stageInfo(player, Stage::find(stageCode).value()));
    stage.OPEN_FLG = 1;
    stage.OP_SCENARIO_ID.clear();
    stage.ACHIEVEMENT_INFO.clear(); // the tutorial pays none
}

Battle battleOf(int player, Step step, const std::string& opponent) {
    return lessonBattle(player, table("quest-lessons")[fmt::format("step-{}", int(step))], opponent);
}

/// The page before that battle.
void addWay(Answer& to, const Battle& battle) {
    to.areaList.add(areaOf(battle.areaInfo->QUEST_AREA_NAME, battle.enemyDeckInfo, true)).QUEST_AREA_CODE = 1;
    to.questDeckInfo = partyOf(battle.deckInfo);
    made(to.stageInfo).BACKGROUND_FILE_PATH = battle.areaInfo->QUEST_AREA_FILE_PATH;
}

void addTrial(Answer& to, int player) {
    addMaps(to, player, trialStage, {1001});
    addStage(to, player, trialStage);
    Battle battle = battleOf(player, S0150_STRATEGIST_TRIAL, item("gen").name);
    allowCatching(battle, {3, "bottle-wood"});
    addWay(to, battle);
    carry(to, battle);
    to.quest_div = API_battle_getBattleInfo::NoTask;
}

// ---- the draw: six that aren't his until he has left the shop's result

std::vector<Arrival> drawnBy(int player) {
    return db().all<Arrival>("select art, skin, place from first_draw where player = ? order by place", player);
}

const Row& firstBox() { return table("shop-boxes")["wicker"]; }

bool isSettled(int player) { return note(player, "quest.drawn"); }

/// Makes them his, each as he has chosen, up to this one. Returns how the last went.
Ref<API_common::getUnitResult> receiveUpTo(int player, int last) {
    Ref<API_common::getUnitResult> result;
    for (auto& arrival : drawnBy(player))
        if (arrival.id <= last)
            result = receive(
                player, arrival,
                db().value<Choice>("select choice from first_draw where player = ? and place = ?", player, arrival.id));
    return result;
}

void addDraw(Answer& to, int player, bool anew) {
    if (isSettled(player)) return;
    if (anew || drawnBy(player).empty())
        for (int place = 0; auto& arrival : drawFrom(firstBox(), 6))
            db().run("replace into first_draw values (?, ?, ?, ?, ?)", player, ++place, arrival.art, arrival.skin,
                     Choice::Mix);
    to.gachaResult = announce(player, drawnBy(player));
    to.totalCount = int(to.gachaResult.size());
}

void noteChoice(const Call& call, Answer& to) {
    const Choice choice = call.number("result_div") == Choice::Crystals ? Choice::Crystals : Choice::Mix;
    const int place = call.number("tmp_id");
    if (!db().run("update first_draw set choice = ? where player = ? and place = ?", choice, call.player, place))
        return;
    const Store::Transaction onlyReckoned(db());
    to.LevelUpInfo = receiveUpTo(call.player, place);
}

void settleDraw(int player) {
    if (isSettled(player)) return;
    receiveUpTo(player, std::numeric_limits<int>::max());
    db().run("delete from first_draw where player = ?", player);
    setNote(player, "quest.drawn", 1);
}

// ---- the steps

void addHome(Answer& to, const API_user_mainPage::result& home) {
    to.MenuInfo = home.MenuInfo;
    to.miniCharaInfoList = home.miniCharaInfoList;
    to.questMapList = home.questMapList;
    to.dalvoraList = home.dalvoraList;
    to.PREMIUM_DATE = home.PREMIUM_DATE;
}

void manageProgress(Town& town, const Call& call, Answer& to) {
    const int player = call.player;
    const Step step = Step(call.number("pid"));
    const std::string& cat = item("cat").name;
    if (step >= S0220_SHOP) settleDraw(player);

    switch (step) {
    case S0040_BATTLE: carry(to, battleOf(player, step, "猫の用心棒")); break;
    case S0070_QUEST:
        addMaps(to, player, forestStage, {1001, 1002});
        addStage(to, player, forestStage);
        break;
    case S0090_PROGRESS:
        addStage(to, player, forestStage);
        addWay(to, battleOf(player, S0110_BATTLE, cat));
        break;
    case S0100_ELECTION:
    case S0110_BATTLE:
        addStage(to, player, forestStage);
        carry(to, battleOf(player, step, cat));
        break;
    case S0120_RESULT: to.quest_status = Rewarding; break;
    case S0150_STRATEGIST_TRIAL: addTrial(to, player); break;
    case S0190_MYPAGE:
    case S0230_MYPAGE:
    case S0250_MYPAGE: addHome(to, town.peek<API_user_mainPage::result>(call)); break;
    case S0210_GACHA: addDraw(to, player, call.number("retry_flg") == 1); [[fallthrough]];
    case S0200_SHOP:
    case S0220_SHOP: {
        const auto shop = boxList(player);
        for (auto& page : shop.gachaPageList) // only the box that he draws from
            if (page->GACHA_NAME == firstBox()["name"]) to.gachaPageList.add(page);
        to.ticketItemList = shop.ticketItemList;
        break;
    }
    case S0211_GACHA_SELECT: noteChoice(call, to); break;
    default: break; // a story, or a page that asks for itself
    }
    tellPurse(to, player);
}

const Area area([](Town& town) {
    town.table("first_draw",
               "player integer, place integer, art text, skin text, choice integer, unique (player, place)");
    town.on<Answer>([&town](const Call& call, Answer& to) { manageProgress(town, call, to); });
});

} // namespace

} // namespace town::quest
