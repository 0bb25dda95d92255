/*
 * Searches for a side's move by trying candidates on the real field and scoring each one.
 * MoveCalculation sets up the weights and backups, then GetBestMovePointList gathers and ranks the
 * moves, and GetBestMovePoint picks one or turns the first into a cross-fire. Each score comes
 * from EvaluationMovePoint, which moves the unit, plays one exchange of attacks on copied HP and
 * restores the field. The members set at the start of a search are shared by all these steps, so
 * the helpers can't be used before it.
 */
#include "battle/model/mg_ai_manager.hpp"
#include "battle/flow/battle_context.hpp"
#include "core/tq_debug.hpp"
#include <cmath>

using MGDef::SKILL::STATUSERROR_EFFECT;
using enum LogicType;

/// From little to much. What does harm counts as much below 0.
static constexpr float SUPERIORITY_EVALUATION_POINT_1 = 0.5f, SUPERIORITY_EVALUATION_POINT_2 = 2,
                       SUPERIORITY_EVALUATION_POINT_3 = 3;

MGAIManager::MGAIManager(BattleContext& battle)
    : _battle(battle), _enemyUserParam(battle.Record().enemyPlayerInfo), _playerUserParam(battle.Record().myInfo) {}

int MGAIManager::livingUnits(bool isEnemy) const {
    return int(std::ranges::count_if(_battle.BattleInfo.Field(isEnemy), [](auto* unit) { return !unit->IsDead(); }));
}

// Staying has deck id 0 and panel -1 and leaves the field as it is. The last argument marks a
// trial, so that no ailment ends through it.
void MGAIManager::tryMove(const ChrMovePoint& move, bool isEnemy) {
    if (move.DeckID >= 1 && move.PanelIndex != -1)
        _battle.BattleInfo.moveCharacter(move.DeckID, isEnemy, move.PanelIndex, true);
}

MGAIManager::ChrMovePoint MGAIManager::MoveCalculation(bool isEnemy) {
    auto& info = _battle.BattleInfo;
    // Has to come first: profile() reads it to choose whose settings apply.
    _isEnemy = isEnemy;
    const int own = livingUnits(isEnemy), other = livingUnits(!isEnemy);
    _attacker.emplace(own, other, profile().LogicData);
    // The answering side is weighed from its own point of view, so the unit counts change places.
    // The settings are still those of the searching side, in their variant for reading the
    // opponent.
    _defender.emplace(other, own, profile().LogicDataRead);
    // Taken before the first trial. EvaluationMovePoint measures row and column moves from here,
    // not from the backup it restores.
    for (bool side : {false, true}) {
        _startPanels[side].clear();
        for (auto* unit : info.Field(side)) _startPanels[side].push_back(unit->FieldNumber());
    }
    const bool assault = info.GetCrossFireAvailable(isEnemy);

    // Looking ahead: its own best move, the answer to that, and then its choice against that answer.
    int index = 0, enemySelectCount = 0;
    // Backup 0 holds the real positions. The later numbers hold positions that are only imagined,
    // and each list is evaluated from the one it is given.
    info.saveCharaFieldBackup(0);
    // Rank 3 saves its own best move as backup 1, reads the answer to it, and saves that answer
    // alone as backup 2. Rank 2 reads the answer to the real positions and saves it as backup 1.
    // Other ranks choose from backup 0 directly.
    if (profile().ThinkRank == 3) {
        auto list = GetBestMovePointList(0, isEnemy);
        tryMove(GetBestMovePoint(list, isEnemy, assault, 0), isEnemy);
        info.saveCharaFieldBackup(++index);
    }
    if (profile().ThinkRank == 3 || profile().ThinkRank == 2) {
        auto answers = GetBestMovePointList(index, !isEnemy);
        const auto answer = GetBestMovePoint(answers, !isEnemy, false, 0);
        enemySelectCount = int(answers.size());
        // The answer is put on the real positions, without the searching side's imagined move,
        // since that move is now chosen anew.
        info.restoreCharaFieldBackup(0);
        tryMove(answer, !isEnemy);
        info.saveCharaFieldBackup(++index);
    }
    auto list = GetBestMovePointList(index, isEnemy);
    const auto choice = GetBestMovePoint(list, isEnemy, assault, enemySelectCount);
    // The units have to be back in place before the backups are dropped.
    info.restoreCharaFieldBackup(0);
    info.destroyCharaFieldBackup();
    return choice;
}

