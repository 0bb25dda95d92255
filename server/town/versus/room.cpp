#include "town/versus/room.hpp"
#include "core/records/bind.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/versus/standings.hpp"

namespace town::versus {

using Record = API_battle_getBattleInfo::result;

/// The highest id that has gone. None is given twice: players keep them.
static constexpr const char* erasedNote = "versus.erased";

std::optional<Room> Room::load(int id) {
    using Columns = std::tuple<std::string, std::string, bool, int, State, Time, Time, Time, int, int, Cause, int, int>;
    const auto row =
        db().one<Columns>("select event, watchword, lent, aimed, state, since, called, began, seed, turns, "
                          "cause, viewers, applause from room where id = ?",
                          id);
    if (!row) return {};
    Room room{id};
    std::tie(room.eventKey, room.watchword, room.isLent, room.aimedAt, room.state, room.since, room.called, room.began,
             room.seed, room.turns, room.cause, room.viewers, room.applause) = *row;

    using Numbers = std::vector<int>;
    for (auto& [side, player, rating, streak, entered, panels, bench, gauge, seen, verdict, booked, isSent] :
         db().all<std::tuple<Side, int, int, int, int, Numbers, Numbers, int, std::string, Result, Result, bool>>(
             "select side, player, rating, streak, entered, panels, bench, gauge, seen, verdict, booked, sent "
             "from seat where room = ?",
             id))
        room.seats[side] = {player, rating, streak, entered, {panels, bench, gauge}, seen, verdict, booked, isSent};
    return room;
}

void Room::save() {
    if (!id) id = std::max({firstRoomId, db().value("select max(id) + 1 from room"), note(theTown, erasedNote) + 1});
    db().run("replace into room values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)", id, eventKey, watchword, isLent,
             aimedAt, state, since, called, began, seed, turns, cause, viewers, applause);
    for (Side side : {Owner, Guest})
        if (const Seat& seat = seats[side]; seat.player)
            db().run("replace into seat values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)", id, side, seat.player,
                     seat.rating, seat.streak, seat.entered, seat.board.panels, seat.board.bench, seat.board.gauge,
                     seat.seen, seat.verdict, seat.booked, seat.isSent);
}

void Room::erase() const {
    db().run("delete from room where id = ?", id);
    setNote(theTown, erasedNote, std::max(id, note(theTown, erasedNote)));
    for (auto* table : {"seat", "entrant", "choice", "result"})
        db().run(fmt::format("delete from {} where room = ?", table), id);
}

std::optional<Side> Room::sideOf(int player) const {
    for (Side side : {Owner, Guest})
        if (seats[side].player == player && !seats[side].isSent) return side;
    return {};
}

/// With the record, since the event may have another rule when the battle is watched.
static void addRule(Record& record, const Event& event) {
    const std::string& name = event.row()["rule"];
    if (name.empty()) return;
    auto& rule = record.SKILL_INFO.add(records::clone(world::rule(name)));
    record.fieldInfo->SPECIAL_RULE_FLG = 1;
    record.fieldInfo->FIELD_DETAIL = fmt::format("【{}】\n{}", rule.SKILL_NAME, rule.SKILL_DETAIL);
}

void Room::sit(Side side, int player, const Deck& deck, bool isSent) {
    const Standing standing = standingOf(player, event());
    const bool fightsForHim = isSent || (event().isForDisciples() && !isResident(player));
    seats[side] = {player, fightsForHim ? discipleOf(player).rating : standing.rating, standing.streak};
    seats[side].isSent = isSent;
    save();
    Record record = battleRecord(player, deck);
    if (event().isFree()) record.heroLevelUpInfo = nullptr; // it counts for no promotion
    // Another may be in use when this is watched.
    if (isSent) record.myInfo->USER_NAME = nameOf(discipleOf(player));
    addRule(record, event());
    db().run("replace into entrant values (?, ?, ?, ?, ?, ?)", id, side, deck.name, deck.number, deck.lent,
             toText(record));
}

Entrant Room::entrant(Side side) const {
    const auto [name, number, lent, text] =
        db().one<std::tuple<std::string, int, bool, std::string>>(
                "select name, number, lent, record from entrant where room = ? and side = ?", id, side)
            .value();
    Entrant entrant{{name, {}, number, lent}, fromText<Record>(text)};
    for (auto& entry : entrant.record.deckInfo) entrant.deck.units.add(entry->charaInfo);
    return entrant;
}

std::optional<Choice> Room::choice(int turn, Side side) const {
    return db().one<Choice>(
        "select mover, panels, bench, aim, seconds, out from choice where room = ? and turn = ? and side = ?", id, turn,
        side);
}

void Room::keep(int turn, Side side, const Choice& choice) const {
    db().run("insert or ignore into choice values (?, ?, ?, ?, ?, ?, ?, ?, ?)", id, turn, side, choice.mover,
             choice.panels, choice.bench, choice.aim, choice.seconds, choice.out);
}

Record recordOf(const Room& room, Side side) {
    const Event event = room.event();
    Record record = room.entrant(side).record;
    if (room.seats[other(side)].player) {
        const Record others = room.entrant(other(side)).record;
        record.enemyDeckInfo = others.deckInfo;
        record.enemyPlayerInfo = others.myInfo;
    }
    record.battleId = room.id;
    record.rndSeed = room.seed;
    record.battleMapCode = int(event.kind());

    auto& area = made(record.areaInfo);
    area.QUEST_AREA_NAME = event.name();
    area.QUEST_AREA_FILE_PATH = event.row()["place"];
    area.WIN_DIV = int(MGDef::VICTORY_CONDITIONS::HERO_KILL);
    area.TURN = 30;
    return record;
}

std::map<int, int> placesOf(const Choice& formation) {
    std::map<int, int> places;
    for (int panel = 0; int order : formation.panels) {
        if (order) places[order] = panel;
        ++panel;
    }
    for (int place = 0; int order : formation.bench) places[order] = --place;
    return places;
}

Choice formationOf(const std::map<int, int>& places) {
    Choice formation{.panels = std::vector<int>(9)};
    std::multimap<int, int, std::greater<>> bench;
    for (auto [order, place] : places)
        if (place >= 0)
            formation.panels.at(std::size_t(place)) = order;
        else
            bench.emplace(place, order);
    for (auto [place, order] : bench) formation.bench.push_back(order);
    return formation;
}

static const Area area([](Town& town) {
    town.table("room",
               "id integer primary key, event text, watchword text, lent integer, aimed integer, state integer, "
               "since time, called time, began time, seed integer, turns integer, cause integer, "
               "viewers integer, applause integer");
    town.index("room", "state");
    town.table("seat", "room integer, side integer, player integer, rating integer, streak integer, entered integer, "
                       "panels text, bench text, gauge integer, seen text, verdict integer, booked integer, "
                       "sent integer default 0, primary key (room, side)");
    town.index("seat", "player");
    // Apart from the seats, which each poll reads.
    town.table("entrant", "room integer, side integer, name text, number integer, lent integer, record text, "
                          "primary key (room, side)");
    town.table("choice",
               "room integer, turn integer, side integer, mover integer, panels text, bench text, aim integer, "
               "seconds integer, out time, primary key (room, turn, side)");

    town.once("rules with the records", [] { // an older file's records lack them
        for (auto& [room, side, text, event] : db().all<std::tuple<int, Side, std::string, std::string>>(
                 "select room, side, record, event from entrant join room on room = id")) {
            Record record = fromText<Record>(text);
            addRule(record, Event(event));
            db().run("update entrant set record = ? where room = ? and side = ?", toText(record), room, side);
        }
    });
    town.once("the disciples' names with the records", [] { // there, their masters' stand
        for (auto [room, player] : db().all<std::pair<int, int>>("select room, player from seat where sent"))
            db().run(
                "update entrant set record = json_set(record, '$.myInfo.USER_NAME', ?) where room = ? and side = ?",
                nameOf(discipleOf(player)), room, Owner);
    });
});

} // namespace town::versus
