#pragma once
#include "net/database/tq_db_manager.hpp"
#include "net/database/tq_db_query_extensions.hpp"
#include "net/database/tq_parsed_data_base.hpp"
#include <memory>

/// Reads and writes one table of a local database. Derive one class a table, with its `DBName` and `TableName`:
///
///     class TQDataParser_RecordInfo : public TQDBParserBase<TQDataParser_RecordInfo, TQParsedInfo_RecordInfo>
///
/// A row that can't be read counts as none, with a line in the log that names it.
template <class DataPerser, class ParsedInfo> class TQDBParserBase {
public:
    using Info = std::shared_ptr<ParsedInfo>;
    using List = std::vector<Info>;

    static DataPerser& Instance() {
        static DataPerser instance;
        return instance;
    }
    virtual ~TQDBParserBase() = default;

    virtual std::string DBName() const = 0;
    virtual std::string TableName() const = 0;
    virtual std::vector<std::string> Columns() const {
        std::vector<std::string> names;
        for (auto& c : ParsedInfo::columns()) names.push_back(c.name);
        return names;
    }

    std::string allSelectQuery() const { return "SELECT * FROM " + Name(TableName()) + ";"; }
    std::string searchSelectQuery(const std::string& column) const {
        return "SELECT * FROM " + Name(TableName()) + " WHERE " + Name(column) + " = ?;";
    }

    /// The row at that index among those whose column has the key, the first when there are fewer. None when there is
    /// none.
    Info Parse(const std::string& column, const std::string& key, int index = 0) const {
        const List rows = ParseSearchList(column, key);
        if (rows.empty() || index < 0) return nullptr;
        return rows[std::size_t(index) < rows.size() ? std::size_t(index) : 0];
    }
    /// All rows; none of them when the table can't be read, which the log tells.
    List ParseList() const { return Converted(GetAll()); }
    /// The same for whoever must know: no list when it can't be read.
    std::optional<List> TryParseList() const {
        auto rows = GetAll();
        return rows ? std::optional(Converted(rows)) : std::nullopt;
    }
    List ParseSearchList(const std::string& column, const std::string& key) const {
        return Converted(Search(column, key));
    }

    /// Writes the row over those whose column has the same value.
    void UpdateColumn(const std::string& column, const RowMap& row) const {
        TQDBQueryExtensions::Update(DB(), TableName(), row, column, row[column]);
    }
    void InsertColumn(const RowMap& row, bool replace = false) const {
        TQDBQueryExtensions::Insert(DB(), TableName(), row, replace);
    }
    void CreateTable() const { TQDBQueryExtensions::CreateTable(DB(), TableName(), Columns()); }
    void DropTable() const { TQDBQueryExtensions::DropTable(DB(), TableName()); }
    void DeleteTable() const { TQDBQueryExtensions::Delete(DB(), TableName()); }
    /// False also when the database can't be read.
    bool HasTable() const { return TryHasTable().value_or(false); }
    /// None when the database can't be read.
    std::optional<bool> TryHasTable() const {
        auto found = Select("SELECT name FROM sqlite_master WHERE type = 'table' AND name = ?;", {TableName()});
        return found ? std::optional(!found->empty()) : std::nullopt;
    }

protected:
    using Rows = std::optional<TQDBQueryExtensions::Rows>;

    Rows Search(const std::string& column, const std::string& key) const {
        return Select(searchSelectQuery(column), {key});
    }
    Rows GetAll() const { return Select(allSelectQuery()); }
    /// Throws `engine::DatabaseError` while the database is closed.
    engine::Database& DB() const { return TQDBManager::Instance().Open(DBName()); }

private:
    Rows Select(const std::string& query, const std::vector<std::string>& values = {}) const {
        const auto& db = TQDBManager::Instance().GetDBInfo(DBName()).DB();
        return db ? TQDBQueryExtensions::Select(*db, query, values) : std::nullopt;
    }
    static const std::string& Name(const std::string& name) { return TQDBQueryExtensions::Name(name); }
    List Converted(const Rows& rows) const {
        List list;
        if (!rows) return list;
        for (auto& row : *rows) {
            auto info = std::make_shared<ParsedInfo>();
            try {
                info->Convert(row);
                list.push_back(std::move(info));
            } catch (const std::invalid_argument& e) {
                TQDBQueryExtensions::logLeftOut(TableName(), row, e.what());
            }
        }
        return list;
    }
};

/// The four operations of a row, for a class that names its members in `columns()`.
template <class Row, class Parser> class TQParsedRow : public TQParsedDataBase {
public:
    void Convert(const RowMap& from) override {
        for (auto& c : Row::columns()) c.read(static_cast<Row&>(*this), from[c.name]);
    }
    RowMap Revert() const override {
        RowMap to;
        for (auto& c : Row::columns()) to.add(c.name, c.write(static_cast<const Row&>(*this)));
        return to;
    }
    void Update(const std::string& targetColumn) const override {
        Parser::Instance().UpdateColumn(targetColumn, Revert());
    }
    void Insert(bool replace) const override { Parser::Instance().InsertColumn(Revert(), replace); }
};
