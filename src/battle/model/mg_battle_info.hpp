#pragma once
#include "battle/model/mg_chr_param.hpp"
#include "battle/model/mg_cross_fire_point.hpp"
#include <map>

/// The state of a battle: who stands where on both sides, who acts first, how far it is and who wins. A side is named
/// by `isEnemy`; false is the side of this client.
class MGBattleInfo {
public:
    static constexpr int FEVER_TURN = 15, TWICE_TURN = 20;

    explicit MGBattleInfo(BattleContext& battle);
    MGBattleInfo(const MGBattleInfo&) = delete;

    // Units. Dead ones stay in the lists.

    const ChrList& All(bool isEnemy) const { return _sides[isEnemy].all; }         ///< in deck order
    const ChrList& Field(bool isEnemy) const { return _sides[isEnemy].field; }     ///< in the order of their entry
    const ChrList& Reserve(bool isEnemy) const { return _sides[isEnemy].reserve; } ///< who enters next stands first
    /// Both fields, the room owner's first: all clients see the same order.
    ChrList AllFieldParam() const;
    const ChrList& BattleSpeedList() const { return _battleSpeedList; } ///< the fastest first, dead ones too
    ChrList GetBattleSpeedListCloneAliveOnly() const;
    const ChrList& CurrentTurnDeadList() const { return _currentTurnDeadList; }

    MGChrParam& AddAllParam(std::unique_ptr<MGChrParam>);
    void AddReserveParam(MGChrParam& unit) { _sides[unit.IsEnemy()].reserve.push_back(&unit); }
    void AddFieldParam(MGChrParam&, MGDef::UNIT_ENTRY_STATE);
    void DeleteReserveParam(MGChrParam& unit) { std::erase(_sides[unit.IsEnemy()].reserve, &unit); }
    void SortReserveCharaList();
    /// Two bench units change places.
    void ReplacementChrList(int deckId1, int deckId2, bool isEnemy);
    std::vector<int> ReserveOrder(bool isEnemy) const; ///< the deck ids of the bench
    /// Brings the bench into this order of deck ids.
    void SetReserveOrder(const std::vector<int>& deckIds, bool isEnemy);
    void AddCurrentTurnList(MGChrParam& unit) { _currentTurnDeadList.push_back(&unit); }
    /// Queues a bench unit's entry for each unit that left the field this turn.
    void EntryNewCharacter();

    /// A unit of the field, or none.
    MGChrParam* getFieldChrParam(int deckId, bool isEnemy) const;
    MGChrParam* getAllChrParam(int deckId, bool isEnemy) const;
    MGChrParam* GetHeroParam(bool isEnemy) const;
    /// The unit that calls its side's guardian, or none.
    MGChrParam* GetHaveGuardianInfoParam(bool isEnemy) const;
    /// Does a unit, or a hero, of that side live? One whose death isn't settled still counts.
    bool IsAlive(bool isEnemy, bool isHero) const;
    /// Do all units of both fields stand idle?
    bool IsStandby() const;

    // Movement

    /// Walks a unit to a panel; whoever it meets is pushed back along its way. `isAIMove`: a trial, which ends no
    /// ailment.
    void moveCharacter(int deckId, bool isEnemy, int targetFieldNumber, bool isAIMove = false);
    void updateRenderObjectPosition(bool isEnemy);
    /// Keeps all units' panels under a number, and puts the units back there.
    void saveCharaFieldBackup(int saveIndex);
    void restoreCharaFieldBackup(int saveIndex);
    void destroyCharaFieldBackup() { _charFieldBackup.clear(); }

    // Speed

    /// `reset`: the order of all field units anew, drawing for equal speeds. Else only those in it are sorted again.
    void UpdateSpeedOrderList(bool reset);
    /// The fastest first; equal ones as they stood.
    static void ReSortList_SpeedOrder(ChrList& list, bool removeDeadUnit);

    // Targets

    /// The units that a filter chooses for a unit. `targets`: those that its skill was started with. `isStandalone`:
    /// draws that only this client makes.
    ChrList GetTargetList(const Skill::TargetFilter&, const MGChrParam& trigger, const ChrList& targets,
                          bool isAliveOnly, bool isStandalone = false) const;
    void ShuffleChrList(ChrList& list, bool isStandalone) const;
    bool CheckSkillConditions(const MGChrParam& trigger, MGDef::SKILL::SKILL_CONDITIONS_DIV) const;

