#include "features/quest/hero_choice/ui_object_character_select_cell.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "ui/picture.hpp"

COMPONENT(UIObject_CharacterSelectCell)

using Cell = UIObject_CharacterSelectCell;

void Cell::describe(Describe<Cell> d) {
    d.field("_characterSprite", &Cell::_characterSprite)
        .field("_lockSprite", &Cell::_lockSprite)
        .field("_randomSprite", &Cell::_randomSprite)
        .field("_subLabel", &Cell::_subLabel);
}

void Cell::SetUp(Ref<API_common::charaInfo> hero, SELECT_DIV div, const std::string& subText) {
    using enum API_battle_getStageInfo::SELECT_DIV;
    _charaData = std::move(hero);
    _selectDiv = div;
    _firstSelectDeck = _charaData->MAIN_DECK_CODE;

    object()->setActive(true);
    showPicture(*_characterSprite, "RES_ID_I" + _charaData->FILE_PATH + "_SELICON");
    if (div >= NOTHING) _characterSprite->setColor({0.4f, 0.4f, 0.45f, 1});
    _lockSprite->setActive(div == NO_SELECT || div == NOTHING_NOSELECT);
    _randomSprite->setActive(div == RANDOM || div == RANDOM_NOTHING);
    _subLabel->setText(subText);
    _subLabel->object()->parent()->setActive(!subText.empty());
    get<UIButton>()->setEnabled(div == SELECT || div == UNNAMED);
}
