#include "town/players.hpp"
#include "core/records/bind.hpp"
#include "engine/io/random.hpp"
#include "core/cipher/digest.hpp"

static const char* const tables[] = {
    R"(create table if not exists player (id integer primary key, name, password, code, settings))",
    R"(create table if not exists answer (player integer, code integer, answer integer, unique (player, code)))",
    R"(create table if not exists unit (id integer primary key, player integer, item integer, level integer, exp integer))",
    R"(create table if not exists deck (player integer, hero integer, deck integer, place integer, unit integer))",
    R"(create table if not exists state (player integer primary key, gems integer, ap integer, unread integer, emblem))",
};

/// A secret that is easy to read out and to type.
static std::string secret(std::size_t length) {
    static constexpr std::string_view signs = "abcdefghijkmnpqrstuvwxyz23456789";
    std::string text = engine::secureBytes(length);
    for (char& c : text) c = signs[static_cast<unsigned char>(c) % signs.size()];
    return text;
}

Players::Players(const std::string& file, const World& world) : _file(file, {}, true), _world(world) {
    for (auto table : tables) _file.run(table);
}

std::string Players::setPassword(int player) {
    auto password = secret(24);
    _file.run("update player set password = ? where id = ?", {digest::sha256(password), std::to_string(player)});
    return password;
}

Players::Account Players::add(const std::string& name) {
    Account account;
    account.name = name;
    // Ids look like the real ones and can't be guessed from one another.
    do account.id = engine::randomInt(100'000'000, 1'000'000'000);
    while (!nameOf(account.id).empty());
    const auto id = std::to_string(account.id);

    _file.run("begin");
    _file.run("insert into player (id, name) values (?, ?)", {id, name});
    std::string hero;
    for (auto& entry : _world.starterDeck()) {
        std::string unit;
        const auto item = std::to_string(entry->charaInfo->ITEM_CODE);
        _file.run("insert into unit (player, item, level, exp) values (?, ?, 1, 0) returning id", {id, item},
                  [&](auto& row) { unit = row.text(0); });
        if (hero.empty()) hero = item;
        _file.run("insert into deck values (?, ?, 1, ?, ?)", {id, hero, std::to_string(entry->DECK_ORDER), unit});
    }
    account.password = setPassword(account.id);
    _file.run("commit");
    return account;
}

int Players::find(const std::string& id, const std::string& password) {
    int found = -1;
    _file.run("select id from player where id = ? and password = ?", {id, digest::sha256(password)},
              [&](auto& row) { found = std::stoi(row.text(0)); });
    if (found != -1) _file.run("update player set code = null where id = ? and code like 'given %'", {id});
    return found;
}

std::string Players::nameOf(int player) {
    std::string name;
    _file.run("select name from player where id = ?", {std::to_string(player)}, [&](auto& row) { name = row.text(0); });
    return name;
}

void Players::rename(int player, const std::string& name) {
    _file.run("update player set name = ? where id = ?", {name, std::to_string(player)});
}

void Players::keepAnswers(int player, const Answers& answers) {
    for (auto [code, answer] : answers)
        _file.run("replace into answer values (?, ?, ?)",
                  {std::to_string(player), std::to_string(code), std::to_string(answer)});
}

std::string Players::handOver(int player, const std::string& settings) {
    auto code = secret(12);
    _file.run("update player set code = ?, settings = ? where id = ?",
              {digest::sha256(code), settings, std::to_string(player)});
    return code;
}

Players::Account Players::takeOver(const std::string& id, const std::string& code) {
    const std::string digest = digest::sha256(code), given = "given " + digest;
    Account account;
    _file.run("select id, name, settings from player where id = ? and code in (?, ?)", {id, digest, given},
              [&](auto& row) { account = {std::stoi(row.text(0)), row.text(1), "", row.text(2)}; });
    if (account.id == -1) return account;
    _file.run("update player set code = ? where id = ?", {given, id});
    account.password = setPassword(account.id);
    return account;
}

List<API_common::charaInfo> Players::mainDeck(int player) {
    List<API_common::charaInfo> units;
    _file.run("select unit.id, item, level, exp from deck join unit on unit.id = deck.unit"
              " where deck.player = ? and deck = 1 order by place",
              {std::to_string(player)}, [&](auto& row) {
                  auto unit = records::clone(*_world.unit(std::stoi(row.text(1))));
                  unit->CHARA_ID = std::stoi(row.text(0));
                  unit->LEVEL = std::stoi(row.text(2));
                  unit->INTERVAL_GET_EXP = std::stoi(row.text(3));
                  units.add(unit);
              });
    return units;
}

Players::State Players::stateOf(int player) {
    State state; // without a row nothing has changed yet
    _file.run("select gems, ap, unread, emblem from state where player = ?", {std::to_string(player)}, [&](auto& row) {
        state = {std::stoi(row.text(0)), std::stoi(row.text(1)), std::stoi(row.text(2)), row.text(3)};
    });
    return state;
}

bool Players::buyAp(int player, int ap, int gems) {
    const State state = stateOf(player);
    if (state.gems < gems) return false;
    _file.run("replace into state values (?, ?, ?, ?, ?)",
              {std::to_string(player), std::to_string(state.gems - gems), std::to_string(state.ap + ap),
               std::to_string(state.unread), state.emblem});
    return true;
}

int Players::kindsOwned(int player) {
    int kinds = 0;
    _file.run("select count(distinct item) from unit where player = ?", {std::to_string(player)},
              [&](auto& row) { kinds = std::stoi(row.text(0)); });
    return kinds;
}
