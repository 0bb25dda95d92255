// A hero's tasks. Mastery gives frames and presents, never strength.
#include "battle/model/mg_def.hpp"
#include "town/shop/goods.hpp"
#include "town/units/rows.hpp"

namespace town {

using namespace units;

namespace {

bool isOnlyShown(const std::string& reward) { return reward.starts_with("「"); }

/// A reward of mastery.tsv, as this hero gives it.
Good rewardOf(const std::string& hero, const std::string& reward) {
    const Row& own = table("heroes")[hero];
    Good good = Goods(reward).at(0);
    if (good.word.starts_with("crest-")) good.word = "emblem-" + replaced(good.word, "crest", own["crest"]);
    if (good.word == "early" || good.word == "late") good.word = "emblem-" + own[good.word];
    if (good.word == "friend") good.word = own["friend"];
    if (good.word == "scroll") good.word = scrollOf(hero);
    return good;
}

int countOf(const std::string& what, const Booking& battle, int exp) {
    const bool quest = battle.kind == Booking::Quest;
    const std::map<std::string, int> counts = {{"battles", 1},
                                               {"wins", battle.won},
                                               {"quest-wins", quest && battle.won},
                                               {"versus-battles", !quest},
                                               {"versus-wins", !quest && battle.won},
                                               {"exp", exp}};
    return counts.at(what);
}

const Row* namedHero(const Call& call) { return table("heroes").find("code", call.number("hero_item_code")); }

void getHeroLevelUpList(const Call& call, API_unit_getHeroLevelUpList::result& to) {
    const Row* hero = namedHero(call);
    if (!hero) return;
    to.heroLevel = owned(call.player, hero->key).level;
    for (auto& task : table("mastery")) {
        auto& level = to.heroLevelUpList.add(masteryInfo(call.player, hero->key, task));
        // This list's cells show no number of their own.
        if (level.REQUIRE_EXP) level.DETAIL_TEXT += fmt::format(" {}{}", level.REQUIRE_EXP, level.UNIT_NAME);
    }
}

void heroLevelUp(const Call& call, API_unit_heroLevelUp::result& to) {
    const Row* named = namedHero(call);
    const Owned hero = named ? owned(call.player, named->key) : Owned{};
    const Row& task = taskAfter(hero.level);
    if (!hero.id || task.place == hero.level || hero.exp < task.number("need") ||
        !take(call.player, Good{scrollOf(hero.art), task.number("scrolls")}))
        refuse(to.errorCode);

    setGrowth(hero.id, task.place, 0);
    for (auto& reward : task.words("rewards", ';')) {
        if (isOnlyShown(reward)) continue;
        // A servant waits among the presents, where he can choose what becomes of a second one.
        if (const Good good = rewardOf(hero.art, reward); item(good.word).isUnit())
            send(call.player, "friend", {good});
        else
            give(call.player, good, "マスタリー褒賞");
    }
}

} // namespace

const Row& units::taskAfter(int level) {
    const Table& tasks = table("mastery");
    return *tasks.atPlace(std::min(level + 1, int(tasks.size())));
}

std::string units::scrollOf(const std::string& hero) {
    static constexpr const char* scrolls[] = {"scroll-stone", "scroll-scissors", "scroll-paper"};
    return scrolls[world::unit(hero).ATTRIBUTE_CODE - 1];
}

API_common::itemInfo& units::describeOwned(API_common::itemInfo& to, int player, const std::string& word, int amount) {
    describe(to, {word, amount}).OWNER_AMOUNT = amountOf(player, word);
    if (item(word).isUnit()) to.charaInfo = undressed(player, word);
    return to;
}

Ref<API_common::heroLevelUpInfo> units::masteryInfo(int player, const std::string& hero, const Row& task) {
    auto info = std::make_shared<API_common::heroLevelUpInfo>();
    info->HERO_ITEM_CODE = world::unit(hero).ITEM_CODE;
    info->LEVEL = task.place;
    info->REQUIRE_EXP = task.number("need");
    info->DETAIL_TEXT = task["task"];
    info->UNIT_NAME = task["counted"];
    if (task["counts"].ends_with("battles")) info->LEVEL_UP_DIV = int(MGDef::MASTERY_DIV::OFFICIAL_GAME_JOIN);
    if (const int scrolls = task.number("scrolls"))
        describeOwned(info->REQUIRE_ITEM_LIST.add(), player, scrollOf(hero), scrolls);
    for (auto& reward : task.words("rewards", ';')) {
        auto& shown = info->REWARD_LIST.add();
        if (isOnlyShown(reward)) {
            const auto words = split(replaced(replaced(reward, "「", ""), "」", ""));
            shown.ITEM_NAME = words.at(0);
            if (words.size() > 1) shown.FILE_PATH = words[1];
        } else {
            const Good good = rewardOf(hero, reward);
            describeOwned(shown, player, good.word, good.amount);
        }
    }
    return info;
}

int units::countForMastery(int player, const std::string& art, const Booking& battle, int exp) {
    const Owned hero = owned(player, art);
    const Row& task = taskAfter(hero.level);
    if (task.place == hero.level) return 0;
    const int added = std::min(countOf(task["counts"], battle, exp), task.number("need") - hero.exp);
    setGrowth(hero.id, hero.level, hero.exp + added);
    return added;
}

static const Area area([](Town& town) {
    town.on<API_unit_getHeroLevelUpList::result>(getHeroLevelUpList);
    town.on<API_unit_heroLevelUp::result>(heroLevelUp);

    // "mastery tsubame 4 8": his level, and the count of his task.
    town.setUp("mastery", [](int player, const std::string& said) {
        const auto words = split(said);
        addUnit(player, words.at(0));
        setGrowth(owned(player, words[0]).id, wholeNumber(words.at(1)).value(), wholeNumber(words.at(2)).value());
    });
});

} // namespace town
