// Each hero's three decks, and which of them is played.
#include "core/records/chara.hpp"
#include "town/shop/goods.hpp"
#include "town/units/rows.hpp"
#include <algorithm>

namespace town {

using namespace units;

namespace {

constexpr int decksAHero = 3, placesADeck = 9, longestName = 10;
using enum API_chara_setMainDeck::ChangeType;

constexpr const char *currentHeroNote = "units.hero", *disciplesHeroNote = "units.disciples-hero";

/// The word of the hero with this code, if the player has him.
std::optional<std::string> ownHero(int player, int code) {
    auto* hero = table("heroes").find("code", code);
    return hero && owns(player, hero->key) ? std::optional(hero->key) : std::nullopt;
}

Deck deckNoted(int player, const char* key) {
    return deckOf(player, world::unit(note<std::string>(player, key)).ITEM_CODE).value();
}

std::vector<int> servantIds(const Deck& deck) {
    std::vector<int> ids;
    for (auto& unit : deck.units)
        if (!world::isHero(*unit)) ids.push_back(unit->CHARA_ID);
    return ids;
}

void setServants(int player, const std::string& hero, int number, const std::vector<int>& ids) {
    db().run("update deck set units = ? where player = ? and hero = ? and deck = ?", ids, player, hero, number);
}

/// All units of a deck of decks.txt, as the one that he and his disciple play.
void giveFirstDeck(int player, const std::string& name) {
    std::vector<int> ids;
    for (auto& entry : world::deck(name)) {
        addUnit(player, entry->charaInfo->FILE_PATH);
        ids.push_back(owned(player, entry->charaInfo->FILE_PATH).id);
    }
    const std::string& hero = world::deck(name)[0]->charaInfo->FILE_PATH;
    setServants(player, hero, 1, {ids.begin() + 1, ids.end()});
    db().run("update deck set name = ? where player = ? and deck = 1", name, player);
    setNote(player, currentHeroNote, hero);
    setNote(player, disciplesHeroNote, hero);
}

void list(API_unit_getHeroList::result& to, int group, int number, const Deck& deck) {
    auto& listed = to.aryDeckInfo.add();
    listed.DECK_GROUP_CODE = group;
    listed.DECK_CODE = number;
    listed.DECK_NAME = deck.name;
    for (auto& unit : deck.units) {
        auto& place = listed.CHARA_INFO_LIST.add();
        place.POSITION_CODE = int(listed.CHARA_INFO_LIST.size());
        place.CHARA_ID = unit->CHARA_ID;
        place.LEADER_FLG = world::isHero(*unit);
        place.ATTRIBUTE_CODE = unit->ATTRIBUTE_CODE;
    }
}

void getHeroList(const Call& call, API_unit_getHeroList::result& to) {
    for (auto& row : table("heroes")) {
        const Unit& hero = to.aryCharaInfo.add(unitOf(call.player, row.key));
        if (!hero.CHARA_ID) continue;
        for (int number = 1; number <= decksAHero; ++number)
            list(to, hero.ITEM_CODE, number, *deckOf(call.player, hero.ITEM_CODE, number));
        if (hero.LEVEL < hero.MAX_LEVEL)
            to.heroLevelUpList.add(masteryInfo(call.player, row.key, taskAfter(hero.LEVEL)));
    }
    const auto current = note<std::string>(call.player, currentHeroNote);
    to.CURRENT_DECK_GROUP_CODE = world::unit(current).ITEM_CODE;
    to.SUB_CURRENT_DECK_GROUP_CODE = world::unit(note<std::string>(call.player, disciplesHeroNote)).ITEM_CODE;
    const std::string scroll = scrollOf(current);
    describeOwned(made(to.ownerHeroLevelUpItemInfo), call.player, scroll, amountOf(call.player, scroll));
}

/// One that costs too much is kept: only a battle refuses it. With an empty one the hero fights alone.
void setDeckPosition(const Call& call, API_chara_setDeckPosition::result& to) {
    const auto hero = ownHero(call.player, call.number("item_code"));
    const int number = call.number("deck_code");
    if (!hero || number < 1 || number > decksAHero || call.number("position_code_1") != owned(call.player, *hero).id)
        refuse(to.isSuccess, 0);

    std::vector<int> ids;
    for (int place = 2; place <= placesADeck; ++place) {
        const int id = call.number("position_code_" + std::to_string(place));
        if (!id) continue;
        const auto unit = owned(call.player, id);
        if (!unit || world::isHero(world::unit(unit->art)) || std::ranges::count(ids, id)) refuse(to.isSuccess, 0);
        ids.push_back(id);
    }
    setServants(call.player, *hero, number, ids);
    tally(call.player, "deck");
    to.isSuccess = 1;
}

void setMainDeck(const Call& call, API_chara_setMainDeck::result& to) {
    const int group = call.number("item_group_code"), change = call.number("change_type");
    int number = call.number("deck_code");
    if (group != MastersDeck && group != StagesDeck) {
        const auto deck = deckOf(call.player, group, number);
        if (!deck || change < DeckInUse || change > DisciplesHero) refuse(to.errorCode);
        if (call.number("check_cost_flg") == 1 && deck->isOverCost()) refuse(to.errorCode, COST_OVER);

        const std::string& hero = artOf(deck->hero());
        number = deck->number;
        db().run("update deck set used = deck = ? where player = ? and hero = ?", number, call.player, hero);
        if (change != DeckInUse)
            setNote(call.player, change == CurrentHero ? currentHeroNote : disciplesHeroNote, hero);
    }
    setNote(call.player, "units.chosen", std::vector{group, number});
    to.isSuccess = 1;
}

void setDeckInfo(const Call& call, API_chara_setDeckInfo::result& to) {
    const auto hero = ownHero(call.player, call.number("item_group_code"));
    const std::string name = trimmed(cutTo(trimmed(call["deck_name"]), longestName));
    if (!hero || name.empty() || hasForbiddenWord(name) ||
        !db().run("update deck set name = ? where player = ? and hero = ? and deck = ?", name, call.player, *hero,
                  call.number("deck_code")))
        refuse(to.errorCode);
    to.deck_name = name;
}

} // namespace

int Deck::cost() const {
    int sum = 0;
    for (auto& unit : units)
        if (!world::isHero(*unit))
            sum += unit->COST - (unit->UNIT_TYPE_1 == hero().FINE_AFFINITY_1 ? hero().FINE_AFFINITY_COST_1 : 0);
    return sum;
}

std::optional<Deck> deckOf(int player, int heroCode, int number) {
    const auto hero = ownHero(player, heroCode);
    if (!hero) return {};
    if (!number) number = deckInUse(player, *hero);
    const auto row = db().one<std::pair<std::string, std::vector<int>>>(
        "select name, units from deck where player = ? and hero = ? and deck = ?", player, *hero, number);
    if (!row) return {};

    Deck deck{.name = row->first, .number = number};
    deck.units.add(unitOf(player, *hero));
    for (int id : row->second) deck.units.add(recordOf(player, owned(player, id).value()));
    return deck;
}

Deck currentDeck(int player) { return deckNoted(player, currentHeroNote); }
Deck discipleDeck(int player) { return deckNoted(player, disciplesHeroNote); }

Deck lentDeck(const std::string& name) {
    Deck deck{.name = name, .lent = true};
    for (auto& entry : world::deck(name))
        deck.units.add(plainRecord(entry->charaInfo->FILE_PATH, lentIds + entry->charaInfo->LIBRARY_NUMBER));
    return deck;
}

Chosen chosenDeck(int player) {
    if (const auto noted = note<std::vector<int>>(player, "units.chosen"); !noted.empty()) return {noted[0], noted[1]};
    const Deck deck = currentDeck(player);
    return {deck.hero().ITEM_CODE, deck.number};
}

void offerLentDeck(API_unit_getHeroList::result& to, int group, const Deck& deck) {
    Unit& hero = to.aryCharaInfo.add(std::make_shared<Unit>(deck.hero()));
    hero.ITEM_CODE = group;
    hero.MAIN_DECK_CODE = 1;
    for (int number = 1; number <= decksAHero; ++number) list(to, group, number, deck);
}

int units::deckInUse(int player, const std::string& hero) {
    return db().value("select deck from deck where player = ? and hero = ? and used", player, hero);
}

void units::giveDecks(int player, const std::string& hero) {
    for (int number = 1; number <= decksAHero; ++number)
        db().run("insert into deck values (?, ?, ?, ?, ?, ?)", player, hero, number,
                 number == 1 ? table("heroes")[hero]["deck"] : fmt::format("デッキ{}", number), number == 1,
                 std::vector<int>{});
    if (note<std::string>(player, currentHeroNote).empty()) return;

    // He can fight at once: with as much of the current deck as he can pay for.
    Deck first = currentDeck(player);
    first.units[0] = unitOf(player, hero);
    while (first.isOverCost()) first.units.items().pop_back();
    setServants(player, hero, 1, servantIds(first));
}

static const Area area([](Town& town) {
    town.table("deck", "player integer, hero text, deck integer, name text, used integer, units text,"
                       "primary key (player, hero, deck)");
    town.on<API_unit_getHeroList::result>(getHeroList);
    town.on<API_chara_setDeckPosition::result>(setDeckPosition);
    town.on<API_chara_setMainDeck::result>(setMainDeck);
    town.on<API_chara_setDeckInfo::result>(setDeckInfo);

    town.onRegistration([](int player) { giveFirstDeck(player, (*table("heroes").begin())["deck"]); }, Turn::Early);
    town.onStart(
        [] {
            for (auto& row : table("folk")) {
                const int who = row.number("id");
                giveFirstDeck(who, row["deck"]);
                setGrowth(owned(who, note<std::string>(who, currentHeroNote)).id, 2 * row.number("strength"), 0);
            }
        },
        Turn::Early);

    // "deck kagura ram golem": he owns these, and they are his current deck.
    town.setUp("deck", [](int player, const std::string& said) {
        const auto arts = split(said);
        std::vector<int> ids;
        for (auto& art : arts) {
            addUnit(player, art);
            ids.push_back(owned(player, art).id);
        }
        setServants(player, arts.at(0), deckInUse(player, arts[0]), {ids.begin() + 1, ids.end()});
        setNote(player, currentHeroNote, arts[0]);
    });
    // "はやての便り: tsubame ram …"
    town.question("playing", [](int player, auto&) {
        const Deck deck = currentDeck(player);
        std::string text = deck.name + ":";
        for (auto& unit : deck.units) text += " " + artOf(*unit);
        return text;
    });
});

} // namespace town
