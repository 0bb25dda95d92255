/*
 * Builds a unit from its deck record and carries it through death, awakening, charging and item
 * pickup. A reserved death moves to `DEAD_SKILL_ENTRIED` in `DeadReservedEntryedCheck`, and
 * `CleanUpDeadStatus` confirms it once no death skill is counted any more. `SetDirectDead` takes a
 * shorter way that skips the motion, voice, log and mastery points. Charge points come from the
 * unit's `CHARGE` skill, which also sets when it can awaken. What the player sees or hears goes
 * out through the battle's view and sound calls.
 */
#include "battle/model/mg_chr_param.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/model/hunt_ratio.hpp"
#include "core/word_list.hpp"
#include <cmath>

using namespace MGDef;
using SKILL::TIMING_CODE;

// `_isHero` reads `_unitData`, which works because the class declares `_unitData` first; members
// are set in the order of declaration, not of this list. The current HP come from the record and
// may be below the maximum.
MGChrParam::MGChrParam(BattleContext& battle, const API_battle_getBattleInfo::deckInfo& entry, bool isEnemy)
    : TOTAL_ATTACK(entry.charaInfo->TOTAL_ATTACK), TOTAL_SPEED(entry.charaInfo->TOTAL_SPEED),
      TOTAL_HP(entry.charaInfo->TOTAL_HP), _battle(battle), _unitData(entry.charaInfo), _isEnemy(isEnemy),
      _isHero(_unitData->ITEM_DIV_CODE == int(CHARA_DIV::HERO)), _isBoss(entry.BOSS_FLG > 0),
      _isNotHave(entry.OWNER_GET_FLG == 0), _canHuntFlg(entry.CAPTURE_FLG > 0), _deckOrder(entry.DECK_ORDER),
      _positionCode(entry.POSITION_CODE), _huntDifficulty(entry.CAPTURE_DIFFICULTY), _hpNow(entry.NOW_HP),
      _hpMax(TOTAL_HP) {
    // Needs `_unitData` and `_battle`, and hands `*this` to each skill. The unit must therefore
    // stay at its address, which the deleted copy constructor helps to ensure.
    InitSkill();
    for (auto& skin : _unitData->SKIN_LIST)
        if (skin->ITEM_CODE == _unitData->SKIN_ITEM_CODE && skin->ICON_DIV != int(SKIN_DIV::ORIGINAL))
            _isSPColor = true;
    if (_isHero)
        _effectFilePath = "EFATK_I" + _unitData->FILE_PATH;
    else
        for (auto& type : battle.Record().unitTypeList)
            if (type->UNIT_TYPE == _unitData->UNIT_TYPE_1) _effectFilePath = type->UNIT_TYPE_FILE_PATH;
}

/// The skill that every unit has: one blow at the nearest enemy in front of it.
static Ref<API_common::skillInfo> normalAttack() {
    auto skill = std::make_shared<API_common::skillInfo>();
    skill->SKILL_NAME = WORD_LIST::MAIN_GAME_SKILL_NORMAL_ATTACK;
    skill->SKILL_DETAIL = WORD_LIST::MAIN_GAME_SKILL_NORMAL_DETAIL;
    auto& effect = skill->SKILL_EFFECT_INFO.add();
    effect.SKILL_EFFECT_DIV = int(SKILL::SKILL_EFFECT_DIV::CODE0010_ATTACK);
    effect.DAMAGE_RATIO = 100;
    effect.HIT_COUNT = 1;
    effect.SKILL_TARGET_INFO = std::make_shared<API_common::skillTargetInfo>();
    // Names the whole other side as seen from the attacker, so the same record works for both
    // sides. The range below narrows it down.
    effect.SKILL_TARGET_INFO->TARGET_DIV = int(SKILL::TARGET_DIV::ENEMY_ALL);
    effect.SKILL_TARGET_INFO->TARGET_AREA_DIV = int(TARGET_RANGE::NORMAL_ATTACK);
    return skill;
}

