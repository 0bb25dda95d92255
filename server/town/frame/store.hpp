#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace town {

/// The town's file. Each "?" of a statement takes the next value, "?2" the second. What goes in and comes out are
/// whole numbers, flags, enumerations, texts and `std::vector<int>`; `std::nullopt` is null, which reads as 0 or empty.
/// A row is read as one such value, as a tuple or pair, or as a plain struct with a field for each column, in order:
///
///     struct Post { int id; std::string text; Time at; };
///     for (auto& post : db().all<Post>("select id, text, at from post where writer = ?", player)) …
///
/// What SQLite refuses is thrown, and the call that asked changes nothing.
class Store {
public:
    explicit Store(const std::string& file);
    ~Store();

    /// Runs a statement, and tells how many rows it changed.
    template <class... V> int run(std::string_view sql, const V&... values) {
        for (Statement statement(*this, sql, values...); statement.step();) {
        }
        return changed();
    }
    /// Runs an insert, and tells the new row's id.
    template <class... V> int insert(std::string_view sql, const V&... values) {
        run(sql, values...);
        return lastId();
    }
    template <class Row, class... V> std::vector<Row> all(std::string_view sql, const V&... values) {
        std::vector<Row> rows;
        for (Statement statement(*this, sql, values...); statement.step();) rows.push_back(statement.row<Row>());
        return rows;
    }
    /// The first row, or none.
    template <class Row, class... V> std::optional<Row> one(std::string_view sql, const V&... values) {
        Statement statement(*this, sql, values...);
        return statement.step() ? std::optional(statement.row<Row>()) : std::nullopt;
    }
    /// The first row's first column; 0 or empty without a row.
    template <class T = int, class... V> T value(std::string_view sql, const V&... values) {
        return one<T>(sql, values...).value_or(T{});
    }
    /// Is there such a row?
    template <class... V> bool has(std::string_view sql, const V&... values) {
        return Statement(*this, sql, values...).step();
    }

    /// Runs statements that take no values.
    void script(const std::string& sql);
    /// Grows with each row that is written.
    std::int64_t writes() const;

    /// All that is written while this lives is taken back at its end, unless it is kept. One may lie in another.
    class Transaction {
    public:
        explicit Transaction(Store&);
        Transaction(const Transaction&) = delete;
        ~Transaction();
        void keep();

    private:
        Store& _store;
        bool _outermost, _kept = false;
    };

private:
    /// A column of the row that a statement stands on: it becomes what it is assigned to.
    struct Cell {
        sqlite3_stmt* statement;
        int column;

        std::int64_t whole() const;
        operator std::string() const;
        operator std::vector<int>() const;
        template <class T>
            requires std::is_integral_v<T> || std::is_enum_v<T>
        operator T() const {
            return T(whole());
        }
    };

    template <class Row, class... Cells> static consteval std::size_t fieldCount() {
        if constexpr (requires { Row{Cells{}..., Cell{}}; })
            return fieldCount<Row, Cells..., Cell>();
        else
            return sizeof...(Cells);
    }

    class Statement {
    public:
        template <class... V> Statement(Store& store, std::string_view sql, const V&... values)
            : Statement(store, sql, Prepare{}) {
            (bind(values), ...);
        }
        Statement(const Statement&) = delete;
        ~Statement();

        bool step();

        template <class Row> Row row() const {
            if constexpr (requires { std::tuple_size<Row>::value; })
                return [&]<std::size_t... I>(std::index_sequence<I...>) {
                    return Row{cell<std::tuple_element_t<I, Row>>(I)...};
                }(std::make_index_sequence<std::tuple_size_v<Row>>());
            else if constexpr (std::is_aggregate_v<Row>)
                return [&]<std::size_t... I>(std::index_sequence<I...>) {
                    expectColumns(sizeof...(I));
                    return Row{Cell{_statement, I}...};
                }(std::make_index_sequence<fieldCount<Row>()>());
            else
                return cell<Row>(0);
        }

    private:
        struct Prepare {};
        Statement(Store&, std::string_view sql, Prepare);

        template <class T> T cell(int column) const { return Cell{_statement, column}; }
        void expectColumns(int count) const;

        void bindWhole(std::int64_t);
        void bind(std::string_view);
        void bind(const std::vector<int>&);
        void bind(std::nullopt_t);
        template <class T>
            requires std::is_integral_v<T> || std::is_enum_v<T>
        void bind(T number) {
            bindWhole(std::int64_t(number));
        }
        template <class T> void bind(const std::optional<T>& value) { value ? bind(*value) : bind(std::nullopt); }

        Store& _store;
        sqlite3_stmt* _statement;
        int _bound = 0;
    };

    int changed() const;
    int lastId() const;
    void must(int result, std::string_view doing) const;

    sqlite3* _file = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> _prepared;
};

/// The file of the town that runs.
Store& db();

} // namespace town
