#pragma once
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

/// What SQLite says went wrong.
struct DatabaseError : std::runtime_error {
    explicit DatabaseError(const std::string& text, bool damaged = false) : runtime_error(text), damaged(damaged) {}
    bool damaged; ///< the file is no database, or not of this password
};

/// An open SQLite file. Its texts go in and out as they are; what is wrong with it comes as `DatabaseError`.
class Database {
public:
    /// The row that a statement stands on. Good until the next one.
    class Row {
    public:
        int size() const;
        const char* name(int column) const;
        /// A number in decimal, nothing as the empty text.
        std::string text(int column) const;

    private:
        friend class Database;
        explicit Row(sqlite3_stmt* s) : _statement(s) {}
        sqlite3_stmt* _statement;
    };

    /// Opens the file, which must be there unless it may be made. With a password it must be sealed (`sealed.hpp`), and
    /// can only be read.
    explicit Database(const std::string& path, std::string_view password = {}, bool make = false);

    /// Runs one statement. Each "?" takes the next value; each row goes to `row`.
    void run(std::string_view sql, const std::vector<std::string>& values = {},
             const std::function<void(const Row&)>& row = {});

    /// Throws unless the file can be read and holds a table.
    void check();

private:
    struct Close {
        void operator()(sqlite3*) const;
    };
    std::unique_ptr<sqlite3, Close> _file;
};

} // namespace engine
