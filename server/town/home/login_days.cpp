// Campaigns: one of a row's goods for each day that the player comes. Days that he misses don't count.
#include "town/frame/area.hpp"
#include "town/home/presents.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/wares.hpp"
#include "town/units/units.hpp"

namespace town {

namespace {

/// A campaign as it stands for one player.
struct Campaign {
    const Row& row;
    int player;
    Goods goods = row["gives"];

    /// On how many days it has given him something, and on which one last.
    int given() const { return note(player, "home.given." + row.key); }
    int lastDay() const { return note(player, "home.given-on." + row.key); }

    bool isEndless() const { return row["when"].ends_with("again"); }
    Time end() const {
        constexpr int days = 30;
        return startOfDay(dayOf(findPlayer(player)->born) + days);
    }
    bool givesAt(Time time) const { return isEndless() || (given() < int(goods.size()) && time < end()); }
    /// What he owns already comes as what the exchange takes for it.
    Good asGiven(const Good& good) const {
        const bool isSecond = item(good.word).isSingle() && amountOf(player, good.word);
        const auto ware = isSecond ? offeredWare(good.word) : std::nullopt;
        return ware ? ware->price : asReceived(player, good);
    }
    Good next() const { return asGiven(goods[given() % goods.size()]); }
};

std::vector<Campaign> campaignsOf(int player) {
    std::vector<Campaign> all;
    for (auto& row : table("home-presents"))
        if (row["when"].starts_with("login") && !row["gives"].empty()) all.push_back({row, player});
    return all;
}

void sendTodays(int player, int) {
    for (auto& campaign : campaignsOf(player)) {
        if (!campaign.givesAt(now())) continue;
        send(player, campaign.row.key, {campaign.next()});
        setNote(player, "home.given." + campaign.row.key, campaign.given() + 1);
        setNote(player, "home.given-on." + campaign.row.key, dayOf());
    }
}

void describeWeek(API_user_mainPage::loginCampInfo& to, const Campaign& campaign) {
    to.CAMP_NAME = campaign.row["title"];
    to.CHARA_IMG = "I90400003_TIPS";
    to.TEXT_MESSAGE_1 = campaign.row["words"];
    to.END_DATE = campaign.isEndless() ? "なし" : dateText(campaign.end() - 1, "yyyy/MM/dd HH:mm");
    const int today = (campaign.given() - 1) % int(campaign.goods.size()) + 1;
    const auto brought = db().all<Good>( // today's first
        "select word, amount from present where player = ? and kind = ? order by id desc limit ?", campaign.player,
        campaign.row.key, today);
    for (auto& good : campaign.goods) {
        auto& day = to.itemList.add();
        day.LOGIN_CNT = int(to.itemList.size());
        day.GET_FLG = day.LOGIN_CNT < today;
        day.CURRENT_FLG = day.LOGIN_CNT == today;
        const auto ago = std::size_t(today - day.LOGIN_CNT);
        const bool isKnown = ago < brought.size() && findItem(brought[ago].word); // it may have left the table since
        const Good shown = isKnown ? brought[ago] : campaign.asGiven(good);
        describe(made(day.itemInfo), shown);
        if (item(shown.word).isUnit()) day.itemInfo->charaInfo = undressed(campaign.player, shown.word);
    }
}

/// The day's first visit tells of them, and from his second day on the navigator has a word too.
void addDays(const Call& call, API_user_mainPage::result& to) {
    const bool isFirstVisit = note(call.player, "home.visited") != dayOf();
    if (isFirstVisit) setNote(call.player, "home.visited", dayOf());
    to.notebookOpenFlg = isFirstVisit && findPlayer(call.player)->days > 1;

    for (auto& campaign : campaignsOf(call.player)) {
        if (isFirstVisit && campaign.lastDay() == dayOf()) describeWeek(to.loginCampList.add(), campaign);
        if (!campaign.givesAt(endOfDay())) continue;
        auto& tomorrow = to.nextPresentList.add(describePresent(campaign.row, campaign.next()));
        if (!campaign.isEndless())
            tomorrow.PRESENT_REMAIN_COUNT =
                std::min(int(campaign.goods.size()) - campaign.given(), dayOf(campaign.end() - 1) - dayOf());
    }
}

const Area area([](Town& town) {
    town.onNewDay(sendTodays);
    town.addTo<API_user_mainPage::result>(addDays, Turn::Early);
});

} // namespace

} // namespace town
