#pragma once
#include "core/tq_debug.hpp"
#include "net/database/tq_db_parser_base.hpp"

/// The rows of a parser's table. One that can't be read is left out, with a line in the log that names it: what a
/// server sends is read row by row, and a bad one harms only itself.
template <class Parser> typename Parser::List readableRows() {
    auto& parser = Parser::Instance();
    typename Parser::List list;
    const auto& db = TQDBManager::Instance().GetDBInfo(parser.DBName()).DB();
    const auto rows = db ? TQDBQueryExtensions::Select(*db, parser.allSelectQuery()) : std::nullopt;
    if (!rows) return list;
    for (auto& row : *rows) {
        auto info = std::make_shared<typename Parser::Info::element_type>();
        try {
            info->Convert(row);
            list.push_back(std::move(info));
        } catch (const std::invalid_argument& e) {
            const auto& [column, key] = *row.begin();
            TQDebug::LogError(parser.TableName() + ": the row " + column + "=" + key + " is left out: " + e.what());
        }
    }
    return list;
}
