/*
 * Throws a capture item at the enemy on the chosen panel and takes the unit off the field if it
 * holds. `throwItem` decides the outcome by the kind of battle, `show` plays it on the target, and
 * `leave` removes the unit. A capture the server grants is written into the turn's input by
 * `saveCapture`, so that a resumed battle finds it there and skips the throw.
 */
#include "battle/flow/actions.hpp"
#include "battle/flow/battle_context.hpp"

using namespace MGDef;
using engine::Routine;

namespace {

struct Outcome {
    bool isSuccess = false, isClose = false; ///< close: it failed by little
};

/// A captured unit leaves like a fallen one, but without a death.
void leave(MGChrParam& unit) {
    unit.SetIsCapture();
    unit.SetDirectDead();
    unit.Battle().BattleInfo.AddCurrentTurnList(unit);
}

/// A resumed battle takes this unit without asking.
void saveCapture(MGChrParam& unit) {
    auto& battle = unit.Battle();
    battle.TurnInputData._huntCharacterID = unit.DeckID();
    // `InputDataList` keeps its own copy of the turn's input, so the id has to be carried over
    // before saving. The list must already hold this turn's entry.
    battle.InputDataList.back().input = battle.TurnInputData;
    battle.Save();
}

/// Only the server knows whether a capture succeeds.
engine::Task<Outcome> askServer(BattleContext& battle, MGChrParam* target,
                                API_battle_getBattleInfo::captureItemInfo& item) {
    const auto reply = co_await battle.Exchange().capture(battle, target, item);
    // Saved as soon as the reply is there, before any motion plays: a battle left during the
    // motions still knows of the capture.
    if (reply->successFlg > 0 && target) saveCapture(*target);
    // The item is used up whether the throw held or not.
    --item.COUNT;
    co_return Outcome{reply->successFlg > 0, reply->chanceFlg > 0};
}

// Tutorial and capture battles always succeed, with the first item of the record. Strategist
// mastery draws locally, and the other kinds ask the server. An item that is not found fails
// without asking anyone.
engine::Task<Outcome> throwItem(BattleContext& battle, MGChrParam* target) {
    auto& input = battle.TurnInputData;
    const auto type = battle.BattleData.BTType;
    if (type == BattleType::Tutorial || type == BattleType::Capture) {
        auto& items = battle.Record().captureItemInfo;
        if (!items.empty()) input._huntItemID = items[0]->ITEM_CODE;
        co_return Outcome{true};
    }
    const auto item = battle.BattleInfo.GetHuntItemInfo(input._huntItemID);
    if (!item) co_return Outcome{};
    if (type != BattleType::StrategistMastery) co_return co_await askServer(battle, target, *item);
    const int ratio = target && target->CanHuntFlg() ? int(target->getHuntRatio(item->ITEM_EASE_CAUGHT, 0)) : 0;
    // With a ratio of 30, a draw of 29 succeeds and a draw of 30 fails. A missing target or one
    // that cannot be captured has ratio 0, which no draw gets below.
    co_return Outcome{battle.StandaloneRandom.GetRangeNumber(0, 100) < ratio};
}

Routine show(MGChrParam& target, Outcome outcome) {
    auto& battle = target.Battle();
    battle.View().SetCaptureCrystal(target, battle.TurnInputData._huntItemID); // the motions show it
    if (outcome.isSuccess) {
        battle.PlaySound("RES_ID_SE_BATTLE_CUTIN_CAPTURE_SUCCESS");
        target.setMotionStatus(CHARA3D_MOTION::HUNT_SUCCESS);
    } else {
        battle.PlaySound(outcome.isClose ? "RES_ID_SE_BATTLE_CUTIN_CAPTURE_FAILURE_RESPONSE"
                                         : "RES_ID_SE_BATTLE_CUTIN_CAPTURE_FAILURE");
        target.setMotionStatus(outcome.isClose ? CHARA3D_MOTION::HUNT_ALMOSTFAIL : CHARA3D_MOTION::HUNT_FAIL);
    }
    co_await battle.Triggered(target, ANIMATION_TRIGGER::HUNT_END, 10);
    // A captured unit keeps its last motion, since it is about to leave.
    if (!outcome.isSuccess) target.setMotionStatus(CHARA3D_MOTION::IDLE);
    battle.View().setMiniCharaStatus(false, outcome.isSuccess ? MASCOT_STATUS::GOOD : MASCOT_STATUS::BAD);
}

} // namespace

Routine MGAction_Hunt(BattleContext& battle) {
    auto& input = battle.TurnInputData;
    const bool isConfirmed = input._huntCharacterID > 0;
    // The last throw of a battle that was left may have held without his hearing of it: then the server's list has it.
    if (battle.IsReplay() && !isConfirmed && !battle.SaveManager().IsLastTurn()) co_return; // it failed at the time
    // A confirmed capture names the unit itself; otherwise the unit is looked up by the panel
    // aimed at.
    const int deckId = isConfirmed ? input._huntCharacterID : battle.StageInfo.getCharaID(input._huntPanel, true);
    MGChrParam* target = battle.BattleInfo.getFieldChrParam(deckId, true);
    if (target && target->IsDead()) target = nullptr;
    auto& known = battle.Record().capturedList;
    // Already settled, by the saved input or by the server's list: the unit goes at once, without
    // throw, motion or movie.
    if (target && (isConfirmed || std::any_of(known.begin(), known.end(),
                                              [&](auto& captured) { return captured->DECK_ORDER == deckId; }))) {
        saveCapture(*target);
        battle.View().DestroyTagetEffect(true);
        battle.View().setActive(*target, false);
        leave(*target);
        co_return;
    }
    if (battle.IsReplay()) co_return;

    Outcome outcome = co_await throwItem(battle, target);
    // `throwItem` can report success on an empty panel, for instance in a tutorial. Without a
    // target that becomes a failure, and the lines below may use `*target` on success.
    outcome.isSuccess &= target != nullptr;
    battle.View().DestroyTagetEffect(true);
    if (target) co_await show(*target, outcome);
    co_await battle.WaitTime(0.5);
    if (outcome.isSuccess)
        co_await battle.View().PlayMovieCaptureSuccess(*target);
    else
        co_await battle.View().PlayMovie(MOVIE_DIV::CROSSFIRE_FAIL);
    // Only now, because the motions and the movie still need the unit.
    if (outcome.isSuccess) leave(*target);
}
