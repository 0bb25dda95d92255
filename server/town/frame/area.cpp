#include "town/frame/area.hpp"
#include "core/cipher/digest.hpp"
#include <cstdio>
#include <set>

namespace town {

std::vector<void (*)(Town&)>& Area::all() {
    static std::vector<void (*)(Town&)> areas;
    return areas;
}

void Town::table(const std::string& name, const std::string& columns) {
    static std::set<std::string> taken;
    if (!taken.insert(name).second) throw std::logic_error("two areas have a table " + name);
    schema.emplace(Turn::Early, [=] {
        db().script(fmt::format("create table if not exists {} ({})", name, columns));
        // An older file lacks the last ones.
        db().script(fmt::format("create temp table now_wanted ({})", columns));
        for (auto& column : db().all<std::string>("select name || ' ' || type || coalesce(' default ' || dflt_value, "
                                                  "'') from pragma_table_info('now_wanted') "
                                                  "where name not in (select name from pragma_table_info(?))",
                                                  name))
            db().script(fmt::format("alter table {} add {}", name, column));
        db().script("drop table now_wanted");
    });
}

void Town::index(const std::string& table, const std::string& columns) {
    schema.emplace(Turn::Late, [=] {
        db().script(fmt::format("create index if not exists \"{0} by {1}\" on {0} ({1})", table, columns));
    });
}

void Town::page(const std::string& path, std::function<std::string(const Call&)> text) {
    service(path, [text](const Call& call, Web&) { return text(call); });
}

void Town::once(std::string name, std::function<void()> act, Turn turn) {
    founding.emplace(turn, [=] {
        if (firstTime(theTown, "once." + name)) act();
    });
}

void Town::whenChanged(const std::string& table, const std::string& name, std::function<void()> act, Turn turn) {
    founding.emplace(turn, [=] {
        const std::string key = "table for " + name, text = digest::sha256(contentText(table + ".tsv"));
        if (note<std::string>(theTown, key) == text) return;
        act();
        setNote(theTown, key, text);
    });
}

void Town::setUp(const std::string& word, std::function<void(int, const std::string&)> act) {
    question(word, [act](int player, const std::string& rest) {
        act(player, rest);
        return std::string();
    });
}

void log(const std::string& line) { fmt::print(stderr, "town: {}\n", line); }

} // namespace town
