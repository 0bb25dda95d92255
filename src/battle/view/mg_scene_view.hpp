#pragma once
#include "battle/model/battle_view.hpp"
#include "core/game.hpp"
#include <functional>

class MG3dStageWork;
class MGManager;
class MGObject_Char3dView;
class MGTouchInput;

/// What the rules call to show a battle. It decides nothing: each call goes to the stage, the page or the cut-ins.
class MGSceneView final : public IBattleView {
public:
    /// Without a page or cut-ins there are none to be seen.
    MGSceneView(MGManager&, IBattlePage* page, IBattleCutIns* cutIns);

    ~MGSceneView() override;

    /// None until the battle has built it.
    Handle<MG3dStageWork> stage() const { return _stage; }

    // Units

    void CreateCharacterWork(MGChrParam&) override;
    void setActive(MGChrParam&, bool) override;
    bool IsStandby(const MGChrParam&) override;
    void setMotionStatus(MGChrParam&, MGDef::CHARA3D_MOTION) override;
    bool isTriggered(const MGChrParam&, ANIMATION_TRIGGER) override;
    void updateRenderObjectParamater(MGChrParam&) override;
    void updateRenderObjectPosition(MGChrParam&) override;
    void updateSkillEffect(MGChrParam&) override;
    void setSkillCountIcon(MGChrParam&, int lit) override;
    void playEffect(MGChrParam&, std::string_view resID, float turn) override;
    void CreateDamageText(MGChrParam&, int damage, MGDef::ATTRIBUTE_IMPACT, bool isMulti) override;
    void CreateText(MGChrParam&, std::string_view, TEXT_COLOR) override;
    void CreateRecoveryText(MGChrParam&, int) override;
    void SetAwakeFrame(MGChrParam&) override;
    void SetCaptureCrystal(MGChrParam&, int itemCode) override;
    void CreateAttributeEffect(MGChrParam& attacker, MGChrParam& target) override;
    Routine CreateEffect(MGChrParam& attacker, MGChrParam& target) override;
    Routine EnemyEntryEffect(MGChrParam&) override;

    // The stage

    Routine CreateStage(bool isEntry) override;
    void setMotion(MGDef::FIELD_MOTION) override;
    void updatePanel(int panel, bool isEnemy) override;
    void setDamage(int panel, bool isEnemy, bool isOverall) override;
    void InitPanelColor() override;
    void setRideFill(bool isEnemy, bool isFull) override;
    void setGuardianStartEffect(bool isEnemy) override;
    void playGuardianEffect(MGChrParam& owner, MGDef::SKILL::TARGET_DIV) override;
    void set3dCameraMotion(int panel, bool isEnemy, float fieldOfView) override;
    void reset3dCameraMotion() override;
    void CreateTagetEffect(int panel, bool isEnemy) override;
    void DestroyTagetEffect(bool isEnemy) override;
    void CreateHuntRaitoText(int itemValue) override;
    void DeleteHuntRaitoText() override;
    void CreateCanNotHuntEffect() override;
    void DestroyCanNotHuntEffect() override;

    // The player's choice

    void SwitchPlayerInputIcon(bool isOn) override;
    void Input(InputData&) override;
    void AcceptInput(const InputData&) override;

    void PlaySound(std::string_view resID) override;
    /// The music begins too.
    void HideLoadingCover() override;

    // The page

    bool IsAuto() override { return _page.IsAuto(); }
    void UpdateCrossFireGaugeView(int point, bool isEnemy) override { _page.UpdateCrossFireGaugeView(point, isEnemy); }
    void SetSpeedIconList(const ChrList& units, bool update) override { _page.SetSpeedIconList(units, update); }
    Routine SetReserveIconList(bool isEnemy) override { return _page.SetReserveIconList(isEnemy); }
    void SwitchWaitText(bool isOn, std::string_view text) override { _page.SwitchWaitText(isOn, text); }
    void SwitchUIButton(bool isOn) override { _page.SwitchUIButton(isOn); }
    void SwitchReserveInput(bool isOn) override { _page.SwitchReserveInput(isOn); }
    void CrossfireCancel() override { _page.CrossfireCancel(); }
    void HuntCancel() override { _page.HuntCancel(); }
    void SetUIMotion(bool isShow) override { _page.SetUIMotion(isShow); }
    void setMiniCharaStatus(bool isEnemy, MASCOT_STATUS status) override { _page.setMiniCharaStatus(isEnemy, status); }
    void SetMiniCharaActive(bool isOn) override { _page.SetMiniCharaActive(isOn); }
    Routine BattleInfomation(std::string_view title, std::string_view message, int turns) override {
        return _page.BattleInfomation(title, message, turns);
    }
    void SetLoadingGauge(double share) override { _page.SetLoadingGauge(share); }
    void SetThinkingSprite(bool isEnemy, bool isReady) override { _page.SetThinkingSprite(isEnemy, isReady); }
    void ClearThinkingSprite() override { _page.ClearThinkingSprite(); }
    void SetWatchingRealtime() override { _page.SetWatchingRealtime(); }

    // Cut-ins

    Routine PlayMovie(MOVIE_DIV kind) override { return _cutIns.PlayMovie(kind); }
    Routine PlayMovieExpSortie(int questDiv) override { return _cutIns.PlayMovieExpSortie(questDiv); }
    Routine PlayMovieTrun(int turn, bool isLast) override { return _cutIns.PlayMovieTrun(turn, isLast); }
    Routine PlayMovieCrossFire(bool isEnemy, ChrList units) override {
        return _cutIns.PlayMovieCrossFire(isEnemy, std::move(units));
    }
    Routine PlayMovieAwake(MGChrParam& unit) override { return _cutIns.PlayMovieAwake(unit); }
    Routine PlayMovieCaptureSuccess(MGChrParam& unit) override { return _cutIns.PlayMovieCaptureSuccess(unit); }
    Routine PlayMovieGuardian(MGChrParam& owner, std::string_view name) override {
        return _cutIns.PlayMovieGuardian(owner, name);
    }
    Routine CreateBattleEvaluation(std::string_view rank) override { return _cutIns.CreateBattleEvaluation(rank); }

private:
    Handle<MGObject_Char3dView> cardOf(const MGChrParam&) const;
    /// The cards of a side's living units.
    std::vector<MGObject_Char3dView*> cards(bool isEnemy) const;
    /// An effect at a point of the floor, as soon as it is loaded.
    void playAt(Vec3 floor, std::string resID, std::function<void(Object&)> then = {});
    /// Makes it over a unit's card, where it stays while the camera moves, and gives its component.
    template <class T> T* popUp(const MGChrParam&, const char* resID, Vec2 aside = {});
    Routine showWanted(MGObject_Char3dView&);
    void removeGuardianBeforeEffect(bool isEnemy);

    IBattleView _nothing;
    MGManager& _manager;
    IBattlePage& _page;
    IBattleCutIns& _cutIns;
    Handle<MG3dStageWork> _stage;
    std::unique_ptr<MGTouchInput> _input;
    Handle<Object> _targetEffect[2], _guardianBeforeEffect[2]; ///< by the side on whose field they lie
    bool _isAtOnce = false; ///< a battle that was left is being put up behind the cover
};
