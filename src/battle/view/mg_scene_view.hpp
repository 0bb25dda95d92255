#pragma once
#include "battle/model/battle_view.hpp"
#include "core/game.hpp"

class MGManager;

/// What the rules call to show a battle. It decides nothing: each call goes to the stage, the page or the cut-ins.
class MGSceneView final : public IBattleView {
public:
    /// Without a page or cut-ins there are none to be seen.
    MGSceneView(MGManager&, IBattlePage* page, IBattleCutIns* cutIns);

    void Input(InputData&) override {}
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
    IBattleView _nothing;
    MGManager& _manager;
    IBattlePage& _page;
    IBattleCutIns& _cutIns;
};
