// Which battles there are to watch, and how long they are kept.
#include "core/records/follow.hpp"
#include "core/records/pvp.hpp"
#include "town/frame/area.hpp"
#include "town/social/boards.hpp"
#include "town/social/follows.hpp"
#include "town/social/user_info.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/course.hpp"
#include "town/versus/residents.hpp"
#include "town/versus/residents_battles.hpp"
#include "town/versus/standings.hpp"
#include <algorithm>

namespace town::versus {
namespace {

using enum Room::State;
constexpr std::size_t mostListed = 20;
constexpr const char* announcedMark = "versus.announced";

bool isListed(const Room& room) { return room.hasLog() && room.cause != Room::Cause::Invalid; }

/// The first of those that the query names which can be watched; running ones in front.
std::vector<Room> listed(const std::vector<int>& ids, std::size_t most) {
    std::vector<Room> rooms;
    for (int id : ids)
        if (auto room = findBattle(id); room && isListed(*room)) rooms.push_back(asWatched(*room));
    std::ranges::stable_partition(rooms, &Room::isRunning);
    rooms.resize(std::min(rooms.size(), most));
    return rooms;
}

/// Those that are for everybody's eyes: none by watchword, and no challenge.
std::vector<int> publicBattles(std::string_view order) {
    return db().all<int>(fmt::format("select id from room where began > ? and aimed = 0 and watchword in ('', ?) "
                                     "and event != 'disciple' and state != ?3 and cause != ?4 "
                                     "order by since > iif(state = ?5, ?6, ?7) desc, {} desc limit ?8",
                                     order),
                         now() - replayLasts, randomWatchword, Void, Room::Cause::Invalid, Over, now(),
                         now() - Room::patience, mostListed);
}

/// The latest first.
std::vector<int> battlesOf(const std::vector<int>& players) {
    std::vector<std::pair<Time, int>> latest;
    for (int player : players)
        for (bool isSent : {false, true}) // his disciple's push none of his own out for good
            std::ranges::copy(db().all<std::pair<Time, int>>(
                                  "select began, id from room join seat on room = id where player = ? and sent = ? "
                                  "and began > 0 and event != 'disciple' order by began desc limit ?",
                                  player, isSent, mostListed),
                              std::back_inserter(latest));
    std::ranges::sort(latest, std::greater());
    std::vector<int> ids;
    for (auto [began, id] : latest)
        if (ids.empty() || ids.back() != id) ids.push_back(id);
    return ids;
}

std::vector<int> askedFor(const Call& call) {
    using enum API_pvp_getBattleList::ListType;
    switch (API_pvp_getBattleList::ListType(call.number("list_type"))) {
    case HighRanked: return publicBattles("(select sum(rating) from seat where room = id)");
    case PickUp: return publicBattles("began");
    case MirvekAndFollow: return battlesOf(followedBy(call.player));
    case Mine: return battlesOf({call.player});
    default: return {call.number("battle_id")};
    }
}

void describeSide(API_pvp_getBattleList::battleUserInfo& to, const Room& room, Side side, int viewer) {
    const Deck deck = room.entrant(side).deck;
    to.userInfo =
        room.seats[side].isSent ? describeSeat(room, side, viewer) : userInfo(viewer, room.seats[side].player);
    to.userRank = rankOf(to.userInfo->PVP_RATIO)["name"];
    to.deckInfo = deck.units;
    for (auto& unit : to.deckInfo) showTo(viewer, *unit);
    to.deckName = deck.name;
}

void describeBattle(API_pvp_getBattleList::battleInfo& to, const Room& room, int viewer) {
    const auto hasWon = [&](Side side) { return room.seats[side].verdict == Result::WIN; };
    to.BATTLE_ID = room.id;
    to.BattleDalvoraName = room.event().name();
    to.BATTLE_STATUS = room.isRunning() ? 1 : 2;
    to.START_DATE = int(room.began);
    to.VIEW_COUNT = room.viewers;
    to.HANDCLAP_COUNT = room.applause;
    to.ENABLE_VIEW = now() < room.began + replayLasts;
    if (!room.isRunning())
        to.VICTORY_DIV = int(hasWon(Owner) ? Result::WIN : hasWon(Guest) ? Result::LOSE : Result::DRAW);
    describeSide(made(to.ownerInfo), room, Owner, viewer);
    describeSide(made(to.challengerInfo), room, Guest, viewer);
}

void getBattleList(const Call& call, API_pvp_getBattleList::result& to) {
    stageResidentsBattles(followedBy(call.player));
    // His disciple's stand beside his own latest ones, not in their place.
    const bool isHis = call.number("list_type") == int(API_pvp_getBattleList::ListType::Mine);
    for (auto& room : listed(askedFor(call), isHis ? 2 * mostListed : mostListed))
        describeBattle(to.battleList.add(), room, call.player);
}

/// Each battle is named to him once: its banner would come back without a pause.
void getCurrentBattleList(const Call& call, API_follow_getCurrentBattleList::result& to) {
    const auto followed = followedBy(call.player);
    to.pollingFlg = !followed.empty();
    to.polling = 10;
    if (std::ranges::any_of(followed, isResident)) stageResidentsBattles(followed);
    for (int player : followed)
        for (int id : db().all<int>("select id from room join seat on room = id where player = ? and began > 0 and "
                                    "(state in (?, ?) or since > ?)",
                                    player, Entering, Choosing, now()))
            if (const auto room = findRoom(id); isListed(*room) && room->isRunning() && !room->sideOf(call.player) &&
                                                mark(call.player, announcedMark, id))
                to.userBattleList.add() = {.BATTLE_ID = id, .USER_NAME = nameOf(player)};
}

/// A room takes some 60 kilobytes. It goes a day after the lists last offered it to watch, unless a player's own list
/// or a post leads to it.
void forgetOldRooms() {
    for (int id :
         db().all<int>("select id from room where id >= ? and since < ?", firstRoomId, now() - replayLasts - aDay)) {
        const Room room = Room::load(id).value();
        const auto hasItInHisList = [&](const Seat& seat) {
            return !seat.isSent && !isResident(seat.player) && std::ranges::count(battlesOf({seat.player}), id);
        };
        if (std::ranges::any_of(room.seats, hasItInHisList) || isReplayPinned(id)) continue;
        for (int told : markersOf(announcedMark, id)) unmark(told, announcedMark, id);
        room.erase();
    }
}

const Area area([](Town& town) {
    town.onNewDay([](int, int) {
        if (note(theTown, "versus.swept", -1) == dayOf()) return;
        setNote(theTown, "versus.swept", dayOf());
        forgetOldRooms();
    });
    town.on<API_pvp_getBattleList::result>(getBattleList);
    town.neverAgain<API_pvp_getBattleList::result>(); // a megabyte, and each minute brings another
    town.onPoll<API_follow_getCurrentBattleList::result>(getCurrentBattleList);
});

} // namespace
} // namespace town::versus
