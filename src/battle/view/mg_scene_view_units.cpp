// What the rules show of one unit. One that has no card yet shows nothing, and holds nobody up.
#include "battle/view/hud/pop_ups.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_scene_view.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_attack_effect.hpp"
#include "battle/view/stage/mg_card_face.hpp"
#include "battle/view/stage/mg_effect_piece.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"
#include "battle/view/stage/widget_field_fitter.hpp"
#include "engine/io/random.hpp"
#include "resources/effects/ef1014.hpp"

using namespace MGDef;

static FieldPlace placeOf(const MGChrParam& unit) { return {unit.FieldNumber(), unit.IsEnemy()}; }

// Null both when there is no stage and when the stage has no view of this unit. The methods below
// lean on this one test, so a change here reaches nearly all of them.
Handle<MGObject_Char3dView> MGSceneView::cardOf(const MGChrParam& unit) const {
    return _stage ? _stage->viewOf(unit) : nullptr;
}

// The pointers are borrowed and go stale once the stage drops a card. Fallen units and units
// without a card are left out, so the list can be shorter than the field and its indices are not
// field numbers.
std::vector<MGObject_Char3dView*> MGSceneView::cards(bool isEnemy) const {
    std::vector<MGObject_Char3dView*> all;
    for (MGChrParam* unit : _manager.BattleInfo().Field(isEnemy))
        if (auto card = cardOf(*unit); card && !unit->IsDead()) all.push_back(card.get());
    return all;
}

// ---- its card

void MGSceneView::CreateCharacterWork(MGChrParam& unit) {
    // The test lets this be called again for the same unit without a second card being added.
    if (!cardOf(unit)) _stage->addUnit(unit);
}

void MGSceneView::setActive(MGChrParam& unit, bool isShown) {
    // The condition groups as (isShown and not dead), so a dead unit's card is hidden even when
    // the caller asks for it to be shown.
    if (auto card = cardOf(unit)) isShown && !unit.IsDead() ? card->enter(_isAtOnce) : card->hide();
}

bool MGSceneView::IsStandby(const MGChrParam& unit) {
    auto card = cardOf(unit);
    return !card || card->IsStandby();
}

void MGSceneView::setMotionStatus(MGChrParam& unit, CHARA3D_MOTION motion) {
    if (auto card = cardOf(unit)) card->setMotion(motion);
}

bool MGSceneView::isTriggered(const MGChrParam& unit, ANIMATION_TRIGGER mark) {
    auto card = cardOf(unit);
    return !card || card->isTriggered(mark);
}

void MGSceneView::updateRenderObjectParamater(MGChrParam& unit) {
    if (auto card = cardOf(unit)) card->face().showNumbers(unit, _isAtOnce);
}

void MGSceneView::updateRenderObjectPosition(MGChrParam& unit) {
    if (auto card = cardOf(unit)) card->MovePosition(placeOf(unit));
}

void MGSceneView::updateSkillEffect(MGChrParam& unit) {
    if (auto card = cardOf(unit)) card->CreateSkillEffect(_isAtOnce);
}

void MGSceneView::setSkillCountIcon(MGChrParam& unit, int lit) {
    if (auto card = cardOf(unit)) card->face().setSkillEnableCount(lit);
}

void MGSceneView::SetAwakeFrame(MGChrParam& unit) {
    if (auto card = cardOf(unit)) card->face().setIconFrameType(unit, true);
}

void MGSceneView::SetCaptureCrystal(MGChrParam& unit, int itemCode) {
    if (auto card = cardOf(unit)) card->SetCaptureCrystal(_manager.BattleInfo().GetHuntItemInfo(itemCode));
}

// Runs the entry in order: a boss's scene is awaited to its end, and only then may the special
// colour effect start. A boss of special colour in a hunt therefore gets both, one after the
// other.
Routine MGSceneView::EnemyEntryEffect(MGChrParam& unit) {
    auto card = cardOf(unit);
    if (!card || unit.IsDead()) co_return;
    if (unit.IsBoss()) co_await showWanted(*card);
    // The colour is announced only in a quest in which hunting is allowed. In other battles such a
    // unit enters without effect or sound.
    const bool isHunted = _manager.BattleData().BTType == BattleType::Quest && !_manager.BattleInfo().IsNoHuntAction();
    if (!isHunted || !unit.IsSPColor()) co_return;
    playEffect(unit, "RES_ID_EFFECT_MGSPCOLOR", 0);
    PlaySound("RES_ID_SE_BATTLE_RARE_ADVENT");
    co_await _manager.WaitTime(0.75);
}

// The card is used again after each wait, so it has to outlive the whole routine. The caller stays
// suspended on this one and keeps its handle meanwhile.
Routine MGSceneView::showWanted(MGObject_Char3dView& card) {
    _stage->set3dCameraMotion(card.place().position(), 42);
    if (Handle mark = _manager.TemplateManager().make("RES_ID_MGCUTIN_WDTARGET", _manager.WidgetEffectRoot()))
        mark->add<widgetFieldFitter>()->Follow(card); // the camera is still on its way
    co_await PlayMovie(MOVIE_DIV::WANTED);
    co_await _manager.WaitTime(0.3);
    // The movie and the pause may end before the card has finished entering. The camera is
    // released only after both, or it would swing away from a card still in motion.
    co_await until([&] { return card.IsStandby(); });
    _stage->reset3dCameraMotion();
}

// ---- effects

void MGSceneView::playEffect(MGChrParam& unit, std::string_view resID, float turn) {
    // Plays nothing for a card that exists but is hidden. The turn is taken off the side's own
    // angle: with a turn of 30 an enemy's effect is headed at -30, one of the player's at 150.
    auto card = cardOf(unit);
    if (!card || !card->object()->active()) return;
    const float away = unit.IsEnemy() ? 0 : 180; // from the front
    playAt(card->place().position(), std::string(resID), [=](Object& effect) { headEffect(effect, away - turn); });
}

