#include "battle/view/stage/mg_object_3d_field_panel.hpp"
#include "battle/view/mg_effect_manager.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "engine/io/random.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include <cmath>

COMPONENT(MGObject_3dFieldPanel)

namespace {

// The cells of the floor's sheet, eight to a row. Each circle has nine, as they are seen from the player's side.
constexpr int OWN_LIT = 0, ENEMY_LIT = 9, UNLIT = 18, OWN_PAINT = 32, ENEMY_PAINT = 33;

UITexture* showCell(Object& model, const char* name, int cell) {
    auto* quad = Handle(model.find(name))->get<UITexture>();
    quad->setUvRect({float(cell % 8) / 8, float(7 - cell / 8) / 8, 1 / 8.f, 1 / 8.f});
    return quad;
}

/// What is clear isn't drawn at all.
void fade(UIWidget& quad, float alpha) {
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
    _slabSprite->setSprite(place.isEnemy ? "t-floor-foe" : "t-floor-own");
    _slabSprite->setColor(_slabSprite->color() * light);
}

void MGObject_3dFieldPanel::setFloorMdl(const engine::Template& model) {
    if (_model) _model->destroy();
    _model = model.make(*_slabSprite->object());
    const int piece = _place.isEnemy ? 8 - _place.index : _place.index;
    _magic = showCell(*_model, "objMagic1", UNLIT + piece);
    _magicGlow = showCell(*_model, "objMagicGlow1", (_place.isEnemy ? ENEMY_LIT : OWN_LIT) + piece);
    _glow = showCell(*_model, "objGlow1", _place.isEnemy ? ENEMY_PAINT : OWN_PAINT);
    _movable = Handle(_model->find("objMovable1"))->get<UITexture>();
    // No two sheets of paper have the same fibres.
    Handle(_model->find("objMain1"))->get<UITexture>()->setUvRect({engine::randomFloat(), engine::randomFloat(), 1, 1});
    shine(0, {1, 1});
}

void MGObject_3dFieldPanel::setRide(bool isRide, bool atOnce) {
    _isRide = isRide;
    if (atOnce) _glowFade = isRide;
}

void MGObject_3dFieldPanel::shine(float seconds, Flicker flicker) {
    if (!_model) return;
    const float before = _glowFade;
    _glowFade = std::clamp(_glowFade + (_isRide ? 2 : -2) * seconds, 0.f, 1.f);
    // The same sound is played once a frame, however many panels ask for it.
    if (before == 0 && _glowFade > 0) MGManager::PlaySound("RES_ID_SE_GUARDIAN_MAGICSQUARE_ADD");
    if (before > 0 && _glowFade == 0) MGManager::PlaySound("RES_ID_SE_GUARDIAN_MAGICSQUARE_VANISHING");
    fade(*_glow, _glowFade * flicker.glow);
    fade(*_magicGlow, _glowFade * flicker.magic);
    fade(*_magic, 0.3f * (1 - _glowFade));

    _movableFade = std::clamp(_movableFade + (_isMovable ? 10 : -13) * seconds, 0.f, 1.f);
    _movableTime = _movableFade > 0 ? _movableTime + seconds : 0;
    fade(*_movable, _movableFade * (0.8f + 0.2f * std::sin(10 * _movableTime)));
}

void MGObject_3dFieldPanel::SetCurrentItem(Item item, bool atOnce) {
    if (item == _item) return;
    if (_itemObj) _itemObj->destroy();
    _item = std::move(item);
    if (!_item) return;

    auto& templates = MGManager::TemplateManager();
    _itemObj = templates.make("RES_ID_MGOBJECT_3DITEM", MGManager::Obj3dRoot());
    if (!_itemObj) return;
    _itemObj->setPosition(_place.position());
    auto* sprite = _itemObj->below<UISprite>();
    sprite->setDepth(depthAt(_place.position()) - 1);
    if (auto picture = templates.get<Sprite>("RES_ID_ENGINE_SPRITE_I" + _item->FILE_PATH + "_ICON"))
        picture->SetSprite(*sprite);
    _itemObj->get<Animator>()->restart(atOnce ? "Lies" : "Falls");
    MGManager::EffectManager().PlayEffect(_place.position(), "RES_ID_EF4001", &MGManager::Obj3dRoot());
    MGManager::PlaySound("RES_ID_SE_BATTLE_ITEM_ADVENT");
}

void MGObject_3dFieldPanel::play(std::string state, float delay, bool isEntry) {
    _waits.anew()->run(playAfter(std::move(state), delay, isEntry));
}

Routine MGObject_3dFieldPanel::playAfter(std::string state, float delay, bool isEntry) {
    _slab->setActive(!isEntry);
    co_await seconds(delay);
    _slab->setActive(true);
    _animator->restart(state);
}