/// A side's moves worth a thought, the best one first.
MGAIManager::MovePointList MGAIManager::GetBestMovePointList(int backupIndex, bool isEnemy) {
    auto& info = _battle.BattleInfo;
    const bool isAttacker = isEnemy == _isEnemy;
    const int range = isAttacker ? profile().RandomRate : profile().RandomRateRead;
    const int waits = isEnemy ? info.EnemyWaitCount : info.PlayerWaitCount;
    // Cleared on each call, so a value from an earlier pass can't decide about a cross-fire in a
    // later one.
    _stableMovePoint.reset();

    MovePointList all;
    if (!isAttacker && waits >= 2) // who has stayed twice is expected to stay again
        TQDebug::Log("連続待機数が", waits, "のため、相手の手を待機として読む");
    else
        for (auto* unit : info.Field(isEnemy)) {
            if (unit->IsDead() || !unit->checkStatusErrorEffect(STATUSERROR_EFFECT::MOVE)) continue;
            const int from = unit->FieldNumber();
            for (int panel : _battle.StageInfo.getMovableFieldIndexList(from, isEnemy))
                if (panel != from)
                    all.push_back(
                        {unit->DeckID(), panel, EvaluationMovePoint(unit->DeckID(), isEnemy, panel, backupIndex)});
        }
    // Staying is added in any case, so the list is never empty. Being last, it ranks behind a
    // unit's move of equal worth.
    all.push_back({0, -1, EvaluationMovePoint(0, isEnemy, -1, backupIndex)});
    if (all.size() == 1) return all;

    // Only the whole part of the points counts: 2.9 and 2.1 are equal and stay in the order they
    // were found.
    std::ranges::stable_sort(all, [](auto& a, auto& b) { return int(a.Point) > int(b.Point); });
    const float best = all.front().Point, worst = all.back().Point;
    MovePointList kept;
    for (auto& move : all) {
        // The distance from the best as a share of the whole span. With best 6, worst -2 and a
        // range of 25, a move worth 4 has (6 - 4) / 8 = 0.25 and is just kept.
        const float ratio = (best - move.Point) / (best - worst); // no number when all are worth the same
        if (range >= 1 && ratio <= float(range) / 100) kept.push_back(move);
        // Remembered even if staying falls outside the range, because GetBestMovePoint needs its
        // value.
        if (move.IsStable() && isAttacker) _stableMovePoint = move;
    }
    // Reached with a range of 0, or when all moves are worth the same and 0 / 0 compares false.
    if (kept.empty()) kept.push_back(all.front());
    return kept;
}

/// The panel of the other side's hero, or else of its strongest unit; -1 when nobody is left.
int MGAIManager::crossFireTarget() const {
    const MGChrParam* target = nullptr;
    for (auto* unit : _battle.BattleInfo.Field(!_isEnemy)) {
        if (unit->IsDead()) continue;
        if (unit->IsHero()) return unit->FieldNumber();
        // More HP wins, then more ATK; if both are equal, the unit earlier in the field list stays
        // the target.
        if (!target || unit->HpNow() > target->HpNow() ||
            (unit->HpNow() == target->HpNow() && unit->ATK() > target->ATK()))
            target = unit;
    }
    return target ? target->FieldNumber() : -1;
}

// The list must not be empty. Without a cross-fire a random candidate is taken; the lower limit of
// 1 for the range lets a single candidate be chosen.
MGAIManager::ChrMovePoint MGAIManager::GetBestMovePoint(MovePointList& list, bool isEnemy, bool enableAssault,
                                                        int enemySelectCount) {
    const int mind = profile().MindNum;
    // If staying scores below 0, the searching side moves away instead of firing.
    const bool isBadPlace = _stableMovePoint && isEnemy == _isEnemy && enableAssault && _stableMovePoint->Point < 0;
    // MindNum limits how many likely answers it will fire against: with 2 it fires at one or two,
    // but not at three. Without reading ahead the count is 0, and 1 is enough.
    if (!isBadPlace && mind >= enemySelectCount && mind >= 1 && enableAssault)
        if (int panel = crossFireTarget(); panel != -1) {
            list.front().IsCrossFire = true;
            list.front().CrossFireIndex = panel;
            return list.front();
        }
    // The last one is never taken.
    return list[std::size_t(_battle.StandaloneRandom.GetRangeNumber(0, std::max(1, int(list.size()) - 1)))];
}

