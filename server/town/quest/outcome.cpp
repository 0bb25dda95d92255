#include "town/quest/outcome.hpp"
#include "town/frame/area.hpp"
#include "town/quest/run.hpp"
#include "town/shop/stock.hpp"
#include <algorithm>

namespace town::quest {

namespace {

bool meets(const Outcome& outcome, const Stage& stage, const Mission& mission) {
    if (!outcome.won) return false;
    if (mission.kind == "turns") return outcome.turns <= wholeNumber(mission.value).value();
    if (mission.kind == "whole") return !outcome.somebodyFell && !outcome.continued;
    if (mission.kind == "first") return !outcome.continued;
    if (mission.kind == "catch") return std::ranges::count(outcome.catches, stage.target());
    if (mission.kind == "hero") return artOf(outcome.deck.hero()) == mission.value;
    return true;
}

Ref<API_quest_getReward::releaseInfo> release(int player, const std::string& word) {
    const bool had = amountOf(player, word);
    give(player, Good{word});
    if (had) return nullptr;
    auto freed = std::make_shared<API_quest_getReward::releaseInfo>();
    describe(*freed, {word});
    if (item(word).kind == "mini") freed->FILE_PATH = item(word).more;
    return freed;
}

/// Where he goes on after its first clear: on its own map, and behind that one's last stage on the first that it opens.
Map mapAfter(int player, const Stage& stage) {
    if (!Stage::find(stage.code() + 1))
        for (auto& map : maps())
            if (map.row["after"] == stage.row.key && map.isOpen(player)) return map;
    return stage.map();
}

} // namespace

API_quest_getReward::result pay(int player, const Stage& stage, const Outcome& outcome) {
    API_quest_getReward::result paid{.quest_status = Over};
    Progress done = stage.progress(player);
    const bool first = outcome.won && !done.cleared;
    done.cleared |= outcome.won;

    std::vector<int> arrivals;
    for (auto& art : outcome.catches) {
        arrivals.push_back(toStock(player, {art}));
        done.caught |= art == stage.target();
        tally(player, "capture");
    }
    for (std::size_t i = 0; auto& mission : stage.missions()) {
        using enum API_common::CLEAR_TIMING;
        const auto state = done.hasMet(i) ? CLEARD : meets(outcome, stage, mission) ? JUST : FAILED;
        describeMission(paid.achievementInfo.add(), player, stage, mission, state);
        if (state == JUST) {
            give(player, mission.reward, "遠征のミッション");
            done.missions |= 1 << i;
        }
        ++i;
    }
    stage.keep(player, done);

    if (first && !stage.row["frees"].empty()) paid.releaseInfo = release(player, stage.row["frees"]);
    if (first) paid.ED_SCENARIO_ID = stage.story("002");
    const Map next = first ? mapAfter(player, stage) : stage.map();
    paid.openQuestMapCode = next.code();
    paid.openQuestMapDivGroup = next.group();

    if (outcome.won) {
        tally(player, "win");
        tally(player, "quest-win");
        if (stage.map().group() == API_quest_getMapList::HeroesStories) tally(player, "heroes-win");
    }
    book(player, outcome.deck,
         {Booking::Quest, outcome.won, outcome.exp, outcome.won ? "「" + stage.row["name"] + "」をクリア" : ""});
    paid.captureList = announce(player, arrivals); // after the booking: an older one may have let a unit grow
    return paid;
}

} // namespace town::quest
