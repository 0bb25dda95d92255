/*
 * Shows and moves one card of the menu. `show()` takes a record's common part: it greys the card,
 * loads the background and the effect's template, and keeps both loads in `_loads`. The poses and
 * `setDistance()` let the menu place the card without knowing its widgets. An effect needs both a
 * wish, `_wantsEffect`, and a loaded template, and whichever comes last starts it.
 */
#include "views/menu/ui_object_my_page_menu_cell_base.hpp"
#include "app/start/app_manager.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/texture.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <cmath>

using Cell = UIObject_MyPageMenuCellBase;
COMPONENT(UIObject_MyPageMenuCellBase)

void Cell::describe(Describe<Cell> d) {
    d.field("animator", &Cell::animator)
        .field("backgroundSprite", &Cell::backgroundSprite)
        .field("maskPanel", &Cell::maskPanel)
        .field("facePanel", &Cell::facePanel)
        .field("subTextLabel", &Cell::subTextLabel)
        .field("loadingViewObject", &Cell::loadingViewObject)
        .field("loadingCircle", &Cell::loadingCircle)
        .field("lockSprite", &Cell::lockSprite)
        .field("maskEffectRoot", &Cell::maskEffectRoot)
        .field("dailyContentObj", &Cell::dailyContentObj);
}

// ---- how it stands

Cell::Pose Cell::pose() const {
    // The position is taken in world space, since the menu moves a copy under another parent
    // towards the pose of a card elsewhere.
    return {.worldPosition = object()->worldPosition(),
            .scale = object()->scale(),
            .backgroundPosition = backgroundSprite->object()->position(),
            .backgroundScale = backgroundSprite->object()->scale(),
            .faceScale = facePanel->object()->scale(),
            .window = maskPanel->clipSize(),
            .backgroundColor = backgroundSprite->color()};
}

void Cell::setPose(const Pose& from, const Pose& to, float share) {
    // Goes in a straight line for whichever member it is given: from 1 to 2 with a share of 0.25
    // gives 1.25. A share of 1 lands on `to`.
    const auto between = [&](auto Pose::* value) { return from.*value + (to.*value - from.*value) * share; };
    object()->setWorldPosition(between(&Pose::worldPosition));
    object()->setScale(between(&Pose::scale));
    backgroundSprite->object()->setPosition(between(&Pose::backgroundPosition));
    backgroundSprite->object()->setScale(between(&Pose::backgroundScale));
    backgroundSprite->setColor(mix(from.backgroundColor, to.backgroundColor, share));
    facePanel->object()->setScale(between(&Pose::faceScale));
    maskPanel->setClip(between(&Pose::window));
}

void Cell::setFaceAlpha(float alpha) { facePanel->setAlpha(alpha); }

void Cell::setDistance(float distance, float pitch) {
    // With a pitch of 400, a card 200 away has size 0.95 and its background moves by -40; at 400
    // away the size is 0.9. Both sides shrink alike, but the pitch must not be 0.
    const float size = 1 - 0.1f * std::abs(distance / pitch);
    object()->setScale({size, size, size});
    backgroundSprite->object()->setPosition({-0.2f * distance, 0, 0});
}

void Cell::setLit(bool lit) { animator->play(lit ? "an_PvPCell_InLight" : "an_PvPCell_Wait"); }

// ---- what it shows

void Cell::SetDisabledButton(bool disabled) {
    // The old colours come back before any new greying. Without this a second disabling would
    // halve 0.5 to 0.25, and would record the grey as the original.
    for (auto& [widget, color] : std::exchange(_greyed, {}))
        if (widget) widget->setColor(color.withAlpha(widget->alpha())); // a motion may have changed that
    lockSprite->setActive(disabled);
    get<UIButton>()->setEnabled(!disabled);
    if (!disabled) return;
    grey(*backgroundSprite);
    // Widgets directly under the lock keep their colours; deeper ones are greyed, as just the
    // immediate parent is compared.
    for (auto* widget : facePanel->object()->all<UIWidget>())
        if (widget->object()->parent() != lockSprite.get()) grey(*widget);
}

void Cell::grey(UIWidget& widget) {
    _greyed.emplace_back(&widget, widget.color());
    widget.setColor(widget.color() * COL_DISNABLE);
}

void Cell::PlayMaskEffect() {
    // The wish is noted before the early return, so that a template which arrives later can still
    // start the effect. The check of `_effect` keeps a second call from making another.
    _wantsEffect = true;
    if (!MaskEffectTemplate || _effect) return;
    _effect = CreateWork(*MaskEffectTemplate, *maskEffectRoot);
    if (auto* page = object()->above<TQUIContentBase>()) page->UpdatePanelDepth();
}

void Cell::StopMaskEffect() {
    _wantsEffect = false;
    if (_effect) _effect->destroy();
}

void Cell::show(const std::string& backgroundPath, const std::string& effectPath, bool disabled) {
    // Must come before the new loads: otherwise a late picture of the record before could replace
    // the new one, and the new loads would be ended too.
    _loads.end();
    SetDisabledButton(disabled);
    loadingCircle->setActive(!backgroundPath.empty());
    if (!backgroundPath.empty())
        TQResourceManager::GetObject<Texture>(
            &_loads, AppManager::GetFilePathToResourceID(AppDefine::BG_DALVORA_BATTLE, backgroundPath),
            [this](const std::string&, std::shared_ptr<Texture> texture) {
                loadingCircle->setActive(false);
                // A failed load stops the circle but leaves the loading view standing. Once a
                // picture has come that view stays hidden, and the next record's load shows just
                // the circle over the old background.
                if (!texture) return;
                backgroundSprite->setTexture(std::move(texture));
                loadingViewObject->setActive(false);
            });
    // `exchange` stores the new path and compares the old one, so the same path keeps its template
    // and its running effect.
    if (std::exchange(_effectPath, effectPath) != effectPath) {
        MaskEffectTemplate = nullptr;
        if (_effect) _effect->destroy();
    }
    // Also asks again for an unchanged path whose load was ended above before the template came.
    if (!effectPath.empty() && !MaskEffectTemplate)
        TQResourceManager::GetObject(&_loads, "RES_ID_" + effectPath, [this](const std::string&, auto effect) {
            MaskEffectTemplate = std::move(effect);
            if (_wantsEffect) PlayMaskEffect(); // it was in the middle before its record came
        });
}

void Cell::setSubText(const std::string& text) { subTextLabel->setText(text); }

void Cell::loadTexture(const std::string& resID, UITexture& widget) {
    // The callback keeps a reference to the widget, so the widget has to live until the load is
    // done or `_loads` is ended.
    TQResourceManager::GetObject<Texture>(
        &_loads, resID, [&widget](const std::string&, auto texture) { widget.setTexture(std::move(texture)); });
}
