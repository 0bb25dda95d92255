#include "town/quest/action_points.hpp"
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"

namespace town {

namespace {

constexpr int secondsAPoint = 300, price = 100;

/// So many, and since when the next one has been on its way.
struct Points {
    int count;
    Time since;
};

Points pointsOf(int player) {
    const Points kept{note(player, "quest.ap", fullAp), std::min(note<Time>(player, "quest.ap since", now()), now())};
    const Time grown = (now() - kept.since) / secondsAPoint;
    if (kept.count + grown >= fullAp) return {std::max(kept.count, fullAp), now()};
    return {kept.count + int(grown), kept.since + grown * secondsAPoint};
}

void addAp(int player, int more) {
    const Points points = pointsOf(player);
    setNote(player, "quest.ap", points.count + more);
    setNote(player, "quest.ap since", points.since);
}

void tell(const Call& call, API_common_getGlobalInfo::result& to) {
    const Points points = pointsOf(call.player);
    auto& info = made(to.globalInfo);
    info.CURRENT_EXPEDITION_AP = points.count;
    info.MAX_EXPEDITION_AP = fullAp;
    info.RECOVERY_SECOND_AP = secondsAPoint;
    info.EXPEDITION_AP_REMAINING_TIME = int(points.since + secondsAPoint - now());
}

void recover(const Call& call, API_user_recoveryAp::result& to) {
    if (!take(call.player, Good{"gem", price}, "APの回復")) refuse(to.ErrorInfo, "ジェムが足りません。");
    addAp(call.player, fullAp);
}

const Area area([](Town& town) {
    town.addTo<API_common_getGlobalInfo::result>(tell);
    town.on<API_user_recoveryAp::result>(recover);
    town.question("ap-left", [](int player, auto&) { return std::to_string(apOf(player)); });
    town.setUp("ap",
               [](int player, const std::string& count) { addAp(player, wholeNumber(count).value() - apOf(player)); });
});

} // namespace

int apOf(int player) { return pointsOf(player).count; }

bool takeAp(int player, int points) {
    if (apOf(player) < points) return false;
    addAp(player, -points);
    return true;
}

} // namespace town
