#pragma once
#include "app/start/application_quit_yes_no_dialog.hpp"
#include "battle/model/battle_view.hpp"
#include "core/widgets.hpp"
#include "pages/tq_ui_page_base.hpp"

class MGMiniCharaManager;
class MGObject_UIReserveIcon;
class MGObject_UISpeedIcon;
class UIPageMainGame_View;

/// The page before the battle's stage. It makes the battle beside itself, covers it until that is ready, and from then
/// on shows what the rules tell it and takes the player's buttons. Dialogs and cut-ins open above it.
///
///     MGManager::Page<UIPageMainGame>()->SetSkillDetail(unit);
class UIPageMainGame : public TQUIPageBase, public IBattlePage, public IQuitLoss {
public:
    static constexpr const char* RES_ID_MGMANAGER = "RES_ID_MGMANAGER";
    static void describe(Describe<UIPageMainGame>);

    TQUIContentManager& ContentManager() const { return *ContentRoot; }
    Handle<Object> MGManagerObject() const { return _mgManagerObject; }
    /// What is made here lies above the bars, and below dialogs.
    Object& Overlay() const;
    /// Does nothing lie over it? A tutorial's talk doesn't count.
    bool isPageCurrent() const;
    /// Do touches on the field count? While the player aims they do, whatever this says.
    bool IsCan3DTouch() const;
    bool IsTouchEnable() const override;
    /// A battle against others goes on without him, and one on a made stage is never resumed.
    LOSS QuitLoss() const override;

    // Playing by itself

    bool IsAuto() override { return _isAuto; }
    void SwitchAuto();
    /// The player takes over again, where the choice is his.
    void AutoRelease();

    // A unit's detail

    void SetSkillDetail(const MGChrParam&);
    void DeleteSkillDetail();
    bool GetDetailActive() const;
    bool GetEqualDetail(const MGChrParam&) const;

    // For a tween of the template, which calls `TweenFinishCallBack` by its name

    using TweenCallback = std::function<void()>;
    void setTriggerCallback(TweenCallback callback) { _callbackFunc = std::move(callback); }
    void TweenFinishCallBack();

    // What the rules call: see `IBattlePage`

    void UpdateCrossFireGaugeView(int point, bool isEnemy) override;
    /// `update`: the first has acted and leaves, the others move up.
    void SetSpeedIconList(const ChrList&, bool update) override;
    Routine SetReserveIconList(bool isEnemy) override;
    void SwitchWaitText(bool isShow, std::string_view text = {}) override;
    void SwitchUIButton(bool isChoosing) override;
    void SwitchReserveInput(bool isActive) override;
    void CrossfireCancel() override { stopAiming(AIM::CROSSFIRE); }
    void HuntCancel() override { stopAiming(AIM::HUNT); }
    void SetUIMotion(bool isShow) override;
    void setMiniCharaStatus(bool isEnemy, MASCOT_STATUS) override;
    void SetMiniCharaActive(bool) override;
    Routine BattleInfomation(std::string_view title, std::string_view message, int turns) override;
    void SetLoadingGauge(double share) override;
    void HideLoadingCover() override;
    void SetThinkingSprite(bool isEnemy, bool isComplete) override;
    void ClearThinkingSprite() override;
    void SetWatchingRealtime() override;

protected:
    /// The button that ends the aiming lies where 捕獲 does: who taps on there isn't to aim a bottle.
    bool leadsOn() const override { return !_hasAimed; }
    Routine UIInit() override;
    void OnShowEnd() override { run(begin()); }
    bool OnStateIdle_OtherPageOpenCheck() override;
    void ButtonClickedBase(engine::UIButton&) override;
    void UIButtonClicked(engine::UIButton&) override;
    void UIUpdate() override;
    void UIOnDelete() override;
    /// The field lies below this page, and must be reached through it while a dialog or a talk asks for a panel.
    bool isTouchProtected() const override;

private:
    enum class AIM { NONE, CROSSFIRE, HUNT };

    Routine begin();
    bool isScripted() const;
    bool isCovered() const;
    Routine OpenPage(std::string resID, Ref<SenderBase> sender = {});
    Routine showRule();
    void onAutoButton();
    void onChangeButton();
    void SwitchReserve();
    void updateButtons();
    void startAiming(AIM);
    void stopAiming(AIM);
    void setAim(AIM);
    Routine fillBench();
    void showBench();

    Handle<UIPageMainGame_View> _view;
    Handle<MGMiniCharaManager> _miniChara;
    Handle<Tween> _loadingTweener;
    Handle<Object> _mgManagerObject, _plySideReserve, _enmSideReserve;
    std::vector<Handle<MGObject_UISpeedIcon>> _spdObjList;
    std::vector<Handle<MGObject_UIReserveIcon>> _rsvObjList;

    bool _isReady = false;    ///< the battle is set up, and the bars are dressed for it
    bool _hasBegun = false;   ///< the first choice has come: buttons work from then on
    bool _isChoosing = false; ///< the rules wait for the player
    bool _isAuto = false;
    bool _isFooter = false; ///< the bench is open
    bool _hasBars = true;   ///< as the rules and the aiming have it
    AIM _aim = AIM::NONE;
    bool _hasAimed = false; ///< during this choice
    Ref<SenderBase> _aimDialog;
    TweenCallback _callbackFunc;
    Scope _opening{this}; ///< of a dialog that waits for its turn
    Scope _filling{this}; ///< of the bench
};
