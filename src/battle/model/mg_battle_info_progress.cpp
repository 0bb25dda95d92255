/*
 * Moves the cross-fire gauges, runs the clock for a choice, and works out when the battle ends and
 * with what result. A gauge change goes to the `point` of a side and then straight to the view, so
 * value and display stay together. A forced result outranks the state of the units in both
 * `IsBattleEnd` and `GetResult`; without one, both go by the victory condition in the area record.
 * `GetResult` supposes that the battle is over, so `IsBattleEnd` has to be asked first. The small
 * queries at the end read the battle record.
 */
#include "battle/flow/battle_context.hpp"

using namespace MGDef;

// The cross-fire gauges. Late in a versus battle nothing but the turn start changes them.

void MGBattleInfo::showCrossPoint(bool isEnemy) {
    _battle.View().UpdateCrossFireGaugeView(GetCrossPoint(isEnemy), isEnemy);
}

// Scales points only under a `GAUGE_UP` field: with a `FIELD_TYPE_VALUE` of 2, 10 points become
// 20. `SetCrossFirePoint` doesn't come through here, so its value arrives as given.
int MGBattleInfo::gained(int point) const {
    return FieldEffect() == FIELD_EFFECT::GAUGE_UP ? point * _battle.Record().fieldInfo->FIELD_TYPE_VALUE : point;
}

void MGBattleInfo::SetCrossFirePoint(int point, bool isEnemy) {
    if (GetCrossFireFever()) return;
    _sides[isEnemy].point.SetPoint(point);
    showCrossPoint(isEnemy);
}

void MGBattleInfo::AddCrossFirePoint(int point, bool isEnemy) {
    // Fever belongs to no single side: while it lasts, points for either one are dropped.
    if (GetCrossFireFever()) return;
    _sides[isEnemy].point.AddPoint(gained(point));
    showCrossPoint(isEnemy);
}

void MGBattleInfo::AddCrossFireTurnPoint() {
    for (bool isEnemy : {true, false})
        if (!GetCrossFireAvailable(isEnemy)) AddCrossFirePoint(MGCrossFirePoint::TURN_POINT, isEnemy);
}

void MGBattleInfo::AddCrossFireDamagePoint(bool isEnemy) {
    if (!GetCrossFireAvailable(isEnemy)) AddCrossFirePoint(MGCrossFirePoint::RESERVE_DAMAGE_POINT, isEnemy);
}

void MGBattleInfo::ResetCrossFirePoint(bool isEnemy) {
    if (GetCrossFireFever()) return;
    _sides[isEnemy].point.ResetPoint(true);
    showCrossPoint(isEnemy);
}

// Unlike the other gauge setters this one doesn't ask for fever, so it fills both gauges even
// then.
void MGBattleInfo::SetMaxCrossFirePoint() {
    for (bool isEnemy : {true, false}) {
        _sides[isEnemy].point.SetPoint(MGCrossFirePoint::AVAILABLE_POINT);
        showCrossPoint(isEnemy);
    }
}

void MGBattleInfo::SetMaxChage(bool isEnemy) {
    // A unit without a charge skill has a maximum of 0, and `AddChagePoint` then returns at once.
    for (MGChrParam* unit : Field(isEnemy)) unit->AddChagePoint(unit->GetMaxChargeCount());
}

// The time for a choice

void MGBattleInfo::TimerReset() {
    _startTime = _battle.Seconds();
    _timerCount = TimerBase;
}

void MGBattleInfo::UpdateTimerCount() {
    double now = _battle.Seconds();
    if (!timeIsInfinity()) _timerCount -= now - _startTime;
    // Moves on even while the time is infinite; otherwise that whole span would be taken off at
    // the first timed update. With 30 left, the last update at 100.0 and now at 100.5, 29.5
    // remain.
    _startTime = now;
}

// End and result

bool MGBattleInfo::IsBattleEnd() const {
    if (_forceBattleResult != RESULT_TYPE::NORMAL) return true;
    // A unit on either field whose death isn't settled holds the end back, since its last skills
    // are still to come. A forced result doesn't wait for this.
    for (auto& side : _sides)
        for (MGChrParam* unit : side.field)
            if (unit->IsDeadReservation()) return false;
    // Captured bosses are left out because a unit that leaves through `SetDirectDead` reaches
    // `DEAD_COFIRM` too.
    auto isBossKilled = [&] {
        return std::any_of(All(true).begin(), All(true).end(), [](MGChrParam* unit) {
            return unit->IsBoss() && !unit->isCaptured() && unit->DeadState() == UNIT_DEAD_STATE::DEAD_COFIRM;
        });
    };
    switch (VICTORY_CONDITIONS(_battle.Record().areaInfo->WIN_DIV)) {
    case VICTORY_CONDITIONS::ANNIHILATION: return !IsAlive(false, true) || !IsAlive(true, false);
    case VICTORY_CONDITIONS::HERO_KILL: return !IsAlive(false, true) || !IsAlive(true, true);
    case VICTORY_CONDITIONS::BOSS_CAPTURE: return !IsAlive(false, true) || !IsAlive(true, false) || isBossKilled();
    }
    // With a `WIN_DIV` that has no case, only a forced result ends the battle.
    return false;
}

