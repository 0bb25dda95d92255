#include "town/social/boards.hpp"
#include "town/frame/area.hpp"
#include "town/social/follows.hpp"
#include "town/social/gyms.hpp"

namespace town {

namespace {

constexpr auto blossomMark = "social.blossom";

using Name = std::optional<std::string>;

std::map<BoardKind, std::function<Name(int)>>& namers() {
    static std::map<BoardKind, std::function<Name(int)>> all{
        {BoardKind::World, [](int target) { return target == 0 ? Name("ワールド板") : Name(); }},
        {BoardKind::User, [](int id) { return findPlayer(id) ? Name(nameOf(id)) : Name(); }},
        {BoardKind::Gym, [](int id) { return findGym(id) ? Name(findGym(id)->name) : Name(); }},
        {BoardKind::Item,
         [](int code) { return world::findUnit(code) ? Name(world::findUnit(code)->ITEM_NAME) : Name(); }},
        {BoardKind::Quest,
         [](int code) {
             auto* stage = table("quest-stages").find(std::to_string(code));
             return stage ? Name((*stage)["name"]) : Name();
         }},
        {BoardKind::Disciple,
         [](int id) {
             return db().one<std::string>("select coalesce(nullif(name, ''), '弟子') from disciple where id = ?", id);
         }},
    };
    return all;
}

/// "world", "unit ram", "gym ishidan", "user akari", "quest 100102"
Board boardOf(const std::string& written) {
    const auto words = split(written);
    if (words[0] == "unit") return {BoardKind::Item, world::unit(words[1]).ITEM_CODE};
    if (words[0] == "gym") return {BoardKind::Gym, table("gyms")[words[1]].number("id")};
    if (words[0] == "user") return {BoardKind::User, residentId(words[1])};
    if (words[0] == "quest") return {BoardKind::Quest, wholeNumber(words[1]).value()};
    return {BoardKind::World};
}

void pinResidentsPosts() {
    for (auto& row : table("posts"))
        pin(boardOf(row["board"]), residentId(row["who"]), row["text"], founded() + row.number("hour") * anHour,
            row.number("likes"));
    // The town has had enough of his boasts: one more report takes a post down.
    db().run("update post set reports = 2 where writer = ?", residentId("hora"));
}

/// An older town has them as they stood in the table then.
void rewordResidentsPosts() {
    for (auto& row : table("posts")) {
        const Board board = boardOf(row["board"]);
        db().run("update post set text = ? where board = ? and target = ? and at = ? and "
                 "writer = (select id from player where resident = ?)",
                 row["text"], board.kind, board.target, founded() + row.number("hour") * anHour, row["who"]);
    }
}

const char* readKey(Board board) { return board.kind == BoardKind::Gym ? "social.read gym" : "social.read"; }

const Area area([](Town& town) {
    town.table("post", "id integer primary key autoincrement, board integer, target integer, writer integer,"
                       "text text, at time, likes integer, reports integer default 0");
    town.index("post", "board, target");
    town.index("post", "writer");
    town.once("social.posts", pinResidentsPosts);
    town.onStart(rewordResidentsPosts);
});

} // namespace

void nameBoards(BoardKind kind, std::function<Name(int)> namer) { namers()[kind] = std::move(namer); }

Name nameOf(Board board) {
    const auto namer = namers().find(board.kind);
    return namer == namers().end() ? Name() : namer->second(board.target);
}

bool mayRead(int player, Board board) {
    return board.kind != BoardKind::Gym || (board.target != 0 && board.target == gymOf(player));
}

std::optional<Post> findPost(int id) {
    return db().one<Post>("select * from post where id = ? and at <= ?", id, now());
}

int pin(Board board, int writer, const std::string& text, Time at, int likes) {
    return db().insert("insert into post (board, target, writer, text, at, likes) values (?, ?, ?, ?, ?, ?)",
                       board.kind, board.target, writer, text, at, likes);
}

void removePost(int id) {
    db().run("delete from post where id = ?", id);
    db().run("delete from mark where kind = ? and target = ?", blossomMark, id);
}

void clearBoard(Board board) {
    for (int id : db().all<int>("select id from post where board = ? and target = ?", board.kind, board.target))
        removePost(id);
}

std::string replayLink(int battle) { return fmt::format("[Replay ID : {}]", battle); }
bool isReplayPinned(int battle) { return db().has("select 1 from post where instr(text, ?)", replayLink(battle)); }

void setBlossom(int player, int post, bool given) {
    if (given && findPost(post))
        mark(player, blossomMark, post);
    else
        unmark(player, blossomMark, post);
}

bool gaveBlossom(int player, int post) { return isMarked(player, blossomMark, post); }
int blossomsOf(const Post& post) { return post.likes + int(markersOf(blossomMark, post.id).size()); }

int unreadOn(Board board, int player) {
    int unread = 0;
    for (int writer : db().all<int>("select writer from post where board = ? and target = ? and id > ? and at <= ?",
                                    board.kind, board.target, note(player, readKey(board)), now()))
        unread += writer != player && !hasBlocked(player, writer);
    return unread;
}

void markRead(Board board, int player) { setNote(player, readKey(board), db().value("select max(id) from post")); }

} // namespace town
