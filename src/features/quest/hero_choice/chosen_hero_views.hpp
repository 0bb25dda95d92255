#pragma once
#include "core/records/unit.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

// The two parts that show who is chosen. Each changes with its motions "out" and "in". No hero: it is left to the lot.

/// His name and mastery, his deck, and what his next level asks.
class UIPageObject_CharacterSelectHeader : public TQCustomBehaviour {
public:
    static void describe(Describe<UIPageObject_CharacterSelectHeader>);
    void ChangeHero(Ref<API_common::charaInfo> hero, Ref<API_unit_getHeroList::result> all);

private:
    void ChangeName(const API_common::charaInfo*, const API_unit_getHeroList::result&);

    Handle<UILabel> _labelDeckName, _jpNameLabel, _usNameLabel, _conditionsLabel;
    std::vector<Handle<UILabel>> _labelAttributes; ///< stone, scissors, paper
    Handle<Object> _heroObject, _randomObject, _conditionsObject, _ownDeck, _lentDeck;
    Handle<UISprite> _levelSprite;
    Scope _changing{this};
};

/// His figure. He says a word as he comes.
class UIPageObject_CharacterSelectTexture : public TQCustomBehaviour {
public:
    static void describe(Describe<UIPageObject_CharacterSelectTexture>);
    static std::string ResIDOf(const API_common::charaInfo& hero) { return "RES_ID_I" + hero.FILE_PATH + "_CUTIN"; }
    void ChangeHero(Ref<API_common::charaInfo> hero);

private:
    void ChangeTexture(const API_common::charaInfo*);

    Handle<UITexture> _charaTexture;
    Handle<Object> _randamSprite;
    Scope _changing{this};
};
