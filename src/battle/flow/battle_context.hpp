#pragma once
#include "battle/flow/battle_input.hpp"
#include "battle/flow/competition_data.hpp"
#include "battle/flow/mg_battle_log_manager.hpp"
#include "battle/flow/mg_phase_manager.hpp"
#include "battle/flow/mg_save_manager.hpp"
#include "battle/flow/mg_watching_manager.hpp"
#include "battle/model/battle_exchange.hpp"
#include "battle/model/battle_master.hpp"
#include "battle/model/mg_ai_manager.hpp"
#include "battle/model/mg_battle_info.hpp"
#include "battle/model/mg_evaluation_manager.hpp"
#include "battle/model/mg_hero_mastery_manager.hpp"
#include "battle/model/mg_npc_battle_data.hpp"
#include "battle/model/mg_stage_info.hpp"
#include "core/mg_random.hpp"
#include "engine/frames.hpp"
#include "engine/owner.hpp"

/// What a battle needs of others. They must outlive it.
struct BattleServices {
    engine::Frames& frames;
    IBattleMaster& master;
    IBattleExchange* exchange = nullptr; ///< versus battles against a person, spectators and captures ask it
    IBattleView* view = nullptr;         ///< none: nothing is shown, and the player makes no move
    double (*clock)() = nullptr;         ///< seconds; none: the time of the frames
    MGSaveManager* save = nullptr;       ///< none: nothing is saved
    BattleInput* script = nullptr;       ///< only tutorials have one
    /// The last phase: who is told, and what the player sees. None: the battle is over with its last blow.
    engine::Routine (*ending)(BattleContext&) = nullptr;
};

/// One battle: its state, its random numbers, its actions. Several can run side by side.
class BattleContext final : public engine::Owner {
    BattleServices _services;
    mutable IBattleView _nothing;
    bool _isPresentation = true, _isRefused = false;

public:
    /// Builds both sides. The battle works on a copy of the server's record.
    BattleContext(const Competition_Data& data, const BattleServices& services);
    ~BattleContext() override { endLife(); }
    engine::Frames& frames() override { return _services.frames; }

    /// Starts it. It is over when the result does.
    engine::Running Play() { return run(PhaseManager.Run()); }

    /// Its record makes no sense: it has ended before it began, as a forced draw.
    bool IsRefused() const { return _isRefused; }

    Competition_Data BattleData;
    const API_battle_getBattleInfo::result& Record() const { return *BattleData.BattleInfo; }
    IBattleMaster& Master;
    IBattleExchange& Exchange() const { return *_services.exchange; }
    auto Ending() const { return _services.ending; }

    /// Every draw that can change the battle. All clients draw the same numbers in the same order.
    MGRandom NetworkRandom;
    /// Draws that only this client makes.
    MGRandom StandaloneRandom;

    InputData TurnInputData;                         ///< the choices of this turn
    std::vector<ChosenTurn> InputDataList;           ///< and of every turn so far
    std::unique_ptr<MGWatchingManager> WatchManager; ///< only spectators have one

    /// Against the computer: each turn of both sides, the player's first, for the server.
    std::vector<MGNpcBattleData> NpcData[2];
    void AddCreateNpcData() {
        for (bool isEnemy : {false, true}) NpcData[isEnemy].emplace_back(*this, isEnemy);
    }

    const BattleInput* Script() const { return _services.script; }
    MGBattleInfo BattleInfo;
    MGStageInfo StageInfo;
    MGPhaseManager PhaseManager;
    MGBattleLogManager LogManager;
    MGAIManager AIManager;
    MGEvaluationManager EvaluationManager;
    MGHeroMasteryManager MasteryManager;

    // A battle that was left is played again from its save, with the presentation off, and then goes on.

    bool IsReplay() const { return _services.save && _services.save->IsSaveLoading(); }
    MGSaveManager& SaveManager() const { return *_services.save; }
    engine::Routine EndReplayedTurn();
    /// Shows the battle as it is now.
    engine::Routine EndReplay();
    void Save() const {
        if (_services.save) _services.save->Save(*this);
    }
    void ClearSave() const {
        if (_services.save) _services.save->Clear();
    }

    // Presentation. Switched off, everything waits for nothing and nothing is shown; the rules don't notice.

    void SetPresentation(bool isOn) { _isPresentation = isOn; }
    IBattleView& View() const { return _isPresentation && _services.view ? *_services.view : _nothing; }
    void PlaySound(std::string_view id) const { View().PlaySound(id); }
    /// The sound of an attack, by how its attribute does against the target's.
    void PlayAttributeSound(const MGChrParam& trigger, const MGChrParam& target) const;
    /// `co_await` it: a pause to look at something.
    engine::Seconds WaitTime(double seconds) const { return {IsShown() ? seconds : 0}; }
    /// `co_await` it: until a unit's motion has reached a mark. One that never does only costs time.
    auto Triggered(const MGChrParam& unit, ANIMATION_TRIGGER trigger, double limit = 5) {
        return engine::until([this, &unit, trigger, end = frames().time + limit] {
            return View().isTriggered(unit, trigger) || isLate(end, trigger);
        });
    }
    /// The same for a mark that nobody need wait for longer than this.
    auto TriggeredWithin(const MGChrParam& unit, ANIMATION_TRIGGER trigger, double seconds) {
        return engine::until([this, &unit, trigger, end = frames().time + seconds] {
            return View().isTriggered(unit, trigger) || frames().time >= end;
        });
    }
    /// The view even so: the player chooses there.
    IBattleView& Page() const { return _services.view ? *_services.view : _nothing; }
    bool IsShown() const { return _isPresentation && _services.view; }
    double Seconds() const { return _services.clock ? _services.clock() : _services.frames.time; }

private:
    bool isLate(double end, ANIMATION_TRIGGER) const;
    void addUnits(bool isEnemy);
    void refuse(std::string_view why);
};
