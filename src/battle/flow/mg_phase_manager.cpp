#include "battle/flow/mg_phase_manager.hpp"
#include "battle/flow/actions.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/flow/phases.hpp"

using namespace MGDef;

namespace {

/// All phases but the last, in their order, each with the timing whose abilities follow it.
struct Phase {
    PHASE phase;
    engine::Routine (*run)(BattleContext&);
    SKILL::TIMING_CODE timing = SKILL::TIMING_CODE::NONE;
};
using enum SKILL::TIMING_CODE;
constexpr Phase PHASES[] = {
    {PHASE::BATTLE_START, MGPhase_BattleStart},
    {PHASE::UNIT_SUPPREMENT_FIRST, MGPhase_UnitSupplement},
    {PHASE::TURN_START, MGPhase_TurnStart, STEP_TURN_START},
    {PHASE::INPUT, MGPhase_Input},
    {PHASE::MOVE, MGPhase_Move, STEP_MOVE},
    {PHASE::ITEM_PICK, MGPhase_ItemPickup, STEP_CURE_ITEM_PICKUP},
    {PHASE::AWAKE, MGPhase_Awake},
    {PHASE::CAPTURE, MGPhase_Capture, STEP_CAPTURE},
    {PHASE::CROSS_FIRE, MGPhase_CrossFire, STEP_CROSS_FIRE},
    {PHASE::ATTACK, MGPhase_Attack, STEP_ATTACK},
    {PHASE::GUARDIAN, MGPhase_Guardian, STEP_GUARDIAN},
    {PHASE::TURN_END, MGPhase_TurnEnd, STEP_TURN_END},
    {PHASE::UNIT_SUPPREMENT_SECOND, MGPhase_UnitSupplement},
};
constexpr std::size_t TURN = 2; ///< where each turn begins
/// Skills can answer each other for good. After so many actions in a row the rest is dropped, on all clients alike.
constexpr int LONGEST_CHAIN = 300;

} // namespace

engine::Routine MGPhaseManager::Run() {
    auto isEnd = [this] { return _battle.BattleInfo.IsBattleEnd(); };
    engine::Scope scope(&_battle);
    for (std::size_t i = 0;; i = i + 1 < std::size(PHASES) ? i + 1 : TURN) {
        const Phase& phase = PHASES[i];
        _nowPhase = phase.phase;
        engine::Running running = scope.run([](MGPhaseManager& self, const Phase& phase) -> Routine {
            co_await phase.run(self._battle);
            co_await self.CheckActionEnd();
            if (phase.timing != NONE) self.CheckSkill(phase.timing);
        }(*this, phase));
        // The end of the battle cuts a phase short, but not an action.
        co_await engine::until([&] { return !running || (_currentId == -1 && isEnd()); });
        scope.end();
        CheckAmbientEffect();
        co_await runActions();
        if (isEnd()) break;
        PhaseEnds.next(_nowPhase);
    }
    _queue.clear();
    if (_battle.IsReplay()) co_await _battle.EndReplay();
    co_await engine::until([this] { return _battle.BattleInfo.IsStandby(); });
    _nowPhase = PHASE::BATTLE_END;
    PhaseEnds.next(_nowPhase);
    if (auto ending = _battle.Ending()) co_await ending(_battle);
    _isFinished = true;
}

engine::Routine MGPhaseManager::CheckActionEnd() {
    co_await runActions();
    co_await engine::until([this] { return !_battle.BattleInfo.IsBattleEnd() && _battle.BattleInfo.IsStandby(); });
}

engine::Routine MGPhaseManager::runActions() {
    for (int count = 0; !_queue.empty() && !_battle.BattleInfo.IsBattleEnd(); ++count) {
        if (count == LONGEST_CHAIN) {
            _queue.clear();
            CheckAmbientEffect();
            break;
        }
        std::shared_ptr<Request> request = _queue.front();
        _queue.erase(_queue.begin());
        _currentId = request->UniqID;
        try {
            co_await request->action;
        } catch (...) { // the battle goes on without it
            engine::report(std::current_exception());
        }
        _currentId = -1;
        CheckAmbientEffect();
    }
}

void MGPhaseManager::CheckAmbientEffect() {
    SetSkillRequest(SKILL_DIV::ABILITY, NOW_DEAD);
    SetSkillRequest(SKILL_DIV::CHARGE, NOW_AWAKE);
    for (MGChrParam* unit : _battle.BattleInfo.BattleSpeedList()) {
        unit->DeadReservedEntryedCheck();
        unit->CleanUpDeadStatus();
        unit->CleanUpAwakeStatus();
        unit->RemoveSkillEntity();
    }
}

// Skill requests

/// May a skill of this timing start because of this unit, as it stands?
static bool isGateOpen(const MGChrParam& trigger, SKILL::SKILL_DIV div, SKILL::TIMING_CODE timing) {
    if (div == SKILL::SKILL_DIV::CHARGE && !trigger.IsAwake()) return false;
    switch (timing) {
    case PASSIVE:
    case PASSIVE_OWNER_ALIVE:
    case PASSIVE2: return trigger.EntryState() != UNIT_ENTRY_STATE::ENTRIED;
    case PLACEMENT: return trigger.EntryState() == UNIT_ENTRY_STATE::FIRST;
    case SUMMON: return trigger.EntryState() == UNIT_ENTRY_STATE::SUMMON;
    case NOW_DEAD: return trigger.DeadState() == UNIT_DEAD_STATE::DEAD_RESERVE;
    case NOW_AWAKE: return trigger.AwakeState() == UNIT_AWAKE_STATE::RESERVED;
    default: return true;
    }
}

