// The player's disciples, and what the one in use says at home.
#include "core/records/chara.hpp"
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/home/missions.hpp"
#include "town/quest/action_points.hpp"
#include "town/shop/goods.hpp"
#include "town/social/follows.hpp"
#include "town/units/units.hpp"

namespace town {

namespace {

void listDisciples(int player, List<API_user_mainPage::miniCharaInfo> to) {
    for (auto& disciple : everyDiscipleOf(player)) {
        auto& info = to.add();
        info.CHARA_ID = disciple.id;
        info.ITEM_CODE = item(disciple.word).code;
        info.MASCOT_MOTION_FILE_PATH = "puppet";
        info.MASCOT_FILE_PATH = item(disciple.word).more;
        info.CHARA_NAME = disciple.name;
        info.USE_FLG = disciple.used;
        info.WIN_COUNT = disciple.won;
        info.LOSE_COUNT = disciple.lost;
        info.DRAW_COUNT = disciple.drawn;
        info.RATING_VALUE = disciple.rating;
        info.BEST_RATING_VALUE = disciple.best;
        info.TOTAL_VM = disciple.stars;
    }
}

void updateMascot(const Call& call, API_chara_updateMascot::result& to) {
    using enum API_chara_updateMascot::Action;
    constexpr int longestName = 8;
    const int id = call.number("chara_id");
    if (!db().has("select 1 from disciple where id = ? and player = ?", id, call.player)) refuse(to.errorCd);

    if (call.number("action_div") == Choose) {
        db().run("update disciple set used = (id = ?) where player = ?", id, call.player);
    } else if (call.number("action_div") == Rename) {
        const std::string& name = call["action_value"];
        if (trimmed(name).empty() || lengthOf(name) > longestName || hasForbiddenWord(name)) refuse(to.errorCd);
        db().run("update disciple set name = ? where id = ?", name, id);
        tally(call.player, "disciple-name");
    } else {
        refuse(to.errorCd);
    }
    to.isSuccess = 1;
}

// ---- what it says

/// One of its own lines, another each day.
std::string greeting(const std::string& art) {
    std::vector<std::string> lines;
    for (auto* name : {"texts/greetings", "home-words"})
        for (auto& row : table(name))
            if (row.key == art) lines.push_back(row["text"]);
    return lines.empty() ? "" : lines[dayOf() % lines.size()];
}

/// Has this been tallied since he was last at home?
bool happenedSince(int player, const std::string& what) {
    const int total = tallyOf(player, what).total;
    if (note(player, "home.seen." + what) == total) return false;
    setNote(player, "home.seen." + what, total);
    return true;
}

void addLines(int player, API_user_mainPage::result& to) {
    constexpr std::size_t linesAtMost = 3;
    const bool won = happenedSince(player, "win"), lost = happenedSince(player, "loss");
    const bool hasWon = happenedSince(player, "sent-win"), hasLost = happenedSince(player, "sent-loss");
    const int hour = std::stoi(dateText(now(), "H"));
    const std::map<std::string, bool> holds = {
        {"the disciple won", hasWon},
        {"the disciple lost", hasLost && !hasWon},
        {"the disciple's deck costs too much", discipleDeck(player).isOverCost()},
        {"a present waits", !to.presentList.empty()},
        {"a reward waits", to.missionClearCnt > 0},
        {"the daily ticket", amountOf(player, "ticket-daily") > 0},
        {"a follower is new", newFollowersOf(player) > 0},
        {"AP is full", apOf(player) >= fullAp},
        {"lost the last battle", lost && !won},
        {"won the last battle", won && !lost},
        {"the pass ends in a day", amountOf(player, "pass") == 1},
        {"after 23:00", hour >= 23 || hour < 4},
        {"always", true},
    };

    if (auto own = greeting(item(discipleOf(player).word).more); !own.empty())
        to.activityList.add().ACTIVITY_TEXT = own;
    for (auto& row : table("home-words"))
        if (auto fact = holds.find(row.key);
            fact != holds.end() && fact->second && to.activityList.size() < linesAtMost)
            to.activityList.add().ACTIVITY_TEXT = filled(row["text"], to.missionClearCnt);
}

const Area area([](Town& town) {
    town.on<API_chara_updateMascot::result>(updateMascot);
    town.on<API_user_mainPage::result>(
        [](const Call& call, auto& to) { listDisciples(call.player, to.miniCharaInfoList); });
    // It speaks of what all others have put into the answer.
    town.addTo<API_user_mainPage::result>([](const Call& call, auto& to) { addLines(call.player, to); }, Turn::Last);
});

} // namespace

} // namespace town
