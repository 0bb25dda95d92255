// How two players come to sit in one room.
#include "core/records/pvp.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/social/follows.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/course.hpp"
#include "town/versus/nearby.hpp"
#include "town/versus/residents.hpp"

namespace town::versus {
namespace {

using enum Room::State;

/// A room as the call wants it; none for an event that there isn't. Those alike in event, watchword and decks meet.
std::optional<Room> wantedBy(const Call& call) {
    const auto event = Event::find(call.number("e_cd", call.number("a_cd")));
    if (!event) return {};
    return Room{.eventKey = event->key(),
                .watchword = event->isFree() ? call["password"] : "",
                .isLent = event->isFree() && call.number("d_div") == API_pvp_startGame::LentDecks,
                .aimedAt = event->isFree() ? call.number("location_match_uid") : 0};
}

bool isAlike(const Room& a, const Room& b) {
    return a.eventKey == b.eventKey && a.watchword == b.watchword && a.isLent == b.isLent && a.aimedAt == b.aimedAt;
}

Chosen deckNamed(const Call& call) { return {call.number("deck_gp"), call.number("deck_code")}; }

bool mayJoin(const Room& room, int player) {
    const int owner = room.seats[Owner].player;
    return room.state == Open && owner != player && (!room.aimedAt || room.aimedAt == player) &&
           !room.event().isForDisciples() && !avoidEachOther(owner, player);
}

bool mayChallenge(int player, const Room& wanted) {
    return wanted.aimedAt != player && !avoidEachOther(player, wanted.aimedAt) &&
           canBeChallenged(wanted.aimedAt, wanted.isLent);
}

std::optional<Room> oldestOpen(const Room& wanted, int player) {
    for (int id : db().all<int>("select id from room where state = ? order by id", Open))
        if (auto room = findRoom(id); isAlike(*room, wanted) && mayJoin(*room, player)) return room;
    return {};
}

/// So that one who is alone in the town is a guest too, now and then.
bool findsResidentWaiting(Room wanted, int player) {
    wanted.seats[Owner].player = player;
    if (wanted.event().isForDisciples() || !residentDue(wanted) || isAnybodyAbout(player)) return false;
    const int searches = note(player, "versus.searches") + 1;
    setNote(player, "versus.searches", searches);
    return searches % 3 == 0;
}

void describeTalk(API_pvp_getOpponentList::tipsInfo& to) {
    to.NAVI_NAME = world::unit("fumi").ITEM_NAME;
    to.NAVI_FILE_PATH = "fumi";
    to.MATCHING_SUCCESS_TEXT = words("matched");
    for (auto& line : table("versus-talk"))
        to.TALK_DATA_LIST.add() = {line["text"], line.number("seconds"), line["yes"],
                                   line["no"],   line["after yes"],      line["after no"]};
}

/// A search that finds nothing opens the room itself: else two who search at once would open one each, and never meet.
void getOpponentList(const Call& call, API_pvp_getOpponentList::result& to) {
    describeTalk(made(to.tipsInfo));
    leave(call.player);
    auto wanted = wantedBy(call);
    const auto deck =
        wanted ? wanted->event().admit(call.player, chosenDeck(call.player), wanted->isLent) : std::nullopt;
    if (!deck) return;

    auto found = oldestOpen(*wanted, call.player);
    if (!found && findsResidentWaiting(*wanted, call.player)) {
        found = wanted;
        found->since = now();
        seatResident(*found, Owner, residentFor({call.player}, found->event()));
    }
    if (!found) return open(*wanted, call.player, *deck);
    const int owner = found->seats[Owner].player;
    to.opponentUserInfo.add() = {found->id, owner, nameOf(owner), emblemOf(owner)};
}

/// A refusal has no id: the client learns of it from joinWait.
void startGame(const Call& call, API_pvp_startGame::result& to) {
    auto wanted = wantedBy(call);
    const auto deck = wanted ? wanted->event().admit(call.player, deckNamed(call), wanted->isLent) : std::nullopt;
    auto own = roomOf(call.player);
    const bool isSearched = wanted && own && own->sideOf(call.player) == Owner && isAlike(*own, *wanted);
    if (isSearched && own->state == Placing) {
        to.bID = own->id;
    } else if (isSearched && own->state == Open && deck) {
        own->sit(Owner, call.player, *deck);
        to.bID = own->id;
    } else {
        // Asked before he leaves: of two who challenge each other at once, neither gets a room.
        const bool opens = deck && (!wanted->aimedAt || mayChallenge(call.player, *wanted));
        leave(call.player);
        if (opens) open(*wanted, call.player, *deck);
        to.bID = opens ? wanted->id : 0;
    }
    to.errorCd = !to.bID;
}

/// The plain fields are the owner's, whoever asks; the three flags are the asker's.
template <class Answer> void describeMatch(Answer& to, const Room& room, Side asker) {
    const Deck owners = room.entrant(Owner).deck, guests = room.entrant(Guest).deck;
    to.rndSeed = room.seed;
    to.userInfo = describeSeat(room, Owner, room.seats[asker].player);
    to.joinUserInfo = describeSeat(room, Guest, room.seats[asker].player);
    to.heroFilePath = owners.hero().FILE_PATH;
    to.joinHeroFilePath = guests.hero().FILE_PATH;
    to.deckName = owners.name;
    to.joinDeckName = guests.name;
    const Stakes stakes = stakesOf(room, asker);
    to.isOnTheCase = stakes.isUpset;
    to.isSuccession = stakes.isStreak;
    to.isMirvek = stakes.isAmongFriends;
}

void joinGame(const Call& call, API_pvp_joinGame::result& to) {
    auto room = findRoom(call.number("b_id"));
    const auto deck = room && mayJoin(*room, call.player)
                          ? room->event().admit(call.player, deckNamed(call), room->isLent)
                          : std::nullopt;
    to.errorCd = !deck;
    if (!deck) return;
    join(*room, call.player, *deck);
    describeMatch(to, *room, Guest);
}

void joinWait(const Call& call, API_pvp_joinWait::result& to) {
    to.polling = 1;
    auto room = findRoom(call.number("b_id"));
    if (!room || room->sideOf(call.player) != Owner || (room->state != Open && room->state != Placing)) {
        to.errorCd = 1;
    } else if (room->state == Placing) {
        describeMatch(to, *room, Owner);
        to.uid = to.joinUserInfo->USER_ID;
        to.uName = to.joinUserInfo->USER_NAME;
        to.uIcon = to.joinUserInfo->ICON_FILE_PATH;
    } else if (call.number("isCheckCancel")) {
        leave(call.player);
    } else {
        room->called = now();
        room->save();
    }
}

const Area area([](Town& town) {
    town.on<API_pvp_getOpponentList::result>(getOpponentList);
    town.on<API_pvp_startGame::result>(startGame);
    town.on<API_pvp_joinGame::result>(joinGame);
    town.onPoll<API_pvp_joinWait::result>(joinWait);
});

} // namespace
} // namespace town::versus
