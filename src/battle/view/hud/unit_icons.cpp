#include "battle/view/hud/unit_icons.hpp"
#include "app/hero_ornaments.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "engine/play/animator.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/sprite.hpp"
#include <fmt/format.h>

COMPONENT(MGObject_UIEnemyReserveIcon)
COMPONENT(MGObject_UISpeedIcon)
COMPONENT(MGObject_UIReserveIcon)
COMPONENT(UIObject_DragDropItem)
COMPONENT(MGObject_UISideReserveIcon)

void showPreloaded(UISprite& sprite, const std::string& resID) {
    if (auto picture = MGManager::TemplateManager().get<SpritePair>(resID)) picture->SetSprite(sprite);
}

engine::Color colorOf(int value, int base) {
    constexpr engine::Color above{1, 0.651f, 0.161f}, below{0, 1, 0.961f};
    return value > base ? above : value < base ? below : engine::Color{};
}

std::string frameNameOf(const MGChrParam& unit, bool byLevel) {
    auto& data = unit.UnitData();
    if (unit.IsHero()) return std::string("MaingameScreen_thumb_frame_00") + ornamentsOf(byLevel ? data.LEVEL : 0);
    return fmt::format("MaingameScreen_thumb_frame_{:02}", std::clamp(data.RARE_RANK / 10, 1, 5));
}

void showUnit(const MGChrParam& unit, UISprite& picture, UISprite& frame, UISprite* attribute) {
    showPreloaded(picture, "RES_ID_" + unit.ChrImgPath());
    frame.setSprite(frameNameOf(unit, attribute)); // one too small for an attribute has no room for ornaments
    if (attribute) attribute->setSprite(fmt::format("MaingameScreen_ico_attribute_{:02}", int(unit.Type())));
}

// ---- every icon

void MGObject_UIUnitIconBase::describe(Describe<MGObject_UIUnitIconBase> d) {
    d.field("_anim", &MGObject_UIUnitIconBase::_anim);
}

void MGObject_UIUnitIconBase::SetData(const MGChrParam& unit) {
    _deckId = unit.DeckID();
    _isEnemy = unit.IsEnemy();
    Init(unit);
}

MGChrParam* MGObject_UIUnitIconBase::Unit() const { return MGManager::BattleInfo().getAllChrParam(_deckId, _isEnemy); }

void MGObject_UIUnitIconBase::SetAnimation(MGDef::SPEED_ICON_ANIMATION kind) {
    static constexpr const char* _animationTable[] = {"an_MGObject_UIUnitIcon_Idle", "an_MGObject_UIUnitIcon_Start",
                                                      "an_MGObject_UIUnitIcon_Next"};
    if (_anim) _anim->play(_animationTable[int(kind)]);
}

// ---- the order of speed

void MGObject_UISpeedIcon::describe(Describe<MGObject_UISpeedIcon> d) {
    d.base<MGObject_UIUnitIconBase>()
        .field("_iconSprite", &MGObject_UISpeedIcon::_iconSprite)
        .field("_backSprite", &MGObject_UISpeedIcon::_backSprite);
}

void MGObject_UISpeedIcon::onCreate() {
    resetPosition = object()->position();
    resetScale = object()->scale();
}

void MGObject_UISpeedIcon::Init(const MGChrParam& unit) {
    constexpr engine::Color orange{1, 0.6f, 0, 1}, purple{0.844f, 0, 0.941f, 1};
    showPreloaded(*_iconSprite, "RES_ID_I" + unit.UnitData().FILE_PATH + "_SPDICON");
    _backSprite->setColor(unit.IsEnemy() ? purple : orange);
}

void MGObject_UISpeedIcon::MoveUp(const MGObject_UISpeedIcon& to) {
    slide(resetPosition, to.resetPosition, to.resetScale, 0.1f);
}

void MGObject_UISpeedIcon::Leave() { slide(resetPosition, resetPosition - Vec3{0, 90, 0}, resetScale, 0.1f); }

void MGObject_UISpeedIcon::Enter() { slide(resetPosition + Vec3{0, 55, 0}, resetPosition, resetScale, 0.2f); }

void MGObject_UISpeedIcon::resetTransform() {
    object()->setPosition(resetPosition);
    object()->setScale(resetScale);
}

void MGObject_UISpeedIcon::slide(Vec3 from, Vec3 to, Vec3 scale, float time) {
    resetTransform();
    object()->setPosition(from);
    Tween::begin(object(), "position", time, to, engine::Ease::OutQuad);
    Tween::begin(object(), "scale", time, scale, engine::Ease::OutQuad);
}

// ---- the player's bench

void MGObject_UIReserveIcon::describe(Describe<MGObject_UIReserveIcon> d) {
    d.base<MGObject_UIUnitIconBase>()
        .field("_iconSprite", &MGObject_UIReserveIcon::_iconSprite)
        .field("_iconFrame", &MGObject_UIReserveIcon::_iconFrame)
        .field("_iconAttribute", &MGObject_UIReserveIcon::_iconAttribute);
}

void MGObject_UIReserveIcon::Init(const MGChrParam& unit) {
    showUnit(unit, *_iconSprite, *_iconFrame, _iconAttribute.get());
}

void MGObject_UIReserveIcon::resetSize() { _iconSprite->object()->setScale({1, 1, 1}); }

void MGObject_UIReserveIcon::DragDropActive(bool isActive) {
    get<UIObject_DragDropItem>()->setEnabled(isActive);
    const float light = isActive ? 1 : 0.5f;
    _iconSprite->setColor({light, light, light, 1});
}

/// The icons stay where they are, and show what the bench has become.
void UIObject_DragDropItem::onDragDropRelease(Object* surface) {
    auto* dragged = get<MGObject_UIReserveIcon>();
    auto* target = surface ? surface->get<MGObject_UIReserveIcon>() : nullptr;
    if (!target || target == dragged) return;

    auto& info = MGManager::BattleInfo();
    const auto before = info.ReserveOrder(false);
    info.ReplacementChrList(dragged->DeckID(), target->DeckID(), false);
    if (info.ReserveOrder(false) == before) return;
    const MGChrParam& moved = *dragged->Unit();
    dragged->SetData(*target->Unit());
    target->SetData(moved);
}

// ---- beside the fields

void MGObject_UISideReserveIcon::describe(Describe<MGObject_UISideReserveIcon> d) {
    d.field("_mark", &MGObject_UISideReserveIcon::_mark)
        .field("_charaIcon", &MGObject_UISideReserveIcon::_charaIcon)
        .field("_frame", &MGObject_UISideReserveIcon::_frame);
}

void MGObject_UISideReserveIcon::setIconSprite(const MGChrParam& unit) {
    showUnit(unit, *_charaIcon, *_frame);
    _mark->object()->setActive(false);
    _charaIcon->object()->setActive(true);
}

void MGObject_UISideReserveIcon::showMark(bool isEnemy, const char* number) {
    _mark->setSprite(fmt::format("MaingameScreen_deco_reserve_{}_{}", isEnemy ? "enemy" : "player", number));
    _mark->object()->setActive(true);
    _charaIcon->object()->setActive(false);
}
