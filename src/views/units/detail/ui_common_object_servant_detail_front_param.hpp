#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "views/units/detail/servant_detail_sender.hpp"

class Tweener;
class UICommonObject_ServantDetailLevelupGauge;
class UIObjectCommon_SkinCell;

/// The front of a unit's card: picture, name, values and skills, or in their place its skins.
class UICommonObject_ServantDetailFrontParam : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_ServantDetailFrontParam>);

    /// Draws all of it as the unit is now.
    void SetUp(const UIPageCommon_ServantDetail_Sender&);
    /// Gives it a list of skins, if the sender wants one and the unit has any. Once, before `SetUp`.
    void SetUpSkins(const UIPageCommon_ServantDetail_Sender&, const engine::Template& cell);
    void switchSkinUIEnabled(bool enabled);
    /// Brings the look in which it is shown into the middle.
    void CenterOnShownSkin(bool atOnce);
    void setUpLockonButton(int lockFlg);

    /// Shows how the unit was before this gain, and then lets the gauge fill and the values rise.
    void ShowBefore(Ref<API_common::getUnitResult>);
    engine::Running PlayGain(const API_common::getUnitResult&);

    Handle<UITexture> MainTexture, BackTexture;
    Handle<UIPanel> MainTextureMask;

private:
    void SetParam(int hp, int atk, int spd);
    void showHero(const ParsedData_ServantUniq&);
    void showServant(const ParsedData_ServantUniq&);
    void showSkills(const ParsedData_ServantUniq&);
    void setCurrentSkin(const UIPageCommon_ServantDetail_Sender&);
    void PlayLevelupAnimationFront(int hp, int atk, int spd);

    Handle<UILabel> _labelName, _labelHp, _labelAtk, _labelSpeed;
    Handle<UILabel> _labelCharge, _labelSkill, _labelAbility1, _labelAbility2, _labelCost, _labelType;
    std::vector<Handle<Object>> _skillHeadings, _skillLines; ///< the lines lie between two skills
    Handle<UILabel> _labelCostMax, _labelGreatAffinity, _labelGoodAffinity, _labelFineAffinity, _labelAffinity;
    Handle<UISprite> _attributeSprite, _rareSprite, _rareIcon, _masterySprite, _ownerSprite, _lockSprite;
    Handle<Object> _statusView, _heroRoot, _servantRoot, _chargeIcon, _mixParticle;
    Handle<UIGrid> _chargeGrid;
    Handle<UICommonObject_ServantDetailLevelupGauge> _gauge;
    Handle<Tweener> _plusHp, _plusAtk, _plusSpeed;
    Handle<Object> btLockon, btSearch, btnBBS, btFullImage, btPageJumpFront, btFrontToBack, _heroTurn, _servantTurn;

    Handle<Object> _skinView, btShowSkinList, btShowStatus;
    Handle<UIButton> btDefaultSkin;
    Handle<UICenterOnChild> _skinCenter;

    std::vector<Handle<UIObjectCommon_SkinCell>> _skinCellList;
    Handle<Object> _shownCell;
    bool _isShowSkinListFirst = false;
};
