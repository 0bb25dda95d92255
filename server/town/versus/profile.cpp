// A player's record, as anybody may see it.
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/social/user_info.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/standings.hpp"
#include <algorithm>

namespace town::versus {
namespace {

namespace profile = API_user_getProfile;

/// In each season in which he has fought there, and in this one.
std::vector<Standing> careerOf(int player, const Event& event) {
    auto seasons = db().all<Standing>("select * from standing where player = ? and event = ? and season < ? and fought",
                                      player, event.key(), seasonOf());
    seasons.push_back(standingOf(player, event));
    return seasons;
}

void describeLadder(profile::battleInfo& to, int player) {
    const auto career = careerOf(player, Event::ladder());
    const Standing& current = career.back();
    to.currentRatio = current.rating;
    to.bestRatio = current.best;
    to.winCount = current.won;
    to.continuousWinCount = current.longest;
    for (auto& season : career) {
        to.totalBestRatio = std::max(to.totalBestRatio, season.best);
        to.totalWinCount += season.won;
        to.totalContinuousWinCount = std::max(to.totalContinuousWinCount, season.longest);
    }
    for (auto& hero : table("heroes")) {
        auto unit = unitOf(player, hero.key);
        if (!owns(player, hero.key)) unit->CHARA_ID = 0;
        to.heroBattleInfo.add() = {hero.number("code"), ladderWinsWith(player, hero.key), unit};
    }
}

/// In how many seasons he has reached each of the highest three ranks, this one among them.
void describeRanks(List<profile::reachedRankInfo>& to, int player) {
    const auto career = careerOf(player, Event::ladder());
    for (int rank : {profile::B, profile::A, profile::MASTER})
        to.add() = {rank, int(std::ranges::count_if(career, [&](auto& season) {
                        return season.won + season.lost && rankOf(season.best).place >= rank;
                    }))};
}

/// "wins moon 3", "streak 5", or so many of what the town tallies.
bool hasEarned(int player, const Row& title) {
    const auto said = title.words("earned by");
    int reached = 0;
    if (said[0] == "wins")
        for (auto& season : careerOf(player, Event(said[1]))) reached += season.won;
    else if (said[0] == "streak")
        reached = db().value("select max(longest) from standing where player = ?", player);
    else
        reached = tallyOf(player, said[0]).total;
    return reached >= wholeNumber(said.back()).value();
}

void getProfile(const Call& call, profile::result& to) {
    const int player = findPlayer(call.number("user_id")) ? call.number("user_id") : call.player;
    to.userInfo = userInfo(call.player, player);
    describeLadder(made(to.battleInfo), player);
    describeRanks(to.reachedRankInfo, player);
    for (auto& title : table("versus-titles"))
        to.decorationInfo.add() = {title.place, title["row"] == "title", title["name"], emblemOfParts(title["emblem"]),
                                   hasEarned(player, title)};
}

const Area area([](Town& town) { town.on<profile::result>(getProfile); });

} // namespace
} // namespace town::versus
