#pragma once
#include "core/records/battle.hpp"
#include "core/widgets.hpp"
#include "resources/tweens/tq_tween_calculator.hpp"
#include "ui/ui_animator_page_app_base.hpp"

struct UnitExpGain;
class MovieObject_ResultBack;
class UICommonObject_CharacterThumbnail;
class UIListView;

/// Has the server hand out the experience of the last battle, and counts it up.
class UIPageCommon_GetExp : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_GETEXP";
    /// Where it leads: to the quests' maps, home, or to the page below.
    enum class DISP_MODE { QUEST, PVP, OTHER };

    /// Without one it leads to the page below.
    struct Sender : SenderBase {
        DISP_MODE DispMode = DISP_MODE::OTHER;
        int ShowTargetQuestID = 0, OpenQuestMapDivGroup = 0;
    };

    static void describe(Describe<UIPageCommon_GetExp>);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void OnShowEnd() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

private:
    using Bonus = API_battle_addUnitExp::bonusInfo;

    bool hasNothingToShow() const { return !_result || _result->actionDisabledFlg; }
    bool isNoBonus() const;
    void setupHeroView(const API_battle_addUnitExp::heroResultInfo&);
    void setupMasteryGauge(float current);
    int setupAffinityGauge(const Bonus&, float rate);
    void showButtons(bool mayClose);
    void quitPage();

    Routine countUp();
    Routine countMastery(Ref<API_battle_addUnitExp::heroResultInfo>);
    Routine countBonus(Ref<Bonus>, Handle<UILabel>, int from, float time);
    Routine countAffinity(Ref<Bonus>);
    void showBonus(const Bonus&, UILabel&, int value);
    Routine fadeIn(Handle<Object> view);
    /// Shows values on their way, and at last the end: at once when the player skips.
    Routine count(float from, float to, float time, std::function<void(float)> show,
                  TQTweenCalculator::EaseType = TQTweenCalculator::EaseType::linear);

    Handle<MovieObject_ResultBack> _sky;
    Handle<Object> _masteryView, _objectiveView, _maxLevelView, _levelUpPossible;
    Handle<UICommonObject_CharacterThumbnail> _heroThumbnail;
    Handle<UIProgressBar> _masteryGauge, _affinityGauge;
    Handle<Object> _bonusView, _noBonusView, _affinityView, _unitListView, btSkip, btClose;
    Handle<UIWidget> _winRow, _affinityRow, _premiumRow;
    Handle<UILabel> _freeTextLabel, _objectiveLabel, _masteryRateLabel, _noBonusLabel;
    Handle<UILabel> _baseLabel, _winLabel, _affinityLabel, _affinityRateLabel, _premiumLabel, _totalLabel;
    std::vector<Handle<UIWidget>> _scaleMarks;
    Handle<UIListView> _unitList;

    Ref<API_battle_addUnitExp::result> _result;
    List<UnitExpGain> _gains;
    int _masteryNeed = 0, _total = 0;
    bool _isSkip = false;
};
