// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "views/units/character_thumbnail_info.hpp"

class UICommonObject_CharacterThumbnail;

/// A deck of the hero list, only to be shown.
struct SelectDeckInfo {
    int DeckID = 0;
    std::string DeckName;
    std::vector<Ref<CharacterThumbnailInfo>> CharacterInfoList;
};

struct SelectDeckInfoMapper {
    /// `units`: those that its places name.
    static SelectDeckInfo ToSelectDeckInfo(const API_unit_getHeroList::deckInfo&,
                                           const List<API_common::charaInfo>& units);
};

/// A hero's thumbnail, and one for each place of his deck.
class UIObject_SelectDeckView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_SelectDeckView>);
    void DeckInfo(const SelectDeckInfo&);

private:
    Handle<UICommonObject_CharacterThumbnail> _heroThumbnail;
    std::vector<Handle<UICommonObject_CharacterThumbnail>> _servantThumbnailList;
};
