#include "town/shop/goods.hpp"
#include "town/frame/area.hpp"
#include "town/shop/stock.hpp"
#include "town/units/units.hpp"
#include <algorithm>

namespace town {

namespace {

constexpr int most = 99'999;
constexpr int soulsForASecond = 20;

int held(int player, const std::string& word) {
    return db().value("select amount from good where player = ? and word = ?", player, word);
}

void add(int player, const std::string& word, int amount, std::string_view why) {
    if (!amount) return;
    setAmount(player, {word, held(player, word) + amount});
    if (word == "gem" || word == "gem-paid")
        db().run("insert into ledger values (?, ?, ?, ?, ?)", player, now(), amount, word == "gem-paid", why);
}

void giveCounted(int player, const Good& good, std::string_view why) {
    const int fits = std::min(good.amount, most - held(player, good.word));
    add(player, good.word, fits, why);
    if (good.word == "star") setNote(player, "shop.stars", starsEarned(player) + fits);
    const int rest = good.amount - fits;
    // One parcel for all of it, however often more comes.
    if (rest &&
        !db().run("update present set amount = amount + ? where id = (select min(id) from present where player = ? "
                  "and kind = 'overflow' and word = ? and not taken)",
                  rest, player, good.word))
        send(player, "overflow", {Good{good.word, rest}});
}

void giveSingle(int player, const Item& what) {
    for (auto& colour : coloursOf(what.word)) setAmount(player, {colour, 1});
    if (what.kind == "mini")
        db().run("insert into disciple (player, word, used) values (?1, ?2, not exists (select 1 from disciple where "
                 "player = ?1))",
                 player, what.word);
}

void giveStart(int player) {
    for (auto& row : table("goods")) give(player, Good{row.key, row.number("start")}, "はじめの持ちもの");
    for (auto& row : table("emblems")) {
        const std::string part = "emblem-" + row.key;
        if (row["start"] == "all")
            give(player, Good{part});
        else
            for (char colour : row["start"]) give(player, Good{part + '-' + colour});
    }
}

/// Everybody has one, also when his has left the table.
void giveDisciples() {
    for (auto& row : table("folk"))
        if (!db().run("update disciple set word = ? where player = ?", row["disciple"], row.number("id")))
            give(row.number("id"), row["disciple"]);
    for (auto& row : table("goods"))
        if (row["kind"] == "mini" && row.number("start"))
            for (int player : db().all<int>("select id from player"))
                if (everyDiscipleOf(player).empty()) give(player, Good{row.key});
}

} // namespace

bool hasRoom(int player, const std::string& word) { return held(player, word) < most; }

int amountOf(int player, const std::string& word) {
    const Item& what = item(word);
    if (what.isUnit()) return owns(player, word);
    if (word == "gem") return held(player, "gem") + held(player, "gem-paid");
    if (word == "pass") return hasPass(player) ? int((passEnd(player) - now() + aDay - 1) / aDay) : 0;
    if (what.kind == "emblem")
        return std::ranges::all_of(coloursOf(word), [&](auto& colour) { return held(player, colour); });
    return held(player, word);
}

void setAmount(int player, const Good& good) {
    db().run("replace into good values (?, ?, ?)", player, good.word, good.amount);
}

std::vector<int> give(int player, const Goods& goods, std::string_view why) {
    std::vector<int> stocked;
    for (auto& given : goods) {
        if (given.amount <= 0) continue;
        const Good good = asReceived(player, given);
        const Item& what = item(good.word);
        if (what.kind == "servant")
            for (int i = 0; i < good.amount; ++i) stocked.push_back(toStock(player, {good.word}));
        else if (what.kind == "hero")
            addUnit(player, good.word);
        else if (what.kind == "pass")
            setNote(player, "shop.pass", std::max(passEnd(player), now()) + good.amount * aDay);
        else if (what.isSingle())
            giveSingle(player, what);
        else
            giveCounted(player, good, why);
    }
    return stocked;
}

Good asReceived(int player, const Good& good) {
    return item(good.word).isSingle() && amountOf(player, good.word) ? Good{"soul", soulsForASecond} : good;
}

bool take(int player, const Goods& goods, std::string_view why) {
    Store::Transaction taking(db());
    for (auto& [word, amount] : goods) {
        const int own = std::min(amount, held(player, word)), rest = amount - own;
        if (amount < 0 || rest > (word == "gem" ? held(player, "gem-paid") : 0)) return false;
        add(player, word, -own, why);
        add(player, "gem-paid", -rest, why);
    }
    taking.keep();
    return true;
}

void send(int player, std::string_view kind, Parcel parcel) {
    const Row& row = table("home-presents")[kind];
    if (parcel.goods.empty()) parcel.goods = row["gives"];
    if (parcel.title.empty()) parcel.title = row["title"];
    // A parcel is named after its first row.
    const int id = db().value("select coalesce(max(id), 0) + 1 from present");
    for (auto& good : parcel.goods) {
        const auto [word, amount] = asReceived(player, good);
        db().run("insert into present (parcel, player, kind, title, word, amount, sent, ends) values (?, ?, ?, ?, ?, "
                 "?, ?, ?)",
                 id, player, kind, parcel.title, item(word).word, amount, now(), parcel.ends);
    }
}

void tally(int player, std::string_view what, int times) {
    db().run("insert into tally values (?1, ?2, ?3, ?3, ?4) on conflict do update"
             " set total = total + ?3, today = iif(day = ?4, today, 0) + ?3, day = ?4",
             player, what, times, dayOf());
}

Tally tallyOf(int player, std::string_view what) {
    return db().value<Tally>("select total, iif(day = ?, today, 0) from tally where player = ? and what = ?", dayOf(),
                             player, what);
}

int starsEarned(int player) { return note(player, "shop.stars"); }
Time passEnd(int player) { return note<Time>(player, "shop.pass"); }

std::string nameOf(const Disciple& disciple) {
    return disciple.name.empty() ? item(disciple.word).name : disciple.name;
}

std::vector<Disciple> everyDiscipleOf(int player) {
    auto all =
        db().all<Disciple>("select disciple.id, word, name, used, won, lost, drawn, coalesce(rating, 0), "
                           "coalesce(best, 0), coalesce(stars, 0) from disciple left join disciple_score using (id)"
                           " where player = ? order by disciple.id",
                           player);
    std::erase_if(all, [](auto& disciple) { return !findItem(disciple.word); });
    return all;
}

Disciple discipleOf(int player) {
    const auto all = everyDiscipleOf(player);
    const auto used = std::ranges::find(all, true, &Disciple::used);
    return used == all.end() ? all.at(0) : *used;
}

void countDiscipleBattle(int player, bool won, bool lost, int rating, int stars) {
    const Disciple disciple = discipleOf(player);
    db().run("update disciple set won = won + ?, lost = lost + ?, drawn = drawn + ? where id = ?", won, lost,
             !won && !lost, disciple.id);
    db().run("replace into disciple_score values (?, ?, ?, ?)", disciple.id, rating, std::max(disciple.best, rating),
             disciple.stars + stars);
    if (stars) give(player, Good{"star", stars});
}

static const Area area([](Town& town) {
    town.table("good", "player integer, word text, amount integer check (amount >= 0), primary key (player, word)");
    town.table("ledger", "player integer, at time, gems integer, paid integer, why text");
    town.index("ledger", "player");
    town.table("present", "id integer primary key, parcel integer, player integer, kind text, title text, word text,"
                          "amount integer, sent time, ends integer, taken integer default 0");
    town.index("present", "player, taken");
    town.table("disciple", "id integer primary key, player integer, word text, name text default '', used integer,"
                           "won integer default 0, lost integer default 0, drawn integer default 0");
    town.index("disciple", "player");
    town.table("disciple_score", "id integer primary key, rating integer, best integer, stars integer");
    town.table("tally",
               "player integer, what text, total integer, today integer, day integer, primary key (player, what)");

    town.once("one parcel for what can't be held", [] {
        for (auto& [player, word, amount, first] : db().all<std::tuple<int, std::string, int, int>>(
                 "select player, word, sum(amount), min(id) from present where kind = 'overflow' and not taken "
                 "group by player, word having count(*) > 1")) {
            db().run("delete from present where player = ? and word = ? and kind = 'overflow' and not taken and id > ?",
                     player, word, first);
            db().run("update present set amount = ? where id = ?", amount, first);
        }
    });
    town.onStart(giveDisciples, Turn::Early);
    town.onRegistration(giveStart, Turn::Early);
    town.onBaseParam([](int player, Town::BaseParam& to) {
        to["CurrentGem"] = std::to_string(amountOf(player, "gem"));
        to["CompensationGem"] = std::to_string(amountOf(player, "gem-paid"));
        to["CurrentVm"] = std::to_string(amountOf(player, "star"));
        to["EnablePurchaseFlg"] = "1";
    });

    // "give gem 50, ram": as the game would. "own gem 0, ram, skin-ram-snow": exactly so many, and units at once.
    town.setUp("give", [](int player, const std::string& goods) { give(player, goods); });
    town.setUp("own", [](int player, const std::string& goods) {
        for (auto& good : Goods(goods)) {
            const Item& what = item(good.word);
            if (what.isUnit())
                addUnit(player, good.word);
            else if (what.kind == "pass" || what.isSingle() || good.word == "star")
                give(player, Good{good.word, good.amount - amountOf(player, good.word)});
            if (!what.isUnit() && what.kind != "pass" && !what.isSingle()) setAmount(player, good);
        }
    });
    // "send late", "send gym gem 5"
    town.setUp("send", [](int player, const std::string& said) {
        const auto kind = said.substr(0, said.find(' '));
        send(player, kind, {said.substr(kind.size())});
    });
    town.setUp("tally", [](int player, const std::string& events) {
        for (auto& [what, times] : Goods(events)) tally(player, what, times);
    });
    town.question("amount", [](int player, const std::string& word) { return std::to_string(amountOf(player, word)); });
    town.question("tallied",
                  [](int player, const std::string& what) { return std::to_string(tallyOf(player, what).total); });
});

} // namespace town
