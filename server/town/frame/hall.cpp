#include "town/frame/hall.hpp"
#include "core/cipher/digest.hpp"
#include "engine/io/clock.hpp"
#include "town/frame/first_answers.hpp"
#include <filesystem>

namespace town {

namespace {

/// Of the file. A new column raises it: an older server can't write such rows, and leaves the file alone then. Any
/// other change of columns raises `oldest` to it, too.
constexpr int version = 3, oldest = 2;

std::unique_ptr<Store> store;
Hall* hall;

std::unique_ptr<Store> open(const std::string& file) {
    auto opened = std::make_unique<Store>(file);
    const int found = opened->value("pragma user_version");
    if (found > version) throw std::runtime_error(file + " was written by a newer server");
    if (found < oldest && opened->has("select 1 from sqlite_master")) {
        opened.reset();
        const auto aside = fmt::format("{}.version-{}", file, found);
        std::filesystem::rename(file, aside);
        log(fmt::format("{} is of an older version: it is now {}, and the town begins anew", file, aside));
        opened = std::make_unique<Store>(file);
    }
    // Readers then hold nobody up, and a call that was answered outlives a kill without a wait for the disk.
    opened->script("pragma journal_mode = wal; pragma synchronous = normal");
    return opened;
}

/// "90", "5m", "2h", "14d" as seconds.
Time span(const std::string& text) {
    constexpr std::pair<char, Time> units[] = {{'s', 1}, {'m', aMinute}, {'h', anHour}, {'d', aDay}};
    for (auto [letter, seconds] : units)
        if (text.ends_with(letter)) return wholeNumber(text.substr(0, text.size() - 1)).value() * seconds;
    return wholeNumber(text).value();
}

} // namespace

Store& db() { return *store; }

void welcome(int player) {
    setNote(theTown, "newest player", player);
    for (auto& [turn, act] : hall->_town.registration) act(player);
    hall->greet(player); // his first day
}

Hall::Hall(const std::string& file) {
    store = open(file);
    hall = this;
    for (auto offer : Area::all()) offer(_town);
    offerClock();

    Store::Transaction founding(db());
    db().script(fmt::format("pragma user_version = {}", version));
    for (auto& [turn, make] : _town.schema) make();
    wind();
    if (!founded()) setNote(theTown, "founded", now());
    forgetFuture();
    for (auto& [turn, act] : _town.founding) act();
    founding.keep();
}

Hall::~Hall() { store.reset(); }

// ---- time

void Hall::wind() {
    setNow(note<Time>(theTown, "clock stopped", Time(engine::now())) + note<Time>(theTown, "clock ahead"));
}

void Hall::offerClock() {
    // "wait 90", "wait 2d"; "wait day" and "wait week" until the next one begins.
    _town.setUp("wait", [](int, const std::string& said) {
        const Time by = said == "day" ? endOfDay() - now() : said == "week" ? endOfWeek() - now() : span(said);
        setNote(theTown, "clock ahead", note<Time>(theTown, "clock ahead") + by);
    });
    // From here on it moves only by "wait".
    _town.setUp("stop",
                [](int, auto&) { setNote(theTown, "clock stopped", now() - note<Time>(theTown, "clock ahead")); });
    _town.question("now", [](int, auto&) { return std::to_string(now()); });
}

/// The machine's clock has been ahead, and is right again. What was taken down meanwhile would only count when that
/// time comes again: so it has happened just now, and what was to follow does so after the same span. When it was days,
/// each player's next call begins a day.
void Hall::forgetFuture() {
    const Time last = std::max(db().value<Time>("select max(seen) from player"), founded()), ahead = last - now();
    // A machine without a battery begins in 1970, until it has heard the time: then it is now that is wrong.
    constexpr Time year2025 = 1'735'689'600;
    constexpr const char* doneNote = "clock was put back from";
    if (ahead <= aMinute || now() < year2025) return;
    if (ahead <= aDay && note<Time>(theTown, doneNote) == last) return; // "seen" stays as it was: no day comes twice
    setNote(theTown, doneNote, last);
    log(fmt::format("the machine's clock has gone back by {} minutes", ahead / aMinute));
    if (ahead > aDay) {
        db().run("update player set seen = ?, born = min(born, ?) where seen > ?", now() - aDay, now(), now());
        if (founded() > now()) setNote(theTown, "founded", now());
    }
    for (auto& [table, column] : _town.times)
        db().run(fmt::format("update {0} set {1} = max(?1, {1} - ?2) where {1} > ?1", table, column), now(), ahead);
}

void Hall::doDeeds() {
    const Time present = now();
    while (int id = db().value("select rowid from deed where due <= ? order by due, rowid limit 1", present)) {
        const Deed deed = *db().one<Deed>("select * from deed where rowid = ?", id);
        db().run("delete from deed where rowid = ?", id);
        setNow(deed.due);
        try {
            Store::Transaction doing(db());
            _town.deeds.at(deed.what)(deed);
            doing.keep();
        } catch (const Refusal&) {
        } catch (const std::exception& error) { // it would fail every call of every player
            log(fmt::format("the deed {} is dropped: {}", deed.what, error.what()));
        }
    }
    setNow(present);
}

Hall::Visit::Visit(Hall& hall) : _transaction(db()) {
    hall.wind();
    hall.doDeeds();
}

void Hall::greet(int player) {
    if (findPlayer(player)->seen > now() + aMinute) forgetFuture();
    const Player before = *findPlayer(player);
    if (now() <= before.seen) return; // also when the machine's clock was put back by hours: no day comes twice
    const Time last = std::max(before.seen, before.born);
    const int passed = std::max(dayOf() - dayOf(last), 0);
    const bool isNewDay = passed || !before.days;
    db().run("update player set seen = ?, days = days + ? where id = ?", now(), isNewDay, player);
    if (!isNewDay) return;
    if (seasonOf() > seasonOf(last))
        for (auto& [turn, act] : _town.newSeason) act(player, seasonOf(last));
    for (auto& [turn, act] : _town.newDay) act(player, passed);
}

// ---- calls

int Hall::login(const std::string& id, const std::string& password) {
    const int player = wholeNumber(id).value_or(-1);
    if (!db().has("select 1 from player where id = ? and password = ?", player, digest::sha256(password))) return -1;
    // A takeover's code is used up when its password first comes back: the answer may have got lost on its way.
    db().run("update player set code = null where id = ? and code like 'given %'", player);
    return player;
}

bool Hall::answers(const records::Record& result) const {
    auto found = _town.endpoints.find(&result);
    return found != _town.endpoints.end() && found->second.shares.contains(Turn::Usual);
}

bool Hall::isOpen(const records::Record& result) const {
    auto found = _town.endpoints.find(&result);
    return found != _town.endpoints.end() && found->second.open;
}

void Hall::logIfUnanswered(std::string path, const Town::Endpoint& endpoint, const Call& call) {
    if (endpoint.answersAll) return;
    for (auto& [field, values] : endpoint.answered) {
        if (values.contains(call.number(field))) return;
        path += fmt::format(" with {} {}", field, call.number(field));
    }
    if (_unanswered.insert(path).second) log("nobody answers " + path);
}

std::string Hall::answer(const std::string& path, const records::Record& type, const Call& call) {
    if (call.player != -1) greet(call.player);
    auto& endpoint = _town.endpoints[&type];
    logIfUnanswered(path, endpoint, call);

    const FirstAnswer first(path, call);
    if (auto text = endpoint.repeats ? first.find() : std::nullopt) return *text;

    const auto result = type.make();
    const auto writes = db().writes();
    try {
        Store::Transaction answering(db());
        for (auto& [turn, share] : endpoint.shares) share(call, result.get());
        answering.keep();
    } catch (const Refusal&) {
        return toText(result.get(), type);
    }
    auto text = toText(result.get(), type);
    // What changed nothing can as well be answered anew.
    if (endpoint.repeats && db().writes() != writes) first.keep(text);
    return text;
}

Town::BaseParam Hall::baseParam(int player) {
    Town::BaseParam values;
    for (auto& add : _town.baseParam) add(player, values);
    return values;
}

std::string Hall::page(const std::string& path, const Call& call, Web& web) { return _town.pages.at(path)(call, web); }

std::string Hall::arrange(int player, const std::string& setUps) {
    std::string told;
    for (auto& line : split(replaced(setUps, "\n", ";"), ';')) {
        const auto word = line.substr(0, line.find(' '));
        auto found = _town.setUps.find(word);
        if (found == _town.setUps.end()) throw std::invalid_argument("there is no set-up '" + word + "'");
        Visit visit(*this);
        told += found->second(player ? player : note(theTown, "newest player"), trimmed(line.substr(word.size())));
        visit.keep();
    }
    return told;
}

} // namespace town
