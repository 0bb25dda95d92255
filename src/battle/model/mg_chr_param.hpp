#pragma once
#include "battle/model/battle_view.hpp"
#include "battle/model/mg_chr_item_effect.hpp"
#include "battle/skills/skill_master.hpp"

class BattleContext;

/// One unit of a battle, on the field or on the bench. It lives as long as the battle; dead units stay in its lists.
class MGChrParam {
public:
    using ATTRIBUTE_IMPACT = MGDef::ATTRIBUTE_IMPACT;
    using STATUSERROR_CODE = MGDef::SKILL::STATUSERROR_CODE;
    using STATUSERROR_EFFECT = MGDef::SKILL::STATUSERROR_EFFECT;
    using SKILL_EFFECT_DIV = MGDef::SKILL::SKILL_EFFECT_DIV;

    MGChrParam(BattleContext& battle, const API_battle_getBattleInfo::deckInfo& entry, bool isEnemy);
    MGChrParam(const MGChrParam&) = delete;

    BattleContext& Battle() const { return _battle; }

    // Who it is

    const API_common::charaInfo& UnitData() const { return *_unitData; }
    bool IsEnemy() const { return _isEnemy; }
    bool IsHero() const { return _isHero; }
    bool IsBoss() const { return _isBoss; }
    int DeckID() const { return _deckOrder; } ///< names it within its side
    int PositionCode() const { return _positionCode; }
    MGDef::ATTRIBUTE Type() const { return MGDef::ATTRIBUTE(_unitData->ATTRIBUTE_CODE); }
    bool IsSPColor() const { return _isSPColor; }
    bool IsNotHave() const { return _isNotHave; }
    const Text& EffectFilePath() const { return _effectFilePath; } ///< resource ids of its attack begin with it
    Text ChrImgPath() const { return "I" + _unitData->FILE_PATH + "_ICON"; }
    int AFFINITY_COST_1() const { return _unitData->FINE_AFFINITY_COST_1; } ///< the higher cost comes first
    int AFFINITY_COST_2() const { return _unitData->AFFINITY_COST_1; }

    /// Its panel on its side's field. On the bench: its place, from -1 on.
    int FieldNumber() const { return _fieldNumber; }
    void SetFieldNumber(int panel) { _fieldNumber = panel; }

    // What it can do now. Speed is counted in tenths.

    int ATK() const { return std::max(TOTAL_ATTACK + AtkPlus, 1); }
    int SPD() const { return std::max(TOTAL_SPEED + SpdPlus, 1); }
    int HpMax() const { return std::max(TOTAL_HP + HPPlus, 1); }
    int HpNow() const { return _hpNow; }
    void SetHpNow(int hp) { _hpNow = hp; }

    int TOTAL_ATTACK, TOTAL_SPEED, TOTAL_HP;                 ///< base values, changed for good by items and some skills
    int AtkPlus = 0, SpdPlus = 0, HPPlus = 0;                ///< what attached effects add
    int ChangeAtkCount = 0;                                  ///< hits of its attacks; 0: as the skill says
    std::optional<Skill::TargetFilter> CHANGE_TARGET_FILTER; ///< whom its attacks look for instead
    bool BURN_FLG = false, POISON_FLG = false, PALSY_FLG = false, NUMBNESS_FLG = false, SLEEP_FLG = false,
         STONE_FLG = false, SLOW_FLG = false; ///< what the view shows on it

    // Damage and recovery

    /// How an attacker's attribute does against a defender's.
    static ATTRIBUTE_IMPACT CheckCompatibility(const MGChrParam& attacker, const MGChrParam& defender);
    /// The damage of one hit, `plus` on top of the attacker's attack. At least 1.
    static int CalcuDamage(const MGChrParam& attacker, const MGChrParam& defender, int plus);
    /// One hit with all that follows from it. `isGuardianOrCrossFile`: one that shakes the whole stage.
    void ReceiveDamage(int damage, ATTRIBUTE_IMPACT, bool isOverall = false, bool isGuardianOrCrossFile = false);
    /// Only the HP. At 0 its death is reserved.
    void DamageHp(int damage, ATTRIBUTE_IMPACT);
    /// Up to its maximum. Never revives.
    void RecoveryHp(int value);
    /// Deals fixed damage to a unit, as the next action. `isDead`: even if this unit has died by then.
    void CreateSkillDamage(MGChrParam& target, int damage, bool isDead);

    // Death, entry and awakening

    MGDef::UNIT_DEAD_STATE DeadState() const { return _deadStatus; }
    MGDef::UNIT_ENTRY_STATE EntryState() const { return _entryStatus; }
    MGDef::UNIT_AWAKE_STATE AwakeState() const { return _awakeStatus; }
    /// From the moment on in which its HP reach 0, before its last skills.
    bool IsDead() const { return _deadStatus != MGDef::UNIT_DEAD_STATE::NONE; }
    /// Dead, but not settled yet.
    bool IsDeadReservation() const { return IsDead() && _deadStatus != MGDef::UNIT_DEAD_STATE::DEAD_COFIRM; }
    bool IsAwake() const { return _awakeStatus != MGDef::UNIT_AWAKE_STATE::NONE; }
    bool isCaptured() const { return _isCaptured; }

