#pragma once
// All that a file of an area needs of the frame.
#include "town/frame/answers.hpp"
#include "town/frame/call.hpp"
#include "town/frame/clock.hpp"
#include "town/frame/dice.hpp"
#include "town/frame/notes.hpp"
#include "town/frame/players.hpp"
#include "town/frame/store.hpp"
#include "town/frame/tables.hpp"
#include "town/frame/texts.hpp"
#include "town/frame/world.hpp"
#include <functional>
#include <set>

namespace town {

/// Where several are told of the same, who comes first. Within one turn nobody may count on an order.
enum class Turn { Frame, Early, Usual, Late, Last };

/// What a request to a page has besides its fields, and what goes back besides its text.
struct Web {
    std::string method, body;
    std::map<std::string, std::string> files; ///< the parts of a form that came in parts, by name
    std::string authorization;
    int status = 200;
    std::string kind = "text/plain; charset=utf-8";
};

/// What the areas offer: each tells it here, once, when the town starts. All that they hand in runs inside the
/// transaction of a call, one call at a time.
class Town {
public:
    template <class R> using Answer = std::function<void(const Call&, R&)>;
    using BaseParam = std::map<std::string, std::string>;

    /// A table or an index of the town's file. Give each column its type: `time` for what mustn't stay in the future
    /// when the machine's clock is put back. A new column stands last: a town that exists gets it at its next start.
    void table(const std::string& name, const std::string& columns);
    void index(const std::string& table, const std::string& columns);

    // ---- endpoints

    /// What the endpoint of that result does: it fills the result that it is handed.
    template <class R> void on(Answer<R> answer) {
        add(R::fields(), untyped(answer), Turn::Usual);
        endpoints[&R::fields()].answersAll = true;
    }
    /// The same where a field says who answers: `on<…>("battle_div", 4, …)`.
    template <class R> void on(std::string field, int value, Answer<R> answer) {
        const Answer<R> ifMeant = [=](const Call& call, R& to) {
            if (call.number(field) == value) answer(call, to);
        };
        add(R::fields(), untyped(ifMeant), Turn::Usual);
        endpoints[&R::fields()].answered[field].insert(value);
    }
    /// One's share of an answer that another area gives: after its owner, or with `Turn::Early` before him.
    template <class R> void addTo(Answer<R> answer, Turn turn = Turn::Late) { add(R::fields(), untyped(answer), turn); }
    /// An endpoint that may be called without an account.
    template <class R> void onOpen(Answer<R> answer) {
        on<R>(std::move(answer));
        endpoints[&R::fields()].open = true;
    }
    /// A poll: each call is answered anew, at once. Any other that is sent again gets its first answer.
    template <class R> void onPoll(Answer<R> answer) {
        on<R>(std::move(answer));
        neverAgain<R>();
    }
    template <class R> void neverAgain() { endpoints[&R::fields()].repeats = false; }

    /// For an endpoint that tells a part of what another does: what that would answer now. All that it writes is taken
    /// back.
    template <class R> R peek(const Call& call) {
        R result;
        const Store::Transaction takenBack(db());
        for (auto& [turn, share] : endpoints[&R::fields()].shares) share(call, &result);
        return result;
    }

    /// A web page, by its path without the first slash. The call has the query's fields, and its player when `k` or
    /// `id` names one.
    void page(const std::string& path, std::function<std::string(const Call&)> text);
    /// The same for a service that minds method, body and status.
    void service(const std::string& path, std::function<std::string(const Call&, Web&)> text) { pages[path] = text; }

    // ---- what happens

    /// Once in the life of the town's file, at a start: what it begins with, or how an older one's rows change. The
    /// residents are players by then.
    void once(std::string name, std::function<void()> act, Turn = Turn::Usual);
    /// At each start, the first among them: what follows content/town, which an update may have changed.
    void onStart(std::function<void()> act, Turn turn = Turn::Usual) { founding.emplace(turn, act); }
    /// A real player has registered. Early come his goods and his units.
    void onRegistration(std::function<void(int player)> act, Turn turn = Turn::Usual) {
        registration.emplace(turn, act);
    }
    /// Each call does first the deeds that are due, then its caller's new season, then his new day.
    void onDeed(const std::string& what, std::function<void(const Deed&)> act) { deeds[what] = act; }
    /// `last`: the season in which he was last here.
    void onNewSeason(std::function<void(int player, int last)> act, Turn turn = Turn::Usual) {
        newSeason.emplace(turn, act);
    }
    /// `passed`: the days since he was last here; 0 on the day of his registration.
    void onNewDay(std::function<void(int player, int passed)> act, Turn turn = Turn::Usual) {
        newDay.emplace(turn, act);
    }
    /// What a player hears with every good answer, as things stand after the call.
    void onBaseParam(std::function<void(int player, BaseParam&)> act) { baseParam.push_back(act); }

    // ---- for tests, through the testers' doors

    /// What the set-up "WORD REST" does for a player.
    void setUp(const std::string& word, std::function<void(int player, const std::string& rest)> act);
    /// The same for one that tells something.
    void question(const std::string& word, std::function<std::string(int player, const std::string& rest)> tell) {
        setUps[word] = tell;
    }

private:
    friend class Hall;
    friend void welcome(int player);

    using AnyAnswer = std::function<void(const Call&, void* result)>;
    template <class F> using Turns = std::multimap<Turn, std::function<F>>;
    struct Endpoint {
        std::multimap<Turn, AnyAnswer> shares;
        bool open = false, repeats = true;
        bool answersAll = false;
        std::map<std::string, std::set<int>> answered; ///< or only these values of a field
    };

    template <class R> static AnyAnswer untyped(Answer<R> answer) {
        return [answer](const Call& call, void* result) { answer(call, *static_cast<R*>(result)); };
    }
    void add(const records::Record& result, AnyAnswer answer, Turn turn) {
        endpoints[&result].shares.emplace(turn, answer);
    }

    Turns<void()> schema, founding;
    std::vector<std::pair<std::string, std::string>> times; ///< the columns of that type, behind their tables
    std::map<const records::Record*, Endpoint> endpoints;
    std::map<std::string, std::function<std::string(const Call&, Web&)>> pages;
    Turns<void(int)> registration;
    std::map<std::string, std::function<void(const Deed&)>> deeds;
    Turns<void(int, int)> newSeason, newDay;
    std::vector<std::function<void(int, BaseParam&)>> baseParam;
    std::map<std::string, std::function<std::string(int, const std::string&)>> setUps;
};

/// Each file that offers something has one, and needs no line anywhere else:
///
///     static const Area area([](Town& town) { town.on<API_shop_setAge::result>(setAge); });
struct Area {
    explicit Area(void (*offer)(Town&)) { all().push_back(offer); }
    static std::vector<void (*)(Town&)>& all();
};

/// Tells the areas of a player who has just registered.
void welcome(int player);

/// Where the town is reached, with a slash at the end: for answers that name a page by its whole address.
inline std::string ownAddress;

/// A line in the town's log.
void log(const std::string& line);

} // namespace town
