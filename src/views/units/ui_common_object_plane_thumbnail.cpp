/*
 * Passes a unit's thumbnail info to the picture and turns taps on it into events that carry the
 * unit.
 */
#include "views/units/ui_common_object_plane_thumbnail.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UICommonObject_PlaneThumbnail)

void UICommonObject_PlaneThumbnail::describe(Describe<UICommonObject_PlaneThumbnail> d) {
    d.field("_thumbnail", &UICommonObject_PlaneThumbnail::_thumbnail);
}

void UICommonObject_PlaneThumbnail::onCreate() {
    _thumbnail->OnClick([this](auto&) {
        if (_unit) _clicked.next(Unit(_unit));
    });
}

void UICommonObject_PlaneThumbnail::ThumbInfo(Unit unit) {
    _unit = std::move(unit);
    // With none, `_unit` is empty already, so the picture that stays no longer answers taps.
    if (_unit) _thumbnail->CharacterInfo(_unit->ThumbnailInfo);
}
