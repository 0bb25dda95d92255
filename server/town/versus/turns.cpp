// A battle's turns and its end, as its two clients ask for them. Every one of these calls is safe to repeat.
#include "battle/flow/versus_status.hpp"
#include "battle/model/mg_cross_fire_point.hpp"
#include "town/frame/area.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/course.hpp"
#include "town/versus/referee.hpp"
#include <algorithm>
#include <fmt/ranges.h>

namespace town::versus {
namespace {

using enum Room::State;
using Cause = Room::Cause;

constexpr int invalidBattle = int(BATTLE_ERROR::INVALID_BATTLE);
constexpr int choiceSeconds = 30;

/// The caller's place in the battle that he names.
struct Player {
    Room room;
    Side side;

    Seat& seat() { return room.seats[side]; }
    const Board& board(Side whose) const { return room.seats[whose].board; }
};

std::optional<Player> playerOf(const Call& call) {
    auto room = findRoom(call.number("b_id"));
    const auto side = room ? room->sideOf(call.player) : std::nullopt;
    return side && room->hasLog() ? std::optional(Player{*room, *side}) : std::nullopt;
}

std::string textOf(const Board& own, const Board& others) {
    return fmt::format("{} gauge {} against {} gauge {}", own.panels, own.gauge, others.panels, others.gauge);
}

/// Without both boards in the log, a battle that went astray can't be traced.
int astray(Player& player, std::string_view call) {
    if (firstTime(player.seat().player, fmt::format("versus.astray {}", player.room.id)))
        log(fmt::format("battle {} is invalid for player {} in turn {}, at {}. He last saw {}; the referee has {}",
                        player.room.id, player.seat().player, player.room.turns + 1, call, player.seat().seen,
                        textOf(player.board(player.side), player.board(other(player.side)))));
    return invalidBattle;
}

/// For a battle that is over, though its rules haven't ended it.
template <class Answer> void force(Answer& to, Player& player, std::string_view call) {
    if (player.room.cause == Cause::Invalid)
        to.errorCd = astray(player, call);
    else
        to.give_up = int(outcomeFor(player.room, player.side));
}

void turnWait(const Call& call, API_pvp_turnWait::result& to) {
    to.polling = 1;
    auto player = playerOf(call);
    if (!player) refuse(to.errorCd, invalidBattle);
    Room& room = player->room;
    if (room.state == Entering && player->seat().entered <= room.turns) {
        player->seat().entered = room.turns + 1;
        goOn(room);
    }
    if (room.state == Over && room.cause != Cause::Rules) return force(to, *player, "turnWait");
    // The referee runs ahead: a battle that is over by the rules may end in the skills that begin this turn.
    to.bStatus = int(room.state == Entering ? STATUS_PVP::WAIT_MOVE_CHARACTER : STATUS_PVP::MOVE_CHARACTER);
    const int used = room.state == Choosing ? int(now() - room.since) : 0;
    to.remainTime = std::max(choiceSeconds - used, 5); // 0 would mean no limit
}

Board boardSent(const Call& call, std::string_view prefix) {
    Board board{.gauge = call.number(fmt::format("{}assault_gauge", prefix))};
    for (std::size_t panel = 0; panel < board.panels.size(); ++panel)
        board.panels[panel] = call.number(fmt::format("{}position_code_{}", prefix, panel));
    for (int place = 1; const int order = call.number(fmt::format("{}reserve_code_{}", prefix, place)); ++place)
        board.bench.push_back(order);
    return board;
}

/// A client that was changed may send anything: what the rules forbid is no choice.
void takeChoice(const Call& call, Player& player) {
    Room& room = player.room;
    const Board own = boardSent(call, ""), others = boardSent(call, "enm_");
    const Board &ownTrue = player.board(player.side), &othersTrue = player.board(other(player.side));
    player.seat().seen = textOf(own, others);
    if (others.panels != othersTrue.panels || others.gauge != othersTrue.gauge || own.gauge != ownTrue.gauge)
        return invalidate(room);

    const int mover = call.number("choice_d_order"), aim = call.number("for_choice");
    Choice choice{.panels = ownTrue.panels,
                  .bench = std::ranges::is_permutation(own.bench, ownTrue.bench) ? own.bench : ownTrue.bench,
                  .seconds = int(now() - room.since)};
    if (call.number("is_for")) {
        if (aim >= 0 && aim < 9 && ownTrue.gauge >= MGCrossFirePoint::AVAILABLE_POINT) choice.aim = aim;
    } else if (const auto to = std::ranges::find(own.panels, mover); mover > 0 && to != own.panels.end()) {
        if (const auto panels = Referee(room).panelsAfter(player.side, mover, int(to - own.panels.begin())))
            choice.mover = mover, choice.panels = *panels;
    }
    room.keep(room.turns + 1, player.side, choice);
}

void choiceWait(const Call& call, API_pvp_choiceWait::result& to) {
    to.polling = 1;
    auto player = playerOf(call);
    if (!player) refuse(to.errorCd, invalidBattle);
    auto& [room, side] = *player;
    const int turn = call.number("turn");
    const bool isOpen = room.state == Choosing && turn == room.turns + 1;
    if (isOpen && !room.choice(turn, side)) {
        takeChoice(call, *player);
        goOn(room);
    }
    if (turn >= 1 && turn <= room.turns) { // however old: its first answer may have got lost
        to.bStatus = int(STATUS_PVP::INPUT_COMPLETE);
        describeTurn(to, turn, *room.choice(turn, side), *room.choice(turn, other(side)));
    } else if (room.state != Over) {
        to.bStatus = int(STATUS_PVP::WAIT_MOVE_CHARACTER);
    } else if (room.cause == Cause::Rules) {
        to.errorCd = astray(*player, "choiceWait");
    } else {
        force(to, *player, "choiceWait");
    }
}

/// It never waits for the other player: the referee knows.
void checkEndGame(const Call& call, API_pvp_checkEndGame::result& to) {
    auto player = playerOf(call);
    if (!player) refuse(to.errorCd, invalidBattle);
    auto& [room, side] = *player;
    const auto reported = Result(call.number("v_div"));
    reported == Result::LOSE ? concede(room, side) : invalidate(room);
    // His screen has told one who gave up that he has lost: so both may lose, but never both win.
    book(room, side, reported == Result::LOSE ? reported : player->seat().verdict);
    room.save();
    if (room.cause != Cause::Invalid && player->seat().booked == reported)
        to.successFlg = 1;
    else
        to.errorCd = astray(*player, "checkEndGame");
}

/// It never fails, or it would be sent for good.
void endGame(const Call& call, API_pvp_endGame::result& to) {
    if (!call.has("b_id")) return leave(call.player);
    auto room = findRoom(call.number("b_id"));
    const auto side = room ? room->sideOf(call.player) : std::nullopt;
    if (!side) return;
    if (const auto reported = Result(call.number("v_div"));
        room->state == Alone && (reported == Result::WIN || reported == Result::DRAW)) {
        book(*room, *side, reported); // nobody else has seen it
        room->save();
    }
    if (const auto own = roomOf(call.player); own && own->id == room->id) leave(call.player);
    to = resultOf(*room, *side);
}

void reportBattle(const Call& call, API_pvp_reportBattle::result& to) {
    const std::string said = mark(call.player, "versus.reported", call.number("b_id")) ? "reported" : "reported-again";
    to.SuccessFlg = 1;
    made(to.ErrorInfo).errorTitle = words(said + "-title");
    to.ErrorInfo->errorMessage = words(said);
}

const Area area([](Town& town) {
    town.onPoll<API_pvp_turnWait::result>(turnWait);
    town.onPoll<API_pvp_choiceWait::result>(choiceWait);
    town.onPoll<API_pvp_checkEndGame::result>(checkEndGame);
    town.on<API_pvp_endGame::result>(endGame);
    town.on<API_pvp_reportBattle::result>(reportBattle);
});

} // namespace
} // namespace town::versus
