#pragma once
#include "core/records/common.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class UICommonObject_CharacterThumbnail;

/// "ジェム 50個"; one alone goes by its name.
std::string rewardText(const API_common::itemInfo&);

/// What a mastery takes or gives: a unit's thumbnail or a good's icon, and maybe a text beside it.
class UIObjectFormation_HeroMasteryItem : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectFormation_HeroMasteryItem>);
    /// None: no picture.
    void Setup(const API_common::itemInfo*, std::string text = {});

private:
    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Handle<UISprite> _sprItem;
    Handle<UILabel> _labelItemName;
};

/// Several of them in a row or a column: copies of the one below it. Are there more than it has
/// room for, they can be scrolled.
class UIObjectFormation_HeroMasteryItems : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectFormation_HeroMasteryItems>);

    // Call one of them, once.
    void ShowRewards(const List<API_common::itemInfo>&);
    void ShowCosts(const List<API_common::itemInfo>&, bool isShowOwnerInfo);

private:
    void show(const List<API_common::itemInfo>&, std::string (*textOf)(const API_common::itemInfo&));

    void makeScrollable();

    Vec2 _step;
    int _room = 1;
    Vec2 _view; ///< round its object: what is seen of more than that
};
