// A run's row, its beginning and its end. What happens in its battles: waves.cpp.
#include "town/quest/run.hpp"
#include "battle/model/mg_def.hpp"
#include "core/records/bind.hpp"
#include "town/frame/area.hpp"
#include "town/quest/action_points.hpp"
#include "town/quest/outcome.hpp"
#include "town/shop/goods.hpp"
#include <fmt/ranges.h>
#include <nlohmann/json.hpp>

namespace town::quest {

std::optional<Run> Run::of(int player) {
    using Kept = std::tuple<int, int, Status, int, int, bool, bool, int, int, bool, std::string, std::string>;
    const auto kept = db().one<Kept>("select id, stage, status, wave, turns, continued, won, battle, seed, lent, deck, "
                                     "pouch from run where player = ? and status != ?",
                                     player, Over);
    if (!kept || !Stage::find(std::get<1>(*kept))) return {}; // an update may have taken the stage out, or a wave
    Run run{.player = player};
    std::string deck, pouch;
    std::tie(run.id, run.stageCode, run.status, run.wave, run.turns, run.continued, run.won, run.battle, run.seed,
             run.lent, deck, pouch) = *kept;
    run.deck = fromText<Battle>(deck).deckInfo;
    run.pouch = split(pouch);
    const int waves = int(run.stage().waves().size());
    run.wave = std::min(run.wave, run.won ? waves : waves - 1);
    return run;
}

void Run::begin() {
    db().run("delete from throw where run in (select id from run where player = ?)", player);
    id = db().insert("replace into run (player, stage, lent) values (?, ?, ?)", player, stageCode, lent);
    save();
}

void Run::save() const {
    db().run("update run set status = ?, wave = ?, turns = ?, continued = ?, won = ?, battle = ?, seed = ?, deck = ?, "
             "pouch = ? where id = ?",
             status, wave, turns, continued, won, battle, seed, toText(Battle{.deckInfo = deck}),
             fmt::format("{}", fmt::join(pouch, " ")), id);
}

std::vector<Throw> Run::throws() const {
    return db().all<Throw>("select battle, turn, foe, bottle, caught, close from throw where run = ? order by rowid",
                           id);
}

std::vector<std::string> Run::catches() const {
    std::vector<std::string> caught;
    for (auto& thrown : throws())
        if (!thrown.caught.empty()) caught.push_back(thrown.caught);
    return caught;
}

bool mayLead(const Stage& stage, const std::string& hero) {
    return !stage.rule("lent") && stage.rule("only").value_or(hero) == hero;
}

// ---- its end

void lose(Run& run) {
    tally(run.player, "loss");
    run.status = run.wave > 0 ? Rewarding : Over;
    run.save();
}

API_quest_getReward::result reward(Run& run) {
    const Stage stage = run.stage();
    Outcome outcome{.deck = {.lent = run.lent},
                    .won = run.won,
                    .exp = stage.row.number("exp") * run.wave / int(stage.waves().size()),
                    .turns = run.turns,
                    .continued = run.continued};
    for (auto& member : run.deck) {
        outcome.deck.units.add(member->charaInfo);
        outcome.somebodyFell |= member->NOW_HP == 0;
    }
    if (!run.isLost()) outcome.catches = run.catches();

    auto paid = pay(run.player, stage, outcome);
    paid.enableCaptureFlg = !stage.target().empty() && !run.isLost();
    run.status = Over;
    run.save();
    db().run("update run set reward = ? where id = ?", toText(paid), run.id);
    return paid;
}

void abandon(int player) {
    auto run = Run::of(player);
    if (run && (run->status == Fighting || run->status == Placing)) lose(*run);
    if (run && run->status != Over) reward(*run);
}

namespace {

void getReward(const Call& call, API_quest_getReward::result& to) {
    const int id = call.number("stage_id");
    if (auto run = Run::of(call.player); run && run->id == id && (run->status == Between || run->status == Rewarding))
        reward(*run);
    const auto kept = db().value<std::string>("select reward from run where id = ? and player = ?", id, call.player);
    if (kept.empty()) refuse(to.errorCd);
    to = fromText<API_quest_getReward::result>(kept);
    tellPurse(to, call.player);
}

// ---- its beginning

std::optional<Deck> deckFor(const Stage& stage, const Call& call) {
    if (const auto lent = stage.rule("lent"); lent && call.number("deck_gp") == StagesDeck) return lentDeck(*lent);
    auto own = deckOf(call.player, call.number("deck_gp"), call.number("deck_code"));
    return own && mayLead(stage, artOf(own->hero())) ? own : std::nullopt;
}

/// One of each kind that he has, the best first, round and round.
std::vector<std::string> fillPouch(int player) {
    constexpr std::size_t room = 3;
    std::vector<std::string> pouch;
    for (int round = 0; round < int(room); ++round)
        for (auto kind = items().rbegin(); kind != items().rend(); ++kind)
            if (kind->kind == "capture" && amountOf(player, kind->word) > round && pouch.size() < room)
                pouch.push_back(kind->word);
    return pouch;
}

void startStage(const Call& call, API_quest_startStage::result& to) {
    const auto stage = Stage::find(call.number("stage_code"));
    if (!stage || stage->isLesson() || !stage->isOpen(call.player)) refuse(to.errorCd);
    abandon(call.player);
    const auto deck = deckFor(*stage, call);
    if (!deck) refuse(to.errorCd);
    if (!deck->lent && deck->isOverCost()) refuse(to.errorCd, COST_OVER);
    if (!takeAp(call.player, stage->row.number("ap"))) refuse(to.errorCd);
    if (const auto ticket = stage->ticket(); ticket && !take(call.player, *ticket)) refuse(to.errorCd);

    Run run{.player = call.player, .stageCode = stage->code(), .lent = deck->lent, .deck = forBattle(deck->units)};
    placeAsBefore(call.player, run.deck);
    if (!stage->target().empty()) run.pouch = fillPouch(call.player);
    run.begin();
    mark(call.player, startedMark, stage->code());
    to.quest_status = run.status;
    to.stage_id = run.id;
}

// ---- how it stands

void getAreaList(const Call& call, API_quest_getAreaList::result& to) {
    const auto run = Run::of(call.player);
    if (!run || run->status != Between) return;
    const Stage stage = run->stage();
    for (int i = 0; auto* wave : stage.waves()) {
        to.areaList.add(areaOf((*wave)["name"], foesOf(*wave), i == run->wave)).QUEST_AREA_CODE =
            stage.code() * 100 + i + 1;
        ++i;
    }
    to.deckInfo = partyOf(run->deck);
    to.nowTurn = run->turns;

    auto& info = made(to.stageInfo);
    info.QUEST_STAGE_CODE = stage.code();
    info.STAGE_NAME = stage.row["name"];
    info.LIMIT_TURN = stage.ruleNumber("limit");
    info.BACKGROUND_FILE_PATH = stage.map().row["place"];

    for (auto& art : run->catches()) to.capturedCharaList.add(foe(art, 1));
    to.unusedCaptureCount = int(run->pouch.size());
    to.successCaptureCount = int(to.capturedCharaList.size());
    to.failedCaptureCount = int(run->throws().size()) - to.successCaptureCount;
}

/// The title leads him back to where he was.
void tellOfRun(const Call& call, API_common_getGlobalInfo::result& to) {
    const auto run = Run::of(call.player);
    if (!run) return;
    auto& info = made(to.battleInfo);
    info.BATTLE_STATUS = run->status;
    info.BATTLE_DIV = QuestBattle;
    info.STAGE_ID = run->id;
    if (run->status != Between) info.BATTLE_ID = std::to_string(run->battle);
    info.VICTORY_DIV = int(run->won ? MGDef::RESULT::WIN : MGDef::RESULT::LOSE);
    info.resign_flg = !run->won;
    info.stageInfo = // it has a part of the list's fields
        records::read<API_common_getGlobalInfo::stageInfo>(records::write(*stageInfo(call.player, run->stage())));
}

const Area area([](Town& town) {
    town.table("run", "id integer primary key autoincrement, player integer unique, stage integer, status integer, "
                      "wave integer, turns integer, continued integer, won integer, battle integer, seed integer, "
                      "lent integer, deck text, pouch text, reward text");
    town.table("throw",
               "run integer, battle integer, turn integer, foe integer, bottle text, caught text, close integer");
    town.index("throw", "run");
    town.on<API_quest_startStage::result>(startStage);
    town.on<API_quest_getAreaList::result>(getAreaList);
    town.on<API_quest_getReward::result>(getReward);
    town.addTo<API_common_getGlobalInfo::result>(tellOfRun);
    town.question("run", [](int player, auto&) {
        const auto run = Run::of(player);
        return std::to_string(run ? run->status : Over);
    });
});

} // namespace

} // namespace town::quest
