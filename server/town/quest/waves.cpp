// A run's battles: each is sent, placed, fought with its throws, and ended or begun anew.
#include "battle/model/hunt_ratio.hpp"
#include "battle/model/mg_def.hpp"
#include "town/frame/area.hpp"
#include "town/quest/outcome.hpp"
#include "town/quest/run.hpp"
#include "town/shop/goods.hpp"
#include <algorithm>

namespace town::quest {

namespace {

constexpr int continueCost = 10; // gems
constexpr const char* spareBottle = "bottle-wood";

/// Each attempt at a wave has an id and a seed of its own.
void beginAttempt(Run& run) {
    setNote(theTown, "quest.battles", run.battle = note(theTown, "quest.battles") + 1);
    run.seed = newSeed();
    run.status = Placing;
    if (run.waveRow()["win"] == "catch" && run.pouch.empty()) { // else it couldn't be won
        give(run.player, Good{spareBottle});
        run.pouch.push_back(spareBottle);
    }
    run.save();
}

void setRules(Battle& battle, const Stage& stage) {
    auto& field = *battle.fieldInfo;
    field.CHOICE_LIMIT_SECOND = stage.ruleNumber("seconds");
    if (const bool attribute = bool(stage.rule("attribute")); attribute || stage.rule("gauge")) {
        field.FIELD_TYPE = int(attribute ? MGDef::FIELD_EFFECT::ATTRIBUTE_UP : MGDef::FIELD_EFFECT::GAUGE_UP);
        field.FIELD_TYPE_VALUE = 2;
        field.FIELD_DETAIL = attribute ? "属性の有利と不利が2倍になる。" : "突撃ゲージが2倍たまる。";
    }
    if (const auto rule = stage.rule("rule"))
        field.FIELD_DETAIL = (battle.SKILL_INFO.add() = world::rule(*rule)).SKILL_DETAIL;
    field.SPECIAL_RULE_FLG = !field.FIELD_DETAIL.empty();
    battle.areaInfo->TURN = stage.ruleNumber("limit");
    battle.continue_cost = continueCost;
    battle.CONTINUE_DISABLED_FLG = bool(stage.rule("once"));
}

/// The same each time, but for the throws: a battle that was broken off is played again from it.
Battle battleOf(const Run& run) {
    using enum API_battle_getBattleInfo::QuestDiv;
    using enum MGDef::AUTO_DIV;
    const Stage stage = run.stage();
    const Row& wave = run.waveRow();
    const std::string& place = stage.map().row["place"];

    Deck deck{.lent = run.lent};
    for (auto& member : run.deck) deck.units.add(member->charaInfo);
    Battle battle = battleRecord(run.player, deck);
    battle.battleId = run.battle;
    battle.rndSeed = run.seed;
    battle.lastTurn = run.turns;
    battle.deckInfo = run.deck;
    battle.lastDeckInfo = placesOf(run.deck);
    setThinking(*battle.myInfo, "2");

    setOpponent(battle, wave["name"], foesOf(wave), wave["thinks"], wave["win"]);
    setDrops(battle, wave["drops"]);
    setRules(battle, stage);
    if (!stage.target().empty()) allowCatching(battle, run.pouch);

    auto& area = *battle.areaInfo;
    area.QUEST_AREA_CODE = std::to_string(stage.code() * 100 + run.wave + 1);
    area.QUEST_AREA_FILE_PATH = place;
    area.DISP_AREA_STEP = run.wave + 1;
    area.MAX_AREA_STEP = int(stage.waves().size());
    battle.openQuestMapCode = stage.map().code();
    battle.openQuestMapDivGroup = stage.map().group();

    bool hasHero = false, hasTarget = false;
    for (auto& foe : battle.enemyDeckInfo) {
        foe->OWNER_GET_FLG = owns(run.player, artOf(*foe->charaInfo));
        hasHero |= world::isHero(*foe->charaInfo);
        hasTarget |= foe->BOSS_FLG && artOf(*foe->charaInfo) == stage.target();
    }
    battle.fieldInfo->BGM_FILE_PATH = place == "moon" ? "BGM_EVENT_BATTLE" : hasHero ? "BGM_EXPEDITION_BOSSBATTLE" : "";
    battle.quest_div = stage.rule("plain start") ? NoTask : hasTarget ? CatchTask : DefeatTask;
    // The computer throws no bottle.
    const bool mayPlayItself = stage.progress(run.player).cleared && !stage.rule("by hand") && wave["win"] != "catch";
    battle.autoDiv = int(stage.rule("auto") ? FORCE_ATUO : mayPlayItself ? CAN_ATUO : NO_ATUO);

    for (auto& thrown : run.throws())
        if (thrown.battle == run.battle && !thrown.caught.empty())
            battle.capturedList.add() = {.charaInfo = battle.enemyDeckInfo[thrown.order - 1]->charaInfo,
                                         .DECK_ORDER = thrown.order,
                                         .QUEST_ID = run.battle};
    return battle;
}

/// Whatever battle is asked for, it tells the present one.
void getBattleInfo(const Call& call, Battle& to) {
    auto run = Run::of(call.player);
    if (!run || run->status == Rewarding) throw Failure{};
    if (run->status == Between) beginAttempt(*run);
    to = battleOf(*run);
    meet(call.player, to.enemyDeckInfo);
}

void setFormation(const Call& call, API_battle_setFormation::result& to) {
    auto run = Run::of(call.player);
    if (!run || (run->status != Placing && run->status != Fighting)) refuse(to.errorCd);
    for (int n = 1; n <= std::ssize(run->deck); ++n)
        if (const int order = call.number(fmt::format("d_order{}", n)); order >= 1 && order <= std::ssize(run->deck))
            run->deck[order - 1]->POSITION_CODE = std::clamp(call.number(fmt::format("position_code{}", n)), -99, 99);
    if (run->wave == 0) rememberPlaces(call.player, run->deck);
    run->status = Fighting;
    run->save();
    to.successFlg = 1;
}

/// It never refuses: the client would ask again for ever.
void capture(const Call& call, API_quest_capture::result& to) {
    constexpr int closeBy = 20; // points of chance
    auto run = Run::of(call.player);
    if (!run || run->status != Fighting) return;
    Throw now{.battle = run->battle, .turn = call.number("turn_no"), .order = call.number("d_order")};
    bool isFree = true;
    for (auto& before : run->throws()) {
        if (before.battle != now.battle || before.order != now.order) continue;
        if (before.turn == now.turn) {
            to.successFlg = !before.caught.empty();
            to.chanceFlg = before.close;
            return;
        }
        isFree &= before.caught.empty();
    }

    const Item* bottle = findItem(call.number("c_item_cd"));
    const auto carried = bottle ? std::ranges::find(run->pouch, bottle->word) : run->pouch.end();
    if (carried == run->pouch.end() || !take(call.player, Good{bottle->word})) return;
    run->pouch.erase(carried);
    run->save();

    for (auto& foe : battleOf(*run).enemyDeckInfo) {
        if (foe->DECK_ORDER != now.order || !foe->CAPTURE_FLG || !isFree) continue;
        const int ratio = int(huntRatio(std::max(call.number("boss_hp"), 1), foe->CAPTURE_DIFFICULTY,
                                        wholeNumber(bottle->more).value(), 0));
        const int rolled = roll(100);
        if (rolled < ratio) now.caught = artOf(*foe->charaInfo);
        now.close = rolled >= ratio && rolled < ratio + closeBy;
    }
    db().run("insert into throw values (?, ?, ?, ?, ?, ?, ?)", run->id, now.battle, now.turn, now.order, bottle->word,
             now.caught, now.close);
    to.successFlg = !now.caught.empty();
    to.chanceFlg = now.close;
}

/// The wave from its beginning, with everybody at full life.
void continueWave(const Call& call, API_quest_continue::result& to) {
    auto run = Run::of(call.player);
    if (run && run->status == Fighting && !run->stage().rule("once") &&
        take(call.player, Good{"gem", continueCost}, "コンティニュー")) {
        for (auto& thrown : run->throws())
            if (thrown.battle == run->battle) {
                give(call.player, Good{thrown.bottle});
                run->pouch.push_back(thrown.bottle);
            }
        db().run("delete from throw where run = ? and battle = ?", run->id, run->battle);
        for (auto& member : run->deck) member->NOW_HP = member->charaInfo->TOTAL_HP;
        run->continued = true;
        beginAttempt(*run);
    }
    to.successFlg = run && run->status == Placing && run->continued; // also when he asks again for one that he has paid
    tellPurse(to, call.player);
}

/// The client is believed, within bounds: nobody has more life than his own, and the fallen stay so.
void winWave(Run& run, const Call& call) {
    for (auto& member : run.deck) {
        if (member->NOW_HP == 0) continue;
        const int order = member->DECK_ORDER, least = world::isHero(*member->charaInfo);
        member->NOW_HP = std::clamp(call.number(fmt::format("chara_hp{}", order), member->NOW_HP), least,
                                    member->charaInfo->TOTAL_HP);
        member->POSITION_CODE =
            std::clamp(call.number(fmt::format("position_code{}", order), member->POSITION_CODE), -999, 99);
    }
    run.turns = std::max(run.turns, call.number("clear_turn"));
    run.won = ++run.wave == std::ssize(run.stage().waves());
    run.status = run.won ? Rewarding : Between;
    run.save();
}

/// It never refuses either: out of turn it tells how things stand.
void endGame(const Call& call, API_quest_endGame::result& to) {
    if (!call.has("s_div")) abandon(call.player); // no battle sent it, but the title
    auto run = Run::of(call.player);
    if (run && run->status == Fighting)
        call.number("v_div") == int(MGDef::RESULT::WIN) ? winWave(*run, call) : lose(*run);
    to.quest_status = run ? run->status : Over;
    if (run) to.openQuestMapCode = run->stage().map().code();
    tellPurse(to, call.player);
}

const Area area([](Town& town) {
    town.on<Battle>("battle_div", QuestBattle, getBattleInfo);
    town.on<API_battle_setFormation::result>("battle_div", QuestBattle, setFormation);
    town.on<API_quest_capture::result>(capture);
    town.on<API_quest_continue::result>(continueWave);
    town.on<API_quest_endGame::result>(endGame);
});

} // namespace

} // namespace town::quest
