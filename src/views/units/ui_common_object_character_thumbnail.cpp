/*
 * Draws a unit's card and keeps it in step with the unit and the options. CharacterInfo drops what
 * the former unit was still waiting for, stores the new one, lets showParts switch the parts on or
 * off, and calls draw for the texts, tints and pictures. The pictures come through observables
 * bound to _pictures, and the unit's own picture ends the loading view. The options for what is
 * shown only call showParts, so changing them loads nothing.
 */
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/touch_area.hpp"

COMPONENT(UICommonObject_CharacterThumbnail)

using View = UICommonObject_CharacterThumbnail;

/// What the card is drawn for. It is scaled to fill its widget.
static constexpr float CARD_SIZE = 160;

void View::describe(Describe<View> d) {
    d.field("_card", &View::_card)
        .field("_emptyView", &View::_emptyView)
        .field("_dataView", &View::_dataView)
        .field("_loadingView", &View::_loadingView)
        .field("_characterSprite", &View::_characterSprite)
        .field("_frameSprite", &View::_frameSprite)
        .field("_attributeSprite", &View::_attributeSprite)
        .field("_hpBackground", &View::_hpBackground)
        .field("_skillBackground", &View::_skillBackground)
        .field("_masterySprite", &View::_masterySprite)
        .field("_hpLabel", &View::_hpLabel)
        .field("_atkLabel", &View::_atkLabel)
        .field("_chargePips", &View::_chargePips)
        .field("_spinner", &View::_spinner)
        .field("_isShowData", &View::_isShowData)
        .field("_isShowHeroMastery", &View::_isShowHeroMastery)
        .field("_isShowAttributeOnly", &View::_isShowAttributeOnly)
        .field("_isShowEmpty", &View::_isShowEmpty)
        .field("_takesTaps", &View::_takesTaps);
}

View* View::CreateThumbnail(const engine::Template& thumbnail, UIWidget& rootWidget, Options options) {
    Object* made = CreateWork(thumbnail, *rootWidget.object());
    auto* view = made->get<View>();
    if (!view) return nullptr;
    // The options are set after creation and so replace what the template said.
    view->ColliderEnabled(options.colliderEnabled);
    view->ButtonEnabled(options.buttonEnabled);
    view->IsShowData(options.isShowData);
    view->IsShowEmpty(options.isShowEmpty);
    view->IsShowAttributeOnly(options.isShowAttributeOnly);
    view->IsShowHeroMastery(options.isShowHeroMastery);
    view->MatchWidgetSize(rootWidget);
    // Each part is raised by the root's depth, which keeps their order among themselves: parts at
    // 1 and 3 in a root at 10 end at 11 and 13.
    for (auto* widget : made->all<UIWidget>()) widget->setDepth(widget->depth() + rootWidget.depth());
    return view;
}

void View::MatchWidgetSize(const UIWidget& target) {
    const Vec2 own = get<UIWidget>()->size();
    // Width and height are scaled apart, so proportions may change: a card of 200 by 200 for a
    // target of 100 by 50 gets 0.5 and 0.25. Its own size must not be 0 in either direction.
    object()->setScale({target.size().x / own.x, target.size().y / own.y, 1});
}

void View::onCreate() {
    // Kept before any unit's frame can replace it; draw puts it back for units that name no frame.
    _ownFrame = {_frameSprite->atlas(), _frameSprite->sprite()};
    const Vec2 size = get<UIWidget>()->size();
    // A widget 96 wide gives 96 / 160 = 0.6.
    _card->setScale({size.x / CARD_SIZE, size.y / CARD_SIZE, 1});
    ColliderEnabled(_takesTaps);
    showParts();
}

bool View::ColliderEnabled() const { return _takesTaps; }

void View::ColliderEnabled(bool enabled) {
    _takesTaps = enabled;
    get<UITouchArea>()->setEnabled(enabled);
}

bool View::ButtonEnabled() const { return get<UIButton>()->enabled(); }

void View::ButtonEnabled(bool enabled) {
    get<UIButton>()->setEnabled(enabled);
    // Forces the normal look after either change, so that a card without taps is not drawn as
    // disabled.
    get<UIButton>()->setState(UIButton::State::Normal);
}

void View::OnClick(std::function<void(const Info&)> handler) {
    // The unit is read at the time of the tap, not when the handler is set. The handler gets its
    // own Info, so it may change the card's unit while it still uses the one it was given.
    get<UIButton>()->clicked.set(this, [this, handler = std::move(handler)] { handler(Info(_characterInfo)); });
}

