// Spectators. They are told a battle from its owner's seat, and compute it from its log as the players do.
#include "core/records/pvp.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/course.hpp"
#include "town/versus/residents_battles.hpp"
#include <nlohmann/json.hpp>

namespace town::versus {
namespace {

using Line = API_common::battleLog;

void describeChoice(Line& to, int turn, const Choice& choice) {
    constexpr int Line::* panels[] = {&Line::POSITION_CODE_0, &Line::POSITION_CODE_1, &Line::POSITION_CODE_2,
                                      &Line::POSITION_CODE_3, &Line::POSITION_CODE_4, &Line::POSITION_CODE_5,
                                      &Line::POSITION_CODE_6, &Line::POSITION_CODE_7, &Line::POSITION_CODE_8};
    constexpr int Line::* bench[] = {&Line::RESERVE_CODE_1, &Line::RESERVE_CODE_2, &Line::RESERVE_CODE_3,
                                     &Line::RESERVE_CODE_4, &Line::RESERVE_CODE_5, &Line::RESERVE_CODE_6};
    to.TURN = turn;
    to.DECK_ORDER = choice.mover;
    to.SKIP_FLG = !choice.mover;
    to.FORECAST_FLG = choice.aim != -1;
    to.F_POSITION_CODE = std::max(choice.aim, 0);
    to.THINK_SECONDS = std::min(choice.seconds, 30);
    for (std::size_t i = 0; i < std::size(panels); ++i) to.*panels[i] = choice.panels[i];
    for (std::size_t i = 0; i < std::size(bench) && i < choice.bench.size(); ++i) to.*bench[i] = choice.bench[i];
}

/// The turns from this one on that are out. Half a turn never is.
template <class Answer> void describeLog(Answer& to, const Room& room, int from) {
    for (int turn = std::max(from, 0); turn <= room.turns; ++turn) {
        const Choice owners = room.choice(turn, Owner).value();
        if (owners.out > now()) break;
        describeChoice(to.myBattleLog.add(), turn, owners);
        describeChoice(to.enemyBattleLog.add(), turn, room.choice(turn, Guest).value());
    }
}

std::optional<Room> watched(const Call& call) {
    auto room = findBattle(call.number("battle_id"));
    return room && room->hasLog() ? room : std::nullopt;
}

void getBattleInfo(const Call& call, API_battle_getBattleInfo::result& to) {
    auto room = watched(call);
    if (!room) return;
    to = recordOf(*room, Owner);
    to.heroLevelUpInfo = nullptr;
    auto guests = placesOf(room->choice(0, Guest).value());
    for (auto& entry : to.enemyDeckInfo) entry->POSITION_CODE = guests[entry->DECK_ORDER];
    describeLog(to, *room, 0);
    room->viewers += call.number("unviewed_flg") == 1;
    room->save();
    tally(call.player, "watch");
}

void getBattleLog(const Call& call, API_pvp_getBattleLog::result& to) {
    constexpr int invalid = int(Result::DRAW);
    to.polling = 1;
    const auto room = watched(call);
    if (!room) refuse(to.victoryDiv, invalid);
    describeLog(to, *room, call.number("get_turn"));
    // The client drops the turns that come with an end. One that the rules have made he finds by himself.
    if (!to.myBattleLog.empty() || room->isRunning()) return;
    to.victoryDiv = room->cause == Room::Cause::Rules ? invalid : int(outcomeFor(asWatched(*room), Owner));
}

void endWatch(const Call& call, API_pvp_endWatch::result&) {
    constexpr int mostAtOnce = 9999;
    auto room = watched(call);
    if (!room) return;
    std::int64_t claps = 0;
    for (auto& count : nlohmann::json::parse(call["handclap_count"], nullptr, false))
        if (count.is_number_unsigned()) claps += std::min<std::uint64_t>(count.get<std::uint64_t>(), mostAtOnce);
    room->applause += int(std::min<std::int64_t>(claps, mostAtOnce));
    room->save();
}

const Area area([](Town& town) {
    town.on<API_battle_getBattleInfo::result>("battle_div", WatchedBattle, getBattleInfo);
    town.onPoll<API_pvp_getBattleLog::result>(getBattleLog);
    town.on<API_pvp_endWatch::result>(endWatch);
});

} // namespace
} // namespace town::versus
