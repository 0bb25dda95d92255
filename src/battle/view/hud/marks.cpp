#include "battle/view/hud/marks.hpp"
#include "battle/view/mg_effect_manager.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/stage.hpp"
#include "engine/world.hpp"
#include <algorithm>

COMPONENT(MGObject_HuntRaitoText)
COMPONENT(MGObject_Target)
COMPONENT(MGObject_Shield)
COMPONENT(MGObject_Crystal)

static engine::UICamera* cameraOf(const Component& onStage) {
    auto* stage = onStage.object()->above<engine::UIStage>();
    return stage ? stage->camera() : nullptr;
}

static void showDigit(UISprite& sprite, const char* family, int digit, bool isShown) {
    sprite.setSprite(family + std::to_string(digit));
    sprite.object()->setActive(isShown);
}

void MGObject_HuntRaitoText::describe(Describe<MGObject_HuntRaitoText> d) {
    using Self = MGObject_HuntRaitoText;
    d.field("_num01", &Self::_num01)
        .field("_num02", &Self::_num02)
        .field("_num03", &Self::_num03)
        .field("_textText", &Self::_textText)
        .field("_anim", &Self::_anim);
}

void MGObject_HuntRaitoText::setParam(int value, bool isNotHave) {
    constexpr const char* digits = "MaingameScreen_num_04_0";
    value = std::clamp(value, 0, 999);
    const bool isHigh = value >= 100;
    showDigit(*_num01, digits, value / 100, isHigh);
    showDigit(*_num02, digits, value / 10 % 10, value >= 10);
    showDigit(*_num03, digits, value % 10, true);
    for (auto& sprite : {_num01, _num02, _num03, _textText})
        sprite->setColor(isHigh ? engine::Color{1, 0, 0, 1} : engine::Color{});
    _anim->set("HIGH", isNotHave && isHigh);
    _anim->set("NORMAL", isNotHave && !isHigh);
}

void MGObject_Target::onStart() {
    if (!targetCamera) targetCamera = cameraOf(*this);
}

// The camera still leans over the field when the mark comes, so it is followed.
void MGObject_Target::onUpdate() {
    if (targetCamera) targetCamera->face(*object());
}

void MGObject_Shield::describe(Describe<MGObject_Shield> d) {
    d.field("numberRoot", &MGObject_Shield::numberRoot)
        .field("sprShield1", &MGObject_Shield::sprShield1)
        .field("sprShield2", &MGObject_Shield::sprShield2);
}

void MGObject_Shield::setShieldNumber(int shieldNum) {
    constexpr const char* digits = "MaingameScreen_num_05_0";
    const int shown = std::clamp(shieldNum, 0, 99);
    showDigit(*sprShield1, digits, shown % 10, shown > 1);
    showDigit(*sprShield2, digits, shown / 10, shown >= 10);
    const float aside = shown >= 10 ? sprShield1->size().x * 0.36f : 0;
    sprShield1->object()->setPosition({aside, 0, 0});
    sprShield2->object()->setPosition({-aside, 0, 0});
}

void MGObject_Shield::onStart() { targetCamera = cameraOf(*this); }

void MGObject_Shield::onUpdate() {
    if (targetCamera && numberRoot) targetCamera->face(*numberRoot);
}

void MGObject_Crystal::describe(Describe<MGObject_Crystal> d) {
    d.field("_sprBefore", &MGObject_Crystal::_sprBefore)
        .field("_sprAfter", &MGObject_Crystal::_sprAfter)
        .operation("animation_CreateGetEffect", &MGObject_Crystal::animation_CreateGetEffect)
        .operation("animation_CreateFailEffect", &MGObject_Crystal::animation_CreateFailEffect);
}

void MGObject_Crystal::setSuccess(const Item& item) {
    setFail(item);
    show(_sprAfter, "_icon_get");
}

void MGObject_Crystal::setFail(const Item& item) {
    _filePath = item.FILE_PATH;
    show(_sprBefore, "_icon");
}

/// All bottles lie in one atlas. One that isn't there looks as the template's.
void MGObject_Crystal::show(Handle<UISprite> sprite, const char* ending) {
    const std::string picture = "I" + _filePath + ending;
    if (sprite && sprite->atlas() && sprite->atlas()->find(picture)) sprite->setSprite(picture);
}

void MGObject_Crystal::createEffect(const std::string& resID) {
    auto effects = object()->world()->find<MGEffectManager>();
    if (effects && !_filePath.empty()) effects->PlayEffect({}, resID, object());
}