    // The cross-fire gauges

    bool GetCrossFireAvailable(bool isEnemy) const { return _sides[isEnemy].point.IsAvailable(); }
    int GetCrossPoint(bool isEnemy) const { return _sides[isEnemy].point.Point(); }
    void SetCrossFirePoint(int point, bool isEnemy);
    void AddCrossFirePoint(int point, bool isEnemy);
    void AddCrossFireTurnPoint();
    void AddCrossFireDamagePoint(bool isEnemy);
    void ResetCrossFirePoint(bool isEnemy); ///< after a cross-fire that missed
    void SetMaxCrossFirePoint();
    /// Late in a versus battle both gauges stay full.
    bool GetCrossFireFever() const { return isVersus() && _turnCount >= FEVER_TURN; }
    /// And later a cross-fire deals twice the damage.
    bool GetCrossFireTwice() const { return isVersus() && _turnCount >= TWICE_TURN; }

    /// Fills the charge of a side's field units.
    void SetMaxChage(bool isEnemy);

    // What the player's next tap on the other field aims

    bool CrossFireInputFlag() const { return _crossfireFlg; }
    bool HuntInputFlag() const { return _huntFlg; }
    void SwitchCrossfireFlg() { _crossfireFlg = !_crossfireFlg; }
    void SwitchHuntFlg() { _huntFlg ^= GetHaveItem(); } ///< only while an item is left

    // Turns and time

    int TurnCount() const { return _turnCount; }
    void AddTurnCount() { ++_turnCount; }
    /// 0: a choice may take as long as it likes.
    double TimerBase;
    void TimerReset();
    void UpdateTimerCount();
    double getTimerCount() const { return _timerCount; }
    double getTimerRate() const { return timeIsInfinity() ? 1 : std::max(0.0, _timerCount / TimerBase); }
    bool timeIsInfinity() const { return !(TimerBase > 0); }

    bool IsEnemyStandby = false;                 ///< the other player has entered this turn
    bool IsForceNoTouch = false;                 ///< the field takes no touches
    bool IsNoDamage = false;                     ///< HP stay as they are
    int PlayerWaitCount = 0, EnemyWaitCount = 0; ///< turns in a row in which the side moved no unit

    // End and result

    bool IsBattleEnd() const;
    MGDef::RESULT GetResult() const;
    void SetForceResult(MGDef::RESULT_TYPE result) { _forceBattleResult = result; }
    /// By the server's code for how the battle was left.
    void SetForceResult(int code);
    MGDef::RESULT_TYPE ForceBattleResult() const { return _forceBattleResult; }
    /// Is there a boss that was not captured?
    bool IsBossKill() const;

    // What the battle's record allows

    MGDef::FIELD_EFFECT FieldEffect() const;
    MGDef::AUTO_DIV AutoDiv() const;
    bool IsNoHuntAction() const;
    bool IsNPCBattle() const; ///< a versus battle whose other side the computer plays
    Ref<API_battle_getBattleInfo::captureItemInfo> GetHuntItemInfo(int itemCode) const;
    bool GetHaveItem() const;    ///< is an item to capture with left?
    bool IsHaveHuntItem() const; ///< was there one at the beginning?

private:
    struct Side {
        ChrList all, field, reserve;
        MGCrossFirePoint point;
    };
    bool isVersus() const;
    void setFieldNumber(MGChrParam&, int panel, bool isAIMove);
    void showCrossPoint(bool isEnemy);
    int gained(int point) const;

    BattleContext& _battle;
    std::vector<std::unique_ptr<MGChrParam>> _units;
    Side _sides[2];
    ChrList _battleSpeedList, _currentTurnDeadList;
    std::map<int, std::vector<std::pair<MGChrParam*, int>>> _charFieldBackup;
    int _turnCount = 0;
    MGDef::RESULT_TYPE _forceBattleResult{};
    double _timerCount = 0, _startTime = 0;
    bool _hadHuntItem, _crossfireFlg = false, _huntFlg = false;
};
