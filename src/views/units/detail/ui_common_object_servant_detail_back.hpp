#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "views/units/detail/servant_detail_sender.hpp"

class Tweener;
class UICommonObject_ServantDetailLevelupGauge;

/// One step of a servant's release: what it brings, and whether it is taken or next.
class UICommonObject_ServantDetailSpCell : public TQCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UICOMMONOBJECT_SERVANTDETAILSPCELL";
    static void describe(Describe<UICommonObject_ServantDetailSpCell>);

    void SetUp(const ParsedData_ServantUniq&, int index);

private:
    Handle<UISprite> _stepSprite, _iconSprite;
    Handle<UILabel> _paramLabel;
    Handle<UIWidget> _paramWidget;
    Handle<Object> _learnedMark, _nextMark;
};

/// The back of a servant's card: its story, its steps, and the soul crystals that buy one or that a spoil returns.
class UICommonObject_ServantDetailBackServant : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_ServantDetailBackServant>);

    /// Once, before `SetUp`.
    void MakeStepCells(const ParsedData_ServantUniq&, const engine::Template& cell);
    /// Draws all of it as the unit is now.
    void SetUp(const UIPageCommon_ServantDetail_Sender&, int haveDustPoint);
    void UpdateCrystalText(int haveDustPoint);

    /// Fills the gauge up to the level after the unit's.
    engine::Running PlayGauge(const ParsedData_ServantUniq&);
    /// Lights up the step that the unit has just taken.
    Routine AnimeLevelupPlay(int level);

private:
    void showLevelup(const ParsedData_ServantUniq&, int haveDustPoint);
    void showSale(const SellModeInfo&);

    Handle<UILabel> _labelNumber, _labelMainText, _labelHaveCrystal, _labelUseCrystal, _labelSellCrystal, _labelLimit;
    Handle<Object> _questionMark, _optionView, _hintView, _ownedView, _notOwnedView, _levelupView, _crystalMax,
        btPageJumpBack;
    Handle<UIWidget> _useCrystalWidget, _sellWidget;
    Handle<UIButton> btUseCrystal, btExchangeCrystal;
    Handle<Tween> _sellSway;
    Handle<Tweener> _levelupEffect;
    Handle<UIGrid> _stepGrid;
    Handle<UICommonObject_ServantDetailLevelupGauge> _backGauge;

    std::vector<Handle<UICommonObject_ServantDetailSpCell>> _steps;
};

/// The back of a hero's card: his guardian.
class UICommonObject_ServantDetailBackHero : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_ServantDetailBackHero>);

    void SetUp(const API_common::guardianInfo&);

    Handle<UITexture> GuardianTexture, BGTexture;

private:
    Handle<UILabel> _labelGuardian, _labelSkillName, _labelSkillInfo;
};

/// A unit's story, and nothing else.
class UICommonObject_ServantDetailFrontFlavor : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_ServantDetailFrontFlavor>);

    void SetUp(const ParsedData_ServantUniq&);

private:
    Handle<UILabel> _label;
};
