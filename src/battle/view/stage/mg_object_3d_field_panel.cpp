/*
 * Runs one panel of the field: its slab, the circle painted on it, the frame for a lifted card and
 * its item. setUp must come before setFloorMdl, which picks sprites by the place. Setters for
 * paint and movability store a wish, and shine, called once a frame, moves the fades towards it
 * and writes them to the sprites. Items and slab motions go their own way beside that.
 */
#include "battle/view/stage/mg_object_3d_field_panel.hpp"
#include "battle/view/mg_effect_manager.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/sprite.hpp"
#include <cmath>

COMPONENT(MGObject_3dFieldPanel)

namespace {

/// The colour of a side's circle, alight.
constexpr engine::Color OWN_LIGHT{1, 0.94f, 0.66f}, ENEMY_LIGHT{0.94f, 0.83f, 1};

/// What is clear isn't drawn at all.
void fade(UIWidget& quad, float alpha) {
    // Flicker can push the product above 1, so it is held there.
    quad.setAlpha(std::min(alpha, 1.f));
    quad.object()->setActive(alpha > 0);
}

} // namespace

void MGObject_3dFieldPanel::describe(Describe<MGObject_3dFieldPanel> d) {
    using T = MGObject_3dFieldPanel;
    d.field("slab", &T::_slab).field("slabSprite", &T::_slabSprite).field("animator", &T::_animator);
}

void MGObject_3dFieldPanel::setUp(FieldPlace place, engine::Color light) {
    _place = place;
    object()->setPosition(place.position());
    _slabSprite->object()->setScale({1, place.depth() / FieldPlace::WIDTH, 1});
    _slabSprite->setSprite(place.isEnemy ? "battle-floor-foe" : "battle-floor-own");
    _slabSprite->setColor(light);
}

void MGObject_3dFieldPanel::setFloorMdl(const engine::Template& model) {
    // The former model's parts go with it, so the handles below are all fetched anew. The model
    // must contain each of the four names.
    if (_model) _model->destroy();
    _model = model.make(*_slabSprite->object());
    auto part = [this](const char* name) { return Handle(_model->find(name))->get<UISprite>(); };
    _magic = part("objMagic1");
    _magicGlow = part("objMagicGlow1");
    _glow = part("objGlow1");
    _movable = part("objMovable1");
    // Both circles stand upright for the player.
    const std::string piece = std::to_string(_place.isEnemy ? 8 - _place.index : _place.index);
    // The enemy's pieces are counted from the other end, which turns the circle by half: index 2
    // takes piece 6, and 4 stays 4.
    _magic->setSprite("battle-floor-dull-" + piece);
    _magicGlow->setSprite("battle-floor-lit-" + piece);
    _magicGlow->setColor(_place.isEnemy ? ENEMY_LIGHT : OWN_LIGHT);
    _glow->setSprite(_place.isEnemy ? "battle-floor-paint-foe" : "battle-floor-paint-own");
    // Zero seconds move no fade and so play no sound; this just gives the new sprites the current
    // brightness.
    shine(0, {1, 1});
}

void MGObject_3dFieldPanel::setRide(bool isRide, bool atOnce) {
    _isRide = isRide;
    // Jumps to the end of the fade. shine then sees no step away from 0 or down to it, so no sound
    // is played.
    if (atOnce) _glowFade = isRide;
}

void MGObject_3dFieldPanel::shine(float seconds, Flicker flicker) {
    if (!_model) return;
    const float before = _glowFade;
    // Two a second: painting takes half a second to light up fully, and as long to go out.
    _glowFade = std::clamp(_glowFade + (_isRide ? 2 : -2) * seconds, 0.f, 1.f);
    // The same sound is played once a frame, however many panels ask for it.
    if (before == 0 && _glowFade > 0) MGManager::PlaySound("RES_ID_SE_GUARDIAN_MAGICSQUARE_ADD");
    // Heard in the one frame in which the light reaches 0, not when it begins to fade.
    if (before > 0 && _glowFade == 0) MGManager::PlaySound("RES_ID_SE_GUARDIAN_MAGICSQUARE_VANISHING");
    fade(*_glow, _glowFade * flicker.glow);
    fade(*_magicGlow, _glowFade * flicker.magic);
    // The dull circle gives way as the lit one comes: 0.3 unpainted, 0.15 halfway, gone when fully
    // lit.
    fade(*_magic, 0.3f * (1 - _glowFade));

    // The frame comes within 0.1 s and goes a little faster, in about 0.08 s.
    _movableFade = std::clamp(_movableFade + (_isMovable ? 10 : -13) * seconds, 0.f, 1.f);
    // The clock stands at 0 while the frame is hidden, so its pulse starts from the same point
    // each time. At full fade the alpha swings between 0.72 and 1.
    _movableTime = _movableFade > 0 ? _movableTime + seconds : 0;
    fade(*_movable, _movableFade * (0.86f + 0.14f * std::sin(10 * _movableTime)));
}

void MGObject_3dFieldPanel::SetCurrentItem(Item item, bool atOnce) {
    // Setting the item that already lies there keeps it, without a new fall, effect or sound.
    if (item == getItem()) return;
    deleteItem();
    Object* made = item ? MGManager::TemplateManager().make("RES_ID_MGOBJECT_3DITEM", MGManager::Obj3dRoot()) : nullptr;
    // Without an item the work ends here, with the old one removed.
    if (!made) return;
    made->setPosition(_place.position());
    _itemScr = made->get<MGObject_3dItem>();
    // The item is moved from here, so it can't be used below.
    _itemScr->show(std::move(item), atOnce);
    MGManager::EffectManager().PlayEffect(_place.position(), "RES_ID_EF4001", &MGManager::Obj3dRoot());
    MGManager::PlaySound("RES_ID_SE_BATTLE_ITEM_ADVENT");
}

void MGObject_3dFieldPanel::deleteItem() {
    if (_itemScr) _itemScr->object()->destroy();
}

void MGObject_3dFieldPanel::play(std::string state, float delay, bool isEntry) {
    _waits.anew()->run(playAfter(std::move(state), delay, isEntry));
}

Routine MGObject_3dFieldPanel::playAfter(std::string state, float delay, bool isEntry) {
    // An entering slab is hidden during the wait; any other stays in view until its motion starts.
    _slab->setActive(!isEntry);
    co_await seconds(delay);
    _slab->setActive(true);
    _animator->restart(state);
}
