// What a player reads before he enters: the ranked events with their pages, and the terms of free battles.
#include "core/records/bind.hpp"
#include "core/records/pvp.hpp"
#include "core/records/user.hpp"
#include "core/util/tenths.hpp"
#include "town/frame/area.hpp"
#include "town/frame/world.hpp"
#include "town/home/supplies.hpp"
#include "town/shop/goods.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/standings.hpp"
#include <algorithm>

namespace town::versus {
namespace {

using Listed = API_pvp_getDalvoraList::dalvoraInfo;
using Lock = Event::Lock;

int costError(int player) { return currentDeck(player).isOverCost() ? COST_OVER : 0; }

void describeDays(Listed& to, const Event& event) {
    constexpr const char* pattern = "yyyy/MM/dd HH:mm:ss";
    const auto days = event.days();
    if (!days) return;
    if (!event.isOpen() || days->areAll()) to.START_DATE = dateText(days->start(), pattern);
    if (event.isOpen()) to.END_DATE = dateText(days->end(), pattern);
}

/// The client lets anybody in for whom this is empty.
std::string lockText(const Event& event, Lock lock) {
    switch (lock) {
    case Lock::Days: return filled(words("lock-days"), dateText(event.days().value().start(), "M月d日H時"));
    case Lock::Rating: return filled(words("lock-rating"), tenthsText(event.row().number("needs")));
    case Lock::Hero: return words("lock-hero");
    case Lock::Ticket: return words("lock-ticket");
    default: return {};
    }
}

void describeTerms(Listed& to, const Event& event, int player) {
    const Row& row = event.row();
    const Lock lock = event.lockFor(player);
    to.LOCK_DIALOG_TEXT = lockText(event, lock);
    to.LOCK_FLG = lock != Lock::None && lock != Lock::Ticket;
    to.IS_REQUIRE_ITEM_SHOP_ENABLE = lock == Lock::Ticket && row["tickets"].ends_with("shop");
    to.IS_ENABLE_HERO = lock != Lock::Hero;
    to.REQUIRE_RATE = row.number("needs");
    to.LIMIT_TEXT = row["limit"];
    for (auto& hero : row.words("heroes")) describe(to.ENABLE_HERO_LIST.add(), Good{hero});
    if (!row["rule"].empty()) to.SKILL_INFO.add(records::clone(world::rule(row["rule"])));
    if (!event.tickets()) return;
    auto& ticket = describe(made(to.REQUIRE_TICKET_INFO), Good{Event::ticket});
    ticket.REQUIRE_COUNT = event.tickets();
    ticket.OWNER_COUNT = amountOf(player, Event::ticket);
}

void describeEvent(Listed& to, const Event& event, int player) {
    const Row& row = event.row();
    to.DALVORA_CODE = to.EVENT_CODE = row.number("code");
    to.TYPE_DIV = to.BATTLE_MAP_CODE = int(event.kind());
    to.DALVORA_NAME = row["name"];
    to.MAP_FILE_PATH = "versus-frame-" + row["kind"];
    to.DALVORA_FILE_PATH = row["place"];
    to.SYMBOL_FILE_PATH = row["symbol"];
    to.INFORMATION_TEXT = row["information"];
    const int exp = expOfAWin(row.number("exp"));
    made(to.BONUS_INFO) = {exp > 0, row["text"], exp, row["bonus"]};
    const Standing standing = standingOf(player, event);
    to.USER_RATE = standing.rating;
    to.IS_PARTICIPATION = standing.fought > 0;
    describeDays(to, event);
    describeTerms(to, event, player);
}

void getDalvoraList(const Call& call, API_pvp_getDalvoraList::result& to) {
    for (auto& row : table("versus-events"))
        if (const Event event(row.key); !event.isFree()) describeEvent(to.dalvoraList.add(), event, call.player);
    to.deliveryInfo = deliveryInfo(call.player);
    to.errorCd = costError(call.player);
}

void getFreeBattleInfo(const Call& call, API_pvp_getFreeBattleInfo::result& to) {
    const Row &free = Event("free").row(), &disciple = Event("disciple").row();
    to.map_code = int(Event::Kind::FREE_BATTLE);
    to.dalvora_code = free.number("code");
    to.DALVORA_FILE_PATH = free["place"];
    made(to.myMascotBattleAreaInfo) = {to.map_code, disciple.number("code"), disciple["place"]};
    to.WAIT_TIME = 20;
    to.PASSWORD_REGEX = words("watchword-letters");
    to.PASSWORD_REGEX_TEXT = words("watchword-letters-text");
    to.inviteMessage = words("invite");
    to.nearbyBattleRewardItemCode = item("medal-versus").code;
    to.currentNearbyBattleReward = nearbyMedalsToday(call.player);
    to.maxNearbyBattleReward = mostNearbyMedals;
    to.errorCd = costError(call.player);
}

void addToMenu(const Call& call, API_user_mainPage::result& to) {
    auto& menu = made(to.MenuInfo);
    auto& ranked = made(menu.PvPCellInfo);
    ranked.USER_RATING = ratingOf(call.player);
    ranked.RATING_RANK = rankOf(ranked.USER_RATING)["name"];
    auto& free = made(menu.IntrasquadCellInfo);
    free.nearbyBattleRewardItemCode = item("medal-versus").code;
    free.currentNearbyBattleReward = nearbyMedalsToday(call.player);
    free.maxNearbyBattleReward = mostNearbyMedals;
    made(menu.WatchingCellInfo).SUB_TEXT = words("watch-cell");
}

// ---- an event's pages

std::string rankingPage(const Event& event, int player) {
    constexpr std::size_t shown = 20;
    std::vector<int> players =
        db().all<int>("select player from standing where event = ? and season = ? order by rating desc limit ?",
                      event.key(), seasonOf(), shown);
    for (auto& resident : table("folk"))
        if (takesPart(resident, event)) players.push_back(resident.number("id"));
    std::vector<std::pair<int, int>> byPlace;
    for (int id : players) byPlace.emplace_back(placeOf(id, event), id);
    std::ranges::sort(byPlace);
    byPlace.resize(std::min(byPlace.size(), shown));

    const auto line = [&](int place, int id) {
        return fmt::format("{}位　{}　{}\n", place, nameOf(id), tenthsText(standingOf(id, event).rating));
    };
    std::string page;
    if (player > 0) page += "## あなたの順位\n" + line(placeOf(player, event), player) + "\n";
    page += fmt::format("## 第{}シーズンの番付\n", seasonOf());
    for (auto [place, id] : byPlace) page += line(place, id);
    return page;
}

std::string informationPage(const Event& event) {
    std::string page = event.row()["text"] + "\n\n## ルール\n" + words("rules") + "\n";
    if (const std::string& name = event.row()["rule"]; !name.empty())
        page += fmt::format("\n## 特別ルール　{}\n{}\n", name, world::rule(name).SKILL_DETAIL);
    return page;
}

std::string awardsPage(const Event& event) {
    const auto lines = [](const Goods& goods) {
        std::string text;
        for (auto& good : goods) text += fmt::format("{} ×{}\n", item(good.word).name, good.amount);
        return text;
    };
    std::string page = "## 勝つたびに\n" + filled(words("stars"), winsWithStars, battlesWithStars) + "\n" +
                       lines(event.row()["award"]);
    if (event.kind() == Event::Kind::OFFICIAL_BATTLE) {
        page += "\n" + words("season-prize") + "\n";
        for (auto& rank : table("versus-ranks"))
            page += fmt::format("\n## シーズン褒賞　ランク{}（{}以上）\n{}", rank["name"],
                                tenthsText(rank.number("from")), lines(rank["prize"]));
    }
    return page;
}

std::string eventPage(const Call& call) {
    using enum API_pvp_getDalvoraList::WebPage;
    const Event event = Event::find(call.number("e_cd")).value_or(Event::ladder());
    const int which = call.number("pdiv");
    return "# " + event.name() + "\n\n" +
           (which == RankingPage  ? rankingPage(event, call.player)
            : which == AwardsPage ? awardsPage(event)
                                  : informationPage(event));
}

const Area area([](Town& town) {
    town.on<API_pvp_getDalvoraList::result>(getDalvoraList);
    town.on<API_pvp_getFreeBattleInfo::result>(getFreeBattleInfo);
    town.addTo<API_user_mainPage::result>(addToMenu);
    town.page("web/dalvora", eventPage);
});

} // namespace
} // namespace town::versus
