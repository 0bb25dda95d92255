#include "town/frame/notes.hpp"
#include "town/frame/area.hpp"

namespace town {

bool dropNote(int player, std::string_view key) {
    return db().run("delete from note where player = ? and key = ?", player, key);
}

bool firstTime(int player, std::string_view key) {
    return db().run("insert or ignore into note values (?, ?, 1)", player, key);
}

bool mark(int player, std::string_view kind, int target) {
    return db().run("insert or ignore into mark values (?, ?, ?, ?)", player, kind, target, now());
}

bool unmark(int player, std::string_view kind, int target) {
    return db().run("delete from mark where player = ? and kind = ? and target = ?", player, kind, target);
}

bool isMarked(int player, std::string_view kind, int target) {
    return db().has("select 1 from mark where player = ? and kind = ? and target = ?", player, kind, target);
}

std::vector<int> marksOf(int player, std::string_view kind) {
    return db().all<int>("select target from mark where player = ? and kind = ? order by rowid", player, kind);
}

std::vector<int> markersOf(std::string_view kind, int target) {
    return db().all<int>("select player from mark where kind = ? and target = ? order by rowid", kind, target);
}

void plan(const Deed& deed) {
    db().run("insert into deed values (?, ?, ?, ?, ?)", deed.due, deed.who, deed.what, deed.player, deed.about);
}

static const Area area([](Town& town) {
    town.table("note", "player integer, key text, value, primary key (player, key)");
    town.table("mark", "player integer, kind text, target integer, at time, unique (player, kind, target)");
    town.index("mark", "kind, target");
    town.table("deed", "due time, who integer, what text, player integer, about integer");
    town.index("deed", "due");

    // "note quest.ap 3"
    town.setUp("note", [](int player, const std::string& said) {
        const auto blank = said.find(' ');
        setNote(player, said.substr(0, blank), said.substr(blank + 1));
    });
});

} // namespace town
