#pragma once
#include "core/records/battle.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// A hero among those to choose from, with what this battle says of him.
class UIObject_CharacterSelectCell : public TQCustomBehaviour {
public:
    using SELECT_DIV = API_battle_getStageInfo::SELECT_DIV;

    static void describe(Describe<UIObject_CharacterSelectCell>);

    /// Until then it is hidden. `subText` stands on a tag, unless it is empty.
    void SetUp(Ref<API_common::charaInfo> hero, SELECT_DIV, const std::string& subText);

    const Ref<API_common::charaInfo>& CharaData() const { return _charaData; }
    SELECT_DIV SelectDiv() const { return _selectDiv; }
    /// May he lead, by choice or by lot?
    bool IsUsable() const { return _selectDiv == SELECT_DIV::SELECT || _selectDiv == SELECT_DIV::RANDOM; }
    /// His main deck as the server had it: the one that a lot gives him.
    int FirstSelectDeck() const { return _firstSelectDeck; }

private:
    Handle<UISprite> _characterSprite;
    Handle<Object> _lockSprite, _randomSprite;
    Handle<UILabel> _subLabel;
    Ref<API_common::charaInfo> _charaData;
    SELECT_DIV _selectDiv{};
    int _firstSelectDeck = 0;
};
