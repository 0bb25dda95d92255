// The navigator, and what she advises for today.
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/home/missions.hpp"
#include "town/quest/action_points.hpp"
#include "town/quest/stages.hpp"
#include "town/shop/boxes.hpp"
#include "town/shop/goods.hpp"
#include "town/units/units.hpp"
#include <algorithm>

namespace town {

namespace {

const Table& navigators() { return table("home-navigators"); }

bool mayChoose(int player, const Row& navigator) {
    return navigator["needs"].empty() || amountOf(player, navigator["needs"]) > 0;
}

/// The one that he chose, as long as he has what she needs.
const Row& navigatorOf(int player) {
    const Row* chosen = navigators().find(note<std::string>(player, "home.navigator"));
    return chosen && mayChoose(player, *chosen) ? *chosen : navigators()["usual"];
}

void describeNavigator(API_user_getNaviCharacterList::naviCharaInfo& to, const Row& navigator) {
    to.NAVI_CHARA_CODE = navigator.place;
    to.CHARA_NAME = navigator["name"];
    to.CHARA_DETAIL = navigator["words"];
    to.CHARA_IMAGE = "I90400003_TIPS";
}

void getNaviCharacterList(const Call& call, API_user_getNaviCharacterList::result& to) {
    describeNavigator(made(to.currentNavi), navigatorOf(call.player));
    for (auto& navigator : navigators()) describeNavigator(to.naviCharaList.add(), navigator);
}

void setNaviCharacter(const Call& call, API_user_setNaviCharacter::result& to) {
    const Row* navigator = navigators().atPlace(call.number("navi_chara_code"));
    if (!navigator || !mayChoose(call.player, *navigator)) {
        const auto words = table("shop-words")["needs pass"].words("text", '|');
        refuse(to.ErrorInfo, words[1], words[0]);
    }
    setNote(call.player, "home.navigator", navigator->key);
}

bool isDue(int player, const std::string& advice) {
    constexpr int apForAnExpedition = 10;
    if (advice == "draw") return amountOf(player, "ticket-daily") > 0;
    if (advice == "quest") return apOf(player) >= apForAnExpedition;
    if (advice == "versus") return !isCleared(player, "day-versus");
    return true;
}

/// Of this box, among the merchant's.
std::string pageOf(const std::string& box) {
    const auto boxes = boxesOnSale();
    return std::to_string(1 + (std::ranges::find(boxes, box, &Row::key) - boxes.begin()));
}

void speakOf(API_user_getTodayRecommend::result& to, const char* advice, Ref<API_common::charaInfo> unit,
             const std::string& stage = {}) {
    auto& entry = to.todayRecommendUnitList.add();
    entry.TEXT = filled(table("home-advice")[advice]["usual"], unit->ITEM_NAME, stage);
    entry.charaInfo = std::move(unit);
}

/// The first that is open to him and has a target that he lacks.
std::optional<quest::Stage> stageWithNewTarget(int player) {
    for (auto& map : quest::maps()) {
        if (!map.isListed() || !map.isOpen(player)) continue;
        for (auto& stage : quest::stagesOf(map))
            if (!stage.target().empty() && !owns(player, stage.target()) && stage.isOpen(player)) return stage;
    }
    return {};
}

/// The servant that has grown least: of his deck, or else of all. None once they are all full-grown.
Ref<API_common::charaInfo> leastGrown(int player) {
    Ref<API_common::charaInfo> least;
    const auto consider = [&](const Ref<API_common::charaInfo>& unit) {
        const bool grows = !world::isHero(*unit) && unit->LEVEL < unit->MAX_LEVEL;
        if (grows && (!least || unit->LEVEL < least->LEVEL)) least = unit;
    };
    for (auto& unit : mainDeck(player)) consider(unit);
    if (!least)
        for (auto& unit : world::units())
            if (owns(player, unit->FILE_PATH)) consider(unitOf(player, unit->FILE_PATH));
    return least;
}

void getTodayRecommend(const Call& call, API_user_getTodayRecommend::result& to) {
    const Row& navigator = navigatorOf(call.player);
    to.naviCharaName = navigator["name"];
    to.seasonName = filled("第{0}シーズン", seasonOf());

    for (auto& word : navigator.words("order")) {
        if (!isDue(call.player, word)) continue;
        const Row& advice = table("home-advice")[word];
        auto& entry = to.todayRecommendList.add();
        entry.TEXT = advice[navigator.key];
        if (!advice["screen"].empty()) entry.CHANGE_SCREEN = "RES_ID_UISCREEN" + advice["screen"];
        if (word == "draw") entry.OPTION = pageOf("daily");
        break;
    }

    speakOf(to, "pickup", undressed(call.player, weeksBox().words("pickups").front()));
    if (const auto stage = stageWithNewTarget(call.player))
        speakOf(to, "target", unitOf(call.player, stage->target()), stage->row["name"]);
    else if (const auto least = leastGrown(call.player))
        speakOf(to, "grow", least);
    else
        speakOf(to, "grown", mainDeck(call.player).items().front());
}

const Area area([](Town& town) {
    town.on<API_user_getNaviCharacterList::result>(getNaviCharacterList);
    town.on<API_user_setNaviCharacter::result>(setNaviCharacter);
    town.on<API_user_getTodayRecommend::result>(getTodayRecommend);
});

} // namespace

} // namespace town
