#include "features/quest/progress/progress_views.hpp"
#include "engine/angle.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <cmath>

COMPONENT(UIObj_LineObj)
COMPONENT(UIObject_WavePointer)
COMPONENT(UIObject_StageProgressView)
COMPONENT(UIObject_StageCrystal)
COMPONENT(UIObject_UsingPartyInfoView)

void UIObj_LineObj::describe(Describe<UIObj_LineObj> d) { d.field("lineSprite", &UIObj_LineObj::lineSprite); }

void UIObj_LineObj::setLinePosition(Vec3 from, Vec3 to) {
    const Vec3 way = to - from;
    lineSprite->setSize({std::hypot(way.x, way.y), lineSprite->size().y});
    object()->setRotation({0, 0, engine::degreesOf(std::atan2(way.y, way.x))});
    object()->setPosition((from + to) * 0.5f);
}

void UIObject_WavePointer::describe(Describe<UIObject_WavePointer> d) {
    d.field("_captureTargetSprite", &UIObject_WavePointer::_captureTargetSprite)
        .field("_battleSign", &UIObject_WavePointer::_battleSign)
        .field("_wonMark", &UIObject_WavePointer::_wonMark);
}

void UIObject_WavePointer::WaveInfo(const StageProgressInfo::WaveInfo& wave, bool isWon) {
    _captureTargetSprite->object()->setActive(!wave.CaptureTargetResID.empty());
    showPicture(*_captureTargetSprite, wave.CaptureTargetResID);
    _battleSign->setActive(wave.CaptureTargetResID.empty());
    _wonMark->setActive(isWon);
}

void UIObject_StageProgressView::describe(Describe<UIObject_StageProgressView> d) {
    using View = UIObject_StageProgressView;
    d.field("_pointerRoot", &View::_pointerRoot)
        .field("_fieldWidth", &View::_fieldWidth)
        .field("_pointerTemplate", &View::_pointerTemplate)
        .field("_lineTemplate", &View::_lineTemplate)
        .field("_cursor", &View::_cursor);
}

void UIObject_StageProgressView::Show(const StageProgressInfo& progress) {
    const auto& waves = progress.WaveInfoList;
    auto placeOf = [&](std::size_t i) {
        return Vec3{((float(i) + 0.5f) / float(waves.size()) - 0.5f) * _fieldWidth, 0, 0};
    };
    auto copy = [&](const Object& hidden, Vec3 place) {
        Object* made = CreateWork(hidden, *_pointerRoot, place);
        made->setActive(true);
        return made;
    };
    for (std::size_t i = 1; i < waves.size(); ++i)
        copy(*_lineTemplate, {})->get<UIObj_LineObj>()->setLinePosition(placeOf(i - 1), placeOf(i));

    _cursor->setActive(bool(progress.CurrentWaveID));
    bool isWon = bool(progress.CurrentWaveID); // all before the next one
    for (std::size_t i = 0; i < waves.size(); ++i) {
        Object* stone = copy(*_pointerTemplate, placeOf(i));
        const bool isNext = waves[i].WaveID == progress.CurrentWaveID;
        if (isNext) _cursor->setWorldPosition(stone->worldPosition());
        stone->get<UIObject_WavePointer>()->WaveInfo(waves[i], isWon = isWon && !isNext);
    }
}

void UIObject_StageCrystal::describe(Describe<UIObject_StageCrystal> d) {
    d.field("_sprCrystal", &UIObject_StageCrystal::_sprCrystal).field("_label", &UIObject_StageCrystal::_label);
}

void UIObject_StageCrystal::SetSuccessCrystal() {
    _label->object()->setActive(true);
    _sprCrystal->setSprite("CommonUI_ico_crystal_get_01");
}

void UIObject_StageCrystal::SetFailedCrystal() { _sprCrystal->setColor({0.4f, 0.4f, 0.4f, 1}); }

void UIObject_UsingPartyInfoView::describe(Describe<UIObject_UsingPartyInfoView> d) {
    using View = UIObject_UsingPartyInfoView;
    d.field("_partyNameLabel", &View::_partyNameLabel)
        .field("_heroThumbnail", &View::_heroThumbnail)
        .field("_unitThumbnailList", &View::_unitThumbnailList);
}

void UIObject_UsingPartyInfoView::PartyInfo(const StageProgressInfo::PartyInfo& party) {
    _partyNameLabel->setText(party.HeroName);
    for (auto& unit : party.CharacterInfoList) {
        const int slot = unit->DeckOrder - 2;
        if (unit->IsLeader)
            _heroThumbnail->CharacterInfo(unit);
        else if (slot >= 0 && slot < std::ssize(_unitThumbnailList)) {
            _unitThumbnailList[slot]->TintTheFallen();
            _unitThumbnailList[slot]->CharacterInfo(unit);
        }
    }
}
