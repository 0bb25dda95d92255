// A battle's end leaves a booking. Applying it gives the Exp, and counts for the hero's mastery.
#include "core/records/user.hpp"
#include "town/shop/goods.hpp"
#include "town/units/rows.hpp"

namespace town {

using namespace units;
namespace gain = API_battle_addUnitExp;

namespace {

using enum gain::Operator;
using enum gain::ResultDiv;
constexpr int premiumFactor = 2;
/// From so many percent of the deck's cost being the hero's kin, so much more.
constexpr std::pair<int, int> affinityMarks[] = {{25, 3}, {50, 6}, {75, 10}};

struct Booked {
    std::vector<int> codes; ///< of the deck's units, the hero first
    bool lent;
    Booking::Kind kind;
    bool won;
    int exp;
    std::string text;
    bool premium; ///< he had the pass
};

gain::bonusInfo& setBonus(Ref<gain::bonusInfo>& field, bool enabled, gain::Operator how, int value) {
    made(field).ENABLED_FLG = enabled;
    field->OPERATOR = how;
    field->VALUE = value;
    return *field;
}

void reckonAffinity(gain::bonusInfo& bonus, const std::vector<int>& codes) {
    const int kin = world::findUnit(codes[0])->FINE_AFFINITY_1;
    for (int code : codes)
        if (const Unit& unit = *world::findUnit(code); !world::isHero(unit)) {
            bonus.deckTotalCost += unit.COST;
            if (unit.UNIT_TYPE_1 == kin) bonus.deckAffinityUnitCost += unit.COST;
        }
    if (bonus.deckTotalCost) bonus.deckAffinityUnitRatio = 100 * bonus.deckAffinityUnitCost / bonus.deckTotalCost;
    for (auto [percent, exp] : affinityMarks) {
        auto& mark = bonus.gaugeScaleList.add();
        mark.VALUE = percent;
        mark.GET_EXP = exp;
        if (bonus.deckAffinityUnitRatio >= percent) {
            bonus.ENABLED_FLG = 1;
            bonus.VALUE = exp;
        }
    }
}

/// Fills in the bonuses, and tells what each servant gets.
int reckon(const Booked& booked, gain::result& to) {
    to.baseGetExp = booked.exp;
    to.bonusFreeText = booked.text;
    setBonus(to.winBonusInfo, booked.won, Add, winBonus);
    reckonAffinity(setBonus(to.affinityBonusInfo, false, Add, 0), booked.codes);
    setBonus(to.premiumBonusInfo, booked.premium, Multiply, premiumFactor);

    to.resultDiv = booked.lent ? LentDeck : booked.exp <= 0 ? NothingToGain : Gained;
    if (to.resultDiv == Gained)
        return (booked.exp + (booked.won ? winBonus : 0) + to.affinityBonusInfo->VALUE) *
               (booked.premium ? premiumFactor : 1);
    to.resultText = booked.lent ? "借りたデッキでは、" : "この勝負では、";
    to.resultText += "\nExpはもらえず、\n昇格の条件も進みません。";
    return 0;
}

void describeGain(gain::unitResultInfo& to, const Unit& before, Ref<Unit> after, int exp) {
    to.BEFORE_LEVEL = before.LEVEL;
    to.BEFORE_INTERVAL_GET_EXP = before.INTERVAL_GET_EXP;
    to.BEFORE_NEXT_LEVEL_EXP = before.NEXT_LEVEL_EXP;
    to.BEFORE_ATTACK = before.TOTAL_ATTACK;
    to.BEFORE_SPEED = before.TOTAL_SPEED;
    to.BEFORE_HP = before.TOTAL_HP;
    to.CURRENT_LEVEL = after->LEVEL;
    to.INTERVAL_GET_EXP = after->INTERVAL_GET_EXP;
    to.NEXT_LEVEL_EXP = after->NEXT_LEVEL_EXP;
    to.ATTACK_PLUS = after->TOTAL_ATTACK - before.TOTAL_ATTACK;
    to.SPEED_PLUS = after->TOTAL_SPEED - before.TOTAL_SPEED;
    to.HP_PLUS = after->TOTAL_HP - before.TOTAL_HP;
    to.GET_EXP = exp;
    to.charaInfo = std::move(after);
}

/// False without a booking.
bool applyBooking(int player, gain::result& to) {
    const auto booked =
        db().one<Booked>("select units, lent, kind, won, exp, text, premium from booking where player = ?", player);
    if (!booked) return false;
    db().run("delete from booking where player = ?", player);
    const int exp = reckon(*booked, to);

    for (int code : booked->codes) {
        const std::string& art = world::findUnit(code)->FILE_PATH;
        if (world::isHero(world::unit(art))) continue;
        const auto before = booked->lent ? plainRecord(art, 0) : unitOf(player, art);
        if (exp) addExp(player, art, exp);
        describeGain(to.unitResultList.add(), *before, exp ? unitOf(player, art) : before, exp);
    }

    std::string hero = world::findUnit(booked->codes[0])->FILE_PATH;
    if (!owns(player, hero)) hero = artOf(currentDeck(player).hero()); // one that was lent has no mastery to show
    auto& heroResult = made(to.heroResultInfo);
    if (exp) heroResult.GET_EXP = countForMastery(player, hero, {booked->kind, booked->won, booked->exp}, exp);
    heroResult.charaInfo = unitOf(player, hero);
    heroResult.heroLevelUpInfo = masteryInfo(player, hero, taskAfter(heroResult.charaInfo->LEVEL));
    return true;
}

} // namespace

void book(int player, const Deck& deck, const Booking& booking) {
    gain::result unseen;
    applyBooking(player, unseen);
    std::vector<int> codes;
    for (auto& unit : deck.units) codes.push_back(unit->ITEM_CODE);
    db().run("insert into booking values (?, ?, ?, ?, ?, ?, ?, ?)", player, codes, deck.lent, booking.kind, booking.won,
             booking.exp, booking.text, hasPass(player));
}

static const Area area([](Town& town) {
    town.table("booking", "player integer primary key, units text, lent integer, kind integer, won integer,"
                          "exp integer, text text, premium integer default 0");
    town.on<gain::result>(
        [](const Call& call, gain::result& to) { to.actionDisabledFlg = !applyBooking(call.player, to); });
    // Who quit before he saw it gets it at home.
    town.addTo<API_user_mainPage::result>([](const Call& call, auto& to) {
        to.tmpAddUnitExpFlg = db().has("select 1 from booking where player = ?", call.player);
    });

    // "book quest won 30", "book versus lost 0", "book quest won 30 lent": as a battle with his current deck would.
    town.setUp("book", [](int player, const std::string& said) {
        const auto words = split(said);
        Deck deck = currentDeck(player);
        deck.lent = words.back() == "lent";
        book(player, deck,
             {words.at(0) == "quest" ? Booking::Quest : Booking::Versus, words.at(1) == "won",
              wholeNumber(words.at(2)).value()});
    });
});

} // namespace town
