#include "features/quest/maps/ui_object_quest_cell.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "ui/picture.hpp"

COMPONENT(UIObject_QuestCell)

using Cell = UIObject_QuestCell;

void Cell::describe(Describe<Cell> d) {
    d.field("_frameSprite", &Cell::_frameSprite)
        .field("_questSprite", &Cell::_questSprite)
        .field("_backgroundTexture", &Cell::_backgroundTexture)
        .field("_characterTexture", &Cell::_characterTexture)
        .field("_nameLabel", &Cell::_nameLabel)
        .field("_limitLabel", &Cell::_limitLabel)
        .field("_conditionsLabel", &Cell::_conditionsLabel)
        .field("_limitDisplayObject", &Cell::_limitDisplayObject)
        .field("_lockObjectRoot", &Cell::_lockObjectRoot)
        .field("_loadingViewObject", &Cell::_loadingViewObject);
}

void Cell::Show(SelectQuestInfo& map) {
    _shown.end();
    _nameLabel->setText(map.QuestName);
    _conditionsLabel->setText(map.ConditionsText);
    _lockObjectRoot->setActive(!map.IsUnlook);
    _questSprite->object()->setActive(!map.IconResID.empty());
    if (!map.IconResID.empty()) _questSprite->setSprite(map.IconResID);
    _limitDisplayObject->setActive(bool(map.EndTime));
    if (map.EndTime) _shown.run(countDown(Item()));
    showPicture(*_frameSprite, map.FrameResID);
    _shown.run(showPictures(Item()));
}

void Cell::ShowConditions() { _conditionsLabel->setText(Item()->ConditionsText); }

Routine Cell::showPictures(Ref<SelectQuestInfo> map) {
    const std::pair<Handle<UITexture>, std::string> pictures[] = {{_backgroundTexture, map->BackgroundResID},
                                                                  {_characterTexture, map->CharacterResID}};
    _loadingViewObject->setActive(true);
    for (auto& [widget, resID] : pictures) {
        widget->setTexture(nullptr);
        if (!resID.empty()) _loader.Request<Texture>(resID);
    }
    co_await _loader.LoadWait();
    for (auto& [widget, resID] : pictures)
        if (_loader.IsLoaded(resID)) widget->setTexture(_loader.Get<Texture>(resID));
    _loadingViewObject->setActive(false);
}

Routine Cell::countDown(Ref<SelectQuestInfo> map) {
    while (const int left = *map->RemainTime()) {
        _limitLabel->setText(
            formatText(WORD_LIST::QUEST_UI_LIMIT_TIME, left / 86'400, left / 3'600 % 24, left / 60 % 60, left % 60));
        co_await seconds(0.5);
    }
    _limitLabel->setText(WORD_LIST::SHOP_UI_EXPIRATION);
}
