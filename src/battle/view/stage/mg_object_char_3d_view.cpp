/*
 * Plays a unit's motions on its card and moves that card, both between panels and under the
 * finger. A motion asked of `setMotion`, which may refuse it, goes on to `play`, which resets the
 * pose and restarts the animator; `onUpdate` notices when it has finished, and `endMotion` picks
 * what follows. Two positions are kept apart: the object itself stands on the panel and hops in
 * `MovePosition`, while `_lift` holds the offset of a carried card. `dataSetup` has to come first,
 * as it stores the unit and the stage that the rest relies on.
 */
#include "battle/view/stage/mg_object_char_3d_view.hpp"
#include "battle/view/hud/marks.hpp"
#include "battle/view/mg_effect_manager.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_action_animation_helper.hpp"
#include "battle/view/stage/mg_card_face.hpp"
#include "battle/view/stage/mg_card_marks.hpp"
#include "engine/io/random.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/camera.hpp"
#include <cmath>

COMPONENT(MGObject_Char3dView)

using enum MGDef::CHARA3D_MOTION;
using engine::Ease;

namespace {

constexpr unsigned bit(ANIMATION_TRIGGER trigger) { return 1u << int(trigger); }
constexpr unsigned ATTACK_MARKS = bit(ANIMATION_TRIGGER::ATTACK_HIT) | bit(ANIMATION_TRIGGER::ATTACK_END),
                   AWAKE_MARKS = bit(ANIMATION_TRIGGER::AWAKE_CHANGE) | bit(ANIMATION_TRIGGER::AWAKE_END),
                   HUNT_MARKS = bit(ANIMATION_TRIGGER::HUNT_END);

struct MotionData {
    const char* state;
    unsigned marks = 0;  ///< those that it passes. While it has any, the card stands before all others
    bool leaves = false; ///< the card is gone afterwards
};
/// By `CHARA3D_MOTION`.
constexpr MotionData MOTIONS[] = {
    {"an_3DUnit_Avoidance"},
    {"an_3DUnit_Damage"},
    {"an_3DUnit_GoodDamage"},
    {"an_3DUnit_BadDamage"},
    {"an_3DUnit_Dead", 0, true},
    {"an_3DUnit_Enemy_Attack", ATTACK_MARKS},
    {"an_3DUnit_Hunt_Fail", HUNT_MARKS},
    {"an_3DUnit_Hunt_Fail", HUNT_MARKS},
    {"an_3DUnit_Hunt_AlmostFail", HUNT_MARKS},
    {"an_3DUnit_Hunt_AlmostFail", HUNT_MARKS},
    {"an_3DUnit_Hunt_Success", HUNT_MARKS, true},
    {"an_3DUnit_Hunt_Success", HUNT_MARKS},
    {"an_3DUnit_Idle"},
    {"an_3DUnit_Player_Attack", ATTACK_MARKS},
    {"an_3DUnit_Revival"},
    {"an_3DUnit_Start_In"},
    {"an_3DUnit_NoHunt_Start_In"},
    {"an_3DUnit_Hero_Start_In"},
    {"an_3DUnit_Hero_Dead", 0, true},
    {"an_3DUnit_Idle"},
    {"an_3DUnit_Wanted"},
    {"an_3DUnit_Awake", AWAKE_MARKS},
    {"an_3DUnit_petrified_In"},
    {"an_3DUnit_petrified"},
    {"an_3DUnit_petrified_Out"},
};
// The enum's value is the row, so `MOTIONS` must keep the enum's order. There is no range check
// here; `setMotion` makes one before it calls `play`.
const MotionData& dataOf(MGDef::CHARA3D_MOTION motion) { return MOTIONS[int(motion)]; }

constexpr float CARD_SIZE = 160, SHADOW_ALPHA = 0.45f, STONE_ALPHA = 0.85f;

} // namespace

void MGObject_Char3dView::describe(Describe<MGObject_Char3dView> d) {
    using T = MGObject_Char3dView;
    d.field("animator", &T::_animator)
        .field("lift", &T::_lift)
        .field("stand", &T::_stand)
        .field("sprUnit", &T::_card)
        .field("sway", &T::_sway)
        .field("objSprInput", &T::_objSprInput)
        .field("sheet", &T::_sheet)
        .field("shadow", &T::_shadow)
        .field("flash", &T::_flash)
        .field("stone", &T::_stone)
        .field("face", &T::_face)
        .field("marks", &T::_marks)
        .operation("motionTrigger_Sound", &T::motionTrigger_Sound)
        .operation("generateEffect", &T::generateEffect)
        .operation("generateUnitEffect", &T::generateUnitEffect)
        .operation("generateWidgetEffect", &T::generateWidgetEffect)
        .operation("setStageHeroDeadMotion", &T::setStageHeroDeadMotion)
        .operation("setCameraMotion", &T::setCameraMotion)
        .operation("resetCameraMotion", &T::resetCameraMotion);
}

