#include "net/database/tq_db_query_extensions.hpp"
#include "core/tq_debug.hpp"
#include <fmt/format.h>

namespace {

using Texts = TQDBQueryExtensions::Texts;

constexpr auto CREATE_TABLE_TEMP = "CREATE TABLE IF NOT EXISTS {0} ({1});";
constexpr auto REPLACE_INSERT_TEMP = "REPLACE INTO {0} ({1}) VALUES ({2});";
constexpr auto INSERT_TEMP = "INSERT INTO {0} ({1}) VALUES ({2});";
constexpr auto UPDATE_TEMP = "UPDATE {0} SET {1} WHERE {2};";

std::string names(const Texts& columns) {
    for (auto& c : columns) TQDBQueryExtensions::Name(c);
    return fmt::format("{}", fmt::join(columns, ","));
}

} // namespace

const std::string& TQDBQueryExtensions::Name(const std::string& name) {
    constexpr auto allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_";
    if (name.empty() || name.find_first_not_of(allowed) != name.npos)
        throw std::invalid_argument("no name for a table or column: " + name);
    return name;
}

void TQDBQueryExtensions::CreateTable(engine::Database& db, const std::string& table, const Texts& columns) {
    db.run(fmt::format(CREATE_TABLE_TEMP, Name(table), names(columns)));
}
void TQDBQueryExtensions::DropTable(engine::Database& db, const std::string& table) {
    db.run("DROP TABLE IF EXISTS " + Name(table) + ";");
}
void TQDBQueryExtensions::Delete(engine::Database& db, const std::string& table) {
    db.run("DELETE FROM " + Name(table));
}

void TQDBQueryExtensions::Insert(engine::Database& db, const std::string& table, const RowMap& row, bool replace) {
    Texts columns, values;
    for (auto& [column, text] : row) columns.push_back(column), values.push_back(text);
    Insert(db, table, columns, values, replace);
}
void TQDBQueryExtensions::Insert(engine::Database& db, const std::string& table, const Texts& columns,
                                 const Texts& values, bool replace) {
    const Texts marks(values.size(), "?");
    db.run(fmt::format(fmt::runtime(replace ? REPLACE_INSERT_TEMP : INSERT_TEMP), Name(table), names(columns),
                       fmt::join(marks, ",")),
           values);
}

void TQDBQueryExtensions::Update(engine::Database& db, const std::string& table, const RowMap& row,
                                 const std::string& whereColumn, const std::string& key) {
    std::string set;
    Texts values;
    for (auto& [column, text] : row) {
        set += (set.empty() ? "" : ", ") + Name(column) + "=?";
        values.push_back(text);
    }
    values.push_back(key);
    db.run(fmt::format(UPDATE_TEMP, Name(table), set, Name(whereColumn) + "=?"), values);
}

void TQDBQueryExtensions::logLeftOut(const std::string& table, const RowMap& row, const char* why) {
    const auto& [column, key] = *row.begin();
    TQDebug::LogError(fmt::format("{}: the row {}={} is left out: {}", table, column, key, why));
}

std::optional<TQDBQueryExtensions::Rows> TQDBQueryExtensions::Select(engine::Database& db, const std::string& query,
                                                                     const Texts& values) {
    Rows rows;
    try {
        db.run(query, values, [&](const engine::Database::Row& from) {
            RowMap& row = rows.emplace_back();
            for (int i = 0; i < from.size(); ++i) row.add(from.name(i), from.text(i));
        });
        return rows;
    } catch (const engine::DatabaseError& e) {
        TQDebug::LogError(query + ": " + e.what());
        return std::nullopt;
    }
}