void MGSceneView::CreateAttributeEffect(MGChrParam& attacker, MGChrParam& target) {
    // Only a living attacker needs an effect path of its own. A fallen one passes this test
    // without a path, because the next lines give it EF1013.
    if (attacker.HpNow() > 0 && attacker.EffectFilePath().empty()) return;
    const bool isResisted = MGChrParam::CheckCompatibility(attacker, target) == ATTRIBUTE_IMPACT::WEAK;
    // A resisted blow takes the variant ending in _BAD: the path EF2001 becomes RES_ID_EF2001_BAD.
    // MGTemplateManager::requestUnit asks for both variants, so a new ending has to be added there
    // too.
    const std::string name = attacker.HpNow() < 1 ? "EF1013" : attacker.EffectFilePath() + (isResisted ? "_BAD" : "");
    // The effect stands at the target and is headed along the line from attacker to target.
    const Vec3 at = placeOf(target).position(), way = at - placeOf(attacker).position();
    playAt(at, "RES_ID_" + name, [way](Object& effect) { headEffect(effect, way); });
}

// Sends a projectile from attacker to target and ends about when it arrives, so that whoever
// awaits it can go on with the impact. Without a loaded template it ends at once.
Routine MGSceneView::CreateEffect(MGChrParam& attacker, MGChrParam& target) {
    // Indexed by the number of the attribute, and not in the order of the endings: 1 takes _03, 2
    // takes _01, 3 takes _02.
    static constexpr const char* BY_ATTRIBUTE[] = {"RES_ID_EF0999", "RES_ID_EF0999_03", "RES_ID_EF0999_01",
                                                   "RES_ID_EF0999_02"};
    const bool hasFallen = attacker.HpNow() < 1;
    const auto attribute = std::size_t(attacker.Type());
    if (hasFallen) playEffect(attacker, "RES_ID_EF1012", 0);
    // The attribute was cast to an unsigned type, so a negative number becomes a huge one and
    // falls back to entry 0, like one past the end.
    const char* resID = hasFallen ? "RES_ID_EF1014" : BY_ATTRIBUTE[attribute < std::size(BY_ATTRIBUTE) ? attribute : 0];
    Object* projectile = _manager.TemplateManager().make(resID, _manager.Obj3dRoot());
    if (!projectile) co_return;

    // The component found on the made object decides how it flies and how long to wait. With
    // neither of the two there is no wait.
    if (auto* flight = projectile->get<MGAttackEffect>()) {
        co_await _manager.WaitTime(flight->EffectSetup(placeOf(attacker), placeOf(target), hasFallen) - 0.032);
    } else if (auto* hands = projectile->get<EF1014>()) {
        // Start and goal are raised by the same amount, so the height doesn't change the distance
        // measured below.
        const Vec3 raised{0, 20, 0}, from = placeOf(attacker).position(), to = placeOf(target).position();
        projectile->setPosition(from + raised);
        hands->targetPos = to + raised;
        // The wait grows with the distance, 0.4 for each field width: a target two widths away
        // gives 0.8.
        co_await _manager.WaitTime(0.4 * (to - from).length() / FieldPlace::WIDTH);
    }
}

// ---- numbers and words

template <class T> T* MGSceneView::popUp(const MGChrParam& unit, const char* resID, Vec2 aside) {
    // Null when the unit has no card, when the template isn't loaded, or when the object has no T.
    // In the last case the object has been made all the same and follows the card.
    auto card = cardOf(unit);
    Object* made = card ? _manager.TemplateManager().make(resID, _manager.WidgetEffectRoot()) : nullptr;
    if (!made) return nullptr;
    made->add<widgetFieldFitter>()->Follow(*card, aside);
    return made->get<T>();
}

void MGSceneView::CreateDamageText(MGChrParam& unit, int damage, ATTRIBUTE_IMPACT impact, bool isMulti) {
    // Indexed by the number of the impact, so the order here must match that of ATTRIBUTE_IMPACT.
    static constexpr const char* BY_IMPACT[] = {"RES_ID_UIOBJECTMAINGAME_WEAKDAMAGEDISP",
                                                "RES_ID_UIOBJECTMAINGAME_DAMAGEDISP",
                                                "RES_ID_UIOBJECTMAINGAME_RESISTDAMAGEDISP"};
    // A negative damage shows nothing, while 0 is shown as a number, in the normal look whatever
    // the impact was.
    if (damage < 0) return;
    const char* look = BY_IMPACT[int(damage == 0 ? ATTRIBUTE_IMPACT::NORMAL : impact)];
    // Called once for each axis, so the numbers of a multiple hit are spread over a square around
    // the card. A single hit stays in the middle.
    auto scatter = [&] { return isMulti ? float(engine::randomInt(-20, 20)) : 0; };
    if (auto* number = popUp<MGObject_DamageDisp>(unit, look, {scatter(), scatter()})) number->SetParam(damage);
}

void MGSceneView::CreateRecoveryText(MGChrParam& unit, int life) {
    if (auto* number = popUp<MGObject_RecoveryDisp>(unit, "RES_ID_UIOBJECTMAINGAME_RECOVERYDISP"))
        number->SetParam(life);
}

void MGSceneView::CreateText(MGChrParam& unit, std::string_view text, TEXT_COLOR color) {
    if (auto* word = popUp<MGObject_TextBase>(unit, "RES_ID_UIOBJECTMAINGAME_EFFECTDISP"))
        word->SetParam(std::string(text), color);
}
