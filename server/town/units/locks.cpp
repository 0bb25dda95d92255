// The units that a player has set his heart on, and the ways to get them. Those are read from the other areas' tables.
#include "core/records/api_error_code.hpp"
#include "core/records/chara.hpp"
#include "core/records/user.hpp"
#include "town/frame/days.hpp"
#include "town/quest/stages.hpp"
#include "town/shop/boxes.hpp"
#include "town/shop/goods.hpp"
#include "town/units/rows.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>

namespace town {

using namespace units;

namespace {

constexpr int mostLocks = 5, tooMany = int(API_ERROR_CODE::A_OUT_OF_RANGE);
constexpr int daysAhead = 14, mostPlaces = 3, mostOrder = 3;
using enum API_chara_setLock::LockAction;
using API_common::Ground;
using enum Ground;

// ---- ways

struct Opening {
    Time from, to;
    bool operator==(const Opening&) const = default;
};

struct Way {
    Ground ground;
    std::string place, deed;          ///< 「遠征「月のおやつ」」 and 「で捕獲する」
    std::string takes = {};           ///< the good that it needs first
    std::optional<Opening> open = {}; ///< the present one or the next; none: always
};

std::optional<Opening> openingOfDays(const Row& map) {
    const auto days = Days::of(map);
    if (!days) return {};
    return Opening{days->start(), days->end()};
}

std::optional<Opening> openingOfWeek(int ofFour) {
    if (!ofFour) return {};
    const int week = weekOf() + (ofFour - weekOfFour() + 4) % 4;
    return Opening{startOfWeek(week), startOfWeek(week + 1)};
}

const Row& mapOf(const Row& stage) { return table("quest-maps")[stage.key.substr(0, stage.key.size() - 2)]; }

std::string placeOf(const Row& stage) {
    return fmt::format("{}「{}」",
                       mapOf(stage).number("group") == API_quest_getMapList::HeroesStories ? "ヒーローの物語" : "遠征",
                       stage["name"]);
}

std::string firstWord(const Row& row, std::string_view column) {
    const auto words = row.words(column);
    return words.empty() ? "" : words[0];
}

/// Any holds one who must be caught (`quest::allowCatching`).
std::string bottleFor(const Unit& unit, const quest::Stage& stage) {
    const int stars = unit.RARE_RANK / 10;
    const bool isTheTask = std::ranges::any_of(stage.waves(), [](auto* wave) { return (*wave)["win"] == "catch"; });
    return isTheTask || stars < 3 ? "bottle-wood" : stars < 5 ? "bottle-steel" : "bottle-gold";
}

void addStages(std::vector<Way>& ways, const Unit& unit) {
    for (auto& stage : table("quest-stages")) {
        const bool caught = stage["target"] == unit.FILE_PATH;
        if (!caught && stage["frees"] != unit.FILE_PATH) continue;
        const std::string ticket = firstWord(stage, "takes");
        ways.push_back({Expedition, placeOf(stage), caught ? "で捕獲する" : "をクリアする",
                        ticket.empty() && caught ? bottleFor(unit, {stage}) : ticket, openingOfDays(mapOf(stage))});
    }
}

/// Every weekly box holds every servant: only that which features it is worth naming.
void addDraws(std::vector<Way>& ways, const Unit& unit) {
    for (auto& box : table("shop-boxes")) {
        const bool holds = std::ranges::any_of(oddsOf(box), [&](auto& odds) {
            return odds.art == unit.FILE_PATH && (odds.pickup || !box.number("week"));
        });
        if (holds)
            ways.push_back({Shop, box["name"], "をあける", firstWord(box, "one"), openingOfWeek(box.number("week"))});
    }
}

void addSale(std::vector<Way>& ways, const std::string& word) {
    const auto isSoldAs = [&](auto& ware) {
        return std::ranges::any_of(Goods(ware["gives"]), [&](auto& good) { return good.word == word; });
    };
    if (std::ranges::any_of(table("shop-wares"), isSoldAs)) ways.push_back({Shop, "よろず交換所", "で買う"});
}

std::vector<Way> waysTo(int player, const Unit& unit) {
    std::vector<Way> ways;
    addStages(ways, unit);
    if (!world::isHero(unit)) addDraws(ways, unit);
    if (!owns(player, unit.FILE_PATH)) addSale(ways, unit.FILE_PATH); // no second one is sold
    for (auto& hero : table("heroes"))
        if (hero["friend"] == unit.FILE_PATH)
            ways.push_back({Mastery, world::unit(hero.key).ITEM_NAME + "のマスタリー", "を上げる"});
    if (ways.empty()) ways.push_back({Expedition, "はじめから仲間", ""});
    return ways;
}

/// Has it one that still brings him this? A mission pays once, and a lesson isn't taken again.
bool hasMissionFor(int player, const quest::Stage& stage, const std::string& word) {
    if (stage.isLesson()) return false;
    const auto missions = stage.missions();
    for (std::size_t i = 0; i < missions.size(); ++i)
        if (missions[i].reward.word == word && !stage.progress(player).hasMet(i)) return true;
    return false;
}

std::vector<Way> waysToGood(int player, const std::string& word) {
    std::vector<Way> ways;
    for (auto& stage : table("quest-stages"))
        if (int(ways.size()) < mostPlaces - 1 && hasMissionFor(player, {stage}, word))
            ways.push_back({Expedition, placeOf(stage), "のミッション"});
    addSale(ways, word);
    return ways;
}

API_common::obtainMeansInfo& addStep(API_common::obtainMeansUnitInfo& to, const std::string& word, Ground ground,
                                     Text text) {
    auto& step = describe(to.obtainMeansList.add(), {word});
    step.BG_COLOR_DIV = ground;
    step.MEANS_TEXT = std::move(text);
    return step;
}

API_common::obtainMeansDetailInfo& addDetail(API_common::obtainMeansInfo& to, const Way& way, Text text) {
    auto& detail = to.obtainMeansDetailList.add();
    detail.TEXT = std::move(text);
    detail.MEANS_ORDER = way.ground == Expedition ? 1 : way.ground == Shop ? 2 : mostOrder;
    if (way.open) {
        detail.START_DATE = dateText(way.open->from);
        detail.END_DATE = dateText(way.open->to);
    }
    return detail;
}

/// The goal comes first, what it takes after it.
void getObtainMeans(const Call& call, API_chara_getObtainMeans::result& to) {
    auto& means = made(to.obtainMeansInfo);
    const Unit* unit = world::findUnit(means.ITEM_CODE = call.number("item_code"));
    if (!unit) return;
    auto add = [&](const std::string& word, const std::vector<Way>& ways, Text text) {
        if (ways.empty()) return;
        auto& step = addStep(means, word, ways[0].ground, std::move(text));
        for (auto& way : ways) {
            const bool isToCome = way.open && now() < way.open->from;
            addDetail(step, way, way.place + way.deed + (isToCome ? dateText(way.open->from, "（M/dから）") : ""));
        }
    };
    const auto ways = waysTo(call.player, *unit);
    add(unit->FILE_PATH, ways, "どれかひとつで、仲間になる");
    if (const std::string& good = ways[0].takes; !good.empty())
        add(good, waysToGood(call.player, good), "そのまえに、手に入れておく");
}

/// Ways of one kind that are open at the same time, as one with all their places.
std::vector<Way> together(const std::vector<Way>& ways) {
    std::vector<Way> kinds;
    for (auto& way : ways) {
        auto same =
            std::ranges::find_if(kinds, [&](auto& kind) { return kind.ground == way.ground && kind.open == way.open; });
        if (same == kinds.end())
            kinds.push_back(way);
        else
            same->place += "、" + way.place;
    }
    return kinds;
}

/// A line for each unit and kind of way. Those of a unit stand together: the plan is sorted by their order.
void getObtainPlan(const Call& call, API_chara_getObtainPlan::result& to) {
    to.current_date = dateText(now());
    int before = 0;
    for (int code : marksOf(call.player, lockMark)) {
        const Unit& unit = *world::findUnit(code);
        const auto ways = together(waysTo(call.player, unit));
        auto& means = to.obtainMeansList.add();
        means.ITEM_CODE = code;
        auto& step = addStep(means, unit.FILE_PATH, ways[0].ground, {});
        for (auto& way : ways)
            if (!way.open || way.open->from <= now() + daysAhead * aDay)
                addDetail(step, way, unit.ITEM_NAME + "：" + way.place).MEANS_ORDER += before;
        before += mostOrder;
    }
}

// ---- locks

int lockCount(int player) { return int(marksOf(player, lockMark).size()); }

/// `item_codes` is {"0": code, …}. Doing it twice is no error.
void setLock(const Call& call, API_chara_setLock::result& to) {
    to.lockCount = lockCount(call.player);
    const auto codes = nlohmann::ordered_json::parse(call["item_codes"], nullptr, false);
    const int action = call.number("action_div");
    if (!codes.is_object() || (action != Lock && action != Release)) refuse(to.errorCode);
    for (auto& code : codes) {
        if (!code.is_number_integer() || !world::findUnit(code.get<int>())) refuse(to.errorCode);
        (action == Lock ? mark : unmark)(call.player, lockMark, code.get<int>());
    }
    if (lockCount(call.player) > mostLocks) refuse(to.errorCode, tooMany);
    to.lockCount = lockCount(call.player);
}

void getLockList(const Call& call, API_chara_getLockList::result& to) {
    to.lockLimitCount = mostLocks;
    for (int code : marksOf(call.player, lockMark))
        to.lockList.add().charaInfo = unitOf(call.player, world::findUnit(code)->FILE_PATH);
}

} // namespace

static const Area area([](Town& town) {
    town.on<API_chara_setLock::result>(setLock);
    town.on<API_chara_getLockList::result>(getLockList);
    town.on<API_chara_getObtainMeans::result>(getObtainMeans);
    town.on<API_chara_getObtainPlan::result>(getObtainPlan);
    town.addTo<API_user_mainPage::result>([](const Call& call, auto& to) {
        to.lockCount = lockCount(call.player);
        to.lockLimitCount = mostLocks;
    });

    // "lock rabbit fox"
    town.setUp("lock", [](int player, const std::string& arts) {
        for (auto& art : split(arts)) mark(player, lockMark, world::unit(art).ITEM_CODE);
    });
});

} // namespace town
