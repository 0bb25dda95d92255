/*
 * Fills a card with what its unit shows: picture, frame, numbers and charge lamps. setUp comes
 * first, as it makes the lamps and notes the widgets' layers that later calls work on; after it,
 * the numbers, the lit lamps, the awakened frame and the depth can be changed one by one. The
 * numbers remember what they show and skip work that would change nothing.
 */
#include "battle/view/stage/mg_card_face.hpp"
#include "app/hero_ornaments.hpp"
#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/field_place.hpp"
#include "engine/play/animator.hpp"
#include "engine/play/tween.hpp"
#include <fmt/format.h>

COMPONENT(MGCardNumber)
COMPONENT(MGCardFace)

/// All that a card shows besides its picture lies in one atlas.
static void show(UISprite& sprite, const std::string& name) { sprite.setSprite("MaingameScreen_" + name); }

// ---- a number

void MGCardNumber::describe(Describe<MGCardNumber> d) {
    d.field("ones", &MGCardNumber::_ones)
        .field("tens", &MGCardNumber::_tens)
        .field("animator", &MGCardNumber::_animator);
}

void MGCardNumber::show(int number) {
    number = std::clamp(number, 0, 99);
    // It starts at -1, which no clamped number equals, so the first call draws even a 0.
    if (std::exchange(_shown, number) == number) return;
    // 7 is one wide digit in the middle; 42 is a slim 4 and a slim 2, with the 2 moved 12 to the
    // right.
    const bool isTwo = number >= 10;
    ::show(*_ones, fmt::format("num_01_{}{:02}", isTwo ? "d_" : "", number % 10));
    ::show(*_tens, fmt::format("num_01_d_{:02}", number / 10));
    _ones->object()->setPosition({isTwo ? 12.f : 0, 0, 0});
    _tens->object()->setActive(isTwo);
}

void MGCardNumber::setMaximum(int now, int base, bool atOnce) {
    // The jump follows the change since the last call, while the colour below follows the
    // comparison with the base.
    if (const int before = std::exchange(_maximum, now); before != now && !atOnce)
        _animator->restart(now > before ? "Up" : "Down");
    // 1 above the base, 0 at it, -1 below. From 12 to 14 over a base of 10 the number jumps but
    // keeps its colour, as it stays at 1.
    const int standing = (now > base) - (now < base);
    if (std::exchange(_standing, standing) == standing) return;
    const engine::Color color = colorOf(now, base);
    for (auto& digit : {_ones, _tens}) {
        if (atOnce)
            digit->setColor(color);
        else
            Tween::begin(digit->object(), "color", 0.3f, color);
    }
}

// ---- the card

void MGCardFace::describe(Describe<MGCardFace> d) {
    using T = MGCardFace;
    d.field("picture", &T::_picture)
        .field("sprIconFrame", &T::_frame)
        .field("sprHpFrame", &T::_plates)
        .field("sprSkillFrame", &T::_rail)
        .field("sprType", &T::_type)
        .field("skillCountRoot", &T::_skillCountRoot)
        .field("atk", &T::_atk)
        .field("hp", &T::_hp);
}

// The order matters: lamps must exist before they can be lit, and the layers are noted last so
// that the lamps' widgets are among them.
void MGCardFace::setUp(const MGChrParam& unit) {
    if (auto picture = MGManager::TemplateManager().get<Sprite>("RES_ID_ENGINE_SPRITE_" + unit.ChrImgPath()))
        picture->SetSprite(*_picture);
    const int attribute = int(unit.Type());
    // Attributes other than 1 to 3 have no sign, so it is hidden and its sprite left alone.
    _type->object()->setActive(attribute >= 1 && attribute <= 3);
    if (_type->object()->active()) show(*_type, fmt::format("ico_attribute_{:02}", attribute));
    // Heroes have an atlas, and the servants of each attribute.
    _stillDepth = StageDepth::PICTURES + (unit.IsHero() ? 0 : std::clamp(attribute, 0, 4));
    setIconFrameType(unit, false);
    showNumbers(unit, true);
    addLamps(unit.GetMaxChargeCount());
    setSkillEnableCount(unit.ChangePoint());
    // The depths as made are kept as offsets; setDepth adds the card's own to them.
    for (auto* widget : object()->all<UIWidget>()) _layers.emplace_back(widget, widget->depth());
}

void MGCardFace::setIconFrameType(const MGChrParam& unit, bool isAwake) {
    const std::string mastery = ornamentsOf(unit.UnitData().LEVEL);
    _frame->setSprite(frameNameOf(unit, true) + (isAwake ? "_awake" : ""));
    // An awakened card looks the same for heroes and servants; otherwise a hero's plates also
    // depend on the ornaments of its level.
    show(*_plates, "thumb_bg_" + (isAwake ? "06" : unit.IsHero() ? "03" + mastery : "04"));
    show(*_rail, "thumb_bg_" + (isAwake ? "05" : unit.IsHero() ? "01" + mastery : "02"));
}

void MGCardFace::showNumbers(const MGChrParam& unit, bool atOnce) {
    _hp->show(unit.HpNow());
    // Life is coloured by its maximum and not by what is left, so a wounded unit's number doesn't
    // turn blue. Attack has no separate maximum and is measured by its current value.
    _hp->setMaximum(unit.HpMax(), unit.TOTAL_HP, atOnce);
    _atk->show(unit.ATK());
    _atk->setMaximum(unit.ATK(), unit.TOTAL_ATTACK, atOnce);
}

/// They stand centred on the rail; more than it holds move closer.
void MGCardFace::addLamps(int count) {
    constexpr int most = 12;
    count = std::min(count, most);
    // Up to 6 lamps stand 31 apart; 12 share the 200 and stand about 16.7 apart. With a count of 0
    // the loop doesn't run and the quotient isn't used.
    const float apart = std::min(31.f, 200.f / float(count));
    for (int i = 0; i < count; ++i) {
        Object* lamp = MGManager::TemplateManager().make("RES_ID_MGOBJECT_3DSKILLCOUNT", *_skillCountRoot);
        if (!lamp) return;
        lamp->name = fmt::format("sprSkillCount{:02}", i + 1);
        // Centred on 0: three lamps stand at -31, 0 and 31.
        lamp->setPosition({(float(i) - float(count - 1) / 2) * apart, 0, 0});
        _lamps.emplace_back(lamp->get<UISprite>());
    }
}

void MGCardFace::setSkillEnableCount(int lit) {
    // Lamps are lit from the first on; a number beyond the lamps there are lights them all.
    for (int i = 0; auto& lamp : _lamps) show(*lamp, i++ < lit ? "thumb_ico_01" : "thumb_ico_02");
}

void MGCardFace::setDepth(int depth, bool isStill) {
    if (std::exchange(_depth, depth) == depth) return;
    // Adding one number to every layer keeps their order within the card. A still card's picture
    // is then moved out of that order, so this must come before it.
    for (auto& [widget, layer] : _layers) widget->setDepth(depth + layer);
    if (isStill) _picture->setDepth(_stillDepth);
}
