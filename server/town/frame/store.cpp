#include "town/frame/store.hpp"
#include <fmt/ranges.h>
#include <sqlite3.h>
#include <sstream>

namespace town {

Store::Store(const std::string& file) {
    if (sqlite3_open(file.c_str(), &_file) != SQLITE_OK) {
        sqlite3_close(_file);
        throw std::runtime_error(file + ": can't be opened");
    }
    sqlite3_busy_timeout(_file, 1000);
}

Store::~Store() {
    for (auto& [sql, statement] : _prepared) sqlite3_finalize(statement);
    sqlite3_close(_file);
}

void Store::must(int result, std::string_view doing) const {
    if (result != SQLITE_OK)
        throw std::runtime_error(
            fmt::format("{}: {}: {}", sqlite3_db_filename(_file, "main"), sqlite3_errmsg(_file), doing));
}

void Store::script(const std::string& sql) { must(sqlite3_exec(_file, sql.c_str(), nullptr, nullptr, nullptr), sql); }
std::int64_t Store::writes() const { return sqlite3_total_changes64(_file); }
int Store::changed() const { return sqlite3_changes(_file); }
int Store::lastId() const { return int(sqlite3_last_insert_rowid(_file)); }

// ---- transactions

Store::Transaction::Transaction(Store& store) : _store(store), _outermost(sqlite3_get_autocommit(store._file)) {
    _store.run(_outermost ? "begin immediate" : "savepoint inner");
}

void Store::Transaction::keep() {
    _store.run(_outermost ? "commit" : "release inner");
    _kept = true;
}

Store::Transaction::~Transaction() {
    // This fails only where SQLite has rolled all back by itself.
    if (!_kept)
        sqlite3_exec(_store._file, _outermost ? "rollback" : "rollback to inner; release inner", nullptr, nullptr,
                     nullptr);
}

// ---- statements

Store::Statement::Statement(Store& store, std::string_view sql, Prepare) : _store(store) {
    auto found = store._prepared.find(sql);
    if (found == store._prepared.end()) {
        store.must(sqlite3_prepare_v2(store._file, sql.data(), int(sql.size()), &_statement, nullptr), sql);
        found = store._prepared.emplace(sql, _statement).first;
    }
    _statement = found->second;
}

Store::Statement::~Statement() { sqlite3_reset(_statement); }

bool Store::Statement::step() {
    if (_bound != sqlite3_bind_parameter_count(_statement))
        throw std::logic_error(fmt::format("{} values for: {}", _bound, sqlite3_sql(_statement)));
    const int result = sqlite3_step(_statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) _store.must(result, sqlite3_sql(_statement));
    return result == SQLITE_ROW;
}

void Store::Statement::expectColumns(int count) const {
    if (count != sqlite3_column_count(_statement))
        throw std::logic_error(fmt::format("{} fields for: {}", count, sqlite3_sql(_statement)));
}

void Store::Statement::bindWhole(std::int64_t number) { sqlite3_bind_int64(_statement, ++_bound, number); }
void Store::Statement::bind(std::nullopt_t) { sqlite3_bind_null(_statement, ++_bound); }
void Store::Statement::bind(const std::vector<int>& numbers) { bind(fmt::to_string(fmt::join(numbers, " "))); }
void Store::Statement::bind(std::string_view text) {
    sqlite3_bind_text(_statement, ++_bound, text.empty() ? "" : text.data(), int(text.size()), SQLITE_TRANSIENT);
}

std::int64_t Store::Cell::whole() const { return sqlite3_column_int64(statement, column); }

Store::Cell::operator std::string() const {
    auto text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    return text ? std::string(text, std::size_t(sqlite3_column_bytes(statement, column))) : std::string();
}

Store::Cell::operator std::vector<int>() const {
    std::vector<int> numbers;
    std::istringstream text(operator std::string());
    for (int number; text >> number;) numbers.push_back(number);
    return numbers;
}

} // namespace town
