// What a player finds on the boards, and which of them he is offered to write on.
#include "core/records/bbs.hpp"
#include "town/frame/area.hpp"
#include "town/social/boards.hpp"
#include "town/social/follows.hpp"
#include "town/social/gyms.hpp"
#include "town/social/writing.hpp"
#include "town/units/units.hpp"
#include "town/versus/residents_battles.hpp"
#include <algorithm>

namespace town {

namespace {

using enum API_bbs_getMessageList::RequestDiv;
using enum API_bbs_getMessageList::OrderDiv;

/// The newest first.
template <class... V> std::vector<Post> postsWhere(const std::string& condition, const V&... values) {
    return db().all<Post>("select * from post where (" + condition + ") and at <= ? order by at desc, id desc",
                          values..., now());
}

std::vector<Post> ownPosts(int player, int request) {
    if (request == FromTarget) return postsWhere("writer = ?", player);
    if (request == TimeLine)
        return postsWhere(
            "board != ? and writer in (select target from mark where player = ? and kind = 'social.follow')",
            BoardKind::Gym, player);
    markRead({BoardKind::User, player}, player);
    return postsWhere("board = ? and target = ? and writer != ?", BoardKind::User, player, player);
}

std::vector<Post> postsOn(Board board, int reader) {
    if (!mayRead(reader, board)) return {};
    if (board.kind == BoardKind::Gym || board == Board{BoardKind::User, reader}) markRead(board, reader);
    if (board.kind != BoardKind::User) return postsWhere("board = ? and target = ?", board.kind, board.target);
    return postsWhere("(board = ? and target = ?) or (writer = ? and board != ?)", board.kind, board.target,
                      board.target, BoardKind::Gym);
}

/// The item code of the part in the middle of his emblem.
std::string centreOfEmblem(int player) {
    constexpr std::size_t layer = 6;
    const std::string emblem = emblemOf(player);
    for (std::size_t at = 1; at < emblem.size(); at += layer)
        if (emblem.compare(at, 3, "201") == 0) return "60" + emblem.substr(at, layer);
    return {};
}

std::string textOf(const Post& post) {
    if (post.text.find("{replay}") == post.text.npos || hasRegistered(post.writer)) return post.text;
    const bool hasBattles = isResident(post.writer); // he may have left the town
    return replaced(post.text, "{replay}", hasBattles ? replayLink(versus::latestBattleOf(post.writer)) : "");
}

void show(const Post& post, int reader, API_common::BbsInfo& to) {
    const bool isHis = post.writer == reader;
    to.MESSAGE_ID = post.id;
    to.BBS_TYPE = int(post.kind);
    to.TARGET_CODE = post.target;
    if (post.board() != Board{BoardKind::User, post.writer}) to.TARGET_NAME = nameOf(post.board()).value_or("");
    to.USER_ID = post.writer;
    to.USER_NAME = nameOf(post.writer);
    to.EMBLEM_FILE_PATH = centreOfEmblem(post.writer);
    to.FOLLOW_DIV = followDiv(reader, post.writer);
    to.BODY = textOf(post);
    to.GOOD_COUNT = blossomsOf(post);
    to.USER_GOOD_FLG = gaveBlossom(reader, post.id);
    to.RECENT_FLG = now() - post.at < 6 * anHour;
    to.ENABLE_DELETE_FLG = mayDelete(reader, post);
    to.ENABLE_REPORT_FLG = mayReport(reader, post);
    to.ENABLE_BLOCK_FLG = !isHis && !hasBlocked(reader, post.writer);
}

void getMessageList(const Call& call, API_bbs_getMessageList::result& to) {
    constexpr std::size_t most = 100;
    const int me = call.player;
    const Board board = boardOf(call);
    const bool isOwn = BoardKind(call.number("bbs_type")) == BoardKind::Mine;
    to.TARGET_CODE = board.target;
    to.TARGET_NAME = nameOf(board).value_or("");

    auto posts = isOwn ? ownPosts(me, call.number("request_div")) : postsOn(board, me);
    std::erase_if(posts, [&](const Post& post) {
        return board != Board{BoardKind::User, post.writer} && hasBlocked(me, post.writer);
    });
    if (call.number("order_div") == Fovorite) {
        std::map<int, int> blossoms;
        for (auto& post : posts) blossoms[post.id] = blossomsOf(post);
        std::ranges::stable_sort(posts, std::greater(), [&](const Post& post) { return blossoms[post.id]; });
    }
    posts.resize(std::min(posts.size(), most));
    for (auto& post : posts) show(post, me, to.BbsList.add());
}

void offer(const List<API_bbs_getAddressList::addressInfo>& list, int player, Board board) {
    const bool isOwn = board == Board{BoardKind::User, player};
    const API_bbs_getAddressList::addressInfo address{.BBS_TYPE = int(isOwn ? BoardKind::Mine : board.kind),
                                                      .TARGET_NAME = isOwn ? "自分" : nameOf(board).value_or(""),
                                                      .TARGET_CODE = isOwn ? 0 : board.target};
    const bool listed = std::ranges::any_of(list, [&](auto& other) {
        return other->BBS_TYPE == address.BBS_TYPE && other->TARGET_CODE == address.TARGET_CODE;
    });
    if (!listed && mayWrite(player, board)) list.add() = address;
}

void getAddressList(const Call& call, API_bbs_getAddressList::result& to) {
    const int me = call.player;
    for (Board board : {boardOf(call), {BoardKind::World}, {BoardKind::User, me}, {BoardKind::Gym, gymOf(me)}})
        offer(to.RecommendAddressList, me, board);
    for (auto& unit : mainDeck(me)) offer(to.RecommendAddressList, me, {BoardKind::Item, unit->ITEM_CODE});
    for (int other : followedBy(me)) offer(to.FollowAddressList, me, {BoardKind::User, other});
    for (Board board : db().all<Board>(
             "select board, target from post where writer = ? group by board, target order by max(id) desc limit 10",
             me))
        offer(to.RecentlyAddressList, me, board);
}

const Area area([](Town& town) {
    town.on<API_bbs_getMessageList::result>(getMessageList);
    town.neverAgain<API_bbs_getMessageList::result>(); // long, and no harm when it is done twice
    town.on<API_bbs_getAddressList::result>(getAddressList);
});

} // namespace

} // namespace town