// The order matters, since `GetSelectSkill` returns the first skill of a kind: the unit's own come
// before the normal attack, and that before those of the battle record. Null records are skipped.
void MGChrParam::InitSkill() {
    auto add = [&](const Ref<API_common::skillInfo>& record, bool isDalvoraSkill) {
        if (record)
            _skillMasterList.push_back(std::make_shared<Skill::ParsedSkillMasterBase>(*this, record, isDalvoraSkill));
    };
    for (auto& record : _unitData->SKILL_INFO) add(record, false);
    add(normalAttack(), false);
    for (auto& record : _battle.Record().SKILL_INFO) add(record, true);
}

Skill::ParsedSkillMasterBase* MGChrParam::GetSelectSkill(SKILL::SKILL_DIV div) const {
    for (auto& skill : _skillMasterList)
        if (skill->Div() == div) return skill.get();
    return nullptr;
}

// Death, entry and awakening

void MGChrParam::SetDirectDead() {
    // A death already under way keeps its state, so its last skills aren't cut off.
    if (IsDead()) return;
    _deadStatus = UNIT_DEAD_STATE::DEAD_DIRECT;
    _battle.View().updateSkillEffect(*this);
}

void MGChrParam::DeadReservedEntryedCheck() {
    if (_deadStatus == UNIT_DEAD_STATE::DEAD_RESERVE) _deadStatus = UNIT_DEAD_STATE::DEAD_SKILL_ENTRIED;
}

void MGChrParam::CleanUpDeadStatus() {
    // Such a unit is confirmed here and then leaves at the test below, so none of the steps of an
    // ordinary death follow.
    if (_deadStatus == UNIT_DEAD_STATE::DEAD_DIRECT) _deadStatus = UNIT_DEAD_STATE::DEAD_COFIRM;
    // A death still in `DEAD_RESERVE` is settled at once, while `DEAD_SKILL_ENTRIED` waits until
    // `_deadSkillRefCount` is back at 0. A living or confirmed unit returns here, so repeated
    // calls don't log or score a death twice.
    if (_deadStatus != UNIT_DEAD_STATE::DEAD_RESERVE &&
        !(_deadStatus == UNIT_DEAD_STATE::DEAD_SKILL_ENTRIED && _deadSkillRefCount == 0))
        return;

    _deadStatus = UNIT_DEAD_STATE::DEAD_COFIRM;
    _battle.View().updateSkillEffect(*this);
    setMotionStatus(_isHero ? CHARA3D_MOTION::HERO_DEAD : CHARA3D_MOTION::DEAD);
    _battle.BattleInfo.AddCurrentTurnList(*this);
    PlayVoice(CHARA_VOICE::DEATH);
    _battle.LogManager.AddBattleLog(this, nullptr, WORD_LIST::MAIN_GAME_LOG_WITHDRAWAL, LOG_TYPE::DEAD);
    // Mastery points are given only for fallen enemies.
    if (!_isEnemy) return;
    _battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::KILL);
    for (MGChrParam* unit : _battle.BattleInfo.BattleSpeedList())
        if (!unit->IsEnemy() && unit->IsHero() && !unit->IsDead()) {
            _battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::FIELD_HERO_KILL);
            // One living hero of the player is enough; more of them don't add further points.
            break;
        }
}

void MGChrParam::CleanUpEntryStatus() {
    _entryStatus = UNIT_ENTRY_STATE::ENTRIED;
    // Also settles a unit that is already dead when it enters; for a living one it does nothing.
    CleanUpDeadStatus();
}

void MGChrParam::ChangeAwakeUnit() {
    // `IsAwake` is true from `RESERVED` on, so a second call can't set the state back. The frame
    // is shown again either way.
    if (!IsAwake()) _awakeStatus = UNIT_AWAKE_STATE::RESERVED;
    _battle.View().SetAwakeFrame(*this);
}

void MGChrParam::CleanUpAwakeStatus() {
    if (_awakeStatus == UNIT_AWAKE_STATE::RESERVED) _awakeStatus = UNIT_AWAKE_STATE::SKILL_ENTRIED;
}

// The charge gauge

int MGChrParam::GetMaxChargeCount() const {
    auto* skill = GetSelectSkill(SKILL::SKILL_DIV::CHARGE);
    return skill ? skill->MaxChargeCount() : 0;
}