void MGObject_Char3dView::dataSetup(MGChrParam& unit, MG3dStageWork& stage) {
    object()->setActive(false);
    _unit = &unit;
    _stage = &stage;
    _place = {unit.FieldNumber(), unit.IsEnemy()};
    _swayPhase = engine::randomFloat(0, 2 * float(M_PI));
    // Kept because `onUpdate` sets the icon to this base plus a bounce; adding to its current
    // position would let it drift.
    _inputIconBase = _objSprInput->object()->position();
    object()->setPosition(_place.position());
    _face->setUp(unit);
    // Each mark that the animation passes clears its bit, which is what turns `isTriggered` true.
    get<MGAction_AnimationHelper>()->setTriggerCallback([this](ANIMATION_TRIGGER mark) { _marksAhead &= ~bit(mark); });
}

void MGObject_Char3dView::enter(bool atOnce) {
    // Must come before `setMotion`, which ignores a hidden card.
    object()->setActive(true);
    if (atOnce) return setMotion(IDLE);
    _unit->PlayVoice(MGDef::CHARA_VOICE::ENTRY);
    play(_unit->IsHero() ? HERO_START_IN : _unit->IsBoss() ? WANTED : _unit->CanHuntFlg() ? START_IN : NOHUNT_START_IN);
}

void MGObject_Char3dView::hide() {
    // Playing idle first gives back the camera and clears the marks ahead, so that nobody waits
    // for one that won't come. It also replaces DEAD, without which `setMotion` would refuse a
    // later REVIVAL.
    play(IDLE);
    object()->setActive(false);
}

void MGObject_Char3dView::onUpdate() {
    if (!_unit) return;
    // The two resting motions last until another replaces them; the others end with their
    // animation.
    if (_motion != IDLE && _motion != PETRIFIED && _animator->finished()) endMotion();
    _marks->follow(*_unit); // nobody tells of a shield that a blow has used up

    const double time = frames().time;
    // One swing takes 2.4 seconds. The random phase keeps the cards from swaying in step, and a
    // petrified one stays still.
    _sway->setRotation({0, 0, _isStone ? 0 : 1.5f * float(std::sin(time * 2 * M_PI / 2.4 + _swayPhase))});
    Object& mark = *_objSprInput->object();
    mark.setActive(_mayMove && !isCloneAlive() && _stage->isCameraAtRest());
    if (mark.active()) mark.setPosition(_inputIconBase + Vec3{0, 14 * float(std::abs(std::cos(3 * time))), 0});
    arrange();
}

void MGObject_Char3dView::arrange() {
    // The row comes from where the card is now, so its depth changes on the way during a hop.
    // Between panels, where there is no row to read, that of `_place` serves.
    const int row = StageDepth::ROW * FieldPlace::at(object()->position()).value_or(_place).rowFromAfar();
    _objSprInput->setDepth(StageDepth::STANDING + row + StageDepth::BELOW_NUMBERS_BEHIND);
    if (isCloneAlive() || dataOf(_motion).marks)
        _face->setDepth(StageDepth::LIFTED, false);
    else
        _face->setDepth((IsStandby() ? StageDepth::STANDING : StageDepth::MOVING) + row, IsStandby());
}

// ---- motions

void MGObject_Char3dView::setMotion(MOTION motion) {
    // The cast turns a negative value into a huge one, so one comparison guards both ends of the
    // table. A dying card refuses even REVIVAL until `hide` has set it back to idle.
    if (std::size_t(motion) >= std::size(MOTIONS) || _motion == DEAD || _motion == HERO_DEAD) return;
    if (motion == REVIVAL) object()->setActive(true);
    if (!object()->active()) return;
    // MOVE has no motion of its own here: it rests like IDLE, and a petrified unit rests as
    // PETRIFIED.
    const bool rests = motion == IDLE || motion == MOVE;
    play(!rests ? motion : _isStone ? PETRIFIED : IDLE);
}

