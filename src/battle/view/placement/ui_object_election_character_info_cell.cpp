/*
 * Shows one unit in a cell, or the empty look when there is none, with each part set on every call
 * so that nothing of the previous unit stays.
 */
#include "battle/view/placement/ui_object_election_character_info_cell.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"

COMPONENT(UIObject_ElectionCharacterInfoCell)

using Cell = UIObject_ElectionCharacterInfoCell;

void Cell::describe(Describe<Cell> d) {
    d.field("_emptyObject", &Cell::_emptyObject)
        .field("_characterThumbnailSprite", &Cell::_characterThumbnailSprite)
        .field("_hpLabel", &Cell::_hpLabel)
        .field("_atkLabel", &Cell::_atkLabel)
        .field("_skillPointSpriteList", &Cell::_skillPointSpriteList);
}

void Cell::CharacterInfo(Ref<ElectionCharacterInfo> unit) {
    _characterInfo = unit;
    _emptyObject->setActive(!unit);
    showPicture(*_characterThumbnailSprite, unit ? unit->CharacterThumbnailResID : "");
    // A unit's labels get a question mark, not its numbers, and the lamps all go on or off
    // together.
    for (auto& label : {_hpLabel, _atkLabel}) label->setText(unit ? "?" : "");
    for (auto& lamp : _skillPointSpriteList) lamp->object()->setActive(bool(unit));
}
