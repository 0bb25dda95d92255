#include "town/social/writing.hpp"
#include "core/records/bbs.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/social/follows.hpp"
#include "town/social/neighbours.hpp"

namespace town {

namespace {

constexpr int longestPost = 100, reportsADay = 5, reportsToRemove = 3, removalsToStop = 3;
constexpr Time pause = 5;
constexpr auto reportMark = "social.report";

/// None for one that has gone, or that he can't see.
std::optional<Post> postFor(int player, int id) {
    auto post = findPost(id);
    return post && (post->writer == player || mayRead(player, post->board())) ? post : std::nullopt;
}

void deletePost(const Call& call, API_bbs_sendMessage::result& to) {
    const auto post = findPost(call.number("delete_msg_id"));
    if (post && !mayDelete(call.player, *post)) refuse(to.ErrorInfo, "このコメントは削除できません。");
    if (post) removePost(post->id); // else its writer was quicker
    to.SuccessFlg = 1;
}

void sendMessage(const Call& call, API_bbs_sendMessage::result& to) {
    if (call.has("delete_msg_id")) return deletePost(call, to);
    const int me = call.player;
    const Board board = boardOf(call);
    const std::string& text = call["body"];
    auto fail = [&](const char* why) { refuse(to.ErrorInfo, why, "投稿失敗"); };

    if (!mayWrite(me, board)) fail("この通信板には書き込めません。");
    if (trimmed(text).empty() || lengthOf(text) > longestPost) fail("1〜100文字で入力してください。");
    if (hasForbiddenWord(text)) fail("不適切な言葉が使用されています");
    if (const Time stopped = note<Time>(me, "social.stopped until"); now() < stopped) {
        to.LimitDate = dateText(stopped);
        fail("コメント停止期間中です。");
    }
    if (std::abs(now() - note<Time>(me, "social.wrote")) < pause) fail("少し待ってから書き込んでください。");

    setNote(me, "social.wrote", now());
    to.MESSAGE_ID = pin(board, me, text);
    to.SuccessFlg = 1;
    tally(me, "post");
    if (board.kind == BoardKind::User) neighbours::wasWrittenTo(board.target, me);
    if (board.kind == BoardKind::World) neighbours::readWorldPost(to.MESSAGE_ID, me);
}

void goodMessage(const Call& call, API_bbs_goodMessage::result& to) {
    const auto post = postFor(call.player, call.number("msg_id"));
    if (!post) return;
    to.SuccessFlg = 1;
    to.USER_GOOD_FLG = call.number("good_flg") == 1;
    setBlossom(call.player, post->id, to.USER_GOOD_FLG);
}

void takeDown(const Post& post) {
    removePost(post.id);
    if (isResident(post.writer)) return;
    const int removed = note(post.writer, "social.removed") + 1;
    setNote(post.writer, "social.removed", removed);
    if (removed % removalsToStop == 0) setNote(post.writer, "social.stopped until", now() + aDay);
}

void reportMessage(const Call& call, API_bbs_reportMessage::result& to) {
    const int me = call.player;
    const auto post = postFor(me, call.number("msg_id"));
    if (!post || !mayReport(me, *post)) refuse(to.ErrorInfo, "このコメントは通報できません。", "通報");
    const int today = db().value("select count(*) from mark where player = ? and kind = ? and at >= ?", me, reportMark,
                                 startOfDay(dayOf()));
    if (today >= reportsADay) refuse(to.ErrorInfo, "今日は、これ以上通報できません。", "通報");
    mark(me, reportMark, post->id);
    if (post->reports + std::ssize(markersOf(reportMark, post->id)) >= reportsToRemove) takeDown(*post);
    to.SuccessFlg = 1;
}

const Area area([](Town& town) {
    town.on<API_bbs_sendMessage::result>(sendMessage);
    town.on<API_bbs_goodMessage::result>(goodMessage);
    town.on<API_bbs_reportMessage::result>(reportMessage);
});

} // namespace

Board boardOf(const Call& call) {
    const auto kind = BoardKind(call.number("bbs_type", -1));
    return kind == BoardKind::Mine ? Board{BoardKind::User, call.player} : Board{kind, call.number("target_cd")};
}

bool mayWrite(int player, Board board) {
    return nameOf(board) && mayRead(player, board) &&
           !(board.kind == BoardKind::User && hasBlocked(board.target, player));
}

bool mayDelete(int player, const Post& post) {
    return post.writer == player || post.board() == Board{BoardKind::User, player};
}

bool mayReport(int player, const Post& post) { return post.writer != player && !isMarked(player, reportMark, post.id); }

} // namespace town
