#pragma once
#include "battle/model/chr_list.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class BattleContext;
class MGObject_CrossFireGauge;
class MGObject_SkillDetail;
class MGObject_UIUnitIconBase;
class Tweener;

/// The widgets of the battle's page: it shows what the page tells it.
class UIPageMainGame_View : public TQCustomBehaviour {
public:
    static void describe(Describe<UIPageMainGame_View>);

    /// Dresses the bars for this battle: names, which buttons there are, the spectator's look.
    void SetUp(const BattleContext&);
    /// What is made here lies above the bars.
    Object& Overlay() const { return *_overlay; }

    // Buttons and bars

    void AllButtonActive(bool isActive);
    /// `isChoosing`: the three choices can be made, as far as the battle allows them.
    void SwitchUIButton(const BattleContext&, bool isChoosing);
    void SetUIMotion(bool isShow);
    void SwitchAuto(bool isAuto);
    void SwitchReserve(bool isOpen);
    void SwitchWaitText(bool isShow, std::string_view text);
    void SetCrossFirePoint(int point, bool isEnemy);
    void SetLoadingGauge(float value, std::string text, bool active);
    void SetMasteryUI(std::string text);
    bool IsPlayingMastery() const;

    // For spectators

    void Applaud();
    void SetTimeSkip(bool isOn);
    void SetWatchingRealtime();
    void SetThinkingSprite(bool isEnemy, bool isComplete);
    void ClearThinkingSprite();

    // A unit's detail

    /// Over the field on which the unit doesn't stand.
    void SetSkillDetail(const MGChrParam&);
    MGObject_SkillDetail* Detail() const;
    /// Shows the detail of the icon under the finger, as long as that rests on the icons. Once a frame.
    void FollowFinger(bool isPageCurrent);

private:
    void switchToWatching(const BattleContext&);
    MGObject_UIUnitIconBase* iconAt(Vec2) const;

    Handle<UIButton> _btMenu, _btNoMove, _btCrossfire, _btHunt, _btAuto, _btChange, _btLog, _btDalvoraSkill, _btDebug;
    Handle<UISprite> _sprPlayerThinking, _sprEnemyThinking;
    Handle<UILabel> _nameLabel, _myNameLabel, _waitMessageLabel, _loadingGaugeLabel, _masteryLabel;
    Handle<UIProgressBar> _loadingGauge;
    Handle<Tweener> _masteryTweener, _playerInputTweener, _footerTweener, _headerTweener, _sidesTweener;
    Handle<Tweener> _reserveListObject;
    Handle<Object> _applauseEffect, _efThinking; ///< copied for each time
    Handle<Object> _sprAuto, _sprWatichIndicator, _waitTextObject, _footerButtonPanel, _overlay;
    Handle<Object> _playerSideReserve, _enemySideReserve;
    Handle<MGObject_CrossFireGauge> _playerGauge, _enemyGauge;
    Handle<MGObject_SkillDetail> _skillDetail;

    Handle<MGObject_UIUnitIconBase> _currentViewDetailIcon;
    bool _isTouchFlg = false; ///< the finger came down on an icon, and is still there
    bool _isBarsShown = true;
};
