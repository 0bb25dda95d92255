#pragma once
#include "battle/model/chr_list.hpp"
#include "battle/model/input_data.hpp"
#include "battle/model/mg_def.hpp"
#include "battle/skills/mg_def_skill.hpp"
#include "engine/routine.hpp"
#include <string_view>

/// The marks in a unit's motions that the rules wait for.
enum class ANIMATION_TRIGGER : int { ATTACK_HIT, ATTACK_END, HUNT_END, AWAKE_CHANGE, AWAKE_END };
/// Cut-ins that look the same each time.
enum class MOVIE_DIV : int {
    BATTLE_START,
    OVERCOME,
    EXPSORTIEFIN,
    WIN,
    LOSE,
    DRAW,
    CUTIN_TURN,
    CROSSFIRE_SUC,
    CROSSFIRE_FAIL,
    ASSAULTTIME,
    WANTED
};
/// What a side's mascot does.
enum class MASCOT_STATUS : int { ANGRY, SUMMON, BAD, DAMAGE, LOSE, GOOD, IDLE, AUTO_OUT, AUTO_IN, WIN };
enum class TEXT_COLOR : int { WHITE, RED, BLUE };

/// What lies before the stage: buttons, gauges, icons and texts.
class IBattlePage {
public:
    virtual ~IBattlePage() = default;

    /// The computer chooses for the player too.
    virtual bool IsAuto() { return false; }
    virtual void UpdateCrossFireGaugeView(int, bool) {}
    virtual void SetSpeedIconList(const ChrList&, bool) {}
    virtual engine::Routine SetReserveIconList(bool) { co_return; }
    /// Without a text it says that the other player is awaited.
    virtual void SwitchWaitText(bool, std::string_view /*text*/ = {}) {}
    virtual void SwitchUIButton(bool) {}
    /// May the bench be put into another order?
    virtual void SwitchReserveInput(bool) {}
    /// The choice is over: whoever still aims, stops.
    virtual void CrossfireCancel() {}
    virtual void HuntCancel() {}
    /// The bars come in, or get out of the way.
    virtual void SetUIMotion(bool) {}
    virtual void setMiniCharaStatus(bool, MASCOT_STATUS) {}
    virtual void SetMiniCharaActive(bool) {}
    /// What a novice mission asks for, until the player has read it.
    virtual engine::Routine BattleInfomation(std::string_view, std::string_view, int) { co_return; }
    /// While a battle that was left is played again behind the loading cover: how far it is, up to 1.
    virtual void SetLoadingGauge(double) {}
    /// It goes on from here.
    virtual void HideLoadingCover() {}
    /// For spectators: a player thinks, or has chosen.
    virtual void SetThinkingSprite(bool, bool) {}
    virtual void ClearThinkingSprite() {}
    /// The watched players are in this very turn.
    virtual void SetWatchingRealtime() {}
};

/// What takes the whole screen for a moment. Each routine ends when the battle may go on.
class IBattleCutIns {
public:
    virtual ~IBattleCutIns() = default;

    virtual engine::Routine PlayMovie(MOVIE_DIV) { co_return; }
    virtual engine::Routine PlayMovieExpSortie(int) { co_return; }
    virtual engine::Routine PlayMovieTrun(int, bool) { co_return; }
    virtual engine::Routine PlayMovieCrossFire(bool, ChrList) { co_return; }
    virtual engine::Routine PlayMovieAwake(MGChrParam&) { co_return; }
    virtual engine::Routine PlayMovieCaptureSuccess(MGChrParam&) { co_return; }
    virtual engine::Routine PlayMovieGuardian(MGChrParam&, std::string_view) { co_return; }
    /// The rank that a turn has earned, by the name of its animation. The rules play its sound.
    virtual engine::Routine CreateBattleEvaluation(std::string_view) { co_return; }
};

/// What a battle shows, and where its player chooses. The rules call it and never look at a picture: what it answers
/// only delays them. This class itself shows nothing and answers at once: it is the view of a battle without a picture.
/// Resource ids are keys of the resource table.
class IBattleView : public IBattlePage, public IBattleCutIns {
public:
    using Routine = engine::Routine;