RESULT MGBattleInfo::GetResult() const {
    switch (_forceBattleResult) {
    case RESULT_TYPE::NORMAL: break;
    case RESULT_TYPE::ENEMY_LEAVING:
    case RESULT_TYPE::SKILL_WIN: return RESULT::WIN;
    case RESULT_TYPE::FORCE_DROW: return RESULT::DRAW;
    // Takes `BOTH_LOSE`, `PLAYER_ERROR` and `WATCHING_PLAYER_LEAVING` among others.
    default: return RESULT::LOSE;
    }
    switch (auto condition = VICTORY_CONDITIONS(_battle.Record().areaInfo->WIN_DIV)) {
    case VICTORY_CONDITIONS::ANNIHILATION:
    case VICTORY_CONDITIONS::HERO_KILL:
        // The enemy isn't looked at here: once the battle has ended, a living player side means
        // that the enemy has fallen. If neither side is alive, the next line gives a draw.
        if (IsAlive(false, true)) return RESULT::WIN;
        return IsAlive(true, condition == VICTORY_CONDITIONS::HERO_KILL) ? RESULT::LOSE : RESULT::DRAW;
    case VICTORY_CONDITIONS::BOSS_CAPTURE:
        if (!IsAlive(false, true)) return RESULT::LOSE;
        for (MGChrParam* unit : All(true)) {
            // Has to come before the death test, as a captured boss can also stand at
            // `DEAD_COFIRM` and would then count as a loss.
            if (unit->IsBoss() && unit->isCaptured()) return RESULT::WIN;
            if (unit->IsBoss() && unit->DeadState() == UNIT_DEAD_STATE::DEAD_COFIRM) return RESULT::LOSE;
        }
        break;
    }
    return RESULT::DRAW;
}

// Turns a result code into a reason that `GetResult` translates back, such as `WIN` to
// `ENEMY_LEAVING` to `WIN`. `BOTH_LOSE` comes back as `LOSE`, and a code without a case as `DRAW`.
void MGBattleInfo::SetForceResult(int code) {
    switch (RESULT(code)) {
    case RESULT::WIN: return SetForceResult(RESULT_TYPE::ENEMY_LEAVING);
    case RESULT::LOSE:
        return SetForceResult(_battle.BattleData.BTType == BattleType::Watching ? RESULT_TYPE::WATCHING_PLAYER_LEAVING
                                                                                : RESULT_TYPE::PLAYER_ERROR);
    case RESULT::BOTH_LOSE: return SetForceResult(RESULT_TYPE::BOTH_LOSE);
    default: return SetForceResult(RESULT_TYPE::FORCE_DROW);
    }
}

// Tells whether the enemy has an uncaptured boss, dead or alive.
bool MGBattleInfo::IsBossKill() const {
    return std::any_of(All(true).begin(), All(true).end(),
                       [](MGChrParam* unit) { return unit->IsBoss() && !unit->isCaptured(); });
}

// What the battle's record allows

FIELD_EFFECT MGBattleInfo::FieldEffect() const { return FIELD_EFFECT(_battle.Record().fieldInfo->FIELD_TYPE); }
AUTO_DIV MGBattleInfo::AutoDiv() const { return AUTO_DIV(_battle.Record().autoDiv); }
bool MGBattleInfo::IsNoHuntAction() const { return _battle.Record().enableCaptureFlg == 0; }

bool MGBattleInfo::IsNPCBattle() const {
    auto& opponent = _battle.Record().enemyPlayerInfo;
    return _battle.BattleData.BTType == BattleType::PvP && opponent && opponent->NPC_FLG > 0;
}

Ref<API_battle_getBattleInfo::captureItemInfo> MGBattleInfo::GetHuntItemInfo(int itemCode) const {
    for (auto& item : _battle.Record().captureItemInfo)
        if (item->ITEM_CODE == itemCode) return item;
    return nullptr;
}

/// The record of a battle that is resumed counts what is left: then one that was thrown tells it.
bool MGBattleInfo::IsHaveHuntItem() const {
    return _hadHuntItem ||
           std::ranges::any_of(_battle.InputDataList, [](auto& turn) { return turn.input._huntPanel != -1; });
}

// Looks only at what is left, so it turns false when every count is 0, while `IsHaveHuntItem` also
// counts items already thrown.
bool MGBattleInfo::GetHaveItem() const {
    auto& items = _battle.Record().captureItemInfo;
    return std::any_of(items.begin(), items.end(), [](auto& item) { return item->COUNT >= 1; });
}
