#pragma once
#include "battle/model/mg_chr_param.hpp"
#include "engine/stream.hpp"
#include <functional>

/// Runs a battle: phase after phase, and one at a time the actions that they and the skills queue. After each of both
/// it settles deaths, awakenings and effects that have ended.
class MGPhaseManager {
public:
    using Routine = engine::Routine;
    using SKILL_DIV = MGDef::SKILL::SKILL_DIV;
    using TIMING_CODE = MGDef::SKILL::TIMING_CODE;
    static constexpr int NEW_ID = -1;

    explicit MGPhaseManager(BattleContext& battle) : _battle(battle) {}

    /// The whole battle, up to its end.
    Routine Run();
    MGDef::PHASE NowPhase() const { return _nowPhase; }
    /// Has the last phase ended too?
    bool IsBattleFinished() const { return _isFinished; }
    /// Told when all of a phase has happened, and once more with BATTLE_END.
    engine::Subject<MGDef::PHASE> PhaseEnds;

    /// For phases: until all that is queued has run and everybody stands idle. Never returns once the battle has ended.
    Routine CheckActionEnd();

    // Requests. Actions run in the order of their ids. A new id puts one behind all others; the running action's id
    // puts it right after that one, the last queued first.

    int CurrentQueID() const { return _currentId; }
    /// Asks a unit's skills of a kind and timing. Others' abilities may answer to it as well, and effects on it count
    /// down.
    void SetSkillRequest(SKILL_DIV, TIMING_CODE, MGChrParam& owner, const ChrList& targets, int id = NEW_ID);
    void SetSkillRequest(TIMING_CODE timing, MGChrParam& owner, const ChrList& targets, int id = NEW_ID) {
        SetSkillRequest(SKILL_DIV::ABILITY, timing, owner, targets, id);
    }
    /// The same for all units of the field, the fastest first.
    void SetSkillRequest(SKILL_DIV, TIMING_CODE);
    /// The abilities of the living units that a test chooses, the fastest first. Without a test, of all.
    void CheckSkill(TIMING_CODE, const std::function<bool(const MGChrParam&)>& isChosen = {});

    void SetEntityRequest(Skill::EntityRef, ChrList targets, int id);
    void SetCreateRequest(int id, MGChrParam& owner, Skill::SkillRef, ChrList targets, bool isDeadSkill);
    void SetItemRequest(MGChrParam&, const MGChrItemEffect&);
    void SetDamageRequest(MGChrParam&, int damage, std::string effectName);
    void SetCharacterEntryRequest(MGChrParam& departed);
    void SetAwakeRequest(MGChrParam&);
    void SetHuntRequest();
    void SetCrossfireRequest(bool isEnemy);
    void SetGuardianRequest(MGChrParam&, Skill::ParsedSkillMasterBase&);

private:
    struct Request {
        Request(int id, Routine action) : UniqID(id), action(std::move(action)) {}
        int UniqID;
        Routine action;
    };
    void setActiveRequest(int id, Routine action);
    void skillCheck(MGChrParam& owner, const MGChrParam& trigger, SKILL_DIV, TIMING_CODE, const ChrList& targets,
                    int id);
    Routine runActions();
    void CheckAmbientEffect();

    BattleContext& _battle;
    MGDef::PHASE _nowPhase{};
    std::vector<std::shared_ptr<Request>> _queue;
    int _lastId = 0, _currentId = -1;
    bool _isFinished = false;
};
