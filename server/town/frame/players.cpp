#include "town/frame/players.hpp"
#include "town/frame/area.hpp"

namespace town {

std::optional<Player> findPlayer(int id) {
    return db().one<Player>("select id, name, resident, born, seen, days from player where id = ?", id);
}

std::string nameOf(int player) { return db().value<std::string>("select name from player where id = ?", player); }
bool isResident(int player) { return db().has("select 1 from player where id = ? and resident != ''", player); }
bool hasRegistered(int player) { return db().has("select 1 from player where id = ? and password not null", player); }
int residentId(std::string_view who) { return table("folk")[who].number("id"); }

static const Area area([](Town& town) {
    town.table("player", "id integer primary key, name text, password text, code text, settings text,"
                         "resident text default '', born integer, seen integer default 0, days integer default 0");
    town.onStart(
        [] {
            db().run("update player set resident = ''"); // who has left the table stays, as somebody who never comes
            for (auto& row : table("folk"))
                db().run("insert into player (id, name, resident, born) values (?, ?, ?, ?) "
                         "on conflict do update set name = excluded.name, resident = excluded.resident",
                         row.number("id"), row["name"], row.key, startOfSeason(row.number("period")));
        },
        Turn::Frame);
});

} // namespace town
