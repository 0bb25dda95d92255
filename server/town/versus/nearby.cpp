#include "town/versus/nearby.hpp"
#include "core/records/pvp.hpp"
#include "town/frame/area.hpp"
#include "town/social/follows.hpp"
#include "town/social/user_info.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/course.hpp"
#include "town/versus/residents.hpp"
#include <algorithm>

namespace town::versus {
namespace {

/// Who hasn't asked for so long has gone.
constexpr Time patience = 10;

constexpr const char* companyNote = "versus.company";

/// A row of the table `pool`.
struct Stay {
    int player;
    bool isLent;
    Time since, called;
    bool wasChallenged; ///< by a resident, today
    void save() const {
        db().run("replace into pool values (?, ?, ?, ?, ?)", player, isLent, since, called, wasChallenged);
    }
};

std::optional<Stay> stayOf(int player) {
    return db().one<Stay>("select * from pool where player = ? and called >= ?", player, now() - patience);
}

/// Of all strengths, and others each day.
std::vector<int> residentsNearby() {
    constexpr int count = 5;
    const Table& folk = table("folk");
    std::vector<int> ids;
    for (int all = int(folk.size()), n = 0; n < count; ++n)
        ids.push_back(folk.atPlace(1 + (dayOf() + n * all / count) % all)->number("id"));
    return ids;
}

std::optional<Room> challengeOf(int player) {
    for (int id : db().all<int>("select id from room where state = ? and aimed = ?", Room::State::Open, player))
        if (auto room = findRoom(id); room->state == Room::State::Open) return room;
    return {};
}

Ref<API_common::userInfo> describeNeighbour(int viewer, int player) {
    auto info = userInfo(viewer, player);
    info->FIRST_NEARBY_BATTLE_FLG = bringsNearbyMedal(viewer, player);
    return info;
}

void setLocation(const Call& call, API_pvp_setLocation::result& to) {
    Stay stay =
        stayOf(call.player)
            .value_or(Stay{
                .player = call.player, .since = now(), .wasChallenged = note(call.player, companyNote) == dayOf()});
    stay.isLent = call.number("deck_div") == API_pvp_startGame::LentDecks;
    stay.called = now();
    stay.save();
    to.successFlg = 1;
}

void getLocationPoolUserList(const Call& call, API_pvp_getLocationPoolUserList::result& to) {
    constexpr int mostPlayers = 20;
    const auto stay = stayOf(call.player);
    auto near = db().all<int>("select player from pool where player != ? and lent = ? and called >= ? "
                              "order by since desc limit ?",
                              call.player, stay && stay->isLent, now() - patience, mostPlayers);
    std::ranges::copy(residentsNearby(), std::back_inserter(near));
    for (int other : near)
        if (!avoidEachOther(call.player, other)) to.user_list.add(describeNeighbour(call.player, other));
    to.polling = 2;
    to.successFlg = 1;
}

/// Who has waited a while is challenged by a resident, once a day: the rest of it is free for players.
void keepCompany(Stay& stay) {
    const int resident = residentsNearby().front();
    if (stay.wasChallenged || now() < stay.since + 20 || avoidEachOther(stay.player, resident)) return;
    if (!canBeChallenged(stay.player, stay.isLent)) return;
    stay.wasChallenged = true;
    setNote(stay.player, companyNote, dayOf());
    Room room{.eventKey = "free", .isLent = stay.isLent, .aimedAt = stay.player, .since = now()};
    seatResident(room, Owner, resident);
}

void getLocationPoolStatus(const Call& call, API_pvp_getLocationPoolStatus::result& to) {
    using enum API_pvp_setLocationPoolStatus::Status;
    // One who was silent for a while, behind a dialog, is back as soon as he asks.
    if (auto stay = db().one<Stay>("select * from pool where player = ?", call.player)) {
        keepCompany(*stay);
        stay->called = now();
        stay->save();
    }
    const auto room = challengeOf(call.player);
    to.successFlg = 1;
    to.status = room ? Challenged : Waiting;
    if (!room) return;
    to.battle_id = room->id;
    to.challengerInfo = describeNeighbour(call.player, room->seats[Owner].player);
}

void setLocationPoolStatus(const Call& call, API_pvp_setLocationPoolStatus::result& to) {
    to.successFlg = 1;
    if (call.number("status") != API_pvp_setLocationPoolStatus::Gone) return;
    db().run("delete from pool where player = ?", call.player);
    declineChallenges(call.player);
}

const Area area([](Town& town) {
    town.table("pool", "player integer primary key, lent integer, since time, called time, challenged integer");
    town.on<API_pvp_setLocation::result>(setLocation);
    town.on<API_pvp_getLocationPoolUserList::result>(getLocationPoolUserList);
    town.onPoll<API_pvp_getLocationPoolStatus::result>(getLocationPoolStatus);
    town.on<API_pvp_setLocationPoolStatus::result>(setLocationPoolStatus);
});

} // namespace

bool canBeChallenged(int player, bool isLent) {
    if (isResident(player)) return std::ranges::count(residentsNearby(), player);
    const auto stay = stayOf(player);
    const auto seated = roomOf(player);
    const bool isBusy = seated && seated->state != Room::State::Void && seated->state != Room::State::Over;
    return stay && stay->isLent == isLent && !isBusy && !challengeOf(player);
}

Reply replyOf(int player) {
    const auto near = residentsNearby();
    const auto place = std::ranges::find(near, player) - near.begin();
    return place < 3 ? Reply::Accept : place == 3 ? Reply::Refuse : Reply::None;
}

} // namespace town::versus
