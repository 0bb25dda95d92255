#include "features/formation/deck/ui_object_select_deck_view.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UIObject_SelectDeckView)

SelectDeckInfo SelectDeckInfoMapper::ToSelectDeckInfo(const API_unit_getHeroList::deckInfo& deck,
                                                      const List<API_common::charaInfo>& units) {
    SelectDeckInfo info{deck.DECK_CODE, deck.DECK_NAME, {}};
    for (auto& place : deck.CHARA_INFO_LIST)
        info.CharacterInfoList.push_back(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*place, units));
    return info;
}

void UIObject_SelectDeckView::describe(Describe<UIObject_SelectDeckView> d) {
    using T = UIObject_SelectDeckView;
    d.field("_heroThumbnail", &T::_heroThumbnail).field("_servantThumbnailList", &T::_servantThumbnailList);
}

void UIObject_SelectDeckView::DeckInfo(const SelectDeckInfo& deck) {
    _heroThumbnail->CharacterInfo(nullptr);
    for (auto& thumbnail : _servantThumbnailList) thumbnail->CharacterInfo(nullptr);
    for (auto& unit : deck.CharacterInfoList)
        if (unit->IsLeader)
            _heroThumbnail->CharacterInfo(unit);
        else if (const auto place = std::size_t(unit->DeckOrder - 2); place < _servantThumbnailList.size())
            _servantThumbnailList[place]->CharacterInfo(unit);
}