    // Units

    /// Makes the unit's picture, still hidden, at its panel.
    virtual void CreateCharacterWork(MGChrParam&) {}
    virtual void setActive(MGChrParam&, bool) {}
    virtual bool IsStandby(const MGChrParam&) { return true; }
    virtual void setMotionStatus(MGChrParam&, MGDef::CHARA3D_MOTION) {}
    /// Has the motion that the unit was last given passed this mark?
    virtual bool isTriggered(const MGChrParam&, ANIMATION_TRIGGER) { return true; }
    virtual void updateRenderObjectParamater(MGChrParam&) {}
    virtual void updateRenderObjectPosition(MGChrParam&) {}
    /// The unit's ailments have changed: show the lasting looks of those it has now. A dead one has none.
    virtual void updateSkillEffect(MGChrParam&) {}
    virtual void setSkillCountIcon(MGChrParam&, int) {}
    /// `turn`: in degrees, around the upright axis.
    virtual void playEffect(MGChrParam&, std::string_view, float turn) { (void)turn; }
    virtual void CreateDamageText(MGChrParam&, int, MGDef::ATTRIBUTE_IMPACT, bool) {}
    virtual void CreateText(MGChrParam&, std::string_view, TEXT_COLOR) {}
    virtual void CreateRecoveryText(MGChrParam&, int) {}
    virtual void SetAwakeFrame(MGChrParam&) {}
    /// The item that was thrown at it, by its code.
    virtual void SetCaptureCrystal(MGChrParam&, int) {}
    /// An attack meets its target: its look, turned towards the attacker.
    virtual void CreateAttributeEffect(MGChrParam&, MGChrParam&) {}
    /// What flies from one unit to another; ends when it arrives.
    virtual Routine CreateEffect(MGChrParam&, MGChrParam&) { co_return; }
    virtual Routine EnemyEntryEffect(MGChrParam&) { co_return; }

    // The stage

    /// Builds the stage and ends when its entry motion has. `isEntry` false: a battle that was left is put up as
    /// it stands, at once and without a sound, until `HideLoadingCover`.
    virtual Routine CreateStage(bool isEntry) {
        (void)isEntry;
        co_return;
    }
    virtual void setMotion(MGDef::FIELD_MOTION) {}
    /// A panel's paint or item has changed.
    virtual void updatePanel(int, bool) {}
    /// A panel breaks.
    virtual void setDamage(int, bool, bool) {}
    virtual void InitPanelColor() {}
    /// A side's field is fully painted, or no longer.
    virtual void setRideFill(bool, bool) {}
    virtual void setGuardianStartEffect(bool) {}
    /// A guardian's own effect, on the field that its skill looks at.
    virtual void playGuardianEffect(MGChrParam&, MGDef::SKILL::TARGET_DIV) {}
    virtual void set3dCameraMotion(int, bool, float) {}
    virtual void reset3dCameraMotion() {}
    /// The mark on the panel that a cross-fire or a capture aims at.
    virtual void CreateTagetEffect(int, bool) {}
    virtual void DestroyTagetEffect(bool) {}

    // While a capture is aimed: over each of the opponent's units its chance with an item, or that it has none

    virtual void CreateHuntRaitoText(int /*itemValue*/) {}
    virtual void DeleteHuntRaitoText() {}
    virtual void CreateCanNotHuntEffect() {}
    virtual void DestroyCanNotHuntEffect() {}

    // The player's choice

    /// It begins, and the units that can move get a mark; or it is over, and what he still holds goes back.
    virtual void SwitchPlayerInputIcon(bool) {}
    /// Called once a frame while he may choose: his touches write the choice.
    virtual void Input(InputData& input) { input._noMove = true; }
    /// What `Input` wrote last counts. A tutorial may refuse it instead.
    virtual void AcceptInput(const InputData&) {}

    virtual void PlaySound(std::string_view) {}
};
