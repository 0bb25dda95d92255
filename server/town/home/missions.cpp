#include "town/home/missions.hpp"
#include "core/records/mission.hpp"
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/units/units.hpp"
#include <algorithm>

namespace town {

namespace {

using API_mission_getMissionList::MISSION_CLEAR_DIV;
using enum MISSION_CLEAR_DIV;

const Table& missions() { return table("home-missions"); }
bool renews(const Row& mission) { return mission["kind"] == "daily" || mission["kind"] == "secret"; }

int progress(int player, const Row& mission) {
    const std::string& counts = mission["counts"];
    if (counts == "rating") return note(player, "home.rating");
    if (counts == "kinds" || counts == "heroes")
        return int(std::ranges::count_if(world::units(), [&](auto& unit) {
            return (counts == "kinds" || world::isHero(*unit)) && owns(player, unit->FILE_PATH);
        }));
    const Tally tallied = tallyOf(player, counts);
    return renews(mission) ? tallied.today : tallied.total;
}

/// The day on which he last took its reward.
std::optional<int> takenOn(int player, const std::string& mission) {
    return db().one<int>("select day from reward where player = ? and mission = ?", player, mission);
}

MISSION_CLEAR_DIV stateOf(int player, const Row& mission) {
    const auto day = takenOn(player, mission.key);
    if (day && (!renews(mission) || *day == dayOf())) return RECEIVED;
    return progress(player, mission) >= mission.number("goal") ? NOT_RECEIVE : NOT_CLEAR;
}

const Row& todaysSecret() {
    std::vector<const Row*> secrets;
    for (auto& mission : missions())
        if (mission["kind"] == "secret") secrets.push_back(&mission);
    return *secrets[dayOf() % secrets.size()];
}

/// Does his list have it today? One that is done for good stays until the day ends.
bool isListed(int player, const Row& mission) {
    if (mission["kind"] == "secret") return &mission == &todaysSecret();
    if (renews(mission)) return true;
    if (!mission["after"].empty() && !takenOn(player, mission["after"])) return false;
    return takenOn(player, mission.key).value_or(dayOf()) == dayOf();
}

void describeMission(API_mission_getMissionList::mission_info& to, int player, const Row& mission) {
    constexpr std::string_view screens[] = {"home", "quest", "versus", "free", "heroes"};
    to.MISSION_CODE = mission.place;
    to.MISSION_DIV = mission["counts"] == "rating" ? API_mission_getMissionList::CountsInTenths
                                                   : API_mission_getMissionList::CountsInOnes;
    to.TITLE = mission["title"];
    to.DETAIL = mission["answer"];
    to.COUNT = mission.number("goal");
    to.USER_COUNT = std::min(progress(player, mission), to.COUNT);
    to.CLEAR_FLG = stateOf(player, mission);
    to.RANDOM_FLG = mission["kind"] == "secret";
    to.MISSION_PAGE_DIV = int(std::ranges::find(screens, mission["goes"]) - screens);

    const Good reward = Goods(mission["reward"]).front();
    const Item& what = item(reward.word);
    to.REWARD_ITEM_CODE = what.code;
    to.REWARD_ITEM_NAME = what.name;
    to.REWARD_FILE_PATH = what.path;
    to.REWARD_ITEM_AMOUNT = reward.amount;
}

void getMissionList(const Call& call, API_mission_getMissionList::result& to) {
    for (auto& mission : missions())
        if (isListed(call.player, mission))
            describeMission(mission["kind"] == "secret" ? made(to.secret_mission_info) : to.mission_list.add(),
                            call.player, mission);
    to.border_date = dateText(endOfDay());
    to.current_date = dateText(now());
}

void getMissionReward(const Call& call, API_mission_getMissionReward::result& to) {
    const Row* mission = missions().atPlace(call.number("mission_code"));
    if (mission && isListed(call.player, *mission) && stateOf(call.player, *mission) == NOT_RECEIVE) {
        db().run("replace into reward values (?, ?, ?)", call.player, mission->key, dayOf());
        const Goods reward = (*mission)["reward"];
        give(call.player, reward, "ミッション");
        describe(made(to.itemInfo), reward.front()).ITEM_DETAIL = item(reward.front().word).detail;
        to.successFlg = 1;
    }
    tellPurse(to, call.player);
}

const Area area([](Town& town) {
    town.table("reward", "player integer, mission text, day integer, primary key (player, mission)");
    town.on<API_mission_getMissionList::result>(getMissionList);
    town.on<API_mission_getMissionReward::result>(getMissionReward);
    town.on<API_user_mainPage::result>(
        [](const Call& call, auto& to) { to.missionClearCnt = rewardsWaiting(call.player); });
    // What today's secret mission counts.
    town.question("secret", [](int, const std::string&) { return todaysSecret()["counts"]; });
});

} // namespace

bool isCleared(int player, std::string_view mission) { return stateOf(player, missions()[mission]) != NOT_CLEAR; }

int rewardsWaiting(int player) {
    return int(std::ranges::count_if(missions(), [&](const Row& mission) {
        return isListed(player, mission) && stateOf(player, mission) == NOT_RECEIVE;
    }));
}

void noteRating(int player, int rating) {
    setNote(player, "home.rating", std::max(rating, note(player, "home.rating")));
}

} // namespace town
