#include "battle/flow/battle_context.hpp"

using engine::Routine;

Routine BattleContext::EndReplayedTurn() {
    SaveManager().RemoveInputData();
    if (!IsReplay()) co_await EndReplay();
}

Routine BattleContext::EndReplay() {
    SaveManager().EndLoading();
    SetPresentation(true);
    auto& view = View();
    co_await view.CreateStage(false);
    for (bool isEnemy : {false, true}) {
        for (MGChrParam* unit : BattleInfo.Field(isEnemy)) {
            if (unit->IsDead()) continue;
            view.CreateCharacterWork(*unit);
            view.setSkillCountIcon(*unit, unit->ChangePoint());
            if (unit->IsAwake()) view.SetAwakeFrame(*unit);
            view.updateSkillEffect(*unit);
            view.updateRenderObjectParamater(*unit);
            view.setActive(*unit, true);
        }
        for (int panel : Panels::all()) view.updatePanel(panel, isEnemy);
        view.setRideFill(isEnemy, StageInfo.GetAllRideFlg(isEnemy));
        view.UpdateCrossFireGaugeView(BattleInfo.GetCrossPoint(isEnemy), isEnemy);
        co_await view.SetReserveIconList(isEnemy);
    }
    view.HideLoadingCover();
}
