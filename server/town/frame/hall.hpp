#pragma once
#include "town/frame/area.hpp"
#include <ranges>
#include <set>

namespace town {

/// Where the town's business is done: it opens the file, gathers the areas and takes the calls. There is one in a
/// process, and it must be asked one thing at a time.
class Hall {
public:
    /// One that is too old is put aside, and the town begins anew. Throws for one that a newer server has written.
    explicit Hall(const std::string& file);
    ~Hall();

    /// One request's transaction. It winds the clock and does the deeds that are due.
    class Visit {
    public:
        explicit Visit(Hall&);
        void keep() { _transaction.keep(); }

    private:
        Store::Transaction _transaction;
    };

    // These need a visit.

    /// Who has this id and password, or -1.
    int login(const std::string& id, const std::string& password);
    /// The result as JSON, after the caller's new season and day. Throws `Failure`.
    std::string answer(const std::string& path, const records::Record& result, const Call&);
    Town::BaseParam baseParam(int player);
    std::string page(const std::string& path, const Call&, Web&);

    auto endpoints() const { return std::views::keys(_town.endpoints); }
    bool answers(const records::Record& result) const;
    bool isOpen(const records::Record& result) const;
    bool hasPage(const std::string& path) const { return _town.pages.contains(path); }

    /// Carries out a test's set-ups, "give gem 5; wait 1d", each in a visit of its own, and returns what they told.
    /// Player 0 is the one who registered last.
    std::string arrange(int player, const std::string& setUps);

private:
    friend void welcome(int player);

    void wind();
    void forgetFuture();
    void doDeeds();
    void greet(int player);
    void offerClock();
    /// Once for each.
    void logIfUnanswered(std::string path, const Town::Endpoint&, const Call&);

    Town _town;
    std::set<std::string> _unanswered; ///< the endpoints that the log has named
};

} // namespace town
