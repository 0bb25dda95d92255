#include "town/shop/boxes.hpp"
#include "core/records/api_error_code.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/units/units.hpp"
#include <algorithm>

namespace town {

namespace {

constexpr int rarities[] = {1, 3, 5}; // the order of a box's odds
constexpr int skinPercent = 25;

/// A box's two ways to draw: the column of the price, and how many come.
constexpr struct Way {
    const char* price;
    int count;
} ways[] = {{"one", 1}, {"six", 6}};

int codeOf(const Row& box, const Way& way) { return 10 * box.place + way.count; }
bool isWeekly(const Row& box) { return box.number("week"); }
/// A client that still shows last week's box mustn't be sold this week's.
std::string hashOfWeek() { return fmt::format("week-{}", weekOf()); }

/// One of these, by their odds among themselves.
const Odds& drawOne(const std::vector<Odds>& among) {
    constexpr int steps = 1 << 30;
    double sum = 0;
    for (auto& odds : among) sum += odds.percent;
    double at = sum * roll(steps) / steps;
    for (auto& odds : among)
        if ((at -= odds.percent) < 0) return odds;
    return among.back();
}

std::string skinOf(const std::string& art) {
    auto found = std::ranges::find_if(items(), [&](auto& skin) { return skin.isSkinOf(art); });
    return found == items().end() ? "" : found->word;
}

void addPage(int player, const Row& box, API_gacha_getList::result& to) {
    auto& page = to.gachaPageList.add();
    page.PAGE_DIV = int(to.gachaPageList.size());
    page.GACHA_NAME = box["name"];
    page.DETAIL = box["words"];
    page.OBJECT_FILE_PATH = box["picture"] == "wicker" ? "90300002" : "box-" + box["picture"];
    for (auto& way : ways)
        for (auto& price : Goods(box[way.price])) {
            auto& draw = page.gachaList.add();
            draw.GACHA_CODE = codeOf(box, way);
            draw.GACHA_HASH = hashOfWeek();
            draw.BUTTON_TITLE = fmt::format("{}回あける", way.count);
            draw.TICKET_ITEM_CODE = item(price.word).code;
            draw.TICKET_NUM = price.amount;
            if (!std::ranges::count(to.ticketItemList, draw.TICKET_ITEM_CODE,
                                    &API_gacha_getList::ticketInfo::ITEM_CODE))
                describe(to.ticketItemList.add(), {price.word, amountOf(player, price.word)});
        }
    if (!isWeekly(box)) return;
    auto& first = *page.gachaList[0];
    first.START_DATE = dateText(startOfWeek(weekOf()));
    first.END_DATE = dateText(endOfWeek() - 1);
    for (auto& art : box.words("pickups")) first.pickupList.add(undressed(player, art));
}

void execute(const Call& call, API_gacha_execute::result& to) {
    constexpr int unknown = 1001, tooFew = int(API_ERROR_CODE::R_BAD_STATUS),
                  ended = int(API_ERROR_CODE::A_OUT_OF_PERIOD);
    tellPurse(to, call.player);

    const int code = call.number("gacha_code");
    const Row* box = table("shop-boxes").atPlace(code / 10);
    const Way* way = std::ranges::find(ways, code % 10, &Way::count);
    if (!box || way == std::end(ways) || (*box)[way->price].empty()) refuse(to.errorCode, unknown);
    if (isWeekly(*box) && (box != &weeksBox() || call["gacha_hash"] != hashOfWeek())) refuse(to.errorCode, ended);
    const Good price = Goods((*box)[way->price]).front();
    if (call.number("use_item_code") != item(price.word).code || call.number("use_item_count") != price.amount)
        refuse(to.errorCode, unknown);
    if (!take(call.player, price, (*box)["name"])) refuse(to.errorCode, tooFew);

    auto drawn = drawFrom(*box, way->count);
    for (auto& arrival : drawn) arrival.id = toStock(call.player, arrival);
    tally(call.player, "draw", way->count);
    to.gachaResult = announce(call.player, drawn);
    to.totalCount = way->count;
    tellPurse(to, call.player);
}

std::string oddsPage(const Call& call) {
    const auto boxes = boxesOnSale();
    const int page = call.number("pdiv");
    if (page < 1 || page > int(boxes.size())) return "# 提供割合\n\nそのつづらは、ありません。\n";
    const Row& box = *boxes[page - 1];
    const auto all = oddsOf(box);

    std::string text = fmt::format("# {}の提供割合\n\n1回あけるごとの割合です。\n", box["name"]);
    if (const int sure = box.number("sure"))
        text += fmt::format("6回あけて、5回目までに★{0}以上が出なければ、6回目は★{0}以上から選ばれます。\n", sure);
    if (isWeekly(box)) text += fmt::format("スキンのある目玉は、{}%でスキンも連れてきます。\n", skinPercent);
    for (auto odds = all.begin(); odds != all.end();) {
        const auto end = std::find_if(odds, all.end(), [&](auto& other) { return other.stars != odds->stars; });
        double sum = 0;
        for (auto each = odds; each != end; ++each) sum += each->percent;
        text += fmt::format("\n## ★{}　{:.0f}%\n", odds->stars, sum);
        for (; odds != end; ++odds)
            text += fmt::format("{:.2f}%　{}{}\n", odds->percent, item(odds->art).name, odds->pickup ? "（目玉）" : "");
    }
    return text;
}

const Area area([](Town& town) {
    town.on<API_gacha_getList::result>([](const Call& call, auto& to) { to = boxList(call.player); });
    town.on<API_gacha_execute::result>(execute);
    town.page("web/gacha", oddsPage);

    // "draws moon 1000": the names of what so many single draws would bring, a line each.
    town.question("draws", [](int, const std::string& said) {
        const auto words = split(said);
        const auto odds = oddsOf(table("shop-boxes")[words.at(0)]);
        std::string names;
        for (int left = wholeNumber(words.at(1)).value(); left > 0; --left)
            names += item(drawOne(odds).art).name + "\n";
        return names;
    });
});

} // namespace

const Row& weeksBox() { return *table("shop-boxes").find("week", weekOfFour()); }

std::vector<const Row*> boxesOnSale() {
    std::vector boxes{&weeksBox()};
    for (auto& box : table("shop-boxes"))
        if (!isWeekly(box)) boxes.push_back(&box);
    return boxes;
}

std::vector<Odds> oddsOf(const Row& box) {
    const auto pickups = box.words("pickups"), percents = box.words("odds");
    std::vector<Odds> all;
    for (int i = std::size(rarities); i--;) {
        const int percent = wholeNumber(percents.at(i)).value();
        std::vector<std::string> groups[2]; // the pickups, and the others: each has half, or all without the other
        for (auto& unit : world::units())
            if (percent && !world::isHero(*unit) && unit->RARE_RANK == 10 * rarities[i])
                groups[!std::ranges::count(pickups, unit->FILE_PATH)].push_back(unit->FILE_PATH);
        const double share = groups[0].empty() || groups[1].empty() ? percent : percent / 2.;
        for (auto& group : groups)
            for (auto& art : group) all.push_back({art, rarities[i], share / group.size(), &group == groups});
    }
    return all;
}

std::vector<Arrival> drawFrom(const Row& box, int count) {
    auto among = oddsOf(box);
    std::vector<Arrival> drawn;
    for (int best = 0, n = 1; n <= count; ++n) {
        if (const int sure = box.number("sure"); n == 6 && best < sure)
            std::erase_if(among, [&](auto& odds) { return odds.stars < sure; });
        const Odds& odds = drawOne(among);
        best = std::max(best, odds.stars);
        drawn.push_back({odds.art, odds.pickup && chance(skinPercent) ? skinOf(odds.art) : ""});
    }
    return drawn;
}

API_gacha_getList::result boxList(int player) {
    API_gacha_getList::result list;
    for (auto* box : boxesOnSale()) addPage(player, *box, list);
    return list;
}

} // namespace town
