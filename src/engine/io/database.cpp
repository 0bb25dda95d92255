#include "engine/io/database.hpp"
#include "engine/io/files.hpp"
#include "engine/io/sealed.hpp"
#include <algorithm>
#include <fmt/format.h>
#include <sqlite3.h>

namespace engine {

namespace {
struct Finalize {
    void operator()(sqlite3_stmt* s) const { sqlite3_finalize(s); }
};

/// A sealed file is opened in memory, to be read only.
void holdOpened(sqlite3* database, const std::string& path, std::string_view password) {
    const std::string sealed = files::read(path);
    std::string bytes;
    try {
        if (!Seal::isOn(sealed)) throw std::runtime_error("it isn't sealed with a password");
        bytes = Seal(password, sealed).open(sealed);
    } catch (const std::runtime_error& e) {
        throw DatabaseError(path + ": " + e.what(), true);
    }
    const auto size = sqlite3_int64(bytes.size());
    auto* held = static_cast<unsigned char*>(sqlite3_malloc64(bytes.size() + 1));
    if (!held) throw std::bad_alloc();
    std::ranges::copy(bytes, held);
    if (sqlite3_deserialize(database, "main", held, size, size,
                            SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_READONLY) != SQLITE_OK)
        throw DatabaseError(path + ": " + sqlite3_errmsg(database));
}
} // namespace

void Database::Close::operator()(sqlite3* file) const { sqlite3_close_v2(file); }

Database::Database(const std::string& path, std::string_view password, bool make) {
    sqlite3* file = nullptr;
    const int result = sqlite3_open_v2(password.empty() ? path.c_str() : ":memory:", &file,
                                       SQLITE_OPEN_READWRITE | (make ? SQLITE_OPEN_CREATE : 0), nullptr);
    _file.reset(file);
    if (result != SQLITE_OK) throw DatabaseError(path + ": " + sqlite3_errmsg(file));
    sqlite3_busy_timeout(file, 1000);
    if (!password.empty()) holdOpened(file, path, password);
}

void Database::run(std::string_view sql, const std::vector<std::string>& values,
                   const std::function<void(const Row&)>& row) {
    auto must = [&](int result) {
        if (result != SQLITE_OK)
            throw DatabaseError(sqlite3_errmsg(_file.get()), result == SQLITE_CORRUPT || result == SQLITE_NOTADB);
    };
    sqlite3_stmt* s = nullptr;
    must(sqlite3_prepare_v2(_file.get(), sql.data(), int(sql.size()), &s, nullptr));
    const std::unique_ptr<sqlite3_stmt, Finalize> statement(s);
    for (std::size_t i = 0; i < values.size(); ++i)
        must(sqlite3_bind_text(s, int(i + 1), values[i].data(), int(values[i].size()), SQLITE_TRANSIENT));
    int step;
    while ((step = sqlite3_step(s)) == SQLITE_ROW)
        if (row) row(Row(s));
    if (step != SQLITE_DONE) must(step);
}

void Database::check() {
    bool found = false;
    run("select name from sqlite_master where type='table' order by name", {}, [&](const Row&) { found = true; });
    if (!found) throw DatabaseError("it holds no table", true);
    run("pragma quick_check(1)", {}, [](const Row& verdict) {
        if (verdict.text(0) != "ok") throw DatabaseError(verdict.text(0), true);
    });
}

int Database::Row::size() const { return sqlite3_column_count(_statement); }
const char* Database::Row::name(int column) const { return sqlite3_column_name(_statement, column); }
std::string Database::Row::text(int column) const {
    if (sqlite3_column_type(_statement, column) == SQLITE_FLOAT)
        return fmt::format("{:.15g}", sqlite3_column_double(_statement, column));
    auto text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
    return text ? std::string(text, std::size_t(sqlite3_column_bytes(_statement, column))) : std::string();
}

} // namespace engine