void MGChrParam::AddChagePoint(int value) {
    // Tested before the addition, and the sum isn't cut: 2 of 5 plus 5 gives 7. That is why
    // `GetCheckAwake` compares with `>=`.
    if (_chargePoint >= GetMaxChargeCount()) return;
    _chargePoint += value;
    _battle.View().setSkillCountIcon(*this, _chargePoint);
    playEffect("RES_ID_EF2006");
    _battle.PlaySound("RES_ID_SE_UI_VALUEADD");
}

void MGChrParam::DecrementChagePoint(int value) {
    if (IsAwake() || _chargePoint == 0) return;
    // Stops at 0: 2 points less 3 leave 0. An awakened unit or an empty gauge has returned above,
    // without effect or sound.
    _chargePoint = std::max(_chargePoint - value, 0);
    _battle.View().setSkillCountIcon(*this, _chargePoint);
    playEffect("RES_ID_EF2002");
    _battle.PlaySound("RES_ID_SE_BATTLE_BUFF_ABILITYDOWN");
}

bool MGChrParam::GetCheckAwake() const {
    int max = GetMaxChargeCount();
    // Without `max > 0`, a unit that has no charge skill would count as ready, since 0 >= 0.
    return !IsAwake() && max > 0 && _chargePoint >= max;
}

// Field items

void MGChrParam::AddChrItem(MGChrItemEffect::Item item) {
    if (!item) return;
    // An item with effect type 0 isn't kept, but the view is still updated. A new item replaces
    // one that hasn't been used yet.
    if (item->EFFECT_TYPE != 0) _currentGetItem.emplace(std::move(item));
    updateRenderObjectParamater();
}

void MGChrParam::ExecuteItemEffect() {
    // A dead unit queues nothing and keeps its item.
    if (IsDead() || !_currentGetItem) return;
    _battle.PhaseManager.SetItemRequest(*this, *_currentGetItem);
    _battle.PhaseManager.SetSkillRequest(TIMING_CODE::STEP_ITEM_PICKUP, *this, {});
    // Emptied after queueing, so a second call doesn't request the same item again.
    _currentGetItem.reset();
}

float MGChrParam::getHuntRatio(int itemValue, int skillRatio) const {
    return huntRatio(_hpNow, _huntDifficulty, itemValue, skillRatio);
}

// What the view shows of it

bool MGChrParam::IsStandby() const { return _battle.View().IsStandby(*this); }
void MGChrParam::setMotionStatus(CHARA3D_MOTION motion) { _battle.View().setMotionStatus(*this, motion); }
void MGChrParam::playEffect(std::string_view id, float turn) { _battle.View().playEffect(*this, id, turn); }
void MGChrParam::CreateText(std::string_view text, TEXT_COLOR color) { _battle.View().CreateText(*this, text, color); }
void MGChrParam::updateRenderObjectParamater() { _battle.View().updateRenderObjectParamater(*this); }
void MGChrParam::CreateDamageText(int damage, ATTRIBUTE_IMPACT weak, bool isMulti) {
    _battle.View().CreateDamageText(*this, damage, weak, isMulti);
}

void MGChrParam::PlayVoice(CHARA_VOICE voice) {
    if (!_isHero) return;
    // Uses `StandaloneRandom`, so a voice takes no draw from `NetworkRandom`, on which target
    // lists depend. A draw of 0 picks the first name and 1 the second.
    auto either = [&](const char* at0, const char* at1) {
        return _battle.StandaloneRandom.GetRangeNumber(0, 2) ? at1 : at0;
    };
    const char* suffix = nullptr;
    switch (voice) {
    case CHARA_VOICE::ENTRY: suffix = "_01"; break;
    case CHARA_VOICE::ATTACK: suffix = either("_03", "_02"); break;
    case CHARA_VOICE::DAMAGE: suffix = either("_05", "_04"); break;
    case CHARA_VOICE::DEATH: suffix = "_06"; break;
    case CHARA_VOICE::AWAKE: suffix = "_07"; break;
    case CHARA_VOICE::CROSSFIRE: suffix = "_08"; break;
    }
    // A voice without a case leaves `suffix` null and stays silent.
    if (suffix) _battle.PlaySound("RES_ID_SE_VOICE_I" + _unitData->FILE_PATH + suffix);
}
