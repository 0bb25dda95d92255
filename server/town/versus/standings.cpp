#include "town/versus/standings.hpp"
#include "town/frame/area.hpp"
#include "town/home/missions.hpp"
#include <algorithm>

namespace town::versus {

static int residentsRating(const Row& resident, const Event& event) {
    // A disciple has one rating, and earns it on the ladder, too.
    const bool isLadders = event.kind() == Event::Kind::OFFICIAL_BATTLE || event.isForDisciples();
    return resident.number("rating") / (isLadders ? 1 : 4);
}

void Standing::save() const {
    db().run("replace into standing values (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)", player, event, season, rating,
             std::max(best, rating), won, lost, fought, streak, std::max(longest, streak));
    if (event == Event::ladder().key()) noteRating(player, rating);
}

Standing standingOf(int player, const Event& event, int season) {
    const bool isLadder = event.kind() == Event::Kind::OFFICIAL_BATTLE;
    Standing fresh{player, event.key(), season};
    if (const Row* resident = table("folk").find("id", player)) {
        fresh.rating = fresh.best = residentsRating(*resident, event);
        if (isLadder) {
            fresh.won = resident->number("won");
            fresh.lost = resident->number("lost");
        }
        return fresh;
    }
    const auto last = db().one<Standing>(
        "select * from standing where player = ? and event = ? and season <= ? order by season desc limit 1", player,
        event.key(), season);
    if (last && last->season == season) return *last;
    if (last && isLadder) fresh.rating = fresh.best = last->rating / 2;
    return fresh;
}

bool takesPart(const Row& resident, const Event& event) {
    return resident.number("rating") >= event.row().number("needs") &&
           event.allows(artOf(*world::deck(resident["deck"])[0]->charaInfo));
}

int placeOf(int player, const Event& event) {
    const int own = standingOf(player, event).rating;
    const auto isAhead = [&](const Row& resident) {
        return takesPart(resident, event) && residentsRating(resident, event) > own;
    };
    return 1 + int(std::ranges::count_if(table("folk"), isAhead)) +
           db().value("select count(*) from standing where event = ? and season = ? and rating > ?", event.key(),
                      seasonOf(), own);
}

Score scoreOf(int player) {
    if (const Row* resident = table("folk").find("id", player))
        return {resident->number("won"), resident->number("lost")};
    Score sum{};
    for (auto& [event, won, lost] :
         db().all<std::tuple<std::string, int, int>>("select event, won, lost from standing where player = ?", player))
        if (!table("versus-events").find(event) || !Event(event).isFree()) // one that is held no more counts on
            sum = {sum.won + won, sum.lost + lost};
    return sum;
}

const Row& rankOf(int rating) { return table("versus-ranks").reached("from", rating); }

static const Area area([](Town& town) {
    town.table("standing", "player integer, event text, season integer, rating integer, best integer, won integer, "
                           "lost integer, fought integer, streak integer, longest integer, "
                           "primary key (player, event, season)");
    // An older file has a row, with half of the one before, for each season in which he only looked in.
    town.once("seasons without a battle", [] { db().run("delete from standing where not fought"); });
    // "rating 1190": on the ladder, in this season.
    town.setUp("rating", [](int player, const std::string& said) {
        Standing standing = standingOf(player, Event::ladder());
        standing.rating = wholeNumber(said).value();
        standing.save();
    });
});

} // namespace town::versus
