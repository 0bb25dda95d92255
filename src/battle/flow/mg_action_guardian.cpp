/*
 * Lets a side's guardian appear and runs the effects of its skill. The movie comes first, with the
 * interface and mascots hidden; then each entity of the skill runs to its end before the next
 * begins. Afterwards the side's painted panels are cleared, which is the price of the call.
 */
#include "battle/flow/actions.hpp"
#include "battle/flow/battle_context.hpp"
#include "core/word_list.hpp"

using namespace MGDef;
using engine::Routine;

Routine MGAction_Guardian(MGChrParam& owner, Skill::ParsedSkillMasterBase& skill) {
    auto& battle = owner.Battle();
    // The owner must carry a guardian; `requestGuardian` picks its holder by that.
    auto& guardian = *owner.UnitData().GUARDIAN_INFO;
    const bool isEnemy = owner.IsEnemy();
    battle.View().set3dCameraMotion(1, isEnemy, 38);
    battle.View().setGuardianStartEffect(isEnemy);
    battle.PlaySound("RES_ID_SE_GUARDIAN_INVOCATION");
    battle.View().SetUIMotion(false);
    battle.View().SetMiniCharaActive(false);
    co_await battle.WaitTime(0.3);
    battle.View().setMiniCharaStatus(isEnemy, MASCOT_STATUS::SUMMON);
    co_await battle.View().PlayMovieGuardian(owner, skill.Name());
    battle.View().SetMiniCharaActive(true);
    battle.View().SetUIMotion(true);
    battle.View().reset3dCameraMotion();
    co_await battle.WaitTime(0.3);

    bool isFirst = true;
    for (auto& entity : skill.GetEntityList()) {
        entity->setGuardianFlg();
        // The guardian's effect and sound belong to the whole skill, so they play once, aimed by
        // the first entity's target filter.
        if (std::exchange(isFirst, false)) {
            battle.View().playGuardianEffect(owner, entity->AttachTargetFilter().TargetDIV);
            if (!guardian.EFFECT_FILE_PATH.empty()) battle.PlaySound("RES_ID_SE_" + guardian.EFFECT_FILE_PATH);
            co_await battle.WaitTime(0.3);
        }
        co_await entity->Run({});
    }
    battle.LogManager.AddBattleLog(
        &owner, nullptr, formatText(WORD_LIST::MAIN_GAME_LOG_GUARDIAN, guardian.ITEM_NAME, guardian.ITEM_DETAIL),
        LOG_TYPE::GUARDIAN);
    // After the effects, which still find the field painted. Left as it is, the full field would
    // call the guardian again in the next guardian phase.
    battle.StageInfo.ClearPanelRideFlg(isEnemy);
    battle.StageInfo.UpdateFieldRideFlg();
    battle.View().InitPanelColor();
    if (!isEnemy) {
        battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::GUARDIAN_SUMMONS);
        battle.EvaluationManager.AddEvaluationPoint(BATTLE_EVALUATION::GUARDIAN);
    }
    co_await battle.WaitTime(0.5);
}
