#include "town/frame/area.hpp"
#include "engine/log.hpp"
#include <set>

namespace town {

std::vector<void (*)(Town&)>& Area::all() {
    static std::vector<void (*)(Town&)> areas;
    return areas;
}

/// Their names and types.
using Columns = std::vector<std::pair<std::string, std::string>>;

static Columns columnsOf(const std::string& table) {
    return db().all<Columns::value_type>(
        "select name, type || coalesce(' default ' || dflt_value, '') from pragma_table_info(?)", table);
}

static Columns read(const std::string& columns) {
    db().script(fmt::format("create temp table wanted ({})", columns));
    const auto wanted = columnsOf("wanted");
    db().script("drop table wanted");
    return wanted;
}

/// To the table of an older file. Rows are written and read by their columns' order, so no other change will do.
static void addNewColumns(const std::string& table, const Columns& wanted) {
    const auto found = columnsOf(table);
    for (std::size_t i = 0; i < std::max(found.size(), wanted.size()); ++i)
        if (i >= wanted.size() || (i < found.size() && found[i].first != wanted[i].first))
            throw std::runtime_error("the town's file has other columns in " + table + ": it wants a new `oldest`");
        else if (i >= found.size())
            db().script(fmt::format("alter table {} add {} {}", table, wanted[i].first, wanted[i].second));
}

void Town::table(const std::string& name, const std::string& columns) {
    static std::set<std::string> taken;
    if (!taken.insert(name).second) throw std::logic_error("two areas have a table " + name);
    schema.emplace(Turn::Early, [=, this] {
        db().script(fmt::format("create table if not exists {} ({})", name, columns));
        const Columns wanted = read(columns);
        addNewColumns(name, wanted);
        for (auto& [column, type] : wanted) // an older file has other types
            if (type.starts_with("time")) times.emplace_back(name, column);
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

void Town::setUp(const std::string& word, std::function<void(int, const std::string&)> act) {
    question(word, [act](int player, const std::string& rest) {
        act(player, rest);
        return std::string();
    });
}

void log(const std::string& line) { engine::logSink("log: town: " + line); }

} // namespace town