/// Each motion begins from the same pose, whatever the last one left.
void MGObject_Char3dView::play(MOTION motion) {
    // A motion that is cut off never reaches its own `resetCameraMotion`, and would leave the
    // camera on this card.
    if (_hasCamera) resetCameraMotion();
    Object& sheet = *_sheet->object();
    sheet.setPosition({});
    sheet.setRotation({});
    sheet.setScale({1, 1, 1});
    _sheet->setAlpha(1);
    _shadow->setAlpha(SHADOW_ALPHA);
    _flash->object()->setActive(false);
    _stone->object()->setActive(_isStone);
    _stone->setAlpha(STONE_ALPHA);

    _motion = motion;
    // Replaces what the last motion still had ahead. For a motion without marks this is 0, so
    // `isTriggered` is true for all of them at once.
    _marksAhead = dataOf(motion).marks;
    _animator->restart(dataOf(motion).state);
    arrange();
}

// As `setMotion` turns IDLE into PETRIFIED for a stone unit, this also leads from PETRIFIED_IN to
// PETRIFIED, and from PETRIFIED_OUT back to idle.
void MGObject_Char3dView::endMotion() {
    if (dataOf(_motion).leaves)
        hide();
    else
        setMotion(IDLE);
}

bool MGObject_Char3dView::IsStandby() const { return !_isMoving && (_motion == IDLE || _motion == PETRIFIED); }

void MGObject_Char3dView::CreateSkillEffect(bool atOnce) {
    _marks->follow(*_unit);
    const bool isStone = _unit->STONE_FLG;
    // The exchange stores the new state and goes on only if it changed, so repeated calls don't
    // restart a motion. A dead unit is left before that, and keeps its last look.
    if (_unit->IsDead() || std::exchange(_isStone, isStone) == isStone) return;
    if (atOnce)
        setMotion(IDLE);
    else if (isStone)
        setMotion(PETRIFIED_IN);
    else if (_motion == PETRIFIED || _motion == PETRIFIED_IN)
        setMotion(PETRIFIED_OUT);
    else
        _stone->object()->setActive(false);
}

void MGObject_Char3dView::motionTrigger_Sound(const std::string& name) { MGManager::PlaySound("RES_ID_" + name); }

/// It stands on the stage by itself, and may outlast the card.
void MGObject_Char3dView::generateEffect(const std::string& name) {
    playEffect(name, object()->position(), *object()->parent());
}

/// It goes along with the card.
void MGObject_Char3dView::generateUnitEffect(const std::string& name) { playEffect(name, {}, *_lift); }

/// It lies flat in the middle of the page.
void MGObject_Char3dView::generateWidgetEffect(const std::string& name) {
    playEffect(name, {}, MGManager::WidgetEffectRoot());
}

void MGObject_Char3dView::playEffect(const std::string& name, Vec3 at, Object& parent) {
    // The item is copied into the callback, so a later `SetCaptureCrystal` doesn't change an
    // effect that was already asked for.
    auto showBottle = [item = _captureItem](Object& effect) {
        if (auto* bottle = effect.below<MGObject_Crystal>(); bottle && item) bottle->setSuccess(*item);
    };
    MGManager::EffectManager().PlayEffect(at, "RES_ID_" + name, &parent, showBottle);
}

void MGObject_Char3dView::setStageHeroDeadMotion() { _stage->setMotion(MGDef::FIELD_MOTION::HERO_DEAD); }

void MGObject_Char3dView::setCameraMotion() {
    // Tells `play` that the camera has to be given back if this motion is cut off.
    _hasCamera = true;
    _stage->set3dCameraMotion(object()->position(), 35);
}

void MGObject_Char3dView::resetCameraMotion() {
    _hasCamera = false;
    _stage->reset3dCameraMotion();
}

// ---- its place

void MGObject_Char3dView::MovePosition(FieldPlace to) {
    // `place()` names the new panel from here on, while the object is still on its way. The hop
    // starts from where the card is seen now, which need not be the middle of its old panel.
    if (std::exchange(_place, to) != to) _moves.anew()->run(hop(object()->position(), to.position()));
}

