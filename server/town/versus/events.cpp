#include "town/versus/events.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/social/gyms.hpp"
#include "town/versus/standings.hpp"
#include <algorithm>

namespace town::versus {

Event::Event(std::string_view key) : _row(table("versus-events").find(key)) {
    if (!_row) _row = &table("versus-events")["free"];
}

std::optional<Event> Event::find(int code) {
    const Row* row = table("versus-events").find("code", code);
    return row ? std::optional(Event(row->key)) : std::nullopt;
}

Event::Kind Event::kind() const {
    const std::string& word = row()["kind"];
    return word == "official"  ? Kind::OFFICIAL_BATTLE
           : word == "regular" ? Kind::REGULARLY_BATTLE
           : word == "four"    ? Kind::FOUR_BATTLE
                               : Kind::FREE_BATTLE;
}

bool Event::allows(const std::string& hero) const {
    const auto named = row().words("heroes");
    return named.empty() || std::ranges::count(named, hero);
}

Event::Lock Event::lockFor(int player) const {
    if (!isOpen()) return Lock::Days;
    if (ratingOf(player) < row().number("needs")) return Lock::Rating;
    if (std::ranges::none_of(table("heroes"),
                             [&](const Row& hero) { return allows(hero.key) && owns(player, hero.key); }))
        return Lock::Hero;
    return amountOf(player, ticket) < tickets() ? Lock::Ticket : Lock::None;
}

/// A gym's disciple may fight with his master's deck, except in tournaments.
static bool takesMastersDeck(const Event& event) {
    return event.kind() == Event::Kind::OFFICIAL_BATTLE || event.isFree();
}

static std::optional<Deck> mastersDeck(int player) {
    const int master = masterOf(player);
    if (!master) return {};
    Deck deck = discipleDeck(master);
    if (deck.isOverCost()) return {};
    deck.lent = true;
    return deck;
}

std::optional<Deck> Event::admit(int player, Chosen chosen, bool isLent) const {
    if (lockFor(player) != Lock::None) return {};
    const bool isMasters = chosen.group == MastersDeck;
    if (isMasters && !takesMastersDeck(*this)) return {};
    const auto deck = isMasters ? mastersDeck(player) : deckOf(player, chosen.group, chosen.number);
    if (!deck || !allows(artOf(deck->hero()))) return {};
    if (isLent) return lentDeck(table("heroes")[artOf(deck->hero())]["deck"]);
    return deck->isOverCost() ? std::nullopt : deck;
}

// ---- the choice of the hero

static void getStageInfo(const Call& call, API_battle_getStageInfo::result& to) {
    using enum API_battle_getStageInfo::SELECT_DIV;
    const Event event = Event::find(call.number("code")).value_or(Event("free"));
    for (auto& hero : table("heroes"))
        to.SELECT_HERO_LIST.add() = {hero.number("code"), !event.allows(hero.key)       ? NO_SELECT
                                                          : owns(call.player, hero.key) ? SELECT
                                                                                        : NOTHING};
    if (masterOf(call.player)) to.SELECT_HERO_LIST.add() = {MastersDeck, takesMastersDeck(event) ? SELECT : NO_SELECT};
}

static void offerMastersDeck(const Call& call, API_unit_getHeroList::result& to) {
    if (call.number("battle_div") != VersusBattle) return;
    if (const auto deck = mastersDeck(call.player)) offerLentDeck(to, MastersDeck, *deck);
}

static const Area area([](Town& town) {
    town.on<API_battle_getStageInfo::result>("battle_div", VersusBattle, getStageInfo);
    town.addTo<API_unit_getHeroList::result>(offerMastersDeck);
});

} // namespace town::versus
