#include "ui/mask/ui_mask_object_widget_pickup_frame.hpp"
#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/world.hpp"
#include "resources/tweens/tweener.hpp"
#include <algorithm>
#include <cmath>
#include <utility>

COMPONENT(UIMaskObject_WidgetPickupFrame)
using Frame = UIMaskObject_WidgetPickupFrame;

constexpr float rim = 10;    // by which the frame stands out on each side
constexpr float far = 2'000; // beyond the page, wherever the frame lies

void Frame::describe(Describe<Frame> d) {
    d.field("_myWidget", &Frame::_myWidget)
        .field("_shades", &Frame::_shades)
        .field("_hand", &Frame::_hand)
        .field("_tweener", &Frame::_tweener)
        .operation("OnTouchButton", &Frame::OnTouchButton);
}

void Frame::onStart() {
    if (!_tweener->IsPlaying("Hide")) _tweener->Play("Show");
    object()->world()->layout.subscribe(this, [this] { follow(); }); // after the widget has moved
}

void Frame::SetTargetWidget(engine::UIWidget& widget, bool isInput, bool isMask) {
    _targetWidget = &widget;
    follow();
    ReUse(isInput, isMask);
}

void Frame::SetTargetPosition(Vec2 position, Vec2 size, bool isInput, bool isMask) {
    _targetWidget = {};
    object()->setPosition({position.x, position.y, 0});
    resize({std::trunc(size.x), std::trunc(size.y)});
    ReUse(isInput, isMask);
}

void Frame::ReUse(bool isInput, bool isMask) {
    for (auto* area : object()->all<engine::UITouchArea>()) area->setEnabled(isInput || isMask);
    if (isMask) _myWidget->get<engine::UITouchArea>()->setEnabled(false);
    _hand->setActive(isInput || isMask);
    _isInputed = false;
}

void Frame::OnTouchButton() {
    if (std::exchange(_isInputed, true) || !_targetWidget) return;
    if (auto* button = _targetWidget->get<engine::UIButton>()) AppSound::PlaySE(*button);
}

void Frame::follow() {
    if (!_targetWidget) return;
    const engine::Rect box = _targetWidget->box();
    const Vec3 at = _targetWidget->object()->worldPosition(), scale = _targetWidget->object()->worldScale();
    object()->setWorldPosition(
        {at.x + (box.x + box.width / 2) * scale.x, at.y + (box.y + box.height / 2) * scale.y, at.z});
    resize({std::abs(box.width * scale.x) + 2 * rim, std::abs(box.height * scale.y) + 2 * rim});
}

void Frame::resize(Vec2 size) {
    _myWidget->setSize(size);
    // The shades come up to the line of light, so that no neighbour of the widget can be tapped.
    const float x = std::max(1.f, size.x / 2 - rim), y = std::max(1.f, size.y / 2 - rim);
    const struct {
        Vec3 place;
        Vec2 size;
    } shades[] = {{{0, y + far / 2, 0}, {2 * far, far}},
                  {{0, -y - far / 2, 0}, {2 * far, far}},
                  {{-x - far / 2, 0, 0}, {far, 2 * y}},
                  {{x + far / 2, 0, 0}, {far, 2 * y}}};
    for (std::size_t i = 0; i < std::size(shades); ++i) {
        _shades.at(i)->object()->setPosition(shades[i].place);
        _shades[i]->setSize(shades[i].size);
    }
    // The hand comes from the lower right, unless it would leave the page there.
    const Vec3 at = object()->worldPosition();
    const float across = at.x + x * 0.6f > 220 ? -1 : 1, down = at.y - y < -460 ? -1 : 1;
    _hand->setScale({across, down, 1});
    _hand->setPosition({across * x * 0.6f, -down * y * 0.6f, 0});
}

void Frame::Delete() {
    ReUse(false, false);
    run(hide());
}

Routine Frame::hide() {
    _tweener->Stop("Show");
    _tweener->Play("Hide");
    co_await until([this] { return !_tweener->IsPlaying("Hide") || !object()->activeInTree(); });
    object()->destroy();
}
