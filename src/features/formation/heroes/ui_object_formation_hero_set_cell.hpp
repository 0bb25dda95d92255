#pragma once
#include "core/widgets.hpp"
#include "features/formation/formation_info.hpp"
#include "pages/tq_ui_content_base.hpp"

class UICommonObject_CharacterThumbnail;
class UIObject_DeckBar;
class UIObject_HeroAffinityView;
class UIObjectFormation_ButtonOnOff;
class UIObjectFormation_HeroMasteryItems;

/// One hero, a page wide: his picture, his mastery and the deck that he uses; or how he is found.
class UIObjectFormation_HeroSetCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectFormation_HeroSetCell>);

    /// Call it once.
    void SetUp(Handle<TQUIContentBase> page, const FormationInfo&, Ref<ParsedData_PartyData>);
    /// He or a servant of his may have grown, or changed his look.
    void Refresh();
    void setMainDeshiInfo(bool playsHisDeck);

    const Ref<ParsedData_ServantUniq>& TargetHeroData() const { return _party->heroParam(); }
    int HeroID() const { return TargetHeroData()->Code(); }

    /// For the page's `UIButtonClicked`: does what one of its buttons asks, but for "btDeshi".
    void TakeClick(const UIButton&);
    void OnClickLevelup();

private:
    void setupMasteryView(bool isEnabled);
    void setupDeckInfo();

    Handle<UITexture> _mainTexture;
    Handle<UILabel> _labelHeroName, _labelHintText, _labelLevelupTask, _labelGaugeRate, _labelHeroCost,
        _labelHeroMember;
    Handle<UISprite> _sprMasteryLevel;
    Handle<UIObject_HeroAffinityView> _affinityView;
    Handle<Object> _objInfoView, _objHintView, _objMasteryView, _objMasteryLevelMaxView, _objMasteryDisabledView;
    Handle<UIProgressBar> _masteryTaskGaugeSlider;
    Handle<UIObjectFormation_HeroMasteryItems> _levelupCosts, _levelupRewards;
    Handle<Object> _labelNoCost;
    Handle<UIButton> _btLevelUp;
    Handle<UIObjectFormation_ButtonOnOff> _btDeshi;
    Handle<UIObject_DeckBar> _deckBar;
    Handle<Object> _members;

    Handle<TQUIContentBase> _page;
    Ref<ParsedData_PartyData> _party;
    Ref<API_common::heroLevelUpInfo> _levelUp;
    std::string _shownPath; ///< of the picture
};