void View::CharacterInfo(Info unit) {
    // The same unit again ends here, with no new drawing; UpdateColor has to be called if only its
    // tint should change.
    if (unit == _characterInfo) return;
    // Must come before the new unit is drawn, or a late picture of the former one could land on
    // its card.
    _pictures.end();
    _characterInfo = std::move(unit);
    showParts();
    if (_characterInfo) return draw();
    showLoading(false);
    // The sprite is already hidden by showParts. Clearing it keeps the next unit from starting
    // with the old picture.
    _characterSprite->setSprite(nullptr, {});
}

void View::showParts() {
    const Info& unit = _characterInfo;
    _characterSprite->object()->setActive(bool(unit));
    // Rarities 0 to 6 have a frame; -1 or 7 hides it.
    _frameSprite->object()->setActive(unit && unit->FrameRarity >= 0 && unit->FrameRarity <= 6);
    _emptyView->setActive(!unit && _isShowEmpty);
    _dataView->setActive(unit && _isShowData);
    _attributeSprite->object()->setActive(unit && unit->Attribute != CharacterThumbnailInfo::NONE &&
                                          (_isShowData || _isShowAttributeOnly));
    // Needs all of these: a leader, a mastery level of 1 or more, and the option.
    _masterySprite->object()->setActive(unit && unit->IsLeader && unit->HeroMasteryLv >= 1 && _isShowHeroMastery);
}

void View::draw() {
    const CharacterThumbnailInfo& unit = *_characterInfo;
    _atkLabel->setText(std::to_string(unit.Atk));
    _hpLabel->setText(std::to_string(unit.HP));
    _skillBackground->object()->setActive(unit.ChargeSkillPoint > 0);
    // With 2 points the first two lamps are lit and the others go dark; more points than lamps
    // light them all.
    for (int lamp = 0; auto& pip : _chargePips) pip->object()->setActive(lamp++ < unit.ChargeSkillPoint);
    UpdateColor();

    auto show = [this](const Observable<CharacterThumbnailInfo::Picture>& pictures, Handle<UISprite> sprite) {
        // Bound to _pictures, so the next unit ends it. The sprite is captured by value, because a
        // picture may come after draw has returned.
        pictures.subscribe(&_pictures, [sprite](auto& picture) { picture->SetSprite(*sprite); });
    };
    // The sprite may still hold the former unit's frame, so the template's own is put back.
    if (unit.FrameResID().empty()) _ownFrame.SetSprite(*_frameSprite);
    show(unit.GetCacheFrameSpritePairObservable(), _frameSprite);
    show(unit.GetCacheAttributeIconSpritePairObservable(), _attributeSprite);
    show(unit.GetCacheHPBackgroundSpritePairObservable(), _hpBackground);
    if (unit.ChargeSkillPoint > 0) show(unit.GetCacheSkillBackgroundSpritePairObservable(), _skillBackground);
    if (unit.IsLeader) show(unit.GetCacheHeroMasterySpritePairObservable(), _masterySprite);

    // Comes before the subscription: if the picture is delivered at once, its showLoading(false)
    // must be the last word.
    showLoading(true);
    unit.GetCacheCharacterThumbnailSpritePairObservable().subscribe(
        &_pictures,
        [this](auto& picture) {
            picture->SetSprite(*_characterSprite);
            showLoading(false);
        },
        [this](auto&) { _spinner->object()->setActive(false); }); // none will come: the bare card stays
}

void View::showLoading(bool loading) {
    _loadingView->setActive(loading);
    // Switched on in both cases, since a failed load hides the spinner and the next one needs it
    // again.
    _spinner->object()->setActive(true);
    if (loading)
        _spinner->play();
    else
        _spinner->stop();
}

void View::UpdateColor() {
    if (ChangeCharacterColorFunction) _characterSprite->setColor(ChangeCharacterColorFunction(_characterInfo));
    // Without this function the frame, icons, labels and lamps keep the colours they have.
    if (!ChangeFrameColorFunction) return;
    const engine::Color tint = ChangeFrameColorFunction(_characterInfo);
    for (auto& sprite : {_frameSprite, _attributeSprite, _hpBackground, _skillBackground, _masterySprite})
        sprite->setColor(tint);
    for (auto& label : {_atkLabel, _hpLabel}) label->setColor(tint);
    for (auto& pip : _chargePips) pip->setColor(tint);
}

void View::TintTheFallen() {
    // Replaces any earlier function and does not redraw: a card already shown changes at its next
    // UpdateColor. A unit with 0 life turns red; one with 1, or an empty slot, gets the default
    // colour.
    ChangeCharacterColorFunction = [](const Info& unit) {
        return unit && unit->HP < 1 ? engine::Color{0.8f, 0.3f, 0.3f, 1} : engine::Color{};
    };
}