static bool isAsked(const Skill::ParsedSkillMasterBase& skill, SKILL::SKILL_DIV div, SKILL::TIMING_CODE timing) {
    const bool isTimed = div == SKILL::SKILL_DIV::CHARGE || div == SKILL::SKILL_DIV::ABILITY;
    return skill.Div() == div && (!isTimed || skill.StartTiming() == timing) && !skill.isCountOver();
}

void MGPhaseManager::SetSkillRequest(SKILL_DIV div, TIMING_CODE timing, MGChrParam& owner, const ChrList& targets,
                                     int id) {
    auto& skills = owner.SkillMaster();
    if (std::any_of(skills.begin(), skills.end(), [&](auto& skill) { return isAsked(*skill, div, timing); })) {
        skillCheck(owner, owner, div, timing, targets, id);
        if (div == SKILL_DIV::ABILITY && !owner.IsDead())
            for (MGChrParam* unit : _battle.BattleInfo.BattleSpeedList())
                if (unit != &owner && (timing == NOW_DEAD || !unit->IsDead()))
                    skillCheck(owner, *unit, div, timing, {unit}, id);
    }
    if (div == SKILL_DIV::ABILITY)
        for (auto& entity : owner.SkillEntities()) entity->CheckEntityExecuteTiming(timing, targets, id);
}

void MGPhaseManager::skillCheck(MGChrParam& owner, const MGChrParam& trigger, SKILL_DIV div, TIMING_CODE timing,
                                const ChrList& targets, int id) {
    if (!isGateOpen(trigger, div, timing)) return;
    const bool isOwn = &owner == &trigger;
    for (auto& skill : owner.SkillMaster()) {
        if (!isAsked(*skill, div, timing) || (!isOwn && !skill->StartFilter())) continue;
        if (skill->StartFilter() && !contains(_battle.BattleInfo.GetTargetList(*skill->StartFilter(), owner, targets,
                                                                               isOwn || timing != NOW_DEAD),
                                              &trigger))
            continue;
        SetCreateRequest(id, owner, skill, targets, isOwn && timing == NOW_DEAD);
        skill->DecrementStartCount();
    }
}

void MGPhaseManager::SetSkillRequest(SKILL_DIV div, TIMING_CODE timing) {
    for (MGChrParam* unit : _battle.BattleInfo.BattleSpeedList())
        if (timing == NOW_DEAD || !unit->IsDead()) SetSkillRequest(div, timing, *unit, {});
}

void MGPhaseManager::CheckSkill(TIMING_CODE timing, const std::function<bool(const MGChrParam&)>& isChosen) {
    ChrList units = _battle.BattleInfo.GetBattleSpeedListCloneAliveOnly();
    while (!units.empty()) {
        MGChrParam& unit = *units.front();
        units.erase(units.begin());
        if (!isChosen || isChosen(unit)) SetSkillRequest(timing, unit, {});
        // The first one goes by the order as it was, the others by their speed now.
        MGBattleInfo::ReSortList_SpeedOrder(units, true);
    }
}

// Requests

void MGPhaseManager::setActiveRequest(int id, Routine action) {
    if (_battle.BattleInfo.IsBattleEnd()) return;
    _queue.push_back(std::make_shared<Request>(id == NEW_ID ? ++_lastId : id, std::move(action)));
    // Not stable: the order of equal ids is part of the rules.
    QuickSort(_queue, [](auto& a, auto& b) { return a->UniqID - b->UniqID; });
}

void MGPhaseManager::SetEntityRequest(Skill::EntityRef entity, ChrList targets, int id) {
    setActiveRequest(id, MGAction_Entity(std::move(entity), std::move(targets)));
}

void MGPhaseManager::SetCreateRequest(int id, MGChrParam& owner, Skill::SkillRef skill, ChrList targets,
                                      bool isDeadSkill) {
    setActiveRequest(id, MGAction_Skill(owner, std::move(skill), std::move(targets), DeadSkill(owner, isDeadSkill)));
}

void MGPhaseManager::SetItemRequest(MGChrParam& unit, const MGChrItemEffect& item) {
    setActiveRequest(NEW_ID, MGAction_Item(unit, item));
}

void MGPhaseManager::SetDamageRequest(MGChrParam& unit, int damage, std::string effectName) {
    setActiveRequest(NEW_ID, MGAction_Damage(unit, damage, std::move(effectName)));
}

void MGPhaseManager::SetCharacterEntryRequest(MGChrParam& departed) {
    setActiveRequest(NEW_ID, MGAction_CharacterEntry(departed));
}

void MGPhaseManager::SetAwakeRequest(MGChrParam& unit) { setActiveRequest(NEW_ID, MGAction_Awake(unit)); }

void MGPhaseManager::SetHuntRequest() { setActiveRequest(NEW_ID, MGAction_Hunt(_battle)); }

void MGPhaseManager::SetCrossfireRequest(bool isEnemy) {
    setActiveRequest(NEW_ID, MGAction_Crossfire(_battle, isEnemy));
}

void MGPhaseManager::SetGuardianRequest(MGChrParam& unit, Skill::ParsedSkillMasterBase& skill) {
    setActiveRequest(NEW_ID, MGAction_Guardian(unit, skill));
}