Routine MGObject_Char3dView::hop(Vec3 from, Vec3 to) {
    constexpr float time = 0.2f, height = 20;
    _isMoving = true;
    MGManager::PlaySound("RES_ID_SE_BATTLE_PIECE_MOVE");
    for (float share = 0; share < 1;) {
        co_await nextFrame();
        share = std::min(share + float(frames().delta) / time, 1.f);
        // A parabola that is 0 at both ends and 20 at half way; at a quarter of the way it is 4 *
        // 20 * 0.25 * 0.75 = 15.
        const Vec3 up{0, 4 * height * share * (1 - share), 0};
        // The last step sets the target itself, so no rounding is left in the position.
        object()->setPosition(share < 1 ? from + (to - from) * engine::ease(Ease::InOutQuad, share) + up : to);
    }
    MGManager::PlaySound("RES_ID_SE_0013");
    _isMoving = false;
}

Vec2 MGObject_Char3dView::ScreenPos() const { return _stage->camera().toPage(_stand->worldPosition()); }

bool MGObject_Char3dView::covers(const engine::Ray& ray) const {
    if (!object()->active()) return false;
    engine::Affine card = engine::Affine::ofTree(*_card);
    // Taking off the lift's offset tests the card where it stands on its panel, even while the
    // finger carries it elsewhere.
    card.at -= _lift->position();
    const auto hit = ray.meet(card);
    // The hit is measured in the card's own units from its middle, so a card of 160 reaches 80 to
    // each side.
    return hit && std::max(std::abs(hit.place.x), std::abs(hit.place.y)) <= CARD_SIZE / 2;
}

// ---- while the player chooses

void MGObject_Char3dView::setCloneStart(bool isMain) {
    // A slide home may still be running, and would pull the card away from the finger.
    _slides.end();
    _clone = Clone::LIFTED;
    _lift->get<UIWidget>()->setAlpha(isMain ? 0.85f : 0.55f);
    _stand->setScale(Vec3{1, 1, 1} * (isMain ? 1.08f : 1));
}

void MGObject_Char3dView::setClonePos(Vec3 floor, bool isAnimation) {
    // A card on its way home takes no new position, so its slide can't be cut short.
    if (_clone != Clone::LIFTED) return;
    // `_lift` is placed relative to the card's object: with the object at x = 100 and the finger
    // at x = 160, the offset is 60.
    const Vec3 to = floor - object()->position();
    _slides.end();
    if (isAnimation)
        _slides.run(slideClone(to));
    else
        _lift->setPosition(to);
}

void MGObject_Char3dView::setCloneClose() {
    if (_clone != Clone::LIFTED) return;
    // Until `putDown` the clone still counts as alive, and `MGTouchInput` holds back the chosen
    // move for that long.
    _clone = Clone::CLOSING;
    _slides.anew()->run(slideClone({}));
}

Routine MGObject_Char3dView::slideClone(Vec3 to) {
    constexpr float time = 0.1f;
    const Vec3 from = _lift->position();
    for (float share = 0; share < 1;) {
        co_await nextFrame();
        share = std::min(share + float(frames().delta) / time, 1.f);
        _lift->setPosition(from + (to - from) * engine::ease(Ease::OutQuad, share));
    }
    // Slides between panels end here too, but leave the card lifted; only one that was sent home
    // is put down.
    if (_clone == Clone::CLOSING) putDown();
}

void MGObject_Char3dView::putDown() {
    _clone = Clone::NONE;
    _lift->setPosition({});
    _lift->get<UIWidget>()->setAlpha(1);
    _stand->setScale({1, 1, 1});
}

// ---- while a capture is aimed

void MGObject_Char3dView::CreateHuntRaitoText(int percent) {
    // While the text is there, another call only gives it the new percentage.
    if (!_huntRaitoText) _huntRaitoText = MGManager::TemplateManager().make("RES_ID_MGOBJECT_HUNTRAITOTEXT", *_card);
    if (!_huntRaitoText) return;
    _huntRaitoText->setPosition({70, 20, 0}); // on its own card: above it stand the numbers of another
    _huntRaitoText->get<MGObject_HuntRaitoText>()->setParam(percent, _unit->IsNotHave());
}

void MGObject_Char3dView::DeleteHuntRaitoText() {
    if (_huntRaitoText) _huntRaitoText->destroy();
}

void MGObject_Char3dView::CreateCanNotCaptureEffect() {
    if (!_canNotCaptureEffect)
        _canNotCaptureEffect = MGManager::TemplateManager().make("RES_ID_MGOBJECT_CANNOTHUNT", *_stand);
}

void MGObject_Char3dView::DeleteCanNotCaptureEffect() {
    if (_canNotCaptureEffect) _canNotCaptureEffect->destroy();
}
