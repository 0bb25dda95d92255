// A battle on a stage or a dojo. It costs nothing, gives no experience, and is never resumed.
#include "battle/model/mg_def.hpp"
#include "core/records/maker.hpp"
#include "town/maker/war.hpp"
#include "town/quest/battles.hpp"
#include "town/shop/goods.hpp"
#include "town/social/follows.hpp"
#include "town/social/gyms.hpp"
#include "town/social/user_info.hpp"
#include "town/units/units.hpp"

namespace town::maker {

namespace {

using enum API_maker_endGame::PageDiv;

/// A player's last battle.
struct Battle {
    int player, id;
    int gym;         ///< his own, when it began
    int stage, dojo; ///< a dojo's stage is its source
    int author, design;
    std::string record, answer; ///< no answer while it is open

    static std::optional<Battle> of(const Call& call) {
        return db().one<Battle>("select * from made_battle where player = ? and id = ?", call.player,
                                call.number("battle_id"));
    }
};

void getHeroes(const Call& call, API_battle_getStageInfo::result& to) {
    using enum API_battle_getStageInfo::SELECT_DIV;
    for (auto& unit : world::units()) {
        if (!world::isHero(*unit)) continue;
        auto& hero = to.SELECT_HERO_LIST.add();
        hero.ITEM_CODE = unit->ITEM_CODE;
        hero.SELECT_DIV = owns(call.player, unit->FILE_PATH) ? SELECT : NOTHING;
    }
}

std::string recordOf(const Battle& battle, const Deck& deck) {
    auto record = battleRecord(battle.player, deck);
    record.battleId = battle.id;
    record.rndSeed = 1 + roll(1 << 30);
    // When he leaves it to the computer: one who thinks less chases a dodger for good, and one with a GAMBLER_RATE, who
    // also fires the cross-fire, wins 45 % in place of 57 % on the residents' stages.
    record.myInfo->THINK_RANK = 3;
    quest::placeAsBefore(battle.player, record.deckInfo);
    record.lastDeckInfo = quest::placesOf(record.deckInfo);
    Design::withId(battle.design).setUp(record, battle.author);
    meet(battle.player, record.enemyDeckInfo);
    return toText(record);
}

void startGame(const Call& call, API_maker_startGame::result& to) {
    const int player = call.player;
    Battle battle{.player = player, .id = nextNumber("maker.battle", 1), .gym = gymOf(player)};
    if (call.has("war_stage_id")) {
        const auto dojo = Dojo::find(call.number("war_stage_id"));
        if (!dojo || !dojo->isOpenTo(player)) refuse(to.errorCode, ERROR_STAGE_DELETE);
        dojo->noteTry(player);
        battle.stage = dojo->source;
        battle.dojo = dojo->id;
        battle.author = dojo->author;
        battle.design = dojo->design;
    } else {
        const auto stage = Stage::findFor(player, call.number("stage_code"));
        if (!stage) refuse(to.errorCode, ERROR_STAGE_DELETE);
        mark(player, triedMark, stage->code);
        battle.stage = stage->code;
        battle.author = stage->author;
        battle.design = stage->design;
    }
    const Deck deck = currentDeck(player);
    if (deck.isOverCost()) refuse(to.errorCode);
    db().run("replace into made_battle values (?, ?, ?, ?, ?, ?, ?, ?, '')", player, battle.id, battle.gym,
             battle.stage, battle.dojo, battle.author, battle.design, recordOf(battle, deck));
    to.battle_id = battle.id;
}

void getBattleInfo(const Call& call, API_battle_getBattleInfo::result& to) {
    const auto battle = Battle::of(call);
    if (!battle) throw Failure{};
    to = fromText<API_battle_getBattleInfo::result>(battle->record);
}

/// A win on a stage that has changed meanwhile clears nothing.
void bookStage(const Battle& battle, bool won, API_maker_endGame::result& to) {
    auto stage = Stage::findFor(battle.player, battle.stage);
    if (!stage) return;
    if (stage->author == battle.player && stage->status != Status::RELEASE) to.pageDiv = Create;
    to.favoriteFlg = isMarked(battle.player, favouriteMark, stage->code);
    to.goodFlg = isMarked(battle.player, goodMark, stage->code);
    if (!won || stage->design != battle.design) return;
    mark(battle.player, clearedMark, stage->code);
    if (stage->status == Status::NO_CLEAR) stage->setStatus(Status::RELEASE_WAIT);
}

/// Never refused: the client would ask again for good.
void endGame(const Call& call, API_maker_endGame::result& to) {
    to.pageDiv = Play;
    const auto battle = Battle::of(call);
    if (!battle) return;
    if (!battle->answer.empty()) {
        to = fromText<API_maker_endGame::result>(battle->answer);
        return;
    }

    const bool won = call.number("v_div") == int(MGDef::RESULT::WIN) && !call.number("force");
    to.stage_code = battle->stage;
    to.warStageId = battle->dojo;
    to.stageOwnerFlg = battle->author == call.player;
    to.battleUserInfo = userInfo(call.player, battle->author);
    to.isMaxFollow = followedBy(call.player).size() >= mostFollowed;
    if (!battle->dojo)
        bookStage(*battle, won, to);
    else if (const auto dojo = Dojo::find(battle->dojo))
        to.robWarPoint = dojo->book(call.player, battle->gym, won);

    tally(call.player, won ? "win" : "loss");
    if (battle->dojo || !to.stageOwnerFlg) tally(call.player, "stage-played");
    db().run("update made_battle set answer = ? where player = ?", toText(to), call.player);
}

const Area area([](Town& town) {
    town.table("made_battle", "player integer primary key, id integer, gym integer, stage integer, dojo integer, "
                              "author integer, design integer, record text, answer text");
    town.on<API_battle_getStageInfo::result>("battle_div", StageBattle, getHeroes);
    town.on<API_battle_getBattleInfo::result>("battle_div", StageBattle, getBattleInfo);
    town.on<API_maker_startGame::result>(startGame);
    town.on<API_maker_endGame::result>(endGame);
});

} // namespace

} // namespace town::maker
