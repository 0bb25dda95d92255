#pragma once
#include "core/records/battle.hpp"

/// The codes of a battle. Many arrive as plain integers in the server's records, so the values are fixed; a value that
/// no name stands for is kept and matches nothing.
namespace MGDef {

// Units and sides

/// A unit record's ITEM_DIV_CODE.
enum class CHARA_DIV : int { HERO = API_common::HERO, SERVANT = API_common::CREATURE };
/// Stone beats scissors, scissors beat paper, paper beats stone.
enum class ATTRIBUTE : int { NONE, STONE, SCISSORS, PAPER };
/// How an attacker's attribute does against a defender's.
enum class ATTRIBUTE_IMPACT : int { STRONG, NORMAL, WEAK };
/// PLAYER is always the side of this client.
enum class TEAM : int { PLAYER, ENEMY, ALL };
/// A death is reserved, then its skills are queued, then it is confirmed.
enum class UNIT_DEAD_STATE : int { NONE, DEAD_DIRECT, DEAD_RESERVE, DEAD_SKILL_ENTRIED, DEAD_COFIRM };
/// How a unit came onto the field, until its entry skills have had their turn.
enum class UNIT_ENTRY_STATE : int { NONE, FIRST, SUMMON, OTHER, ENTRIED };
enum class UNIT_AWAKE_STATE : int { NONE, RESERVED, SKILL_ENTRIED };
enum class CHARA_VOICE : int { ENTRY, ATTACK, DAMAGE, DEATH, AWAKE, CROSSFIRE };
/// A skin record's ICON_DIV.
enum class SKIN_DIV : int { NONE, EVENT, SP_COLOR, ORIGINAL };

// Battle, turn and result

enum class PHASE : int {
    NONE,
    BATTLE_START,
    UNIT_SUPPREMENT_FIRST,
    TURN_START,
    INPUT,
    MOVE,
    ITEM_PICK,
    AWAKE,
    CAPTURE,
    CROSS_FIRE,
    ATTACK,
    GUARDIAN,
    TURN_END,
    UNIT_SUPPREMENT_SECOND,
    BATTLE_END
};
/// The kind of choice made in a turn.
enum class BATTLE_ACTION : int { NONE, NORMAL_ATTACK, CHARGE_SKILL, LEFT_SKILL, CROSS_FIRE, HUNT };
enum class RESULT : int { NONE, WIN, LOSE, DRAW, BOTH_LOSE };
/// Why a battle was ended before a side had won; NORMAL: it was not.
enum class RESULT_TYPE : int {
    NORMAL,
    PLAYER_LEAVING,
    ENEMY_LEAVING,
    WATCHING_PLAYER_LEAVING,
    PLAYER_ERROR,
    FORCE_DROW,
    BOTH_LOSE,
    TURN_EXCESS,
    SKILL_WIN,
    SKILL_LOSE
};
/// An area record's WIN_DIV.
enum class VICTORY_CONDITIONS : int { ANNIHILATION = 1, HERO_KILL, BOSS_CAPTURE };
/// May the battle play itself? A battle record's autoDiv.
enum class AUTO_DIV : int { NO_ATUO, CAN_ATUO, FORCE_ATUO };
/// A field record's FIELD_TYPE: what FIELD_TYPE_VALUE multiplies.
enum class FIELD_EFFECT : int { NONE, ATTRIBUTE_UP, GAUGE_UP };
/// The `battle_div` of getBattleInfo, but for made stages.
enum class BATTLE_DIV : int {
    QUEST = API_battle_getBattleInfo::QuestBattle,
    PVP = API_battle_getBattleInfo::VersusBattle,
    WATCHING = API_battle_getBattleInfo::WatchedBattle,
};
enum class BATTLE_MAP_CODE : int { NONE, OFFICIAL_BATTLE, REGULARLY_BATTLE, FOUR_BATTLE, FREE_BATTLE };

// Targets and movement

/// Panels as seen from a unit's own.
enum class TARGET_RANGE : int {
    NONE,
    NORMAL_ATTACK,
    SAME_COLUMN,
    SAME_LINE,
    SAME_PANEL,
    LINE_FRONT,
    LINE_MIDDLE,
    LINE_BACK,
    PANEL_CROSS,
    PANEL_X,
    PANEL_ALL,
    BACK_ATTACK,
    SAME_PANEL_SLOW = 99
};
/// Sides of a panel-based choice of targets.
enum class TARGET_DIV : int { NONE, MY_TEAM, ENEMY_TEAM, ALL, RANDOM };
enum class MOVE_TYPE : int { NONE, NORMAL, NO_MOVE, TURN, SLANT, FILL, SINGLE };

// Field items

/// An item record's EFFECT_TYPE. 2 to 5 last for the rest of the battle.
enum class ITEM_TYPE : int { NONE, SKILL_CHAGE, ATK_UP, ATK_DOWN, SPD_UP, SPD_DOWN, HEAL, DAMEGE };
enum class ITEM_FINISH_TIMING_DIV : int { NONE, NORMAL, ACTION, ALL };

// What earns points

enum class BATTLE_EVALUATION : int {
    ATTACK_WEAK,
    ATTACK_HIT,
    ATTACK_STRONG,
    ATTACK_AVOID,
    ATTACK_NOHIT,
    ATTACK_RECEIVE_WEAK,
    ATTACK_RECEIVE,
    ATTACK_RECEIVE_STRONG,
    CROSSFIRE_HIT,
    CROSSFIRE_AVOID,
    CROSSFIRE_RECEIVE,
    GUARDIAN
};
enum class EVALUATION_TYPE : int { NONE, FANTASTIC, AMAZING, EXCELLENT, GOOD };
/// The deeds by which heroes reach their next mastery level.
enum class MASTERY_DIV : int {
    NONE,
    EXPEDITION_CLEAR,
    ASSAULT_AVOID,
    GUARDIAN_SUMMONS,
    RECOVERY_HP,
    AWAKE,
    SEALED_PROTECT,
    STATUS_ERROR,
    KILL,
    ASSAULT,
    ASSAULT_KILL,
    ASSAULT_HERO_KILL,
    ASSAULT_HIT,
    FILLED_PAINT,
    OFFICIAL_GAME_JOIN,
    FIELD_HERO_KILL
};

// What is shown

enum class CHARA3D_MOTION : int {
    AVOIDANCE,
    DAMAGE,
    GOOD_DAMAGE,
    BAD_DAMAGE,
    DEAD,
    ENEMY_ATTACK,
    HUNT_FAIL,
    HUNT_FAIL_RE,
    HUNT_ALMOSTFAIL,
    HUNT_ALMOSTFAIL_RE,
    HUNT_SUCCESS,
    HUNT_SUCCESS_RE,
    IDLE,
    PLAYER_ATTACK,
    REVIVAL,
    START_IN,
    NOHUNT_START_IN,
    HERO_START_IN,
    HERO_DEAD,
    MOVE,
    WANTED,
    AWAKE,
    PETRIFIED_IN,
    PETRIFIED,
    PETRIFIED_OUT
};
enum class FIELD_MOTION : int {
    START_IN,
    START_IN_2,
    START_IN_3,
    DAMAGE_S,
    DAMAGE,
    DAMAGE_L,
    PLAYER_WIN,
    PLAYER_LOSE,
    ENEMY_SELECT_IN,
    ENEMY_SELECT_OUT,
    IDLE,
    HERO_DEAD,
    MOTION_NUM
};
enum class PANEL_COLOR : int { NORMAL, RIDE, SKILLRANGE, MOVERANGE, SELECT };
enum class PANEL_FRAME_COLOR : int { RED, YELLOW, BULE };
enum class SPEED_ICON_ANIMATION : int { IDLE, START, NEXT };

} // namespace MGDef
