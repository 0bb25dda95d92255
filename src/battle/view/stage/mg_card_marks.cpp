/*
 * Keeps a card's lasting effects in step with its unit's state. A table pairs each effect with the
 * test that switches it on; follow compares the results with those of its last call, makes what is
 * new, destroys what has ended and rearranges the signs. Apart from that, onUpdate pulses a tint
 * over the picture for as long as the poison or burn mark exists.
 */
#include "battle/view/stage/mg_card_marks.hpp"
#include "battle/view/hud/marks.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include <algorithm>
#include <cmath>

COMPONENT(MGObject_3dSkillIcon)
COMPONENT(MGCardMarks)

namespace {

struct Mark {
    const char* resID;
    bool (*isOn)(const MGChrParam&);
    bool isAilment = false; ///< it has a sign, which gets a place of its own
};
// The order carries meaning: it gives each mark its bit and its slot, decides which ailment's sign
// gets the earlier place, and is what the indices below refer to.
constexpr Mark MARKS[MGCardMarks::KINDS] = {
    {"RES_ID_EF2011_L", [](auto& unit) { return unit.isShieldNow(); }},
    {"RES_ID_EF2022_L", [](auto& unit) { return unit.isReflectionNow(); }},
    {"RES_ID_EF2008_L", [](auto& unit) { return unit.PALSY_FLG; }, true},
    {"RES_ID_EF2007_L", [](auto& unit) { return unit.NUMBNESS_FLG; }, true},
    {"RES_ID_EF3001_L", [](auto& unit) { return unit.SLOW_FLG; }, true},
    {"RES_ID_EF3002_L", [](auto& unit) { return unit.SLEEP_FLG; }, true},
    {"RES_ID_EF3008_L", [](auto& unit) { return unit.BURN_FLG; }, true},
    {"RES_ID_EF3004_L", [](auto& unit) { return unit.POISON_FLG; }, true},
    {"RES_ID_EF5006", [](auto& unit) { return unit.GetCheckAwake(); }},
    {"RES_ID_EF5006_L", [](auto& unit) { return unit.IsAwake(); }},
};
// Positions in MARKS, to be changed along with it.
constexpr int SHIELD = 0, BURN = 6, POISON = 7;

/// Where the ailments' signs sit, the first first: clear of the numbers, the attribute and the shields.
constexpr Vec3 SIGN_PLACES[] = {{63, 61, 0}, {68, 12, 0}, {-68, 10, 0}, {22, 12, 0}, {-22, 12, 0}, {0, -34, 0}};
// arrange takes places without checking for the end, and relies on this count.
static_assert(std::ranges::count(MARKS, true, &Mark::isAilment) == std::ssize(SIGN_PLACES), "a unit may have all");

} // namespace

void MGObject_3dSkillIcon::describe(Describe<MGObject_3dSkillIcon> d) {
    d.field("sprIcon", &MGObject_3dSkillIcon::sprIcon).field("sprTurn", &MGObject_3dSkillIcon::sprTurn);
}

void MGObject_3dSkillIcon::updateSkillIcon(int turn) {
    // The sprite's name has room for a single digit, hence the limits.
    sprTurn->setSprite("MaingameScreen_num_01_0" + std::to_string(std::clamp(turn, 0, 9)));
}

void MGCardMarks::describe(Describe<MGCardMarks> d) { d.field("tint", &MGCardMarks::_tint); }

void MGCardMarks::follow(const MGChrParam& unit) {
    const bool lives = !unit.IsDead();
    // Starts from no bits at all; the loop sets those that hold now, and the old ones tell which
    // are new.
    const unsigned before = std::exchange(_shown, 0);
    for (int i = 0; i < KINDS; ++i) {
        const bool isOn = lives && MARKS[i].isOn(unit);
        _shown |= unsigned(isOn) << i;
        // The bit decides and not the handle, so a mark that is already on isn't made twice.
        if (isOn && !(before >> i & 1)) _marks[i] = MGManager::TemplateManager().make(MARKS[i].resID, *object());
        if (!isOn && _marks[i]) _marks[i]->destroy();
    }
    // Signs move up when one before them goes: with palsy and poison on, poison has the second
    // place, and takes the first once palsy ends.
    if (_shown != before) arrange();

    // Without a shield the count is -1, so a new shield gets its number even if it equals that of
    // the one before.
    const int shields = _marks[SHIELD] ? unit.getShieldNumber() : -1;
    if (std::exchange(_shieldCount, shields) != shields && _marks[SHIELD])
        Handle(_marks[SHIELD]->below<MGObject_Shield>())->setShieldNumber(shields);
}

void MGCardMarks::arrange() {
    const Vec3* place = SIGN_PLACES;
    for (int i = 0; i < KINDS; ++i)
        if (Object* sign = MARKS[i].isAilment && _marks[i] ? _marks[i]->find("sign") : nullptr)
            sign->setPosition(*place++);
}

/// Poison and a burn colour the picture; both take turns.
void MGCardMarks::onUpdate() {
    const bool isPoisoned(_marks[POISON]), isBurnt(_marks[BURN]);
    static constexpr engine::Color VIOLET{0.62f, 0.2f, 0.95f}, ORANGE{1, 0.42f, 0.05f};
    constexpr float period = 1.2f;
    _tint->object()->setActive(isPoisoned || isBurnt);
    if (!isPoisoned && !isBurnt) {
        // Back to the start, where the tint is clear, so that the next ailment fades in.
        _pulseTime = 0;
        return;
    }
    // Two periods of 1.2 s make a round: with both ailments, the first is violet and the second
    // orange.
    _pulseTime = std::fmod(_pulseTime + float(frames().delta), 2 * period);
    const bool isViolet = isPoisoned && (!isBurnt || _pulseTime < period);
    // Squared, the wave is 0 at both ends of a period and 1 in its middle: the tint peaks at an
    // alpha of 0.5 after 0.6 s, and the colours change while it is clear.
    const float wave = std::sin(_pulseTime / period * float(M_PI));
    _tint->setColor((isViolet ? VIOLET : ORANGE).withAlpha(0.5f * wave * wave));
}
