#pragma once
#include "engine/io/database.hpp"
#include "net/database/row_map.hpp"
#include <optional>

/// Builds SQL and runs it. Values are bound, never written into the text; a table or column whose name holds anything
/// but letters, digits and "_" throws `std::invalid_argument`. What SQLite refuses throws `engine::DatabaseError`.
struct TQDBQueryExtensions {
    using Texts = std::vector<std::string>;
    using Rows = std::vector<RowMap>;

    static void CreateTable(engine::Database&, const std::string& table, const Texts& columns);
    static void DropTable(engine::Database&, const std::string& table);
    /// Empties the table.
    static void Delete(engine::Database&, const std::string& table);

    static void Insert(engine::Database&, const std::string& table, const RowMap& row, bool replace);
    static void Insert(engine::Database&, const std::string& table, const Texts& columns, const Texts& values,
                       bool replace);

    /// Writes these columns where `whereColumn` has `key`.
    static void Update(engine::Database&, const std::string& table, const RowMap& row, const std::string& whereColumn,
                       const std::string& key);

    /// None, with a line in the log, when any of it fails.
    static std::optional<Rows> Select(engine::Database&, const std::string& query, const Texts& values = {});

    /// Says which row of a table can't be read, by its first column, and why.
    static void logLeftOut(const std::string& table, const RowMap& row, const char* why);

    /// The name itself, if it may stand in SQL.
    static const std::string& Name(const std::string& name);
};