float MGAIManager::itemValue(const MGChrParam& unit, int effectType, const MGAILogic& logic) const {
    using MGDef::ITEM_TYPE;
    switch (ITEM_TYPE(effectType)) {
    case ITEM_TYPE::SKILL_CHAGE: {
        static constexpr float BY_MISSING[] = {0, SUPERIORITY_EVALUATION_POINT_3, SUPERIORITY_EVALUATION_POINT_2,
                                               SUPERIORITY_EVALUATION_POINT_1};
        // One missing charge is worth 3, two are worth 2, three 0.5. A full gauge, or more than
        // three missing, gives 0; the check also guards the index.
        const int missing = unit.GetMaxChargeCount() - unit.ChangePoint();
        return logic.GetLogicVlue(missing >= 0 && missing <= 3 ? BY_MISSING[missing] : 0, ITEM_SKILL);
    }
    case ITEM_TYPE::ATK_UP:
    case ITEM_TYPE::SPD_UP: return logic.GetLogicVlue(SUPERIORITY_EVALUATION_POINT_1, ITEM_BUFF);
    case ITEM_TYPE::ATK_DOWN:
    case ITEM_TYPE::SPD_DOWN: return logic.GetLogicVlue(-SUPERIORITY_EVALUATION_POINT_1, ITEM_DEBUFF);
    case ITEM_TYPE::HEAL: {
        // The lower the HP, the more healing is worth: 2 of 10 HP gives 3 points, 4 of 10 gives 2,
        // and above 70 percent it gives none.
        const float percent = float(unit.HpNow()) / float(unit.HpMax()) * 100;
        return logic.GetLogicVlue(percent <= 30   ? SUPERIORITY_EVALUATION_POINT_3
                                  : percent <= 50 ? SUPERIORITY_EVALUATION_POINT_2
                                  : percent <= 70 ? SUPERIORITY_EVALUATION_POINT_1
                                                  : 0,
                                  ITEM_HEAL);
    }
    default: return 0;
    }
}