    void SetEntryState(MGDef::UNIT_ENTRY_STATE state) { _entryStatus = state; }
    void SetIsCapture() { _isCaptured = true; }
    void SetDirectDead(); ///< leaves without a death: captured, or it came with 0 HP
    void ChangeAwakeUnit();
    void DeadSkillRefCountUp() { ++_deadSkillRefCount; }
    void DeadSkillRefCountDown() { --_deadSkillRefCount; }

    // The steps of settling, in this order
    void DeadReservedEntryedCheck();
    void CleanUpDeadStatus();
    void CleanUpAwakeStatus();
    void CleanUpEntryStatus();

    // Skills, and the effects that are attached to it

    const std::vector<Skill::SkillRef>& SkillMaster() const { return _skillMasterList; }
    /// Its first skill of a kind, or none.
    Skill::ParsedSkillMasterBase* GetSelectSkill(MGDef::SKILL::SKILL_DIV) const;
    const std::vector<Skill::EntityRef>& SkillEntities() const { return _skillEntityList; }

    /// Does a live effect of this kind stay on it?
    bool isEntity(SKILL_EFFECT_DIV kind) const { return firstOf(kind); }
    /// The first live one of a kind, whose value or charge counts; none without any.
    template <class E> E* GetSelectEntity(SKILL_EFFECT_DIV kind) const { return dynamic_cast<E*>(firstOf(kind)); }
    void AddEntityCrone(Skill::EntityRef);
    void DeleteSelectEntity(SKILL_EFFECT_DIV);
    /// Drops the effects that have ended.
    void RemoveSkillEntity();
    /// Works out its values anew, after every change of its effects.
    void updateChrParam();

    bool isShieldNow() const { return isEntity(SKILL_EFFECT_DIV::CODE0040_SET_SHIELD); }
    bool isReflectionNow() const { return isEntity(SKILL_EFFECT_DIV::CODE0043_DAMAGE_REFLECTION); }
    bool getShieldIgnoreFlg() const { return isEntity(SKILL_EFFECT_DIV::CODE0041_THRUST_SHIELD); }
    bool getInstantDeathInvalidFlg() const { return isEntity(SKILL_EFFECT_DIV::CODE0051_REGIST_DEATH); }
    int getShieldNumber() const; ///< charges of all its shields

    // Ailments: at most one of each code

    /// `NONE` and `ALL` ask for any.
    bool isStatusError(STATUSERROR_CODE) const;
    /// Do all its ailments allow this?
    bool checkStatusErrorEffect(STATUSERROR_EFFECT) const;
    /// Does an attached effect keep this ailment, or every one, away from it?
    bool checkResistance(STATUSERROR_CODE) const;
    void AddStatusErrorClone(Skill::EntityRef);
    void deleteStatusError(STATUSERROR_CODE);
    /// Ends those that end by damage, or by moving.
    void deleteTriggerStatusError(STATUSERROR_EFFECT);

    // The charge gauge

    int ChangePoint() const { return _chargePoint; }
    int GetMaxChargeCount() const;
    void AddChagePoint(int value);
    void DecrementChagePoint(int value);
    /// Is it about to awaken?
    bool GetCheckAwake() const;

    // Field items

    /// Nothing uses it yet.
    /// The one that it has picked up, until `ExecuteItemEffect`.
    const std::optional<MGChrItemEffect>& CurrentGetItem() const { return _currentGetItem; }
    void AddChrItem(MGChrItemEffect::Item);
    /// Queues what the picked-up item does.
    void ExecuteItemEffect();

    // Capture

    bool CanHuntFlg() const { return _canHuntFlg; }
    /// The chance in whole percent.
    float getHuntRatio(int itemValue, int skillRatio) const;

    // What the view shows of it

    bool IsStandby() const;
    void setMotionStatus(MGDef::CHARA3D_MOTION);
    void playEffect(std::string_view id, float turn = 0);
    void CreateText(std::string_view text, TEXT_COLOR color = TEXT_COLOR::WHITE);
    void CreateDamageText(int damage, ATTRIBUTE_IMPACT, bool isMulti = false);
    void PlayVoice(MGDef::CHARA_VOICE); ///< only heroes speak
    void updateRenderObjectParamater();

private:
    void InitSkill();
    Skill::EntityBase* firstOf(SKILL_EFFECT_DIV) const;
    template <class Drop> void removeEntities(Drop drop);

    BattleContext& _battle;
    Ref<API_common::charaInfo> _unitData;
    bool _isEnemy, _isHero, _isBoss, _isNotHave, _canHuntFlg, _isSPColor = false, _isCaptured = false;
    int _deckOrder, _positionCode, _huntDifficulty, _fieldNumber = -1;
    Text _effectFilePath;

    int _hpNow, _hpMax;
    int _chargePoint = 0;
    MGDef::UNIT_DEAD_STATE _deadStatus{};
    MGDef::UNIT_ENTRY_STATE _entryStatus{};
    MGDef::UNIT_AWAKE_STATE _awakeStatus{};
    int _deadSkillRefCount = 0;

    std::vector<Skill::SkillRef> _skillMasterList;
    std::vector<Skill::EntityRef> _skillEntityList;
    std::optional<MGChrItemEffect> _currentGetItem;
};
