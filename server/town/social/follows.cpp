#include "town/social/follows.hpp"
#include "core/records/blacklist.hpp"
#include "core/records/follow.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/social/neighbours.hpp"
#include "town/social/user_info.hpp"
#include <algorithm>

namespace town {

namespace {

constexpr auto followMark = "social.follow", blockMark = "social.block";
/// On those whom a player hasn't seen in his lists yet.
constexpr auto newFollower = "social.new follower", newMirvek = "social.new mirvek";

int countOf(int player, const char* kind) { return int(marksOf(player, kind).size()); }

void unfollow(int player, int other) {
    unmark(player, followMark, other);
    unmark(other, newFollower, player);
    unmark(other, newMirvek, player);
    unmark(player, newMirvek, other);
}

bool takesNoFollowers(int player) {
    auto* resident = table("folk").find("id", player);
    return (resident && (*resident)["follows"] == "full") || std::ssize(followersOf(player)) >= mostFollowers;
}

/// His followers first, then the nearest in rating.
std::vector<int> recommendedTo(int player) {
    constexpr std::size_t most = 6;
    const int rating = userInfo(player, player)->PVP_RATIO;
    std::vector<std::tuple<bool, int, int>> ranked;
    for (int other : db().all<int>("select id from player where id != ?", player))
        if (!follows(player, other) && !avoidEachOther(player, other) && !takesNoFollowers(other))
            ranked.emplace_back(!follows(other, player), std::abs(userInfo(player, other)->PVP_RATIO - rating), other);
    std::ranges::sort(ranked);
    ranked.resize(std::min(ranked.size(), most));
    std::vector<int> chosen;
    for (auto& [stranger, distance, other] : ranked) chosen.push_back(other);
    return chosen;
}

using enum API_follow_search::Status;

std::vector<int> listOf(int player, int status) {
    if (status == Followers) return followersOf(player);
    if (status == Recommended) return recommendedTo(player);
    auto followed = followedBy(player);
    if (status == Mirveks) std::erase_if(followed, [&](int other) { return !follows(other, player); });
    return followed;
}

void search(const Call& call, API_follow_search::result& to) {
    const int me = call.player, status = call.number("status");
    to.maxCount = status == Followers ? mostFollowers : mostFollowed;
    to.remainFollowCount = mostFollowed - int(followedBy(me).size());
    to.inviteMessage = "灯りの町で待っています。わたしのIDは {0} です。 #ミルベクダルボラ";
    to.newMirvekCount = countOf(me, newMirvek);
    to.newFollowerCount = countOf(me, newFollower);
    if (call.has("search_uid")) {
        if (auto found = userInfo(me, call.number("search_uid")); found && found->USER_ID != me) to.userList.add(found);
        return;
    }
    for (int other : listOf(me, status)) {
        auto& user = to.userList.add(userInfo(me, other));
        const Time since = status == Followers ? followsSince(other, me) : followsSince(me, other);
        if (since) user.FOLLOW_DATE = dateText(since);
    }
    // He is told the count once more with the list that shows them.
    if (status == Followers || status == Mirveks)
        db().run("delete from mark where player = ? and kind = ?", me, status == Followers ? newFollower : newMirvek);
}

void updateStatus(const Call& call, API_follow_updateStatus::result& to) {
    const int other = call.number("target_user_id");
    if (call.number("status") == 0) {
        unfollow(call.player, other);
    } else if (!(to.errorCode = follow(call.player, other))) {
        tally(call.player, "follow");
        neighbours::wasFollowed(other, call.player);
    }
    to.successFlg = !to.errorCode;
    to.targetUserInfo = userInfo(call.player, other);
}

void setBlocked(const Call& call, API_blacklist_setList::result& to) {
    const int me = call.player, other = call.number("target_uid");
    if (other == me || !findPlayer(other)) return;
    to.SuccessFlg = 1;
    if (call.number("del_flg")) {
        unmark(me, blockMark, other);
        return;
    }
    mark(me, blockMark, other);
    unfollow(me, other);
    unfollow(other, me);
    neighbours::wasBlocked(other, me);
}

void listBlocked(const Call& call, API_blacklist_getList::result& to) {
    for (int other : marksOf(call.player, blockMark)) to.UserList.add(userInfo(call.player, other));
    std::ranges::reverse(to.UserList.items());
}

const Area area([](Town& town) {
    town.on<API_follow_search::result>(search);
    town.on<API_follow_updateStatus::result>(updateStatus);
    town.on<API_blacklist_setList::result>(setBlocked);
    town.on<API_blacklist_getList::result>(listBlocked);

    // "follow akari ganzo"
    town.setUp("follow", [](int player, const std::string& folk) {
        for (auto& who : split(folk)) follow(player, residentId(who));
    });
});

} // namespace

bool follows(int player, int other) { return isMarked(player, followMark, other); }
std::vector<int> followedBy(int player) { return marksOf(player, followMark); }
std::vector<int> followersOf(int player) { return markersOf(followMark, player); }
bool hasBlocked(int player, int other) { return isMarked(player, blockMark, other); }
int followDiv(int viewer, int player) {
    using enum API_common::FollowStatus; // Mirvek is both together
    return (follows(viewer, player) ? Follow : Other) + (follows(player, viewer) ? Follower : Other);
}
int newMirveksOf(int player) { return countOf(player, newMirvek); }
int newFollowersOf(int player) { return countOf(player, newFollower); }

Time followsSince(int player, int other) {
    return db().value<Time>("select at from mark where player = ? and kind = ? and target = ?", player, followMark,
                            other);
}

int follow(int player, int other) {
    using enum API_follow_updateStatus::ERROR_CODE;
    constexpr int impossible = 1;
    if (player == other || !findPlayer(other) || avoidEachOther(player, other)) return impossible;
    if (follows(player, other)) return ERROR_CODE_A_FOLLOW_UPDATED;
    if (!isResident(player) && std::ssize(followedBy(player)) >= mostFollowed) return ERROR_CODE_A_FOLLOW_OWNER_LIMIT;
    if (takesNoFollowers(other)) return ERROR_CODE_A_FOLLOW_OPPONENT_LIMIT;
    mark(player, followMark, other);
    mark(other, newFollower, player);
    if (follows(other, player)) mark(other, newMirvek, player);
    return 0;
}

} // namespace town
