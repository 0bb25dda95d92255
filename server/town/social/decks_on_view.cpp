// Decks to be looked at: anybody's main one, and one's own before a battle.
#include "town/frame/area.hpp"
#include "town/social/gyms.hpp"
#include "town/units/units.hpp"

namespace town {

static void show(const std::optional<Deck>& deck, int viewer, auto& to) {
    if (!deck) return;
    to.deckName = deck->name;
    to.deckInfo = deck->units;
    for (auto& unit : to.deckInfo) showTo(viewer, *unit);
}

static void getMainDeckInfo(const Call& call, API_unit_getMainDeckInfo::result& to) {
    const int owner = call.number("target_user_id");
    if (findPlayer(owner)) show(call.number("mascot_flg") ? discipleDeck(owner) : currentDeck(owner), call.player, to);
}

static std::optional<Deck> lentByStage(const std::string& code) {
    const std::string lends = "lent ";
    if (auto* stage = table("quest-stages").find(code))
        for (auto& rule : stage->words("rules", ','))
            if (rule.starts_with(lends)) return lentDeck(rule.substr(lends.size()));
    return {};
}

static void getDeckInfo(const Call& call, API_unit_getDeckInfo::result& to) {
    const int group = call.number("deck_group_code"), master = masterOf(call.player);
    if (group == StagesDeck)
        show(lentByStage(call["place_code"]), call.player, to);
    else if (group == MastersDeck && master)
        show(discipleDeck(master), call.player, to);
    else
        show(deckOf(call.player, group, call.number("deck_code")), call.player, to);
}

static const Area area([](Town& town) {
    town.on<API_unit_getMainDeckInfo::result>(getMainDeckInfo);
    town.on<API_unit_getDeckInfo::result>(getDeckInfo);
});

} // namespace town