// Scores a move for the side that makes it: good for that side is positive. The units must stand
// as in the given backup, and they stand so again on return.
float MGAIManager::EvaluationMovePoint(int deckID, bool isEnemy, int panelIndex, int backupIndex) {
    auto& info = _battle.BattleInfo;
    const MGAILogic& logic = isEnemy == _isEnemy ? *_attacker : *_defender;
    tryMove({deckID, panelIndex}, isEnemy);

    int unpainted = 0;
    bool isHorizontal = false, isVertical = false;
    float item = 0;
    _units.clear();
    for (auto* unit : info.BattleSpeedList()) {
        if (unit->IsDead()) continue;
        // The exchange lowers this copy, so the units' real HP stay untouched.
        _units.push_back({unit, unit->HpNow()});
        if (unit->IsEnemy() != isEnemy) continue;
        const int panel = unit->FieldNumber();
        unpainted += !_battle.StageInfo.isRidePanel(panel, isEnemy);
        // One item counts per move: a slower unit's item replaces that of a faster one.
        if (auto& lying = _battle.StageInfo.getItem(panel, isEnemy)) item = itemValue(*unit, lying->EFFECT_TYPE, logic);
        const auto place = std::size_t(std::ranges::find(info.Field(isEnemy), unit) - info.Field(isEnemy).begin());
        const int start = _startPanels[isEnemy][place];
        if (start == panel) continue;
        // With three panels to a row, equal quotients mean the same row and equal remainders the
        // same column. From 4 to 5 is horizontal, from 0 to 4 neither. Units that were pushed
        // aside count too.
        isHorizontal |= start / 3 == panel / 3;
        isVertical |= start % 3 == panel % 3;
    }
    // Three such units score 0, just like none.
    const float fill = logic.GetLogicVlue(unpainted == 1   ? SUPERIORITY_EVALUATION_POINT_2
                                          : unpainted == 2 ? SUPERIORITY_EVALUATION_POINT_3
                                                           : 0,
                                          FILL_PANEL);

    // One exchange of attacks: whoever falls deals no damage afterwards.
    float own = 0, other = 0;
    // Runs from the fastest to the slowest, and each attack lowers the HP that later ones find.
    // The other side's sum is already negative, so both are simply added below.
    for (auto& unit : _units) {
        const bool isOwn = unit.unit->IsEnemy() == isEnemy;
        (isOwn ? own : other) += EvaluationDamage(unit, isOwn, logic);
    }
    float point = fill + item + logic.GetLogicVlue(isVertical ? SUPERIORITY_EVALUATION_POINT_1 : 0, MOVE_VERTICAL) +
                  logic.GetLogicVlue(isHorizontal ? SUPERIORITY_EVALUATION_POINT_1 : 0, MOVE_HORIZONTAL) + other + own;
    int fallen[2] = {};
    for (auto& unit : _units) {
        if (unit.hp > 0) continue;
        const bool isOwn = unit.unit->IsEnemy() == isEnemy;
        ++fallen[isOwn];
        if (unit.unit->IsHero())
            point += isOwn ? logic.GetLogicVlue(-SUPERIORITY_EVALUATION_POINT_3, DOWN_MY_HERO)
                           : logic.GetLogicVlue(SUPERIORITY_EVALUATION_POINT_3, DOWN_ENEMY_HERO);
    }
    // At weight 400 the factor is 5, so a fallen enemy brings 3 * 5 = 15. A hero counts here as
    // well as in the loop above.
    point += logic.GetLogicVlue(float(fallen[0]) * SUPERIORITY_EVALUATION_POINT_3, DOWN_ENEMY);
    point += logic.GetLogicVlue(float(fallen[1]) * -SUPERIORITY_EVALUATION_POINT_3, DOWN_ALLY);
    // The next candidate starts from these positions; without this the trials would pile up.
    info.restoreCharaFieldBackup(backupIndex);
    return point;
}

/// What one unit's normal attack does to the simulated HP, and what that is worth.
float MGAIManager::EvaluationDamage(const Simulated& attacker, bool isOwn, const MGAILogic& logic) {
    if (attacker.hp <= 0) return 0;
    auto* attack = attacker.unit->GetSelectSkill(MGDef::SKILL::SKILL_DIV::NONE);
    if (!attack || !attack->FirstEntity()) return 0;
    auto& changed = attacker.unit->CHANGE_TARGET_FILTER;
    // The last argument keeps the draws on this client, so a search doesn't disturb the shared
    // random numbers.
    const auto targets = _battle.BattleInfo.GetTargetList(
        changed ? *changed : attack->FirstEntity()->AttachTargetFilter(), *attacker.unit, {}, true, true);
    static constexpr float BY_IMPACT[] = {SUPERIORITY_EVALUATION_POINT_3, SUPERIORITY_EVALUATION_POINT_2,
                                          SUPERIORITY_EVALUATION_POINT_1};
    float sum = 0;
    for (auto* target : targets) {
        auto hit = std::ranges::find(_units, target, &Simulated::unit);
        // The target list goes by real HP, so those who fell in this exchange have to be left out
        // here.
        if (hit == _units.end() || hit->hp <= 0) continue;
        // The points depend on the match-up alone, not on the damage; the result of
        // CheckCompatibility is used as index and must stay within 0 to 2.
        const float worth = BY_IMPACT[int(MGChrParam::CheckCompatibility(*attacker.unit, *target))];
        sum += isOwn ? worth : -worth;
        hit->hp = std::max(0, hit->hp - MGChrParam::CalcuDamage(*attacker.unit, *target, 0));
    }
    return logic.GetLogicVlue(sum, isOwn ? SET_DAMAGE : GET_DAMAGE);
}
