#include "town/social/gym_rewards.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/social/gyms.hpp"
#include "town/social/neighbours.hpp"

namespace town {

namespace {

constexpr int starsAWin = 50;

int bestOf(int gym) { return warPointsOf(gym).value_or(WarPoints{}).best; }

void storeWarPoints(int gym, int points) {
    db().run("replace into war values (?, ?, ?, ?)", gym, points, std::max(points, bestOf(gym)), monthOf());
}

/// 1200 as "1,200".
std::string grouped(int number) {
    return number < 1000 ? std::to_string(number) : fmt::format("{},{:03}", grouped(number / 1000), number % 1000);
}

/// What a line has brought him this month, or would: what he owned before comes as crystals.
Good rewardOf(int player, const Row& line) {
    const Good good = Goods(line["reward"]).front();
    const auto came = db().value<Time>("select max(sent) from present where player = ? and kind = 'gym' and word = ?",
                                       player, good.word);
    return monthOf(came) == monthOf() ? good : asReceived(player, good);
}

void thankMaster(int disciple, int wins) {
    if (!masterOf(disciple) || wins < 1) return;
    send(masterOf(disciple), "gym", {.goods = Good{"star", starsAWin * wins}});
    logInGym(gymOf(disciple), nameOf(disciple) + "が公式戦に勝ちました");
}

/// Residents fight where nobody sees it: each wins every fifth day. Of a long absence only one win is told.
void bookResidentsWins(int master, int passed) {
    constexpr int daysForAWin = 5;
    if (masterOf(master)) return;
    for (int disciple : disciplesOf(gymOf(master))) {
        if (!isResident(disciple)) continue;
        const int days = std::min({passed, dayOf() - dayOf(atGymSince(disciple)), daysForAWin});
        const int today = dayOf() + disciple; // not all on the same
        thankMaster(disciple, today / daysForAWin - (today - days) / daysForAWin);
    }
}

const Area area([](Town& town) {
    town.table("war", "gym integer primary key, points integer, best integer, month integer");
    town.once("social.war", [] {
        for (auto& stage : table("maker-stages"))
            if (stage.number("dojo")) storeWarPoints(gymOf(residentId(stage["author"])), stage.number("dojo"));
    });
    town.onNewDay(bookResidentsWins);
    town.onNewDay([](int player, int) { sendWarRewards(player); });

    town.question("gym-presents", [](int player, auto&) {
        return std::to_string(db().value("select sum(amount) from present where player = ? and kind = 'gym'", player));
    });
    town.setUp("war-points",
               [](int player, auto& points) { setWarPoints(gymOf(player), wholeNumber(points).value()); });
});

} // namespace

std::optional<WarPoints> warPointsOf(int gym) {
    return db().one<WarPoints>("select points, iif(month = ?, best, points) from war where gym = ?", monthOf(), gym);
}

void setWarPoints(int gym, int points) {
    for (auto& line : table("gym-rewards"))
        if (const int needed = line.number("points"); bestOf(gym) < needed && needed <= points)
            logInGym(gym, fmt::format("最高到達Ptが{}に届きました", grouped(needed)));
    storeWarPoints(gym, points);
}

void sendWarRewards(int player) {
    for (auto& line : table("gym-rewards"))
        if (const auto key = "social.war reward " + line.key;
            bestOf(gymOf(player)) >= line.number("points") && note(player, key) != monthOf()) {
            setNote(player, key, monthOf());
            send(player, "gym", {.goods = line["reward"]});
        }
}

List<API_gym_getDetail::warReward> warRewardsOf(int player) {
    const int best = bestOf(gymOf(player));
    List<API_gym_getDetail::warReward> rewards;
    for (auto& line : table("gym-rewards")) {
        const Good good = rewardOf(player, line);
        auto& reward = rewards.add();
        reward.requireWarPoint = line.number("points");
        reward.amount = good.amount;
        reward.clearFlg = best >= reward.requireWarPoint;
        describe(made(reward.itemInfo), good);
    }
    return rewards;
}

void tellOfOfficialWin(int player) {
    thankMaster(player, 1);
    neighbours::heardOfWin(player);
}

} // namespace town
