#include "town/versus/referee.hpp"
#include "battle/flow/battle_reports.hpp"
#include "battle/flow/battle_script.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "town/frame/area.hpp"
#include "town/versus/residents.hpp"
#include <nlohmann/json.hpp>

namespace town::versus {

/// The rows that clients have in their own databases.
static BattleTables& tables() {
    static BattleTables all(
        nlohmann::json::parse(engine::files::read(engine::folders().content + "/server/world.json")));
    return all;
}

static Competition_Data entryOf(const Room& room) {
    Competition_Data entry{.BTType = BattleType::PvP, .IsOwner = true};
    auto& record = made(entry.BattleInfo) = recordOf(room, Owner);
    auto& formations = made(entry.EnemyFormationInfo);
    for (Side side : {Owner, Guest}) {
        for (auto [order, place] : placesOf(room.choice(0, side).value()))
            (side == Owner ? formations.own_dInfo : formations.dInfo).add() = {.dOrder = order, .setNum = place};
        if (const Seat& seat = room.seats[side]; seat.isSent || isResident(seat.player))
            teach(side == Owner ? *record.myInfo : *record.enemyPlayerInfo,
                  seat.isSent ? disciplesStrength : strengthOf(seat.player));
    }
    return entry;
}

/// The battle, and the other end of its exchange: it is ready for every turn, and waits at every choice.
class Referee::Game : IBattleExchange {
    engine::Frames _frames;

public:
    BattleContext battle;

    explicit Game(const Room& room) : battle(entryOf(room), {_frames, tables(), this}) {
        battle.StandaloneRandom = MGRandom(newSeed());
        _running = battle.Play();
        goOn();
    }

    void play(const API_pvp_choiceWait::result& turn) {
        BattleReports::ChoisWaitResult(battle, turn);
        _isAsking = false;
        goOn();
    }
    bool isOver() const { return !_running; }

private:
    void goOn() {
        // Without a picture nothing takes time: a few frames reach the next choice.
        for (int frames = 0; _running && !_isAsking; _frames.step(1))
            if (++frames > 100) throw std::logic_error("a battle stands still");
    }

    void turnWait(BattleContext&) override { battle.BattleInfo.IsEnemyStandby = true; }
    void choiceWait(BattleContext&) override { _isAsking = true; }

    engine::Running _running;
    bool _isAsking = false;
};

Referee::Referee(const Room& room) : _game(std::make_unique<Game>(room)) {
    for (int turn = 1; turn <= room.turns; ++turn)
        play(room.choice(turn, Owner).value(), room.choice(turn, Guest).value());
}

Referee::~Referee() = default;

void Referee::play(const Choice& owners, const Choice& guests) {
    API_pvp_choiceWait::result turn;
    describeTurn(turn, _game->battle.BattleInfo.TurnCount(), owners, guests);
    _game->play(turn);
}

std::optional<std::array<Result, 2>> Referee::verdict() const {
    if (!_game->isOver()) return {};
    auto& info = _game->battle.BattleInfo;
    const Result owners = info.GetResult();
    if (owners == Result::DRAW || info.ForceBattleResult() == MGDef::RESULT_TYPE::TURN_EXCESS)
        return {{owners, owners}};
    return {{owners, owners == Result::WIN ? Result::LOSE : Result::WIN}};
}

Board Referee::board(Side side) const {
    auto& battle = _game->battle;
    Board board{.bench = battle.BattleInfo.ReserveOrder(side), .gauge = battle.BattleInfo.GetCrossPoint(side)};
    for (int panel : Panels::all())
        board.panels[std::size_t(panel)] = std::max(0, battle.StageInfo.getCharaID(panel, side));
    return board;
}

std::optional<std::vector<int>> Referee::panelsAfter(Side side, int mover, int panel) {
    auto& battle = _game->battle;
    auto& info = battle.BattleInfo;
    const MGChrParam* unit = info.getFieldChrParam(mover, side);
    if (!unit || unit->IsDead() || !unit->checkStatusErrorEffect(MGDef::SKILL::STATUSERROR_EFFECT::MOVE) ||
        !battle.StageInfo.onMovePanelCheck(unit->FieldNumber(), panel, side))
        return {};
    info.saveCharaFieldBackup(0);
    info.moveCharacter(mover, side, panel, true);
    const Board after = board(side);
    info.restoreCharaFieldBackup(0);
    info.destroyCharaFieldBackup();
    return after.panels;
}

Choice Referee::think(Side side) {
    const auto best = _game->battle.AIManager.MoveCalculation(side);
    const Board now = board(side);
    Choice choice{.panels = now.panels, .bench = now.bench, .seconds = 2 + roll(6)};
    if (best.IsCrossFire)
        choice.aim = best.CrossFireIndex;
    else if (const auto panels = panelsAfter(side, best.DeckID, best.PanelIndex))
        choice.mover = best.DeckID, choice.panels = *panels;
    return choice;
}

void playOut(Room& room) {
    room.state = Room::State::Over;
    room.cause = Room::Cause::Rules;
    room.since = room.began;
    room.seed = newSeed();
    room.applause = room.seed % 40;

    constexpr Time toWatchATurn = 10;
    Referee referee(room);
    while (!referee.verdict()) {
        Choice owners = referee.think(Owner), guests = referee.think(Guest);
        owners.out = guests.out = room.since += std::max(owners.seconds, guests.seconds) + toWatchATurn;
        ++room.turns;
        room.keep(room.turns, Owner, owners);
        room.keep(room.turns, Guest, guests);
        referee.play(owners, guests);
    }
    for (Side side : {Owner, Guest}) room.seats[side].verdict = (*referee.verdict())[side];
    room.save();
}

void describeTurn(API_pvp_choiceWait::result& to, int turn, const Choice& own, const Choice& others) {
    const auto describeSide = [](const Choice& choice, int& mover, auto& panels, auto& bench) {
        mover = choice.mover;
        for (int order : choice.panels) panels.add().positionCd = order;
        for (int place = 0; int order : choice.bench) bench.add() = {.deckCode = order, .reserveCode = ++place};
    };
    to.turn = turn;
    describeSide(own, to.own_choice_d_order, to.ownHistory, to.ownReserveHistory);
    describeSide(others, to.choice_d_order, to.opponentHistory, to.reserveHistory);
    made(to.forecastHistory) = {.turn = turn,
                                .opponentChoice = std::max(others.aim, 0),
                                .is_for = others.aim != -1,
                                .ownChoice = std::max(own.aim, 0),
                                .own_is_for = own.aim != -1};
}

} // namespace town::versus
