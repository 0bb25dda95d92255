// A season ends for a player at his first call in a later one. The home page tells him so until he has seen it.
#include "core/records/pvp.hpp"
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/versus/course.hpp"
#include "town/versus/standings.hpp"

namespace town::versus {
namespace {

constexpr const char *endedNote = "versus.ended season", *prizeNote = "versus.prize ends";

Goods prizeFor(const Standing& ended) { return ended.fought ? Goods(rankOf(ended.rating)["prize"]) : Goods(); }

void endSeason(int player, int season) {
    // A battle that ended meanwhile still counts for it.
    if (const auto room = roomOf(player); room && room->state == Room::State::Over) leave(player);
    const Standing ended = standingOf(player, Event::ladder(), season);
    setNote(player, endedNote, season);
    setNote(player, prizeNote, now() + 30 * aDay);
    if (ended.fought)
        send(player, "season",
             {prizeFor(ended), filled(table("home-presents")["season"]["title"], season),
              note<Time>(player, prizeNote)});
}

std::string timeText(Time time) { return dateText(time, "yyyy年M月d日 HH:mm"); }

API_user_mainPage::seasonInfo& describeSeason(Ref<API_user_mainPage::seasonInfo>& field, const Standing& standing) {
    auto& to = made(field);
    to.SEASON_YEAR = standing.season;
    to.END_DATE = timeText(startOfSeason(standing.season + 1));
    to.USER_RATING = standing.rating;
    to.RANK_NAME = rankOf(standing.rating)["name"];
    to.RANK_FILE_PATH = rankOf(standing.rating)["picture"];
    to.REWARD_URL = fmt::format("{}web/dalvora?pdiv={}&e_cd={}", ownAddress, int(API_pvp_getDalvoraList::AwardsPage),
                                Event::ladder().row()["code"]);
    return to;
}

void tellOfSeasons(const Call& call, API_user_mainPage::result& to) {
    // A first season is told exactly once: without a last one, the client never says that he has seen it.
    const bool isFirst = firstTime(call.player, "versus.welcomed");
    const int endedSeason = note(call.player, endedNote);
    if (!isFirst && !endedSeason) return;

    auto& current = describeSeason(to.currentSeasonInfo, standingOf(call.player, Event::ladder()));
    current.CHARA_FILE_PATH = "Ifumi_talk";
    current.SEASON_MESSAGE = words(endedSeason ? "season" : "season-first");
    if (!endedSeason) return;

    const Standing ended = standingOf(call.player, Event::ladder(), endedSeason);
    auto& last = describeSeason(to.lastSeasonInfo, ended);
    last.REWARD_END_DATE = timeText(note<Time>(call.player, prizeNote));
    for (auto& good : prizeFor(ended)) describe(last.seasonRewardInfo.add(), asReceived(call.player, good));
}

void startSeason(const Call& call, API_user_startSeason::result& to) {
    dropNote(call.player, endedNote);
    to.successFlg = 1;
}

const Area area([](Town& town) {
    town.onNewSeason(endSeason);
    town.addTo<API_user_mainPage::result>(tellOfSeasons);
    town.on<API_user_startSeason::result>(startSeason);
});

} // namespace
} // namespace town::versus
